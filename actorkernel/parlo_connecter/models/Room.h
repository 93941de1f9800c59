#pragma once

#include "actorkernel/event/Event.h"
#include "actorkernel/uuid/Object_Id.h"

#include <algorithm>
#include <climits>

namespace pelmo::plugins::parlo_connecter::models
{

/// A room of the server, with its users counted as far as the client knows.
class Room
{
public:
    Room(uuid::Object_Id id, int num, std::string type, std::string name, int user_count, int max_user_count)
        : mId(std::move(id)), mNum(num), mType(std::move(type)), mName(std::move(name)), mUserCount(user_count),
          mMaxUserCount(max_user_count)
    {
    }
    /// One of a login reply's "rooms", with number 0. Throws `boost::bad_any_cast` when it is malformed.
    static Room read(const boost::any& element)
    {
        using kernel::event::field;
        const auto room = boost::any_cast<kernel::event::Map_Ptr>(element);
        return {uuid::Object_Id(field<std::string>(*room, "id")),
                0,
                field<std::string>(*room, "type"),
                field<std::string>(*room, "name"),
                field<int>(*room, "user_count"),
                field<int>(*room, "max_user_count")};
    }
    virtual ~Room() = default;
    virtual bool is_null() const { return false; }

    uuid::Object_Id get_id() const { return mId; }
    int get_num() const { return mNum; }
    std::string get_type() const { return mType; }
    std::string get_name() const { return mName; }
    int get_user_count() const { return mUserCount; }
    int get_max_user_count() const { return mMaxUserCount; }
    void increase_user_count() { mUserCount = std::min(mUserCount, INT_MAX - 1) + 1; }
    void decrease_user_count() { mUserCount = std::max(mUserCount, 1) - 1; }

private:
    uuid::Object_Id mId;
    int mNum;
    std::string mType, mName;
    int mUserCount, mMaxUserCount;
};

/// No room has that id.
class Null_Room : public Room
{
public:
    Null_Room() : Room({}, 0, "", "", 0, 0) {}
    bool is_null() const override { return true; }
};

} // namespace pelmo::plugins::parlo_connecter::models
