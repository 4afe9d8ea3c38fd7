/*
 * Puts a banner on screen from one of three sources: a template copied from a bundle, a texture
 * from a bundle, or an image from the web. SetBanner picks the way and clears what the other way
 * had drawn, so that template and texture don't show together. The scene object's own name serves
 * as the memory of what is drawn, so calling again with the same banner keeps the copy or texture
 * that is there.
 */
#include "game/lobby/banners/BannerPicture.h"

#include "engine/base/Text.h"
#include "game/assets/DownloadImgManager.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/language/LangMaintainData.h"

namespace BannerPicture {

namespace {

// What shows a banner bears this name, so that it is not drawn twice.
std::string NameOf(const BannerInfo& banner) {
    // Bundle "a" and asset "b" give "a_b". The name is made before the language is filled in.
    return banner.bannerBundle + "_" + banner.bannerAsset;
}

std::string InLanguage(const std::string& name) {
    return engine::replaceAll(name, ProjectConfig::KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
}

}  // namespace

engine::Object* SetBanner(const BannerInfo& banner, engine::Object* parent, engine::Object* ui,
                          engine::Picture* texture) {
    if (!banner.bannerIsTexture && banner.bannerURL.empty()) {
        // An empty banner has no bundle and no address, so SetTexture calls off the download, sets
        // a null texture and starts nothing new.
        SetTexture(BannerInfo(), texture);  // of the banner before
        return SetTemplateObject(banner, parent, ui);
    }
    // The copy goes and null is returned, so the caller must replace its reference with the
    // result.
    if (ui) ui->destroy();
    SetTexture(banner, texture);
    return nullptr;
}

engine::Object* SetTemplateObject(const BannerInfo& banner, engine::Object* parent, engine::Object* ui) {
    if (ui && ui->name == NameOf(banner)) return ui;
    // Destroyed before the checks below, so a banner without bundle, asset or parent, or one that
    // fails to load, leaves no old copy behind.
    if (ui) ui->destroy();
    if (banner.bannerBundle.empty() || banner.bannerAsset.empty() || !parent) return nullptr;
    const auto original = FileManager::LoadUI(banner.bannerBundle, banner.bannerAsset);
    if (!original) return nullptr;
    engine::Object* copy = original->copy(parent);
    copy->name = NameOf(banner);
    MiscUtilities::ResetLocalTransformation(copy);
    copy->setActive(true);
    return copy;
}

void SetTexture(const BannerInfo& banner, engine::Picture* texture) {
    if (!texture) return;
    // A picture that has the right name but no texture yet is drawn again, so a load that came to
    // nothing is retried at the next call.
    if (texture->object()->name != NameOf(banner) || !texture->texture()) {
        // Called off before the new texture is set, or a late image of the banner before could
        // land on top of it.
        DownloadImgManager::GetInstance()->CancelDownload(texture);
        texture->object()->name = NameOf(banner);
        texture->setTexture(GetTexture(banner));
    }
    // The web is the second choice: it is asked when the bundle gave no texture.
    if (!texture->texture() && !banner.bannerURL.empty())
        DownloadImgManager::GetInstance()->DownloadImg(banner.bannerURL, texture);
}

engine::AssetPtr<engine::Texture> GetTexture(const BannerInfo& banner) {
    if (banner.bannerBundle.empty()) return nullptr;
    return FileManager::LoadTexture(InLanguage(banner.bannerBundle), InLanguage(banner.bannerAsset));
}

}  // namespace BannerPicture
