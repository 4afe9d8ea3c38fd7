#include "engine/assets/Scenery.h"

#include <algorithm>

#include "engine/assets/TreeText.h"
#include "engine/base/Files.h"
#include "engine/scene/Runtime.h"

namespace fs = std::filesystem;

namespace engine {

void useScenes(const fs::path& folder) {
    std::vector<std::string> names;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".scene") names.push_back(entry.path().stem());
    std::ranges::sort(names);
    Runtime::current().scenes().setList(std::move(names), [folder](const std::string& name) {
        fs::path file = folder / (name + ".scene");
        makeScene(readText(file).value_or(""), file.filename());
    });
}

}  // namespace engine
