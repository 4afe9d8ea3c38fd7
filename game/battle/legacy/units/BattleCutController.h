#pragma once

#include <map>
#include <string>

#include "engine/scene/Component.h"
#include "game/battle/legacy/rules/Units.h"

class MyUnitSprite;

// The part of an ally's widget that is shown while it acts, and brings up its large portrait meanwhile.
class ActionObject : public engine::Component {
  public:
    TurnRules::Unit BattleUnitData;

    void enabled() override;
    void disabled() override;

    FIELDS(ActionObject, Component)
};

// Keeps the large portraits of all allies ready, one for each skeleton, and shows one at a time.
class BattleCutController : public engine::Component {
  public:
    static inline engine::Ref<BattleCutController> instance;

    static BattleCutController* GetInstance() { return instance; }

    // Gives the portrait's key; "" without a template for portraits.
    std::string AddNewSpine(const Row<CardInformation>& cardInfo, const PlayerData& playerData);
    void OpenSpine(const std::string& key, ActionObject& rActionObject);
    void CloseSpine(const ActionObject& rActionObject);  // unless another has been opened since

    void created() override { instance = this; }

  private:
    void ShowOnly(const std::string& key);

    engine::Ref<MyUnitSprite> spineRef;
    std::map<std::string, engine::Ref<MyUnitSprite>> spineList;
    engine::Ref<ActionObject> prevActionObject;

    FIELDS(BattleCutController, Component, spineRef)
};
