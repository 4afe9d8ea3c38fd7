// The text of an atlas names its picture, which lies beside it, and the rectangles in it:
//
//     {"texture": "common", "pixelsPerUnit": 2,
//      "sprites": {"button": {"at": [left, top, width, height], "border": [left, right, top, bottom]}}}
//
// Rectangles count pixels from the picture's top left corner, borders count units.
#include "engine/draw/Atlas.h"

#include <array>

#include "engine/assets/AssetSource.h"
#include "engine/base/Fields.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

struct SpriteText {
    std::array<float, 4> at{};
    std::array<float, 4> border{};
    FIELDS(SpriteText, void, at, border)
};

struct AtlasText {
    std::string texture;
    float pixelsPerUnit = 1;
    Dictionary<std::string, SpriteText> sprites;
    FIELDS(AtlasText, void, texture, pixelsPerUnit, sprites)
};

AtlasFrame frameOf(const SpriteText& sprite, glm::vec2 textureSize, float pixelsPerUnit) {
    const auto [left, top, width, height] = sprite.at;
    const auto [borderLeft, borderRight, borderTop, borderBottom] = sprite.border;
    return {.size = glm::vec2(width, height) / pixelsPerUnit,
            .border = {borderLeft, borderRight, borderTop, borderBottom},
            .uvMin = glm::vec2(left, textureSize.y - top - height) / textureSize,
            .uvMax = glm::vec2(left + width, textureSize.y - top) / textureSize};
}

std::shared_ptr<Atlas> readAtlas(const AssetFile& file) {
    AtlasText text;
    const JsonResult result = readJson(file.bytes, text);
    if (!result.hasValue()) {
        logError(file.name + ": " + result.message);
        return nullptr;
    }
    const std::string folder = file.name.substr(0, file.name.rfind('/') + 1);
    auto atlas = std::make_shared<Atlas>();
    atlas->texture = file.source.get<Texture>(folder + text.texture);
    if (!atlas->texture) {
        logError(file.name + ": no picture " + text.texture);
        return nullptr;
    }
    atlas->texture->shrinksSmoothly = false;
    for (const auto& [name, sprite] : text.sprites)
        atlas->frames[name] = frameOf(sprite, atlas->texture->size(), text.pixelsPerUnit);
    return atlas;
}

const AssetKind<Atlas> atlases({"atlas"}, readAtlas);

}  // namespace

const AtlasFrame* Atlas::find(std::string_view name) const {
    const auto found = frames.find(name);
    return found == frames.end() ? nullptr : &found->second;
}

}  // namespace engine
