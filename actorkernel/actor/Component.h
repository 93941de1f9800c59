#pragma once

#include "actorkernel/event/Event_Dispatcher.h"

namespace pelmo::kernel::actor
{

/// Base of all that hangs on an actor and hears its events.
class Component : public event::Event_Dispatcher
{
};

} // namespace pelmo::kernel::actor
