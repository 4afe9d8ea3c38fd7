// The display widget's looks, its place among what is drawn, and its voice.
#include "game/cards/figures/MyUnitSprite.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/cards/figures/FigureOutlines.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/RegText.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/figures/SpineSkinHelper.h"
#include "game/userdata/ClientData.h"

bool MyUnitSprite::IsMainCharacter(const CardInformation& cardInfo) {
    return cardInfo.isMain && cardInfo.isUsedSkin;
}

// Falls back to the player's own profile and then to an empty one, so callers never get null.
MyUnitSprite::Profile MyUnitSprite::OrPlayer(Profile avatar) {
    if (!avatar) avatar = ClientData::instance().myProfile;
    return avatar ? avatar : std::make_shared<UserInfo>();
}

void MyUnitSprite::disabled() {
    if (tweener) tweener->setEnabled(false);
    if (spineCharAutoDestroyWhenDisable) DropBigPicture();
}

void MyUnitSprite::Clear(bool clearLastMark) {
    Clear_small(clearLastMark);
    Clear_sd(spineBattleChar);
    Clear_big(clearLastMark);
}

// -- Skins and animations --

engine::Skeleton* MyUnitSprite::faceSkeleton() const {
    return spineChar;
}

// The usual skin of the main character is the hair and face that were chosen for her.
void MyUnitSprite::Wear(engine::Skeleton& figure, const std::string& skin) {
    const bool isUsual = skin == tachieSpineDefaultSkin || skin == ProjectConfig::CHAR_SKIN_NAME;
    // The helper dresses one skeleton only. Another figure, such as the battle one, goes on to the
    // general way even with a usual skin.
    if (isUsual && mainCharHelper_big && mainCharHelper_big->Skeleton == &figure)
        return mainCharHelper_big->Refresh();
    SpeakingFigure::Wear(figure, skin);
}

void MyUnitSprite::SetSpineInit(const std::string& skin, const std::vector<std::string>& animate) {
    init_skin = skin;
    init_animate = animate;
}

float MyUnitSprite::ChangeSkinAndAnimate(const std::string& changeSkin,
                                         const std::vector<std::string>& changeAnimate, float timeScale) {
    return Pose(changeSkin, changeAnimate, timeScale);
}

// An animation that the skeleton's data lacks is skipped, and the figure goes on with what it was
// playing.
void MyUnitSprite::PlayIfKnown(engine::Skeleton* skeleton, const std::string& animation) {
    if (skeleton && skeleton->data() && skeleton->data()->findAnimation(animation))
        skeleton->setAnimation(animation);
}

void MyUnitSprite::IdleAnimation() {
    PlayIfKnown(spineChar, ProjectConfig::CHAR_ANIMATE_NAME_IDLE);
    PlayIfKnown(spineBattleChar, ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_IDLE);
}

void MyUnitSprite::AttackAnimation() {
    PlayIfKnown(spineChar, ProjectConfig::CHAR_ANIMATE_NAME_ATK);
}

void MyUnitSprite::WoundAnimation() {
    PlayIfKnown(spineChar, "wound");
}

// The helper must already hold a skeleton, and its cached gender must match, before another hair
// and face can simply be put on it.
bool MyUnitSprite::CanRefreshSpine(Gender gender) const {
    return mainCharHelper_big && mainCharHelper_big->Skeleton &&
           mainCharHelper_big->GetCacheGender() == gender;
}

// False means that there is no helper and nothing was changed.
bool MyUnitSprite::RefreshSpine(int hairID, int faceID) {
    if (!mainCharHelper_big) return false;
    // The helper must have the present skeleton before Refresh, or it would dress the one it held
    // before.
    if (spineChar) mainCharHelper_big->Skeleton = spineChar;
    mainCharHelper_big->HairID = hairID;
    mainCharHelper_big->FaceID = faceID;
    mainCharHelper_big->Refresh();
    markLast_big.clear();  // it names another hair and face
    return true;
}

// -- Colour --

void MyUnitSprite::SetColor(const glm::vec4& color, float from, float to, float duration) {
    // A fade that is still running would go on painting over the new colour.
    twennSequence.stop();
    IsShadowMode = FigureOutlines::IsShadowModeOn();
    // Shadow mode turns the tint black but leaves the alpha to the caller, so figures can still be
    // hidden.
    const glm::vec3 tint = IsShadowMode ? glm::vec3(0) : glm::vec3(color);
    const auto paint = [this, tint](float alpha) {
        const std::initializer_list<engine::Tinted*> parts = {sprite.get(), spriteSpineVer.get(),
                                                              texture.get(), spineChar.get()};
        for (engine::Tinted* part : parts)
            if (part) part->setColour({tint, alpha});
    };
    // In shadow mode or without a duration the end value is set at once: from 0 to 1 in 0 seconds
    // paints alpha 1 and starts no fade.
    if (IsShadowMode || duration <= 0) return paint(to);
    twennSequence = engine::tweenValue(this, from, to, duration, paint, {.easing = engine::Ease::InOutSine});
}

// Colours the icons alone and, unlike SetColor, takes no notice of shadow mode or a running fade.
void MyUnitSprite::SetImgColor(const glm::vec4& color) {
    for (engine::Sprite* icon : {sprite.get(), spriteSpineVer.get()})
        if (icon) icon->setColour(color);
}

void MyUnitSprite::OpenTweener() {
    if (tweener) tweener->restart();
}

void MyUnitSprite::StopTweener() {
    if (!tweener) return;
    tweener->setEnabled(false);
    // Setting the value to 1 keeps the widget from staying halfway through the motion.
    tweener->setValue(1);
}

// -- Order --

void MyUnitSprite::SetOrder(int order) {
    // Changes only the figure that is loaded now; UpdateSortOrder also stores the order, which
    // sortOrders reports later.
    if (spineChar) spineChar->renderer().sortingOrder = order;
}

void MyUnitSprite::UpdateSortOrder(int order) {
    spineCharSortOrder = order;
    SetOrder(order);
}

void MyUnitSprite::SetZAxisByIndex(int idx) {
    const glm::vec3 place = object()->localPosition();
    // The steps are tiny, 0.0005 for index 5, and x and y stay as they are.
    object()->setLocalPosition({place.x, place.y, static_cast<float>(idx) * 0.0001f});
}

// Only those of figures that it can show: the others would widen its screen's range for nothing.
std::vector<int> MyUnitSprite::sortOrders() const {
    // The sequence big, battle, map has to be the same as in setSortOrders, since the numbers
    // carry no names.
    std::vector<int> orders;
    if (spineCharRoot) orders.push_back(spineCharSortOrder);
    if (spineBattleCharRoot) orders.push_back(spineBattleCharSortOrder);
    if (spineMapCharRoot) orders.push_back(spineMapCharSortOrder);
    return orders;
}

void MyUnitSprite::setSortOrders(const std::vector<int>& orders) {
    auto next = orders.begin();
    // Takes one number for each root that exists: with only the big and the map root, {4, 6} gives
    // 4 to the big figure and 6 to the map one. If the list is too short, the remaining orders
    // stay. The order is stored even while no figure is loaded.
    const auto take = [&](const engine::Object* root, int& order, engine::Skeleton* figure) {
        if (!root || next == orders.end()) return;
        order = *next++;
        if (figure) figure->renderer().sortingOrder = order;
    };
    take(spineCharRoot, spineCharSortOrder, spineChar);
    take(spineBattleCharRoot, spineBattleCharSortOrder, spineBattleChar);
    take(spineMapCharRoot, spineMapCharSortOrder, spineMapChar);
}

// -- Voice --

void MyUnitSprite::SetCVPopUp(engine::Widget* bubble, engine::Label* name, engine::Label* message) {
    CVPopUpWidget = bubble;
    CVPopUpName = name;
    CVPopUpMessage = message;
}

void MyUnitSprite::CV_TriggerSpeak(VoiceLineType type, int param, const std::vector<int>& paramList) {
    // The name is written only if Speak reports success, so a line that isn't spoken leaves the
    // bubble's name alone.
    if (Speak(unitID_cv, type, param, paramList))
        OptionalWidgets::Write(CVPopUpName, MiscUtilities::RegText(unitName_cv));
}
