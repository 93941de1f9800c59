#pragma once

#include "actorkernel/uuid/Object_Id.h"

#include <boost/make_shared.hpp>
#include <boost/shared_ptr.hpp>

namespace pelmo::plugins::parlo_connecter::models
{

/// The signed-in user, and the room that they are in.
class User
{
public:
    using Id_Ptr = boost::shared_ptr<uuid::Object_Id>;

    User(Id_Ptr id, std::string name) : mId(std::move(id)), mName(std::move(name)) {}
    virtual ~User() = default;
    virtual bool is_null() const { return false; }

    Id_Ptr get_id() const { return mId; }
    std::string get_name() const { return mName; }
    /// A null id while they are in no room.
    Id_Ptr get_room_id() const { return mRoomId; }
    void join_room(Id_Ptr room_id) { mRoomId = std::move(room_id); }
    void leave_room() { mRoomId = null_id(); }

protected:
    static Id_Ptr null_id() { return boost::make_shared<uuid::Null_Object_Id>(); }

private:
    Id_Ptr mId;
    std::string mName;
    Id_Ptr mRoomId = null_id();
};

/// Nobody is signed in.
class Null_User : public User
{
public:
    Null_User() : User(null_id(), "") {}
    bool is_null() const override { return true; }
};

} // namespace pelmo::plugins::parlo_connecter::models
