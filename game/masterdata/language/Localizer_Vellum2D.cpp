/*
 * Swaps a picture's texture for the variant of the current language. The tag is stored at
 * creation, before LoadLocalizer2D needs it, and later runs reuse it.
 */
#include "game/masterdata/language/Localizer_Vellum2D.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Picture.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/LangMaintainData.h"

void Localizer_Vellum2D::created() {
    langTag = LangMaintainData::GetLangTag();
    LoadLocalizer2D();
}

void Localizer_Vellum2D::LoadLocalizer2D() {
    engine::Picture* picture = target ? target->object()->get<engine::Picture>() : nullptr;
    if (!picture) return;
    const std::string name = assetName + "_" + langTag;
    engine::AssetPtr<engine::Texture> texture = masterDataHooks.LoadTexture("2D", name);
    // The component's own bundle is asked only if "2D" has no such texture.
    if (!texture) texture = masterDataHooks.LoadTexture(bundleName, name);
    if (texture) picture->setTexture(texture);
}
