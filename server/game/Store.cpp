#include "server/game/Store.h"

#include "engine/base/Files.h"

namespace server {

namespace {

// Holds the new texts of a commit while they are being written.
constexpr auto journal = "journal";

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
    return engine::isSafeName(name) &&
           (documents.contains(name) || std::filesystem::exists(fileOf(name), unreadable));
}

void Store::read(const std::string& name, const engine::Type& type, void* into) const {
    const engine::JsonResult result = readJson(engine::readText(fileOf(name)).value_or(""), type, into);
    if (result.failed()) throw std::runtime_error(fileOf(name).string() + ": " + result.message);
}

Store::Texts Store::changes() const {
    Texts texts;
    for (const auto& [name, document] : documents)
        if (std::string text = document.write(); text != document.before) texts[name] = std::move(text);
    return texts;
}

void Store::commit() {
    const Texts texts = changes();
    if (texts.size() > 1) engine::writeFile(fileOf(journal), engine::writeJson(texts));
    write(texts);
    for (const std::string& name : dropped) std::filesystem::remove_all(folder / name);
}

void Store::write(const Texts& texts) const {
    for (const auto& [name, text] : texts) engine::writeFile(fileOf(name), text);
    std::filesystem::remove(fileOf(journal));
}

void Store::finishInterruptedCommit() const {
    Texts texts;
    read(journal, engine::typeOf<Texts>, &texts);
    write(texts);
}

}  // namespace server
