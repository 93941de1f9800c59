#pragma once

#include <boost/any.hpp>
#include <boost/make_shared.hpp>
#include <boost/shared_ptr.hpp>

#include <map>
#include <string>
#include <vector>

namespace pelmo::kernel::event
{

// The JSON form knows these two, `std::string`, `int`, `unsigned`, `double` and `unsigned long long`.
using Map = std::map<std::string, boost::any>;
using List = std::vector<boost::any>;
using Map_Ptr = boost::shared_ptr<Map>;
using List_Ptr = boost::shared_ptr<List>;

inline Map_Ptr make_data(Map entries = {})
{
    return boost::make_shared<Map>(std::move(entries));
}

/// Throws `boost::bad_any_cast` when the entry is missing or of another kind.
template <class Kind> Kind field(const Map& map, const char* key)
{
    const auto entry = map.find(key);
    if (entry == map.end())
        throw boost::bad_any_cast();
    return boost::any_cast<Kind>(entry->second);
}

/// A type, a name that listeners subscribe to, and named values that its copies share.
class Event
{
public:
    Event() = default;
    Event(std::string type, std::string name, Map_Ptr data = make_data());

    /// One line of JSON with its line break; values of kinds it doesn't know are left out.
    virtual std::string serialize() const;
    /// Adds to the data that it has; what no value can hold is left out.
    virtual void deserialize(const std::string& line);

    std::string get_type() const { return mType; }
    const std::string& get_name() const { return mName; }
    const Map_Ptr& get_data() const { return mData; }
    void set_data(Map_Ptr data) { mData = std::move(data); }

    /// The same data, to be read through the getters of a message class.
    template <class Message> Message as() const
    {
        Message message;
        message.set_data(mData);
        return message;
    }

protected:
    template <class Kind> Kind get(const char* key) const { return field<Kind>(*mData, key); }

private:
    std::string mType, mName;
    Map_Ptr mData = make_data();
};

} // namespace pelmo::kernel::event
