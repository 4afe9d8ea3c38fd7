#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/motion/TweenAlpha.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/Item.h"
#include "game/masterdata/records/Stuff.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/RankingRow.h"
#include "game/ui/cards/StarAnimation.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// Shows any master id: a character, an item, a piece of equipment or a qualification, owned or not, as an
// icon or a portrait. It is the row of most lists, and a long press on it opens the thing's detail screen.
//
// A set-up also succeeds for what the list's filter hides, and a list shows every row whose `res` is true:
//     res = row->Setup(index, card) && row->object()->isActive();
class UITemplateCard : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<UITemplateCard*, std::shared_ptr<Asset>>;
    using Profile = CharacterPicture::Profile;

    // -- Of the template, which may leave out any widget --

    engine::Ref<UISortNFilterHint> sfoHint;  // of the list
    engine::Ref<engine::Label> sfoAbilityNameLabel, sfoAbilityValueLabel;
    std::vector<engine::Ref<engine::Object>> sfoAbilityEmptyOpen;  // shown while there is no sort value

    engine::Ref<CharacterPicture> cardFace;
    engine::Ref<engine::Sprite> cardIcon;  // equipment, and the card that a reward comes from
    engine::Ref<engine::Sprite> stuffIcon, stuffIcon_small;
    engine::Ref<engine::TweenAlpha> stuffTweener;  // plays while such a card is shown
    engine::Ref<engine::Sprite> rareIcon, borderIcon, blockerIcon;
    std::vector<engine::Ref<engine::Sprite>> secondIcon;
    bool isSmallCard = true;

    engine::Ref<engine::Label> namePrefix, stuffName, stuffInfo;
    engine::Ref<engine::ScrollView> stuffInfoView;
    bool needClarifyGem = false;  // paid gems are called so

    engine::Ref<engine::Label> stuffAmount, ItemParam2;
    std::string amountPrefix = "x";
    bool invisibleAmountOne = false;  // an amount of 1 is shown too
    bool invisibleAmountAll = false;  // every amount is

    engine::Ref<engine::Container> stuffStarGrid, stuffLimitGrid;
    StarAnimation::List stuffStars, stuffLimits;
    bool previewMaximumStar = false;  // empty stars up to the highest rarity

    engine::Ref<engine::Label> stuffOwnStatus;
    engine::Ref<engine::Object> alreadyOwnCard, bonusIconHint;
    std::vector<engine::Ref<engine::Object>> extraHint;

    engine::Ref<UIButton> clickContainer;
    engine::Ref<engine::Object> selectorUI;
    engine::Ref<engine::Label> selectorOrder;
    std::vector<engine::Ref<engine::Container>> widgets;  // laid out after each refresh

    // -- What it shows --

    int index = -1;
    int id = -1;
    int amount = 0;
    std::shared_ptr<Asset> thisAsset;
    std::shared_ptr<Card> thisCard;
    std::optional<Item> thisItem;
    Profile mainProfile;

    Row<SerialDataInfo> info;
    Row<CardInformation> info_card;
    Row<ItemInformation> info_item;
    Row<EquipmentInformation> info_equip;
    Row<CardInformation> info_skin_card;    // the one that is drawn
    Row<CardInformation> origin_card_info;  // what was drawn when the server turned it into this reward

    // A reward as the detail screens need it
    std::shared_ptr<Card> fake_card;
    std::shared_ptr<Asset> fake_asset;
    bool zeroIsRandom = false;  // a build of 0 is still to be drawn

    int areaID = -1, questID = -1;  // where a card's bonus would count
    engine::Ref<RankingRow> rankPlayerObject;
    Callback clickCB, longPressCB;
    engine::Handler<> refreshPanelCB, updateSkinCB;
    bool isInitialComplete = false;

    // Each tells whether the id has a master row. Without `specifyUUID` a sorted list's row makes its own id.
    virtual bool Setup(int idx, std::shared_ptr<Card> card, Callback clickCB = {}, Profile profile = nullptr,
                       const std::string& specifyUUID = "");
    virtual bool Setup(int idx, const Item* item, Callback clickCB = {}, const std::string& specifyUUID = "");
    virtual bool Setup(int idx, const Stuff& stuff, Callback clickCB = {},
                       const std::string& specifyUUID = "");
    virtual bool Setup(int idx, const std::string& assetID, Callback clickCB = {},
                       const std::string& specifyUUID = "");
    virtual bool Setup(int idx, std::shared_ptr<Asset> asset, Callback clickCB = {},
                       const std::string& specifyUUID = "");
    virtual bool Setup(const std::string& specifyUUID = "");  // from `id`
    virtual void ResetAllData();
    virtual void SetAreaQuestIDForBonus(int areaID, int questID);

    // Drawing (UITemplateCardDrawing.cpp)
    virtual void ResetUI(const std::string& specifyUUID = "");
    virtual void RefreshUI(const std::string& specifyUUID = "");
    virtual void SetRareStar(int rare_orig, int rare_now, int rare_max);
    virtual void SetBorderIcon(int rare_orig, int rare_now, int rare_max);
    virtual void UpdateExtraHintUI(const std::vector<bool>& status);
    void SetSelector(bool isSelected, int selectOrder = -1);
    void ForceSetDetail(engine::Label* name, engine::Label* description) const;
    void RefreshWidget();
    void OpenTweener();
    void UpdateSkin();

    // Touches (UITemplateCardDetails.cpp)
    void ClickThis() { clickCB(this, thisAsset); }
    void LongPressThis();
    void LongPressThis_ShowRankDetail();
    void SwtichSpine(bool active);  // the battle figures of its ranking row

    void enabled() override;

  private:
    void BeginSetup(int idx, Callback clickCB);
    void FindRows();
    bool PassesFilter() const;
    void MakeDetailSubstitutes(const Stuff& reward);

    void DrawPicture();
    void DrawCharacter();
    void StopTweener();
    void DrawTexts();
    void DrawAmount();
    void DrawRarity();
    void DrawLimit(int most, int reached);
    void DrawSortValue(const std::string& specifyUUID);
    void DrawOwnership();
    void DrawReward(const Stuff& reward);
    std::string GetSortUID(double& abilityValue) const;
    std::string Description() const;
    bool IsInList() const { return BaseScrollView || checkBaseUITableObject; }

    void OpenCardDetail(const CardInformation& card);
    void OpenEquipmentDetail();
    void OpenItemDetail();
    engine::Routine<> ShowFiguresAfter(engine::Ref<engine::Object> profile);

    bool isFaceFading = false;  // since it shows whom a thing comes from

    FIELDS(UITemplateCard, BaseScrollViewObject, sfoHint, sfoAbilityNameLabel, sfoAbilityValueLabel,
           sfoAbilityEmptyOpen, cardFace, cardIcon, stuffIcon, stuffIcon_small, stuffTweener, rareIcon,
           borderIcon, secondIcon, blockerIcon, namePrefix, stuffName, bonusIconHint, needClarifyGem,
           stuffInfo, stuffInfoView, stuffAmount, ItemParam2, previewMaximumStar, stuffStarGrid, stuffStars,
           stuffLimitGrid, stuffLimits, stuffOwnStatus, alreadyOwnCard, extraHint, amountPrefix,
           invisibleAmountOne, invisibleAmountAll, clickContainer, selectorUI, selectorOrder, widgets,
           isSmallCard, id, amount, zeroIsRandom, rankPlayerObject)
    ACTIONS(ClickThis, LongPressThis, LongPressThis_ShowRankDetail, OpenTweener, RefreshWidget, UpdateSkin)
};
