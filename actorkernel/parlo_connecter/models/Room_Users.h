#pragma once

#include "actorkernel/actor/Component.h"
#include "actorkernel/uuid/Object_Id.h"

#include <boost/make_shared.hpp>
#include <boost/shared_ptr.hpp>

#include <algorithm>
#include <vector>

namespace pelmo::plugins::parlo_connecter::models
{

/// Somebody in the signed-in user's room.
class Room_User
{
public:
    Room_User(uuid::Object_Id id, std::string name) : mId(std::move(id)), mName(std::move(name)) {}
    virtual ~Room_User() = default;
    virtual bool is_null() const { return false; }
    uuid::Object_Id get_id() const { return mId; }
    std::string get_name() const { return mName; }

private:
    uuid::Object_Id mId;
    std::string mName;
};

/// Those who were seen to join the signed-in user's room, in that order.
class Room_Users : public kernel::actor::Component
{
public:
    using User_List = std::vector<boost::shared_ptr<Room_User>>;

    boost::shared_ptr<User_List> get_users() const { return mUsers; }
    void add_room_user(const uuid::Object_Id& id, const std::string& name)
    {
        mUsers->push_back(boost::make_shared<Room_User>(id, name));
    }
    /// Only the first with that id.
    void remove_room_user(const uuid::Object_Id& id)
    {
        if (const auto found = std::ranges::find(*mUsers, id, &Room_User::get_id); found != mUsers->end())
            mUsers->erase(found);
    }
    void clear() { mUsers->clear(); }

private:
    boost::shared_ptr<User_List> mUsers = boost::make_shared<User_List>();
};

} // namespace pelmo::plugins::parlo_connecter::models
