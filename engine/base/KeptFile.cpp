#include "engine/base/KeptFile.h"

#include <map>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

std::map<std::filesystem::path, std::string>& unwritten() {
    static std::map<std::filesystem::path, std::string> contents;
    return contents;
}

}  // namespace

bool keepFile(const std::filesystem::path& path, std::string_view content) {
    try {
        if (readBytes(path) != content) writeFile(path, content);
        unwritten().erase(path);
        return true;
    } catch (const std::filesystem::filesystem_error& trouble) {
        if (unwritten().insert_or_assign(path, content).second)
            logWarning(std::string("A file can't be saved: ") + trouble.what());
        return false;
    }
}

std::optional<std::string> readKeptFile(const std::filesystem::path& path) {
    if (const auto found = unwritten().find(path); found != unwritten().end()) return found->second;
    try {
        return readText(path);
    } catch (const std::filesystem::filesystem_error& trouble) {
        logWarning(trouble.what());
        return std::nullopt;
    }
}

}  // namespace engine
