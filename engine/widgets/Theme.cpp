#include "engine/widgets/Theme.h"

#include "engine/assets/FieldText.h"
#include "engine/assets/Resources.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Sprite.h"

namespace engine {

namespace {

std::shared_ptr<Theme> readTheme(const AssetFile& file) {
    const auto report = [&](const std::string& message) { logError(file.address + ": " + message); };
    auto theme = std::make_shared<Theme>();
    JsonValue text;
    const JsonResult result = readJson(file.bytes, text);
    if (result.hasValue())
        FieldText([](std::string_view) { return std::vector<Object*>(); }, report)
            .read(text, typeOf<Theme>, theme.get());
    else
        report(result.message);
    return theme;
}

const AssetKind<Theme> themes({"theme"}, readTheme);

struct UsedTheme {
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
    if (auto* widget = object.get<Widget>()) return *widget;
    auto* sprite = object.add<Sprite>();
    sprite->setSpriteName(std::string(frame));
    sprite->setSize(size);
    return *sprite;
}

}  // namespace engine
