/*
 * Lists scene files by name and hands the runtime a function that makes a scene from its file. The
 * folders are searched once, but a file is read anew at each call.
 */
#include "engine/assets/Scenery.h"

#include <map>

#include "engine/assets/TreeText.h"
#include "engine/base/Files.h"
#include "engine/scene/Runtime.h"

namespace fs = std::filesystem;

namespace engine {

void useScenes(const fs::path& folder, const fs::path& overlay) {
    std::map<std::string, fs::path> files;
    // The overlay comes second, so its file replaces the folder's under the same name.
    for (const fs::path& source : {folder, overlay}) {
        if (source.empty()) continue;
        for (const auto& entry : fs::directory_iterator(source))
            if (entry.path().extension() == ".scene") files[entry.path().stem()] = entry.path();
    }
    std::vector<std::string> names;
    for (const auto& [name, file] : files) names.push_back(name);
    Runtime::current().scenes().setList(std::move(names), [files](const std::string& name) {
        const fs::path& file = files.at(name);
        makeScene(readText(file).value_or(""), file.filename());
    });
}

}  // namespace engine
