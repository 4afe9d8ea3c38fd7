/*
 * Stages the reveal of one card, with more effects at higher levels. Setup opens the picture,
 * derives the level from the rarity and plays the entrance clip; Wait stops the clip and shows the
 * effects of the level. Levels 1 and 2 then go on by themselves through Burst, while higher ones
 * wait for a call of ShowCG. Unveil brings the picture in, and ShowInfo ends with the name plate
 * and the continue button.
 */
#include "game/gacha/reveal/GachaObject.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/motion/TweenPosition.h"
#include "engine/motion/TweenScale.h"
#include "engine/widgets/Picture.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/gacha/reveal/GachaBrand.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr float unveilSeconds = 0.35f, driftSeconds = 5, explosionSeconds = 0.2f;

void FadeIfThere(engine::Object* object, float seconds, float alpha) {
    if (object) engine::TweenAlpha::begin(object, seconds, alpha);
}

// Sets it off a little, from where it sways to its place and back.
void Drift(engine::Object* object, float scale, float rise) {
    if (!object) return;
    // Read before the offset is applied, as these are the end points of the tweens.
    const glm::vec3 place = object->localPosition(), size = object->localScale();
    object->setLocalPosition(place + glm::vec3(0, rise, 0));
    object->setLocalScale(size * scale);
    for (engine::Tween* tween :
         std::initializer_list<engine::Tween*>{engine::TweenPosition::begin(object, driftSeconds, place),
                                               engine::TweenScale::begin(object, driftSeconds, size)}) {
        tween->curve = engine::Curve::easeInOut();
        tween->style = engine::TweenStyle::PingPong;
    }
}

}  // namespace

int GachaObject::LevelOf(int rare) {
    // Rarity 3 and below give 1, 5 gives 3, 6 gives 4, and the rest, such as 4, give 2.
    return rare <= 3 ? 1 : rare == 5 ? 3 : rare == 6 ? 4 : 2;
}

void GachaObject::Setup(const Row<CardInformation>& cardInfo, bool isFirstGacha, engine::Handler<> cb) {
    constexpr double behindIntroduction = 6.8;
    endCallback = std::move(cb);
    const auto owned = LookUp::first(ClientData::instance().myCards, &Card::id, cardInfo->id);
    if (CG) cgObject = CharacterCardCG::Open(cardInfo, owned.get(), CG);
    if (infoAnimation) infoAnimation->stop();
    if (infoBrand) infoBrand->Setup(*cardInfo);
    // Hidden here so that showing it in ShowInfo runs its enabled() with the new rarity.
    OptionalWidgets::Show(infoBrand, false);
    // Set before setActive, because enabled() reads it and hides the object again at level 0.
    Level = LevelOf(cardInfo->rare);
    object()->setActive(true);
    if (!gachaAnimation || !gachaClip) return;
    gachaAnimation->add("gachaClip", gachaClip);
    // The first card plays the clip from its start, later ones from 6.8 on.
    gachaAnimation->play("gachaClip", isFirstGacha ? 0 : behindIntroduction);
}

void GachaObject::enabled() {
    if (Level == 0) return object()->setActive(false);
    // Level 3 shows Step1 to Step3 and hides Step4.
    for (int step = 1; engine::Object * shown : {Step1.get(), Step2.get(), Step3.get(), Step4.get()})
        OptionalWidgets::Show(shown, step++ <= Level);
}

void GachaObject::started() {
    OptionalWidgets::Show(Jen, false);
}

void GachaObject::Wait() {
    if (gachaAnimation) gachaAnimation->stop();
    OptionalWidgets::Show(L2, true);
    OptionalWidgets::Show(L3, Level == 3);
    OptionalWidgets::Show(L4, Level == 4);
    OptionalWidgets::Show(Jen, Level >= 3);
    if (Level < 3) start(Burst());
}

engine::Routine<> GachaObject::Burst() {
    OptionalWidgets::Show(explosion, true);
    co_await engine::seconds(explosionSeconds);
    OptionalWidgets::Show(Blank, true);
    co_await engine::nextFrame();
    ShowCG();
}

void GachaObject::ShowCG() {
    CoRoutineHub::GetInstance()->start(Unveil());
}

engine::Routine<> GachaObject::Unveil() {
    // Levels 1 and 2 have had their explosion in Burst already.
    if (Level > 2) {
        OptionalWidgets::Show(explosion, true);
        co_await engine::seconds(explosionSeconds);
    }
    if (CG) MiscUtilities::ResetLocalTransformation(CG);
    if (cgObject && cgObject->myUnitSprite)
        co_await BringPictureToLife(cgObject->myUnitSprite->pictureObject());
    else
        co_await FadePictureIn();
    // Leaves the fades just begun time to finish before the name plate appears.
    co_await engine::seconds(unveilSeconds);
    co_await ShowInfo();
}

engine::Routine<> GachaObject::FadePictureIn() {
    // Made invisible at once and given a frame before the fade to full alpha begins.
    FadeIfThere(CG, 0, 0);
    co_await engine::nextFrame();
    OptionalWidgets::Show(L3, false);
    OptionalWidgets::Show(L4, false);
    FadeIfThere(CG, unveilSeconds, 1);
    FadeIfThere(UI_fade, unveilSeconds, 0);
}

engine::Routine<> GachaObject::BringPictureToLife(engine::Ref<engine::Object> figure) {
    const auto* background = cgObject->object()->getBelow<engine::Picture>(true);
    // Figure and background are set off in opposite ways, 0.9 of the size and 20 lower against 1.1
    // and 20 higher, so they sway against each other.
    Drift(figure, 0.9f, -20);
    Drift(background ? background->object() : nullptr, 1.1f, 20);
    co_await engine::seconds(unveilSeconds);
    FadeIfThere(UI_fade, unveilSeconds, 0);
}

engine::Routine<> GachaObject::ShowInfo() {
    // A missing part is skipped together with its wait; the continue button is shown in either
    // case.
    if (infoAnimation && !infoAnimation->clips.empty()) {
        infoAnimation->play(infoAnimation->clips.begin()->first);
        co_await engine::seconds(1);
    }
    if (infoBrand) {
        infoBrand->SwitchState(true);
        co_await engine::seconds(0.5);
    }
    OptionalWidgets::Show(continueBtn, true);
}
