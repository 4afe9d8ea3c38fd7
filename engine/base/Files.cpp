/*
 * Reads whole files into strings, replaces files by way of a temporary neighbour, and checks and
 * looks up resource names. A write goes through FileWriter: the constructor makes the folder,
 * sweeps it and opens the temporary file, write() fills that, and finish() renames it over the
 * target; without finish() the destructor deletes it. findResource() puts a name through
 * isSafeName() before joining it to the asset folder. The set of folders already swept is shared
 * by the whole process.
 */
#include "engine/base/Files.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <csignal>
#include <mutex>
#include <set>
#include <unistd.h>
#include <utility>

#include "engine/base/Device.h"

namespace engine {
namespace {

// Takes the reason from errno, so it has to come straight after the failed call, before another
// one changes errno.
[[noreturn]] void fail(const char* action, const std::filesystem::path& path) {
    throw std::filesystem::filesystem_error(action, path, std::error_code(errno, std::generic_category()));
}

// Two writers of one file never share their temporary file.
std::filesystem::path temporaryBeside(const std::filesystem::path& path) {
    // For Title.png, process 812 and its first writer this gives Title.png.812-1.tmp. It lies in
    // the target's folder, so that finish() can simply rename it.
    static std::atomic<unsigned> count = 0;
    auto result = path;
    result += "." + std::to_string(getpid()) + "-" + std::to_string(++count) + ".tmp";
    return result;
}

// A writer that is killed leaves its temporary file. The next run removes it when it first writes into that
// folder.
void removeOrphansOnce(const std::filesystem::path& folder) {
    static std::mutex mutex;
    static std::set<std::filesystem::path> swept;
    // The lock covers only this line; the folder is then scanned without it.
    if (const std::lock_guard lock(mutex); !swept.insert(folder).second) return;
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored)) {
        int writer = 0;
        unsigned number = 0;
        // Title.png.812-1.tmp has the stem Title.png.812-1, whose extension .812-1 gives writer
        // 812. Signal 0 only asks whether that process exists; an error other than ESRCH, such as
        // EPERM, keeps the file.
        if (entry.path().extension() == ".tmp" &&
            std::sscanf(entry.path().stem().extension().c_str(), ".%9d-%u", &writer, &number) == 2 &&
            writer > 0 && kill(writer, 0) != 0 && errno == ESRCH)
            std::filesystem::remove(entry.path(), ignored);
    }
}

}  // namespace

std::optional<std::string> readBytes(const std::filesystem::path& path) {
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
    if (!file) {
        if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
        fail("cannot open", path);
    }
    std::string content;
    std::error_code unknownSize;
    const auto size = std::filesystem::file_size(path, unknownSize);
    if (!unknownSize) content.resize(size);
    size_t length = std::fread(content.data(), 1, content.size(), file.get());
    content.resize(length);
    // What the size did not tell: a file that grows meanwhile, or one of the system's without a size.
    char rest[4096];
    while ((length = std::fread(rest, 1, sizeof rest, file.get())) > 0) content.append(rest, length);
    if (std::ferror(file.get())) fail("cannot read", path);
    return content;
}

std::optional<std::string> readText(const std::filesystem::path& path) {
    auto text = readBytes(path);
    if (text && text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
    return text;
}

void writeFile(const std::filesystem::path& path, std::string_view content) {
    FileWriter writer(path);
    writer.write(content);
    writer.finish();
}

FileWriter::FileWriter(std::filesystem::path target)
    : path(std::move(target)),
      temporary(temporaryBeside(path)) {
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    removeOrphansOnce(path.parent_path());
    file.reset(std::fopen(temporary.c_str(), "wb"));
    if (!file) fail("cannot create", path);
}

FileWriter::~FileWriter() {
    if (temporary.empty()) return;
    std::error_code ignored;
    std::filesystem::remove(temporary, ignored);
}

void FileWriter::write(std::string_view piece) {
    if (std::fwrite(piece.data(), 1, piece.size(), file.get()) != piece.size()) fail("cannot write", path);
}

void FileWriter::finish() {
    // Closing flushes what is still buffered, so a full disk may show only here, before the old
    // file is touched.
    if (std::fclose(file.release()) != 0) fail("cannot write", path);
    std::filesystem::rename(temporary, path);
    // The empty name tells the destructor that nothing is left to remove; if the rename throws,
    // the name stays and the temporary file is deleted.
    temporary.clear();
}

bool isSafeName(std::string_view name) {
    if (name.empty() || name.front() == '/') return false;
    if (name.find('\\') != name.npos || name.find('\0') != name.npos) return false;
    // Only a whole part counts: a/../b is rejected at its second part, while a..b passes.
    for (size_t start = 0; start <= name.size();) {
        const size_t end = std::min(name.find('/', start), name.size());
        if (name.substr(start, end - start) == "..") return false;
        start = end + 1;
    }
    return true;
}

std::optional<std::filesystem::path> findResource(std::string_view name) {
    if (!isSafeName(name)) return std::nullopt;
    const auto wanted = device().assetFolder / name;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(wanted.parent_path(), missing)) {
        if (entry.is_regular_file() && entry.path().stem() == wanted.filename()) return entry.path();
    }
    return std::nullopt;
}

}  // namespace engine
