/*
 * Keeps one list of names and callbacks for the process and calls the matching ones inside `post`,
 * in the order in which they were added. `listen` and `ignore` also sweep out entries whose
 * callback has become empty.
 */
#include "engine/services/Notices.h"

#include <algorithm>
#include <vector>

namespace
{
struct Listener {
    std::string notice;
    Callback<Object*> callback;
};
std::vector<Listener>& listeners()
{
    static std::vector<Listener> all;
    return all;
}
} // namespace

Notices& notices()
{
    static Notices instance;
    return instance;
}

void Notices::listen(const std::string& name, const Callback<Object*>& callback)
{
    // An equal pair goes before the new one is added, so listening twice still brings one call,
    // now at the end of the order.
    std::erase_if(listeners(), [&](const Listener& listener) {
        return !listener.callback || (listener.notice == name && listener.callback == callback);
    });
    listeners().push_back({name, callback});
}

void Notices::ignore(const std::string& name, const Object* target)
{
    std::erase_if(listeners(), [&](const Listener& listener) {
        return !listener.callback || (listener.notice == name && listener.callback.target() == target);
    });
}

void Notices::post(const std::string& name, Object* object)
{
    if (listeners().empty())
        return;
    // A copy, as callbacks may change the list; whoever joins during a notice isn't told of this
    // one.
    const std::vector<Listener> listening = listeners();
    for (const Listener& listener : listening) {
        // A listener that stopped while this notice was told hears no more of it.
        const bool still = std::any_of(listeners().begin(), listeners().end(), [&](const Listener& other) {
            return other.notice == listener.notice && other.callback == listener.callback;
        });
        if (listener.notice == name && still)
            listener.callback(object);
    }
}
