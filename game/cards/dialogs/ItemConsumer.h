#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/records/Stuff.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Container;
class Label;
}  // namespace engine

class BaseScrollView;
class Card;
class DataSource;
class UIButton;
class UICard;
class VellumSpiritGatherEffect;

// Shows what an action costs and asks the player to confirm it; sending is the caller's. Set it up, then
// activate it. This one, the base of the family, lets the player confirm also what can't be paid.
class ItemConsumer : public UIViewFlow {
  public:
    using Action = engine::Handler<>;
    using Texts = std::vector<std::string>;

    engine::Ref<engine::Label> titleLabel, hintLabel;
    std::vector<engine::Ref<engine::Label>> MsgLabel;
    std::vector<engine::Ref<engine::Container>> tables;  // laid out after each set-up
    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<engine::Object> qualityPrefab, changedPrefab;  // rows: a stepper, a cost
    engine::Ref<UIButton> okBtn;
    engine::Ref<DataSource> origAbility, newAbility;
    engine::Ref<VellumSpiritGatherEffect> SpiritGatherEffect;

    // Opens the dialog of a configuration key.
    static void OpenItemConsume(const std::string& uiKey, const std::string& title, const Texts& msg,
                                std::vector<Stuff> fixedConsume, Action okCB, Action noCB = {});

    // `AssetID` is the card or piece; "" keeps the one before. `ability_json` holds the stats before and
    // after, `str` one text for each label. Without `preAskTitle` there is no second question.
    void Setup(const std::string& AssetID, std::vector<Stuff> fixedConsume, Action okCB, Action noCB,
               const std::string& title, const Texts& ability_json = {}, const Texts& str = {},
               const std::string& preAskTitle = "", const std::string& preAskContent = "",
               const std::string& hint = "");
    virtual void ResetUI(bool withoutClearScrollView = false);
    virtual void Ok() { CloseAndRun(okCB); }
    virtual void No() { CloseAndRun(noCB); }
    void OkAvailible(bool availible);
    void SetOKVisible(bool isVisible);

    void enabled() override;

  protected:
    // The first step of a set-up: takes and shows what the action is for. False ends the set-up.
    virtual bool Prepare(const std::string& /*AssetID*/, const Texts& /*ability_json*/,
                         const Texts& /*str*/) {
        return true;
    }
    virtual void InitializeUI() { ShowCosts(consumeList); }  // whenever it is shown, or set up while shown
    bool ShowCosts(const std::vector<Stuff>& costs);         // tells whether all can be paid
    void CloseAndRun(Action callback);
    static std::string RowID(int place, int itemID);
    static std::shared_ptr<Card> OwnedCard(const std::string& assetID);

    Action okCB, noCB;
    std::vector<Stuff> consumeList;
    std::string preAskTitle, preAskContent;

  private:
    FIELDS(ItemConsumer, UIViewFlow, titleLabel, MsgLabel, tables, scrollView, qualityPrefab, changedPrefab,
           okBtn, origAbility, newAbility, hintLabel, SpiritGatherEffect)
    ACTIONS(Ok, No)
};

// What the dialogs share that are about one of the player's cards.
class CardItemConsumer : public ItemConsumer {
  public:
    engine::Ref<UICard> cardUI;
    std::shared_ptr<Card> card;

    void Ok() override;
    void No() override;

  protected:
    void InitializeUI() override { OkAvailible(ShowCosts(consumeList)); }
    bool TakeCard(const std::string& assetID);  // and shows it; false without one
    void ForgetShownCard();

  private:
    FIELDS(CardItemConsumer, ItemConsumer, cardUI)
};
