// The figures of battles and maps.
#include "game/cards/figures/MyUnitSprite.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/FigureOutlines.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/figures/SetSkinCheck.h"
#include "game/ui/figures/SpineAvatarHelper.h"

namespace {

// Builds battle and map figures out of a card's bundle, asset and skin, and puts a configured
// default in their place when that fails. The static Setup functions describe the place in a
// FigurePlace, remove the old figure, call BuildFigure and fall back to BuildDefaultFigure. The
// widget's own methods pass their fields to these functions and store the result, on which the
// refresh and animation methods then work. The old figure has to be passed in, since it is
// destroyed before the new one is tried.
struct FigurePlace {
    engine::Object *root, *model;
    int order;
};

// None, and no object either, if the skeleton is missing.
engine::Skeleton* BuildFigure(const FigurePlace& place, const std::string& bundle, const std::string& asset,
                              const std::string& skin) {
    const auto data = bundle.empty() || asset.empty() ? nullptr : FileManager::LoadSpineAsset(bundle, asset);
    if (!data || !place.model) return nullptr;
    // With a root, the model serves as a template and is copied under it; without one, the
    // skeleton is put on the model itself.
    engine::Object* object = place.root ? engine::copyObject(place.model, place.root) : place.model;
    object->name = asset;
    engine::Skeleton* figure = engine::addSkeleton(*object, data);
    figure->renderer().sortingOrder = place.order;
    figure->loop = true;
    SetSkinCheck(figure, skin);
    // A change of skin leaves the slots with the attachments they had, so they are reset to show
    // those of the new skin.
    figure->pose()->setSlotsToSetUpPose();
    // Comes last, so that the figure appears with its skin and pose in place, even if the model it
    // was copied from is inactive.
    object->setActive(true);
    return figure;
}

// The key is the stem of three config entries: "4_default_battlechar" reads
// "4_default_battlechar_bundle", "4_default_battlechar_asset" and "4_default_battlechar_skin". The
// result is null, after the warning, if the default can't be built either.
engine::Skeleton* BuildDefaultFigure(const FigurePlace& place, const std::string& key, const char* warning) {
    const auto entry = [&](const char* ending) { return ConfigStringData::GetConfig(key + ending); };
    engine::Skeleton* figure = BuildFigure(place, entry("_bundle"), entry("_asset"), entry("_skin"));
    if (!figure) engine::logWarning(warning);
    return figure;
}

// Without a root the figure lives on the model itself, which has to stay.
void RemoveOldFigure(engine::Skeleton* old, const FigurePlace& place) {
    if (old && old->object() != place.model) old->object()->destroy();
}

void DressAvatar(SpineAvatarHelper& helper, engine::Skeleton* figure, Gender gender, int hairID, int faceID) {
    // Without a figure the helper keeps the skeleton it has. Refresh takes no arguments, so the
    // fields must be set before it is called.
    if (figure) helper.Skeleton = figure;
    helper.Gender = static_cast<int>(gender);
    helper.HairID = hairID;
    helper.FaceID = faceID;
    helper.Refresh();
}

}  // namespace

// -- Builders --

engine::Skeleton* MyUnitSprite::Setup_btChar(Row<CardInformation> cardInfo, Profile avatar,
                                             engine::Skeleton* spineSD, engine::Object* spineSDRoot,
                                             engine::Object* spineSDGO, int order) {
    if (!cardInfo || !spineSDGO) return nullptr;
    avatar = OrPlayer(avatar);
    const FigurePlace place{spineSDRoot, spineSDGO, order};
    const bool isMain = IsMainCharacter(*cardInfo);
    const std::string asset = CardData::GetSpineAssetName_battle(cardInfo.get(), avatar.get());
    // With a root, the old object is destroyed here, before the new skeleton is known to load.
    // Whatever the outcome, the caller must replace its old pointer by the result, which may be
    // null.
    RemoveOldFigure(spineSD, place);

    engine::Skeleton* figure =
        BuildFigure(place, cardInfo->btSpineBundle, asset, isMain ? "" : cardInfo->btSpineSkin);
    if (figure) {
        // A main character was built without a skin of the card, as its look comes from the
        // avatar's gender, hair and face. getOrAdd reuses a helper that came along with the model.
        if (isMain)
            DressAvatar(*figure->object()->getOrAdd<SpineAvatarHelper>(), figure, avatar->gender,
                        avatar->hairID, avatar->faceID);
        PlayIfKnown(figure, CardData::GetIdleName_battle(cardInfo.get()));
    } else {
        engine::logWarning("Load BattleSD failed, use default BattleSD.");
        // The default is neither dressed nor given the card's idle animation; it starts its own in
        // Setup_btChar_default.
        figure = Setup_btChar_default(spineSDRoot, spineSDGO, order);
        if (!figure) return nullptr;
    }
    // From here on the default is treated like the real figure: it takes the name of the wanted
    // asset and the scale of the card.
    figure->object()->name = asset;
    // A scale of 0 in the card's row means that it has none of its own, and the common base scale
    // applies. The one number is used for all three axes, so 1.5 gives (1.5, 1.5, 1.5).
    const double scale = cardInfo->btSpineScale != 0 ? cardInfo->btSpineScale
                                                     : ConfigDoubleData::GetConfig("btSpine_baseScale");
    figure->object()->setLocalScale(glm::vec3(static_cast<float>(scale)));
    return figure;
}

engine::Skeleton* MyUnitSprite::Setup_btChar_default(engine::Object* spineSDRoot, engine::Object* spineSDGO,
                                                     int order) {
    engine::Skeleton* figure = BuildDefaultFigure({spineSDRoot, spineSDGO, order}, "4_default_battlechar",
                                                  "Load default BattleSD failed.");
    // The figure may be null here, so PlayIfKnown has to accept that.
    PlayIfKnown(figure, ProjectConfig::SD_ANIMATE_NAME_IDLE);
    return figure;
}

engine::Skeleton* MyUnitSprite::Setup_mapChar(Row<CardInformation> cardInfo, Profile avatar,
                                              engine::Skeleton* spineSD, engine::Object* spineSDRoot,
                                              engine::Object* spineSDGO, int order) {
    if (!cardInfo || !spineSDGO) return nullptr;
    const FigurePlace place{spineSDRoot, spineSDGO, order};
    // Copies, because a main character replaces both: the asset is derived from the avatar, and
    // the skin from its gender and hair. A male avatar with hair 3 wears "1000_m_3"; any gender
    // other than MALE gives "f".
    std::string asset = cardInfo->mapSpineAsset, skin = cardInfo->mapSpineSkin;
    if (IsMainCharacter(*cardInfo)) {
        avatar = OrPlayer(avatar);
        asset = CardInformation::GetMainCardAsset(asset, avatar.get());
        skin = engine::compose("1000_{0}_{1}", avatar->gender == Gender::MALE ? "m" : "f", avatar->hairID);
    }
    RemoveOldFigure(spineSD, place);

    engine::Skeleton* figure = BuildFigure(place, cardInfo->mapSpineBundle, asset, skin);
    if (!figure) {
        engine::logWarning("Load MapSD failed, use default MapSD.");
        figure = Setup_mapChar_default(spineSDRoot, spineSDGO, order);
        if (!figure) return nullptr;
    }
    figure->object()->name = asset;
    // Reached by the default figure too, which is why Setup_mapChar_default starts no animation
    // itself.
    PlayIfKnown(figure, ProjectConfig::SD_MAP_CHAR_ANIMATE_IDLE_FRONT);
    return figure;
}

engine::Skeleton* MyUnitSprite::Setup_mapChar_default(engine::Object* spineSDRoot, engine::Object* spineSDGO,
                                                      int order) {
    return BuildDefaultFigure({spineSDRoot, spineSDGO, order}, "4_default_mapchar",
                              "Load default MapSD failed.");
}

// Destroys the object that carries the skeleton. For a figure built without a root that is the
// model itself, so no further figure can be built from it.
void MyUnitSprite::Clear_sd(engine::Skeleton* origin) {
    if (!origin) return;
    origin->setData(nullptr);  // the object's memory is freed only after the frame
    origin->object()->destroy();
}

// -- The widget's own --

void MyUnitSprite::Setup_btChar_spine(Row<CardInformation> cardInfo, Profile avatar) {
    // Setup_btChar also gives null for a missing card, but it does so before it removes the old
    // figure. Storing that null would lose track of a figure that is still there, so the card is
    // tested first.
    if (!cardInfo || !HasPlaceForBattleFigure()) return;
    spineBattleChar = Setup_btChar(cardInfo, std::move(avatar), spineBattleChar, spineBattleCharRoot,
                                   spineBattleCharGO, spineBattleCharSortOrder);
    if (!spineBattleChar) return;
    // Setup_btChar adds the helper for a main character. Where the figure has none,
    // CanRefreshBtChar answers false and RefreshBtChar changes nothing.
    mainCharHelper_btChar = spineBattleChar->object()->get<SpineAvatarHelper>();
    FigureOutlines::AddTo(*this);
}

void MyUnitSprite::Setup_mapChar_spine(Row<CardInformation> cardInfo, Profile avatar) {
    // The root is required here, so the widget's map figure is a copy and the model stays free for
    // the next set-up.
    if (!cardInfo || !spineMapCharRoot || !spineMapCharGO) return;
    spineMapChar = Setup_mapChar(cardInfo, std::move(avatar), spineMapChar, spineMapCharRoot, spineMapCharGO,
                                 spineMapCharSortOrder);
}

void MyUnitSprite::ShowBattleFigure(bool isShown) {
    OptionalWidgets::Show(spineBattleCharRoot, isShown);
}

engine::Skeleton* MyUnitSprite::GetBattleFigure() const {
    return spineBattleChar;
}

bool MyUnitSprite::CanRefreshBtChar() const {
    return mainCharHelper_btChar != nullptr;
}

// Changes the look of the figure in place, without loading or building it again. False means that
// there is no helper to do it with.
bool MyUnitSprite::RefreshBtChar(Gender gender, int hairID, int faceID) {
    if (!mainCharHelper_btChar) return false;
    DressAvatar(*mainCharHelper_btChar, spineBattleChar, gender, hairID, faceID);
    return true;
}

// -- Animations of the battle figure --

void MyUnitSprite::WalkAnimation() {
    PlayIfKnown(spineBattleChar, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_WALK);
}

void MyUnitSprite::TriggerAttackAnimation() {
    PlayOnceInBattle(ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_ATK, true);
}

void MyUnitSprite::TriggerWoundAnimation() {
    PlayOnceInBattle(ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_WOUND, true);
}

// Not sent back to idle when it ends, so that a fallen figure doesn't stand up again.
void MyUnitSprite::TriggerDeadAnimation() {
    PlayOnceInBattle(ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_DEAD, false);
}

void MyUnitSprite::PlayOnceInBattle(const std::string& animation, bool returnsToIdle) {
    // An animation that the skeleton lacks is skipped before the tracks are cleared, so the
    // current one plays on.
    if (!spineBattleChar || !spineBattleChar->data() || !spineBattleChar->data()->findAnimation(animation))
        return;
    spineBattleChar->state()->clearTracks();
    const auto currentEntry = spineBattleChar->state()->setAnimation(0, animation, false);
    // The callback belongs to this one track entry and not to the whole state, so animations
    // started later don't set it off.
    if (returnsToIdle) currentEntry->completed.add({this, &MyUnitSprite::BackToIdleAnimation});
}
