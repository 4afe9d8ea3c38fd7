/*
 * Holds a row's rewards until the player asks for them, then passes them on through the client
 * state.
 */
#include "game/ui/cards/PreviewRewardList.h"

#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

void PreviewRewardList::SetupList(std::vector<Stuff> list) {
    rewardList = std::move(list);
    // With a threshold of 1, the hint appears from two rewards on.
    OptionalWidgets::Show(previewHint, std::ssize(rewardList) > showHintWhenListSizeBiggerThan);
}

void PreviewRewardList::ShowList() {
    // Must come before the call below, which gets no list of its own. It replaces the last
    // rewards.
    ClientData::instance().rewardList = rewardList;
    const auto closed = [] { uiHooks.lobby.playIdleGameGather(); };
    uiHooks.lobby.ShowRewardResult("2_lobby_preview_reward_list_title", 0, closed, {}, true);
}
