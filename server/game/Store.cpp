/*
 * Keeps JSON documents in files and makes a command's changes to them take effect together. An
 * opened document remembers its text from the opening, and commit() writes those whose text has
 * become different, by way of a journal if there are several. A new Store first carries out a
 * journal that was left behind, before anything is read. Documents that are only viewed come from
 * a memory shared by all stores, which is checked against the state of the file each time a store
 * first views one.
 */
#include "server/game/Store.h"

#include <sys/stat.h>
#include <tuple>
#include <unordered_map>

#include "engine/base/Files.h"

namespace server {

namespace {

// Holds the new texts of a commit while they are being written.
constexpr auto journal = "journal";

// Tells one state of a file from another, whoever has written it.
using FileState = std::tuple<ino_t, off_t, time_t, long>;

// A missing file has the empty state, so what was remembered for it holds until the file appears.
FileState stateOf(const std::filesystem::path& file) {
    struct stat found{};
    if (stat(file.c_str(), &found) != 0) return {};
    return {found.st_ino, found.st_size, found.st_mtim.tv_sec, found.st_mtim.tv_nsec};
}

struct Memory {
    FileState state;
    std::shared_ptr<void> content;
};

constexpr size_t mostMemories = 2000;

// By file, as tests have several stores.
std::unordered_map<std::string, Memory>& memories() {
    static std::unordered_map<std::string, Memory> byFile;
    return byFile;
}

}  // namespace

Store::Store(std::filesystem::path folder) : folder(std::move(folder)) {
    finishInterruptedCommit();
}

std::filesystem::path Store::fileOf(const std::string& name) const {
    if (!engine::isSafeName(name)) throw std::runtime_error("no name for a document: " + name);
    return folder / (name + ".json");
}

bool Store::exists(const std::string& name) const {
    std::error_code unreadable;
    // Tests the name first, because fileOf() throws for an unsafe one, while here the answer is
    // just false.
    return engine::isSafeName(name) &&
           (documents.contains(name) || std::filesystem::exists(fileOf(name), unreadable));
}

void Store::read(const std::string& name, const engine::Type& type, void* into) const {
    // A missing file is read as an empty text, which leaves `into` as it was made.
    const engine::JsonResult result = readJson(engine::readText(fileOf(name)).value_or(""), type, into);
    if (result.failed()) throw std::runtime_error(fileOf(name).string() + ": " + result.message);
}

std::shared_ptr<void> Store::remembered(const std::string& name, const engine::Type& type,
                                        engine::FunctionRef<std::shared_ptr<void>()> make) const {
    const std::filesystem::path file = fileOf(name);
    // Taken before reading: if the file changes in between, the remembered state is the old one
    // and the next look reads again.
    const FileState state = stateOf(file);
    // Forgetting everything is harmless to running commands, as each store shares ownership of
    // what it has viewed.
    if (memories().size() >= mostMemories) memories().clear();
    Memory& memory = memories()[file];
    if (!memory.content || memory.state != state) {
        memory = {state, make()};
        read(name, type, memory.content.get());
    }
    return memory.content;
}

void Store::dropOldest(const std::string& folderName, size_t kept) {
    // With this, a folder that doesn't exist lists as empty instead of throwing.
    std::error_code missing;
    std::vector<std::pair<std::filesystem::file_time_type, std::filesystem::path>> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder / folderName, missing))
        files.emplace_back(entry.last_write_time(), entry.path());
    std::ranges::sort(files);
    // Written as a sum because size() - kept would wrap around below zero. Of 5 files with 3 to
    // keep, 0 and 1 go; of 2 files, none. They are deleted only by commit().
    for (size_t i = 0; i + kept < files.size(); ++i) dropped.push_back(files[i].second);
}

bool Store::hasChanges() const {
    return std::ranges::any_of(documents,
                               [](const auto& entry) { return entry.second.write() != entry.second.before; });
}

// Compares with the text written at opening, not with the file's own, so a file that is merely
// formatted differently is no change, and a new document left as it was gets no file.
Store::Texts Store::changes() const {
    Texts texts;
    for (const auto& [name, document] : documents)
        if (std::string text = document.write(); text != document.before) texts[name] = std::move(text);
    return texts;
}

void Store::commit() {
    const Texts texts = changes();
    // Killed before the journal is complete, no document has changed; killed after, the next Store
    // writes them all. A single document can't be out of step with others and goes without.
    if (texts.size() > 1) engine::writeFile(fileOf(journal), engine::writeJson(texts));
    write(texts);
    // Last, so that nothing is deleted before the new texts are written.
    for (const std::filesystem::path& path : dropped) std::filesystem::remove_all(path);
}

void Store::write(const Texts& texts) const {
    for (const auto& [name, text] : texts) {
        engine::writeFile(fileOf(name), text);
        // Forgotten at once, as a quick rewrite of the same length might not show in the file's
        // state.
        memories().erase(fileOf(name));
    }
    // Only now that every text is in place. It does nothing if there was no journal.
    std::filesystem::remove(fileOf(journal));
}

void Store::finishInterruptedCommit() const {
    Texts texts;
    read(journal, engine::typeOf<Texts>, &texts);
    // Repeats even what had been written before the interruption, which does no harm since the
    // texts are whole documents.
    write(texts);
}

}  // namespace server
