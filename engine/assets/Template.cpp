/*
 * Keeps the text of a template and builds its objects when root finds none. Loading already asks
 * for root, so a text that is no JSON gives no asset.
 */
#include "engine/assets/Template.h"

#include "engine/assets/TreeText.h"

namespace engine {

namespace {

const AssetKind<Template> templates({"template"}, [](const AssetFile& file) {
    auto made = std::make_shared<Template>(file.bytes, file.address);
    return made->root() ? made : nullptr;
});

}  // namespace

Template::~Template() {
    if (made) made->destroy();
}

Object* Template::root() const {
    if (!made) made = makeTemplate(text, address);
    return made;
}

}  // namespace engine
