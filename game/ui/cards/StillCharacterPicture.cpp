/*
 * Resolves a character's picture names against the player's profile and puts them on the icon
 * sprite and the portrait. The big setup can run the small one as well, and the tween methods
 * control a fade apart from both.
 */
#include "game/ui/cards/StillCharacterPicture.h"

#include "game/masterdata/cards/CardData.h"

namespace {

// The main character's pictures are named "female#male".
std::string InGenderOf(const UserInfo* profile, const std::string& name) {
    return name.find('#') != name.npos ? CardInformation::GetMainCardAsset(name, profile) : name;
}

}  // namespace

void StillCharacterPicture::Setup_small(Row<CardInformation> cardInfo, Profile profile) {
    const std::string name = InGenderOf(profile.get(), cardInfo->iconName);
    SerialDataInfo::GetSprite(icon, cardInfo->atlasName, name, false);
}

engine::Routine<> StillCharacterPicture::Setup_big(Row<CardInformation> cardInfo, Profile profile,
                                                   bool setupSD, engine::Handler<> cb, int /*limit*/) {
    const std::string name = InGenderOf(profile.get(), cardInfo->tachieAsset);
    // Without a portrait name the row picks the texture itself.
    if (name.empty())
        cardInfo->GetTexture(portrait);
    else
        SerialDataInfo::GetTexture(portrait, cardInfo->tachieBundle, name);
    if (setupSD) Setup_small(cardInfo, profile);
    // The body never awaits, so the callback follows the calls above directly, without a check
    // that a texture was found.
    cb();
    co_return;
}

void StillCharacterPicture::Clear(bool /*clearLastMark*/) {
    if (icon) icon->setSpriteName("");
    if (portrait) portrait->setTexture(nullptr);
}

void StillCharacterPicture::OpenTweener() {
    if (fadeIn) fadeIn->restart();
}

void StillCharacterPicture::StopTweener() {
    if (!fadeIn) return;
    fadeIn->setEnabled(false);
    // Stopping in mid-fade would otherwise leave the alpha partway.
    fadeIn->setValue(1);
}
