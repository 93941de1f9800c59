/*
 * Finds actors by path and passes an event first to an actor's own listeners, then to its
 * components.
 */
#include "actorkernel/actor/Actor.h"

namespace pelmo::kernel::actor
{

boost::shared_ptr<Actor> Actor::lookup(const std::string& path)
{
    // The cast also yields null for the kernel's Null_Node, which is no Actor.
    const auto actor = boost::dynamic_pointer_cast<Actor>(Kernel::get_instance()->find(path));
    return actor && !actor->is_null() ? actor : boost::make_shared<Null_Actor>("");
}

void Actor::dispatch_event(event::Event& event)
{
    Event_Dispatcher::dispatch_event(event);
    for (const auto& component : std::vector(mComponents)) // a listener may add one
        component->dispatch_event(event);
}

} // namespace pelmo::kernel::actor
