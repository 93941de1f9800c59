#pragma once

#include "actorkernel/Kernel.h"
#include "actorkernel/actor/Component.h"

#include <vector>

namespace pelmo::kernel::actor
{

/// Receives events under its path, for its own listeners and then for those of each component.
class Actor : public Root_Node
{
public:
    explicit Actor(std::string path) : mPath(std::move(path)) {}
    /// A `Null_Actor` when none is registered there.
    static boost::shared_ptr<Actor> lookup(const std::string& path);

    const std::string& get_path() const { return mPath; }
    template <class T> boost::shared_ptr<T> add_component()
    {
        auto component = boost::make_shared<T>();
        mComponents.push_back(component);
        return component;
    }
    void dispatch_event(event::Event& event);

private:
    std::string mPath;
    std::vector<boost::shared_ptr<Component>> mComponents;
};

/// Nobody: events sent to it reach no listener.
class Null_Actor : public Actor
{
public:
    using Actor::Actor;
    bool is_null() const override { return true; }
};

/// For an application that wants an actor at the top of its paths.
class Root_Actor : public Actor
{
public:
    using Actor::Actor;
};

} // namespace pelmo::kernel::actor
