#pragma once

#include "actorkernel/Node.h"

#include <boost/make_shared.hpp>
#include <boost/shared_ptr.hpp>

#include <map>

namespace pelmo::kernel
{

/// The process's registry of actors. It is flat: a path is only a key.
class Kernel
{
public:
    static boost::shared_ptr<Kernel> get_instance()
    {
        static const auto kernel = boost::make_shared<Kernel>();
        return kernel;
    }
    virtual ~Kernel() = default;

    /// Replaces what stood under the path.
    template <class T> boost::shared_ptr<T> new_object(const std::string& path)
    {
        auto object = boost::make_shared<T>(path);
        mRegistry[path] = object;
        return object;
    }

    boost::shared_ptr<Node> find(const std::string& path) const
    {
        const auto entry = mRegistry.find(path);
        return entry != mRegistry.end() ? entry->second : boost::make_shared<Null_Node>();
    }

private:
    std::map<std::string, boost::shared_ptr<Node>> mRegistry;
};

} // namespace pelmo::kernel
