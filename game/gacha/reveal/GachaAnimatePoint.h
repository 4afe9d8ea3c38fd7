#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/masterdata/BaseDataInfo.h"
#include "game/ui/screens/DesignedOrders.h"

namespace engine {
class Label;
}
class CharacterCardCG;
class CutinControllor;
class Stuff;
class UITemplateCard;

// The words of a voice line, which stand for at least LimitTime.
class RareVoice : public engine::Component {
  public:
    bool IsFinished = false;
    engine::Event<> onFinished;

    void Setup(float durationTime, const std::string& message);

    void frame() override;

  private:
    float LimitTime = 4;
    engine::Ref<engine::Label> Label;
    float lifetime = 0, realLifeTime = 0;

    FIELDS(RareVoice, Component, LimitTime, Label, onFinished)
};

// One step of a reveal. What it shows follows from the widgets that its template has; with nothing to show
// for a reward it passes on in its first frame, else it waits for CallEndCB.
class GachaAnimatePoint : public engine::Component {
  public:
    void Setup(const Stuff& stuff, const BaseDataInfo& baseInfo, engine::Handler<> endCallback);
    void CallEndCB();
    void TidyUp();  // drops the cut scene, and gives the picture back to the lobby

    void enabled() override;
    void frame() override;
    void disabled() override;
    void destroyed() override { DropCutScene(); }

  private:
    // Each tells whether the step has something to show.
    bool SetupVoice(const Row<CardInformation>& card);
    bool SetupPicture(const Row<CardInformation>& card, const std::string& assetID);
    bool SetupCutScene(const Row<CardInformation>& card);
    bool SetupTile(const Stuff& stuff, const Row<CardInformation>& card);
    bool SetupStory(const BaseDataInfo& baseInfo);
    void ShowRarity(int rare);
    void DropCutScene();

    engine::Ref<RareVoice> cv;
    engine::Ref<engine::Object> cgRoot;
    engine::Ref<UITemplateCard> baseCard;
    bool traceEventMode = false;                           // it plays a character's first story
    bool IsCutIn = false;                                  // it plays the cut scene of the ultimate skill
    std::vector<engine::Ref<engine::Object>> rarityLooks;  // from rarity 1 on; the last serves all above
    engine::Ref<engine::Object> withoutCard;               // shown for a reward that has no picture

    std::string eventName;
    engine::Handler<> endCallback;
    bool isInitialize = false;  // it has something to show
    bool hasEnded = false;
    engine::Ref<CutinControllor> cutinContorller;
    engine::Ref<CharacterCardCG> picture;
    DesignedOrders pictureOrders;
    struct {
        engine::Ref<engine::Object> root;
        int cardID = 0;
        bool wasShown = false;
    } lender;  // where the one full-size picture was before

    FIELDS(GachaAnimatePoint, Component, cv, cgRoot, baseCard, traceEventMode, IsCutIn, rarityLooks,
           withoutCard)
    ACTIONS(CallEndCB)
};
