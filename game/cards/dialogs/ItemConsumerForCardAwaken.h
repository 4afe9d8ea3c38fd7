#pragma once

#include "game/cards/dialogs/ItemConsumer.h"
#include "game/masterdata/MasterTable.h"

class CardInformation;
class CharacterPicture;
class UISkillInfo;

// Confirms a card's awakening with the picture and the skill that it brings. There is no second question. The
// server judges the level that it takes: below it, OK only looks grey.
class ItemConsumerForCardAwaken : public CardItemConsumer {
  public:
    std::string cardQualify;  // "awaken" or "awaken_sp"; set it between Setup and showing

  private:
    bool Prepare(const std::string& AssetID, const Texts& ability_json, const Texts& str) override;
    void InitializeUI() override;
    void ShowLevelCondition(bool isReached, int neededLevel);
    void UpdateAfterChangeUI(Row<CardInformation> cardInfo);

    engine::Ref<engine::Object> CGRoot;
    engine::Ref<CharacterPicture> plainPicture;          // for a card without an awakened one
    engine::Ref<engine::Object> otherConditionUIPrefab;  // has a label; its copy heads the costs
    engine::Ref<UISkillInfo> extraSkillPrefab;

    engine::Ref<engine::Object> conditionLine, picture;

    FIELDS(ItemConsumerForCardAwaken, CardItemConsumer, CGRoot, plainPicture, otherConditionUIPrefab,
           extraSkillPrefab)
};
