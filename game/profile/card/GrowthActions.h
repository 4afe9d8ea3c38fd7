/*
 * Declares the part of the profile that starts a card's growth steps, and keeps the widgets they
 * need. The handlers listed in ACTIONS are the ways in; the private callbacks carry an upgrade on
 * from the chosen items to the server's reply. Both awakenings take one path and differ only in
 * the Card::QualifyKey they hand to OpenAwakenCheckUI. The card itself stays in ShownCard, which
 * this class only refers to.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/Stuff.h"
#include "game/userdata/ProcessUpdateUserData.h"

namespace engine {
class Label;
class Object;
}  // namespace engine

class ItemConsumer;
class ItemConsumerForCardAwaken;
class ShownCard;
class UIButton;

// Levels, limit breaks, stars and awakenings: their buttons with their red dots, and the dialogs that tell
// what each step costs. The server decides; the profile asks and shows.
class GrowthActions : public engine::Referable {
  public:
    explicit GrowthActions(ShownCard& shown) : shown(shown) {}

    void Show();
    void CloseDialogs();

    void UpgradeCard();
    void ResetCardLevel();
    void LimitBreak();
    void RareUp();
    void AwakenCard() { OpenAwakenCheckUI(Card::QualifyKey::awaken); }
    void AwakenSPCard() { OpenAwakenCheckUI(Card::QualifyKey::awaken_sp); }

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    void ShowGrowthHints();
    void ShowAwakening();
    void AskForFeeding(const std::vector<Stuff>& consumer);
    // Takes the list by value, so it has its own copy and does not depend on the chooser's list
    // staying alive.
    void UpgradeCard_SelectItemCB(std::vector<Stuff> consumer);
    void UpgradeCard_APICB(const ServerAPI::UserDataReply& reply);
    void DoResetCardLevel();
    void OpenAwakenCheckUI(const std::string& qualify);
    void AwakenOkCB(const std::string& qualify);

    // Held by reference: the ShownCard must outlive this object, and a change of card is seen here
    // without being handed over.
    ShownCard& shown;
    Ref<ItemConsumer> handlingItemConsumerForCardExp;
    Ref<ItemConsumerForCardAwaken> awakenUI;

    Ref<UIButton> LimitBreakBtn, upgradeBtn, resetLevelBtn, awakenBtn, awakenSPBtn;
    Ref<engine::Object> hint_limitBreak, hint_upgradeLevel, hint_rareUp, hint_awaken, hint_awakenSP,
        disableBtnReason_rareUp;
    Ref<engine::Label> hint_awakenLock, hint_awakenSPLock;

    FIELDS(GrowthActions, void, LimitBreakBtn, upgradeBtn, resetLevelBtn, awakenBtn, awakenSPBtn,
           hint_limitBreak, hint_upgradeLevel, hint_rareUp, hint_awaken, hint_awakenSP,
           disableBtnReason_rareUp, hint_awakenLock, hint_awakenSPLock)
    ACTIONS(UpgradeCard, ResetCardLevel, LimitBreak, RareUp, AwakenCard, AwakenSPCard)
};
