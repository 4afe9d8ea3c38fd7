#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>

#include "engine/base/FunctionRef.h"
#include "engine/base/Json.h"

namespace server {

// What one command sees of the server's files: JSON documents by name ("players/u1", "accounts"). It changes
// them in memory; commit() then keeps all changes or, if the server is killed meanwhile, none or all.
class Store {
  public:
    explicit Store(std::filesystem::path folder);

    bool exists(const std::string& name) const;

    // The same object each time; a new one where there is no file. Throws if the file is damaged.
    template <class T>
    T& open(const std::string& name) {
        Document& document = documents[name];
        if (!document.content) {
            auto content = std::make_shared<T>();
            read(name, engine::typeOf<T>, content.get());
            document = {content, [content] { return engine::writeJson(*content); },
                        engine::writeJson(*content)};
        }
        return *static_cast<T*>(document.content.get());
    }

    // Only to look at. Lists read hundreds of players, so what was read stays in memory until its file
    // changes.
    template <class T>
    const T& view(const std::string& name) {
        if (documents.contains(name)) return open<T>(name);
        std::shared_ptr<void>& content = views[name];
        if (!content) content = remembered(name, engine::typeOf<T>, [] { return std::make_shared<T>(); });
        return *static_cast<const T*>(content.get());
    }

    const std::string& textAtOpening(const std::string& name) const { return documents.at(name).before; }
    void dropFolder(const std::string& name) { dropped.push_back(folder / name); }  // with all that is in it
    void dropOldest(const std::string& folderName, size_t kept);  // the documents that were written first

    bool hasChanges() const;
    void commit();

  private:
    struct Document {
        std::shared_ptr<void> content;
        std::function<std::string()> write;
        std::string before;
    };
    using Texts = engine::Dictionary<std::string, std::string>;

    std::filesystem::path fileOf(const std::string& name) const;
    void read(const std::string& name, const engine::Type& type, void* into) const;
    std::shared_ptr<void> remembered(const std::string& name, const engine::Type& type,
                                     engine::FunctionRef<std::shared_ptr<void>()> make) const;
    Texts changes() const;
    void write(const Texts& texts) const;
    void finishInterruptedCommit() const;

    std::filesystem::path folder;
    std::map<std::string, Document> documents;
    std::map<std::string, std::shared_ptr<void>> views;
    std::vector<std::filesystem::path> dropped;
};

}  // namespace server
