// Textures as assets: pictures, and the texts of those that cameras draw into. Widgets show all alike.
#include "engine/base/Fields.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/ImageSize.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/RenewableTexture.h"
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

// Stays a packed picture until it is first painted: many are only named by parts that stay hidden.
class PackedTexture : public RenewableTexture {
  public:
    PackedTexture(std::string bytes, glm::ivec2 size)
        : RenewableTexture(size),
          bytes(std::make_shared<std::string>(std::move(bytes))) {}

  private:
    PictureOrder::Maker maker() const override {
        return [bytes = bytes] { return readSurface(*bytes); };
    }

    std::shared_ptr<const std::string> bytes;
};

std::shared_ptr<Texture> readTexture(const AssetFile& file) {
    if (file.ending == "rendertexture") return readRenderTexture(file);
    if (file.ending == "svg") return SvgTexture::fromText(file.bytes);
    const std::optional<glm::ivec2> size = measureImage(file.bytes);
    return size ? std::make_shared<PackedTexture>(file.bytes, *size) : nullptr;
}

const AssetKind<RenderTexture> renderTextures({"rendertexture"}, readRenderTexture);
const AssetKind<Texture> textures({"png", "jpg", "svg", "rendertexture"}, readTexture);

}  // namespace

}  // namespace engine
