#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Files that the program can go on without: settings, identities, what a cache knows of itself. One that
// can't be written costs no more than a line in the log. Its content is then remembered in its place, and is
// written with the next file for which there is room.

// Whether it was written. A file that can't be read is not replaced: it may be all that tells an account.
bool keepFile(const std::filesystem::path& path, std::string_view content);

// As readText; a file that can't be read gives none.
std::optional<std::string> readKeptFile(const std::filesystem::path& path);

}  // namespace engine
