/*
 * Packs a folder of JSON tables into one zip archive and returns the archive's MD5 hash. Each
 * table is checked, stripped of blanks and enciphered before it goes in. The first failure throws,
 * so an archive is written only when all tables could be prepared.
 */
#include "game/masterdata/TableArchive.h"

#include <algorithm>
#include <simdjson.h>
#include <stdexcept>
#include <vector>

#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "game/foundation/DeEncode.h"

namespace fs = std::filesystem;

namespace {

std::vector<fs::path> TableFiles(const fs::path& folder) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() == ".json") files.push_back(entry.path());
    // A directory is walked in no specified order; sorting makes the order of the entries
    // repeatable.
    std::sort(files.begin(), files.end());
    return files;
}

// Without the blanks that only help a person. Enciphered text no longer compresses.
std::string ReadCompact(const fs::path& file) {
    const simdjson::padded_string text(engine::readText(file).value());
    // Parsed only to find errors, as minify doesn't check the whole grammar. The result is thrown
    // away.
    simdjson::dom::parser parser;
    if (const auto error = parser.parse(text).error())
        throw std::runtime_error(file.string() + ": " + simdjson::error_message(error));
    // Minifying never lengthens a text, so its own size is room enough; the rest is cut off below.
    std::string compact(text.size(), '\0');
    size_t length = 0;
    if (const auto error = simdjson::minify(text.data(), text.size(), compact.data(), length))
        throw std::runtime_error(file.string() + ": " + simdjson::error_message(error));
    compact.resize(length);
    return compact;
}

}  // namespace

std::string PackTables(const fs::path& tables, const fs::path& archive) {
    std::vector<engine::ZipFile> files;
    for (const auto& file : TableFiles(tables)) {
        const auto text =
            DeEncode::EncryptString(ReadCompact(file), DeEncode::cryptKey(), DeEncode::cryptIV());
        if (!text) throw std::runtime_error("the keys of the settings don't fit the cipher");
        // The name is relative to the folder and has forward slashes on every platform, as in
        // "Map/1.json".
        files.push_back({file.lexically_relative(tables).generic_string(), *text});
    }
    if (!engine::writeZip(archive, files)) throw std::runtime_error("cannot write " + archive.string());
    // Hashed from the file as written, the same way LocalDatabase hashes the archive on the
    // device.
    return DeEncode::GetMd5Hash(engine::readBytes(archive).value());
}
