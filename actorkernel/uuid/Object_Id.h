#pragma once

#include <string>

namespace pelmo::plugins::uuid
{

/// The server's name for a user or a room. Two are equal when their texts are.
class Object_Id
{
public:
    Object_Id() = default;
    explicit Object_Id(std::string text) : mText(std::move(text)) {}
    virtual ~Object_Id() = default;

    virtual bool is_null() const { return false; }
    const std::string& get_text() const { return mText; }
    bool operator==(const Object_Id& other) const { return mText == other.mText; }

private:
    std::string mText;
};

/// The id of nobody and of no room.
class Null_Object_Id : public Object_Id
{
public:
    bool is_null() const override { return true; }
};

} // namespace pelmo::plugins::uuid
