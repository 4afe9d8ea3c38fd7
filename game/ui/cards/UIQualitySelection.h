#pragma once

#include <optional>
#include <string>

#include "game/ui/cards/UIQuality.h"
#include "game/ui/cards/UIStuff.h"
#include "game/ui/cards/UITemplateCard.h"

// The dialog that asks how many of a thing to buy, use or merge, and shows what they cost. A UIViewFlow on
// its object makes it a screen of the stack.
class UIQualitySelection : public UIQuality {
  public:
    using OkCallback = engine::Handler<int>;
    using NoCallback = engine::Handler<>;

    engine::Ref<engine::Label> msgLabel;
    engine::Ref<UITemplateCard> target;
    engine::Ref<engine::Container> table;
    engine::Ref<engine::Object> consumeRoot;
    engine::Ref<UIStuff> consumeStuff;
    engine::Ref<engine::Label> consumePredic;  // what is left after paying
    engine::Ref<UIButton> okBtn;

    // `consume` is the price of one. A negative `max` is no bound; equipment is also bound by the free room.
    void Setup(const Stuff& stuff, const std::optional<Stuff>& consume, int max, const std::string& msgKey,
               const std::string& infoOverwrite, OkCallback ok, NoCallback no = {},
               QualityCallback update = {}, ValidateFunc validate = {});
    void UpdateUI() override;
    void ClickOk();
    void ClickCancel();

  private:
    static constexpr int NO_COST = -1;

    void SetupCost(const std::optional<Stuff>& consume);
    void SetupThing(const Stuff& stuff, const std::string& infoOverwrite);
    void Close();

    OkCallback okCB;
    NoCallback cancelCB;
    int consumeOrigAmount = 0;  // owned
    int consumeGap = NO_COST;   // for one

    FIELDS(UIQualitySelection, UIQuality, msgLabel, target, table, consumeRoot, consumeStuff, consumePredic,
           okBtn)
    ACTIONS(ClickOk, ClickCancel)
};
