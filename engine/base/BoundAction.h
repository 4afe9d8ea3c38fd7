#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Fields.h"

namespace engine {

// A call as templates write it: an action of a target, with constants for some of its parameters. The
// arguments of whoever calls it fill the others.
struct BoundAction {
    using Constant = std::variant<bool, int64_t, double, std::string, Ref<Referable>>;

    Ref<Referable> target;
    std::string action;
    std::vector<Constant> constants = {};

    // Does nothing once the target is destroyed; arguments that don't fit are logged.
    void operator()(std::span<const Argument> arguments) const;

    // The same for a copied tree. `twinOf` gives the copy of what stands in the tree, nullptr for all else.
    BoundAction forCopy(FunctionRef<Referable*(Referable*)> twinOf) const;

    bool operator==(const BoundAction&) const = default;
};

}  // namespace engine
