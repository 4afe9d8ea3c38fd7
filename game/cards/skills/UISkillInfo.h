#pragma once

#include <memory>
#include <vector>

#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/SkillRow.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Container;
class Label;
class ScrollView;
class Sprite;
}  // namespace engine

class SkillInformation;
class SwitchGOButton;
class UIButton;
struct SkillStanding;

// One skill of one card: what it does with the card's present stats, its level, and the buttons that ask to
// enhance and to awaken it. Its template may leave out any widget.
class UISkillInfo : public BaseScrollViewObject, public SkillRow {
  public:
    // -- Of the template --

    engine::Ref<engine::Label> nameLabel, levelLabel, levelMaxLabel;
    engine::Ref<engine::Label> hintLabel;  // its kind
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Object> fackIcon;  // in place of an icon that can't be drawn
    engine::Ref<engine::ScrollView> infoView;
    engine::Ref<engine::Label> infoLabel, effectInfoLabel;
    engine::Ref<engine::Container> infoTable;
    engine::Ref<engine::Label> mpCostLabel, spCostLabel, rangeLabel, cdLabel, targetLabel;
    engine::Ref<engine::Container> tagTable;
    engine::Ref<engine::Object> tagPrefab;
    engine::Ref<engine::Object> hint_canEnhance, hint_canAwake, hint_awaken, upgradeDisableHint;
    engine::Ref<UIButton> awakenBtn, upgradeBtn, previewSkillBtn;
    engine::Ref<engine::Label> disableReasonLabel;
    engine::Ref<engine::Label> extraLabel;  // written by the enhancement dialog
    engine::Ref<SwitchGOButton> detailSwitchGO;
    engine::Ref<UISkillInfo> detailSkillInfo;
    int levelDisplayType = 1;  // 1 shows the level, all others the number of enhancements
    bool invisibleCannotEnhance = false;
    bool showCDHint = false;

    // -- What it shows --

    int id = 0;
    engine::Ref<engine::Object> parentUI;
    std::shared_ptr<Card> card;
    Row<CardInformation> cardInfo;
    Row<SkillInformation> skillInfo;
    CardSkillLimited skillLimited;
    bool isUseMyCards = false;
    bool canEnhance = false;  // the player has what its next step takes
    Request refineCB, awakenCB;

    void Setup(engine::Object* parentUI, std::shared_ptr<Card> card, Row<CardInformation> cardInfo,
               const CardSkillLimited& skillLimited, int idx, bool isUseMyCards, Request refineCB = {},
               Request awakenCB = {}) override;
    void ClkSkill();
    void AwakeSkill();
    void OpenDetailInfo();
    virtual void PreviewSkill() {}  // this row has no preview of its own

  private:
    void ShowButtons(const SkillStanding& standing);
    void ShowLevel(const SkillStanding& standing);
    void ShowSkill(const SkillStanding& standing, const Card& ofCard, const CardInformation& row);
    void ShowTexts(const SkillInformation& shown, int enhancements, int limit);
    void ShowNumbers(const SkillInformation& shown, int level);
    void ShowTags(const SkillInformation& shown);

    std::vector<engine::Ref<engine::Label>> tagList;

    FIELDS(UISkillInfo, BaseScrollViewObject, nameLabel, levelLabel, levelMaxLabel, hintLabel, icon, fackIcon,
           infoView, infoLabel, effectInfoLabel, infoTable, mpCostLabel, spCostLabel, rangeLabel, cdLabel,
           targetLabel, tagTable, tagPrefab, hint_canEnhance, hint_canAwake, hint_awaken, awakenBtn,
           upgradeBtn, invisibleCannotEnhance, upgradeDisableHint, disableReasonLabel, previewSkillBtn,
           extraLabel, detailSwitchGO, detailSkillInfo, levelDisplayType, showCDHint)
    ACTIONS(ClkSkill, AwakeSkill, OpenDetailInfo, PreviewSkill)
};
