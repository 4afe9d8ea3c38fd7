/*
 * Shows the figure of the current card, or the card's own picture in place of the large face, and
 * handles its framing, full-body view and voice. Show prepares the background, picture and framing
 * at once and then waits for the figures one after the other. Own pictures are kept once loaded,
 * and hadlingcharacterCardCG points to the one now visible so that the next card can hide it.
 */
#include "game/profile/card/CardPortrait.h"

#include <utility>
#include <vector>

#include "engine/widgets/Picture.h"
#include "game/assets/DownloadImgManager.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/profile/card/MoveOn.h"
#include "game/profile/card/ShownCard.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

// Where faceParent stands and how large it is, for the near view and the far one. The near view
// enlarges more, 2.5 against 1.2, and sits lower.
struct Framing {
    glm::vec3 position, scale;
};
const Framing FACE_SHORT{{0, -330, 0}, glm::vec3(2.5f)}, FACE_LONG{{0, -30, 0}, glm::vec3(1.2f)};

}  // namespace

engine::Routine<> CardPortrait::Show() {
    const Row<CardInformation>& row = shown.cardInfo;
    if (bg) {
        bg->setEnabled(!row->bgAsset.empty());
        if (bg->isEnabled()) bg->setTexture(FileManager::LoadTexture(row->bgBundle, row->bgAsset));
    }
    SwitchSDRoot();
    OptionalWidgets::Show(char3D, true);
    ShowOwnPicture();
    UpdateFacePosition();
    // Fetched once, so that both figures wear the same look even though the loop below waits in
    // between.
    const Row<CardInformation> look = shown.card->GetSkinInfo();
    const std::vector<Ref<MyUnitSprite>> figures{Face, skillDetailUnitSprite};
    for (const Ref<MyUnitSprite>& figure : figures) {
        // Started by itself, so that it is never left half done.
        if (figure)
            co_await CoRoutineHub::GetInstance()->start(
                figure->Setup_big(look, nullptr, true, {}, shown.card->limit));
        if (figure) figure->Setup_small(look);
    }
}

void CardPortrait::ShowOwnPicture() {
    if (!characterCardCGRoot) return;
    // The former card's picture is hidden and forgotten first, so it cannot stay behind when this
    // card has none or its picture fails to load.
    OptionalWidgets::Show(std::exchange(hadlingcharacterCardCG, nullptr), false);
    const std::string &bundle = shown.cardInfo->cgPrefab1Bundle, &asset = shown.cardInfo->cgPrefab1Asset;
    const bool hasOwn = !bundle.empty() && !asset.empty();
    OptionalWidgets::Show(Face, !hasOwn);
    if (!hasOwn) return;

    // The reference points into the dictionary, so a picture opened below is stored under its
    // bundle and asset and used again next time. A failed load leaves the entry null, and the next
    // show tries again.
    Ref<engine::Object>& picture = characterCardCGDictionary[bundle + "_" + asset];
    if (!picture) picture = FileManager::OpenUI(bundle, asset, characterCardCGRoot, true);
    if (!picture) return;
    hadlingcharacterCardCG = picture;
    picture->setActive(true);
    if (auto* full = picture->get<CharacterCardCG>())
        full->Setup(shown.card.get(), shown.cardInfo, CardPicture::AnimaitonType::ByPlayerCardData);
}

// -- Framing --

void CardPortrait::SwitchFacePosition() {
    isShort = !isShort;
    UpdateFacePosition();
}

// MoveOn is given the present position and scale along with the target, so a switch in the middle
// of a move starts from where the figure stands.
void CardPortrait::UpdateFacePosition() {
    if (!faceParent) return;
    const Framing& framing = isShort ? FACE_SHORT : FACE_LONG;
    MoveOn(face_tweener_pos.get(), faceParent->localPosition(), framing.position);
    MoveOn(face_tweener_scale.get(), faceParent->localScale(), framing.scale);
}

void CardPortrait::SwitchSDRoot() {
    if (SDRoot) SDRoot->setActive(!SDRoot->isActiveInScene());
}

void CardPortrait::SetupFullBodyTex() {
    const Row<CardInformation> look = shown.card ? shown.card->GetSkinInfo() : nullptr;
    if (!look) return;
    // The moving figure needs both a look that has one and a template with the widget for it. If
    // either is lacking, the still texture takes its place.
    const bool moves = look->tachieSpineIsFull && fullBodySprite;
    // From here on, a look that does not move is sure to have a fullBodyTexture, so the lines
    // below use it without a test.
    if (!moves && !fullBodyTexture) return;
    OptionalWidgets::Show(fullBodySprite, moves);
    OptionalWidgets::Show(fullBodyTexture, !moves);
    if (moves) {
        CoRoutineHub::GetInstance()->start(fullBodySprite->Setup_big(look, nullptr, true));
        return;
    }
    // Emptied first, so that the former look is not seen while the new picture downloads.
    fullBodyTexture->setTexture(nullptr);
    if (const std::string url = look->GetTachieFullBodyURL(); !url.empty())
        DownloadImgManager::GetInstance()->DownloadImg(url, fullBodyTexture);
    else
        look->GetTexture(fullBodyTexture);
}

// -- The voice --

void CardPortrait::Greet() {
    if (!Face || ConfigIntData::GetConfig("2_lobby_autoPlayCV") != 1) return;
    // The new id is stored as the old one is compared. Starting from -1, unit 12 speaks and is
    // remembered, and a second call for 12 stays silent. When the setting above is off, nothing is
    // remembered.
    if (std::exchange(lastPlayCVCardID, Face->unitID_cv) != Face->unitID_cv) CV();
}

void CardPortrait::CV() {
    const int kind = ConfigIntData::GetConfig("2_lobby_playCVType");
    // A negative setting stands for the stage line. Other numbers are cast as they are, so they
    // must match a value of VoiceLineType.
    if (Face) Face->CV_TriggerSpeak(kind < 0 ? VoiceLineType::stage : static_cast<VoiceLineType>(kind));
}
