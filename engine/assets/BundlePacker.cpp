/*
 * Packs a tree of source folders into zip bundles. readSources gathers the files and asset names
 * of each bundle first, since findUses can tell which texts name an asset only once all bundles
 * are known. Then each bundle is written and its bytes are read back for hash, size and checksum;
 * the manifest and the file list follow. Files in the target that this run didn't write are
 * deleted last, so a run that throws earlier leaves them there.
 */
#include "engine/assets/BundlePacker.h"

#include <algorithm>
#include <map>
#include <set>
#include <stdexcept>

#include "engine/assets/Manifest.h"
#include "engine/base/Archive.h"
#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

struct FileInfo {
    std::string filename;
    int64_t size = 0;
    int64_t crc = 0;
    FIELDS(FileInfo, void, filename, size, crc)
};

struct Source {
    std::vector<ZipFile> files;
    // File names without folder and ending, as texts write them after the bundle's path.
    std::set<std::string> assets;
    std::set<std::string> uses;  // other bundles
};
using Sources = std::map<std::string, Source>;

// The sprites of an atlas lie in a folder of its name, which is no bundle of its own.
fs::path bundleFolderOf(const fs::path& file) {
    const fs::path folder = file.parent_path();
    // If "ui/icons.atlas" exists, "ui/icons/a.png" belongs to the bundle "ui" and is packed as
    // "icons/a.png".
    return fs::exists(folder.string() + ".atlas") ? folder.parent_path() : folder;
}

Sources readSources(const fs::path& folder, const MadeFiles& made) {
    Sources sources;
    for (const auto& [name, bytes] : made) {
        const fs::path path = name;
        Source& source = sources[path.parent_path()];
        source.files.push_back({path.filename(), bytes});
        source.assets.insert(path.stem());
    }
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file() || entry.path().filename().string().starts_with('.')) continue;
        if (made.contains(entry.path().lexically_relative(folder).generic_string())) continue;
        const fs::path home = bundleFolderOf(entry.path());
        const std::string bundle = home.lexically_relative(folder).generic_string();
        // A file directly in the root folder has "." as its relative folder, which can name no
        // bundle.
        if (bundle == ".") throw std::runtime_error(entry.path().string() + " stands in no bundle");
        Source& source = sources[bundle];
        source.files.push_back({entry.path().lexically_relative(home), readBytes(entry.path()).value()});
        source.assets.insert(entry.path().stem());
    }
    // Directory iteration has no fixed order; without sorting, equal sources could give different
    // zips and hashes.
    for (auto& [name, source] : sources) std::ranges::sort(source.files, {}, &ZipFile::name);
    return sources;
}

void collectUses(const JsonValue& text, const Sources& sources, std::set<std::string>& uses) {
    if (auto* list = text.list()) {
        for (const JsonValue& element : *list) collectUses(element, sources, uses);
    } else if (auto* members = text.members()) {
        for (const auto& [key, value] : *members) collectUses(value, sources, uses);
    } else if (auto* word = std::get_if<std::string>(&text.content)) {
        // The last slash parts bundle and asset: "ui/main/title" means "title" in the bundle
        // "ui/main". A text that matches no known asset is passed over as an ordinary word.
        size_t slash = word->rfind('/');
        if (slash == std::string::npos) return;
        auto bundle = sources.find(word->substr(0, slash));
        if (bundle != sources.end() && bundle->second.assets.contains(word->substr(slash + 1)))
            uses.insert(bundle->first);
    }
}

// Texts that are no JSON name no assets.
void findUses(Sources& sources) {
    for (auto& [name, source] : sources) {
        for (const ZipFile& file : source.files) {
            JsonValue text;
            if ((file.content.starts_with('{') || file.content.starts_with('[')) &&
                readJson(file.content, text).hasValue())
                collectUses(text, sources, source.uses);
        }
        // A bundle may name its own assets, but that is no dependency.
        source.uses.erase(name);
    }
}

void addDependencies(const Sources& sources, const std::string& bundle, std::set<std::string>& all) {
    // insert gives false for a bundle already seen, which ends the recursion when bundles use each
    // other.
    for (const std::string& used : sources.at(bundle).uses)
        if (all.insert(used).second) addDependencies(sources, used, all);
}

std::string packFiles(const fs::path& target, const std::string& name, const std::vector<ZipFile>& files) {
    if (!writeZip(target / name, files)) throw std::runtime_error("cannot write " + (target / name).string());
    return readBytes(target / name).value();
}

void removeOthers(const fs::path& target, const std::set<std::string>& packed) {
    // Collected first, so that nothing is deleted while the directory is being walked.
    std::vector<fs::path> old;
    for (const auto& entry : fs::recursive_directory_iterator(target))
        if (entry.is_regular_file() &&
            !packed.contains(entry.path().lexically_relative(target).generic_string()))
            old.push_back(entry.path());
    for (const fs::path& file : old) fs::remove(file);
}

}  // namespace

void packBundles(const fs::path& folder, const fs::path& target, const MadeFiles& made) {
    Sources sources = readSources(folder, made);
    findUses(sources);

    const std::string manifestName = target.filename();
    // Both names are taken from the start: a source folder called like one of them throws below,
    // and removeOthers keeps the two files.
    std::set<std::string> packed{manifestName, "filelist"};
    Manifest manifest;
    std::vector<FileInfo> infos;
    for (const auto& [name, source] : sources) {
        if (!packed.insert(name).second) throw std::runtime_error("no bundle may be named " + name);
        const std::string bytes = packFiles(target, name, source.files);
        std::set<std::string> dependencies;
        addDependencies(sources, name, dependencies);
        // A cycle leads back to the start: if a uses b and b uses a, the walk from a finds both.
        dependencies.erase(name);
        manifest.bundles[name] = {md5Hex(bytes), {dependencies.begin(), dependencies.end()}};
        infos.push_back({name, static_cast<int64_t>(bytes.size()), crc32(bytes)});
    }
    packFiles(target, manifestName, {{"AssetBundleManifest.manifest", writeJson(manifest)}});
    writeFile(target / "filelist", writeJson(infos));
    removeOthers(target, packed);
}

}  // namespace engine
