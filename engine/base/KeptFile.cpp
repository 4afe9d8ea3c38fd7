/*
 * Writes files and remembers in memory the content of those that failed. `replace` turns a file
 * system error into a text, and `keepFile` then puts the content into the map behind `unwritten`.
 * Each later success tries the waiting files again, while `readKeptFile` asks the map before the
 * disk.
 */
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

// "", or what stood in the way.
std::string replace(const std::filesystem::path& path, std::string_view content) {
    try {
        if (readBytes(path) != content) writeFile(path, content);
        return "";
    } catch (const std::filesystem::filesystem_error& trouble) {
        return trouble.what();
    }
}

}  // namespace

bool keepFile(const std::filesystem::path& path, std::string_view content) {
    if (const std::string trouble = replace(path, content); !trouble.empty()) {
        // `second` is true just for a path that wasn't waiting yet, so repeated failures of one
        // file log one line.
        if (unwritten().insert_or_assign(path, content).second)
            logWarning("A file can't be saved: " + trouble);
        return false;
    }
    // Must come before the retry, which would otherwise put older waiting content over what was
    // just written.
    unwritten().erase(path);
    std::erase_if(unwritten(), [](const auto& file) { return replace(file.first, file.second).empty(); });
    return true;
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
