// What only the server knows of the world stands in world/server/, in the short forms of the tables.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/base/Json.h"
#include "game/masterdata/archive/TableArchive.h"

namespace server {

inline std::filesystem::path& worldFolder() {
    static std::filesystem::path folder;
    return folder;
}

// Throws if the file doesn't fit the type. Callers keep the result in a static.
template <class T>
T readWorldFile(const std::string& name) {
    T content{};
    const engine::JsonResult result = engine::readJson(ReadTable(worldFolder() / "server" / name), content);
    if (!result.hasValue()) throw std::runtime_error(name + ": " + result.message);
    return content;
}

}  // namespace server
