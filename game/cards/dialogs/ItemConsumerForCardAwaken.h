#pragma once

#include "game/cards/dialogs/ItemConsumer.h"
#include "game/masterdata/MasterTable.h"

class CardInformation;
class CharacterPicture;
class UISkillInfo;

// Confirms a card's awakening with the picture and the skill that it brings. The level that it takes is only
// told, and there is no second question.
class ItemConsumerForCardAwaken : public CardItemConsumer {
  public:
    std::string cardQualify;  // "awaken" or "awaken_sp"; set it between Setup and showing

  private:
    bool Prepare(const std::string& AssetID, const Texts& ability_json, const Texts& str) override;
    void InitializeUI() override;
    void ShowLevelCondition(int neededLevel, int level);
    void UpdateAfterChangeUI(Row<CardInformation> cardInfo);

    engine::Ref<engine::Object> CGRoot;
    engine::Ref<CharacterPicture> plainPicture;  // for a card without an awakened one
    engine::Ref<engine::Object> otherConditionUIPrefab;  // has a label; its copy heads the costs
    engine::Ref<UISkillInfo> extraSkillPrefab;

    engine::Ref<engine::Object> conditionLine, picture;

    FIELDS(ItemConsumerForCardAwaken, CardItemConsumer, CGRoot, plainPicture, otherConditionUIPrefab, extraSkillPrefab)
};
