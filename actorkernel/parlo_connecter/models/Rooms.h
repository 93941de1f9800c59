#pragma once

#include "actorkernel/actor/Component.h"
#include "actorkernel/parlo_connecter/models/Room.h"

namespace pelmo::plugins::parlo_connecter::models
{

/// The rooms that the server has announced, numbered from 1 as they come; no number is given twice.
class Rooms : public kernel::actor::Component
{
public:
    using Room_List = std::vector<boost::shared_ptr<Room>>;

    boost::shared_ptr<Room_List> get_rooms() const { return mRooms; }
    void add_room(const uuid::Object_Id& id, const std::string& type, const std::string& name, int user_count,
                  int max_user_count)
    {
        mRooms->push_back(boost::make_shared<Room>(id, gen_room_num(), type, name, user_count, max_user_count));
    }
    void add_room(const Room& room)
    {
        add_room(room.get_id(), room.get_type(), room.get_name(), room.get_user_count(), room.get_max_user_count());
    }
    /// The first with that id, or a `Null_Room`.
    boost::shared_ptr<Room> find_room_by_id(const uuid::Object_Id& id) const
    {
        for (const auto& room : *mRooms)
            if (room->get_id() == id)
                return room;
        return boost::make_shared<Null_Room>();
    }
    int gen_room_num() { return ++mLastNum; }
    void clear() { mRooms->clear(); }

private:
    boost::shared_ptr<Room_List> mRooms = boost::make_shared<Room_List>();
    int mLastNum = 0;
};

} // namespace pelmo::plugins::parlo_connecter::models
