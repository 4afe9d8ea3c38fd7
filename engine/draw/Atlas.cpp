/*
 * Loads atlas assets. The JSON text is read first, then the texture is fetched or packed, and last
 * each rectangle becomes a frame with its size in design units and its corners in texture
 * coordinates. Frames must come after the texture: packing fills in the rectangles, and the
 * corners are divided by the texture's size.
 */
#include "engine/draw/Atlas.h"

#include "engine/assets/AssetSource.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/AtlasText.h"

namespace engine {

namespace {

AtlasFrame frameOf(const AtlasText::Sprite& sprite, glm::vec2 textureSize, float pixelsPerUnit) {
    const auto [left, top, width, height] = sprite.at;
    const auto [borderLeft, borderRight, borderTop, borderBottom] = sprite.border;
    // Rectangles count from the top, texture coordinates from the bottom: in a texture 100 high,
    // top 10 and height 20 give 0.7 to 0.9.
    return {.size = glm::vec2(width, height) / pixelsPerUnit,
            .border = {borderLeft, borderRight, borderTop, borderBottom},
            .uvMin = glm::vec2(left, textureSize.y - top - height) / textureSize,
            .uvMax = glm::vec2(left + width, textureSize.y - top) / textureSize};
}

AssetPtr<Texture> textureOf(AtlasText& text, const AssetFile& file) {
    // For a name without a slash, npos + 1 wraps to 0 and the folder is empty.
    const std::string folder = file.name.substr(0, file.name.rfind('/') + 1);
    if (text.isPacked()) return file.source.get<Texture>(folder + text.texture);
    return std::make_shared<Texture>(
        packSprites(text, [&](const std::string& sprite, const std::string& ending) {
            return file.source.read(file.name + "/" + sprite, ending);
        }));
}

std::shared_ptr<Atlas> readAtlas(const AssetFile& file) {
    AtlasText text;
    const JsonResult result = readJson(file.bytes, text);
    if (!result.hasValue()) {
        logError(file.name + ": " + result.message);
        return nullptr;
    }
    auto atlas = std::make_shared<Atlas>();
    atlas->texture = textureOf(text, file);
    if (!atlas->texture) {
        logError(file.name + ": no picture " + text.texture);
        return nullptr;
    }
    atlas->texture->shrinksSmoothly = false;
    for (const auto& [name, sprite] : text.sprites)
        if (sprite.at[2] > 0)  // else it has no picture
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
