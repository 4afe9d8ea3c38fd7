// What only the server knows of the world stands in world/server/, in the short forms of the tables.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/base/UnknownMembers.h"
#include "game/masterdata/archive/TableArchive.h"

namespace server {

inline std::filesystem::path& worldFolder() {
    static std::filesystem::path folder;
    return folder;
}

// Throws if the file doesn't fit the type or has a misspelt member. Callers keep the result in a static.
template <class T>
T readWorldFile(const std::string& name) {
    const std::string text = ReadTable(worldFolder() / "server" / name);
    T content{};
    const engine::JsonResult result = engine::readJson(text, content);
    if (!result.hasValue()) throw std::runtime_error(name + ": " + result.message);
    engine::JsonValue plain;
    engine::readJson(text, plain);
    for (const std::string& member : engine::unknownMembers(plain, engine::typeOf<T>))
        throw std::runtime_error(name + ": there is no " + member);
    return content;
}

}  // namespace server
