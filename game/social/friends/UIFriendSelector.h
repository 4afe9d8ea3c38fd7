#pragma once

#include "game/masterdata/records/PlayerData.h"
#include "game/social/friends/UISocialPanel.h"

// Picks the supporter of a team among friends and guild mates. Those who rest come last.
class UIFriendSelector : public UISocialPanel {
  public:
    using Callback = engine::Handler<std::string>;  // the uid; "" removes the supporter

    void SetCallback(Callback cb) { selectCB = std::move(cb); }  // before Open

    void SelectFriendCB(const std::string& uid);
    void Remove() { SelectFriendCB(""); }
    void Cancel() { Close(); }

    void enabled() override;

  private:
    engine::Routine<> ShowList() override;

    SupportTime playerRepresentTiming = SupportTime::represents_battle_normal;
    Callback selectCB;
    bool canUseKnight = false;

    FIELDS(UIFriendSelector, UISocialPanel, playerRepresentTiming)
    ACTIONS(Remove, Cancel)
};
