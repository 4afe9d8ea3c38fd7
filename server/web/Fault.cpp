/*
 * Translates a fault's kind to and from its name; an unknown name throws and leaves the kind
 * unchanged.
 */
#include "server/web/Fault.h"

#include <stdexcept>

namespace server {

std::string Fault::kindName() const {
    return engine::enumName(kind);
}

void Fault::setKindName(const std::string& name) {
    const std::optional<Kind> named = engine::enumFromName<Kind>(name);
    if (!named) throw std::runtime_error("no such fault: " + name);
    kind = *named;
}

}  // namespace server
