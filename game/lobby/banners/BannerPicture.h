#pragma once

#include "engine/scene/Object.h"
#include "engine/widgets/Picture.h"
#include "game/masterdata/features/BannerInfo.h"

// Draws the picture of a banner, be it a template, a texture of a bundle or an image from the web.
namespace BannerPicture {

// `ui` is the copy of a template that the caller shows now, if any. Gives the copy to keep instead: none for
// a banner that is drawn into `texture`. What is replaced is destroyed.
engine::Object* SetBanner(const BannerInfo& banner, engine::Object* parent, engine::Object* ui,
                          engine::Picture* texture);
engine::Object* SetTemplateObject(const BannerInfo& banner, engine::Object* parent, engine::Object* ui);
void SetTexture(const BannerInfo& banner, engine::Picture* texture);
engine::AssetPtr<engine::Texture> GetTexture(const BannerInfo& banner);  // of the bundle; "[lang]" is filled

}  // namespace BannerPicture
