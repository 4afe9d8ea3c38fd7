// Textures as assets: pictures, and the texts of those that cameras draw into. Widgets show both alike.
#include "engine/base/Fields.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/SvgTexture.h"

namespace engine {

namespace {

struct RenderTextureText {
    int width = 0;
    int height = 0;
    int depthBits = 0;
    int antiAliasing = 1;
    FIELDS(RenderTextureText, void, width, height, depthBits, antiAliasing)
};

std::shared_ptr<RenderTexture> readRenderTexture(const AssetFile& file) {
    RenderTextureText text;
    const JsonResult result = readJson(file.bytes, text);
    if (result.hasValue())
        return std::make_shared<RenderTexture>(glm::ivec2(text.width, text.height), text.depthBits,
                                               text.antiAliasing);
    logError(file.name + ": " + result.message);
    return nullptr;
}

std::shared_ptr<Texture> readTexture(const AssetFile& file) {
    if (file.ending == "rendertexture") return readRenderTexture(file);
    if (file.ending != "svg") return Texture::fromBytes(file.bytes);
    return SvgTexture::fromText(file.bytes);
}

const AssetKind<RenderTexture> renderTextures({"rendertexture"}, readRenderTexture);
const AssetKind<Texture> textures({"png", "jpg", "svg", "rendertexture"}, readTexture);

}  // namespace

}  // namespace engine
