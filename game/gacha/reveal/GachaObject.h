#pragma once

#include "engine/assets/Asset.h"
#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/masterdata/BaseDataInfo.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine
class CharacterCardCG;
class GachaBrand;

// A reveal of a card that is driven by one long animation: the higher the card's rarity, the more steps lead
// up to its picture. The animation's events call Wait and ShowCG.
class GachaObject : public engine::Component {
  public:
    int Level = 0;  // 1 to 4; with 0 it hides

    static int LevelOf(int rare);

    // Only a first reveal plays the animation from its start.
    void Setup(const Row<CardInformation>& cardInfo, bool isFirstGacha, engine::Handler<> cb);
    void Wait();
    void ShowCG();
    void ClickEnd() { endCallback(); }

    void enabled() override;
    void started() override;

  private:
    engine::Routine<> Burst();
    engine::Routine<> Unveil();
    engine::Routine<> FadePictureIn();
    engine::Routine<> BringPictureToLife(engine::Ref<engine::Object> figure);
    engine::Routine<> ShowInfo();

    engine::Ref<engine::Object> Blank, Jen, explosion, CG, continueBtn, UI_fade, L3_fade, L4_fade;
    engine::Ref<engine::Object> Step1, Step2, Step3, Step4, L2, L3, L4;
    engine::Ref<engine::ClipPlayer> gachaAnimation, infoAnimation;
    engine::AssetPtr<engine::Clip> gachaClip;
    engine::Ref<GachaBrand> infoBrand;
    engine::Handler<> endCallback;
    engine::Ref<CharacterCardCG> cgObject;

    FIELDS(GachaObject, Component, Level, Blank, Jen, gachaAnimation, gachaClip, Step1, Step2, Step3, Step4,
           L2, L3, L4, explosion, CG, continueBtn, infoAnimation, infoBrand, UI_fade, L3_fade, L4_fade)
    ACTIONS(Wait, ShowCG, ClickEnd)
};

// Hands the event of an animation on another object to its GachaObject.
class GachaObjectListener : public engine::Component {
  public:
    void ShowCG() {
        if (obj) obj->ShowCG();
    }

  private:
    engine::Ref<GachaObject> obj;

    FIELDS(GachaObjectListener, Component, obj)
    ACTIONS(ShowCG)
};
