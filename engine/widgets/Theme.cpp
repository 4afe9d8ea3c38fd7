/*
 * Loads themes from asset files and keeps the one in use as a part of the current Runtime, from
 * which dress() draws the look of bare objects.
 */
#include "engine/widgets/Theme.h"

#include "engine/assets/Resources.h"
#include "engine/motion/MotionText.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Sprite.h"

namespace engine {

namespace {

std::shared_ptr<Theme> readTheme(const AssetFile& file) {
    auto theme = std::make_shared<Theme>();
    readAssetText(file, typeOf<Theme>, theme.get());
    return theme;
}

const AssetKind<Theme> themes({"theme"}, readTheme);

struct UsedTheme {
    // Without the built-in resource the defaults of Theme serve, so current() has something to
    // return. The default fonts are replaced only if the theme names some.
    UsedTheme() : theme(builtin<Theme>("Theme")) {
        if (!theme) theme = std::make_shared<Theme>();
        if (!theme->fonts.empty()) setDefaultFonts(theme->fonts, theme->boldFonts);
    }
    AssetPtr<Theme> theme;
};

}  // namespace

const Theme& Theme::current() {
    return *Runtime::current().part<UsedTheme>().theme;
}

Widget& dress(Object& object, std::string_view frame, glm::ivec2 size) {
    // An existing widget is returned untouched; frame and size are then ignored.
    if (auto* widget = object.get<Widget>()) return *widget;
    auto* sprite = object.add<Sprite>();
    sprite->setSpriteName(std::string(frame));
    sprite->setSize(size);
    return *sprite;
}

}  // namespace engine
