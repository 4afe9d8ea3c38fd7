#pragma once

#include "game/cards/dialogs/ItemConsumer.h"
#include "game/masterdata/cards/AbilityStatus.h"

class BaseUITable;
class StarAnimation;
class UITemplateCard;

// Confirms the growth of a card, a skill or a piece: shows what stats and skills will be, and may ask a
// second time. It also serves as a row of a list.
class ItemConsumerForCard : public CardItemConsumer {
  public:
    engine::Ref<DataSource> changeAbility;
    engine::Ref<BaseUITable> skill_uiTable;          // the skills at the next limit break
    engine::Ref<engine::Object> skillPowerGroupObj;  // not for memory cards
    engine::Ref<UITemplateCard> pieceUI;             // in place of a card

    // Opens the dialog of that name; the rest is as for Setup.
    static void OpenItemConsume(const std::string& bundle, const std::string& asset,
                                const std::string& CardAssetID, std::vector<Stuff> fixedConsume, Action okCB,
                                Action noCB, const std::string& title, const Texts& ability_json = {},
                                const Texts& str = {}, const std::string& preAskTitle = "",
                                const std::string& preAskContent = "", const std::string& hint = "");

    void Ok() override;
    void Ok_withoutClose();

  protected:
    bool Prepare(const std::string& CardAssetID, const Texts& ability_json, const Texts& str) override;

  private:
    void AskBefore(Action confirmed);
    void ShowSkills(const AbilityStatus::ForInt& after);

    FIELDS(ItemConsumerForCard, CardItemConsumer, changeAbility, skill_uiTable, skillPowerGroupObj, pieceUI)
    ACTIONS(Ok_withoutClose)
};

// Confirms a card's next star, which blinks. Its second text tells of the new level cap.
class ItemConsumerForCardRareUp : public ItemConsumerForCard {
  private:
    bool Prepare(const std::string& CardAssetID, const Texts& ability_json, const Texts& str) override;
    void InitializeUI() override;

    std::vector<engine::Ref<StarAnimation>> stars;
    engine::Ref<engine::Container> msgTable;
    engine::Ref<engine::Object> levelMaxRoot;

    FIELDS(ItemConsumerForCardRareUp, ItemConsumerForCard, stars, msgTable, levelMaxRoot)
};
