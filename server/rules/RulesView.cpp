/*
 * Points the rule tables' global hooks at one player, so that what they ask about levels,
 * belongings, progress and benefits is answered from that player's data when they ask. The earlier
 * hooks are already saved in the member `before` when this constructor runs, and the destructor
 * puts them back. Nested views must therefore end in reverse order. The functions keep a reference
 * to the player, who has to outlive the view.
 */
#include "server/rules/RulesView.h"

#include "server/rules/Benefits.h"
#include "server/rules/Levels.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"

namespace server {

RulesView::RulesView(const Player& player) {
    PlayerView& view = masterDataHooks.player = PlayerView();
    // This shared pointer has no owner, so it refers to the profile inside the player without ever
    // deleting it.
    view.profile = [&] { return std::shared_ptr<const UserInfo>(std::shared_ptr<void>(), &player.userdata); };
    view.GetLevel = [&] { return levelOf(player); };
    view.GetLevelMax = highestPlayerLevel;
    view.GetVIPLevel = [&] { return vipLevelOf(player); };
    view.myCards = [&]() -> auto& { return player.card; };
    view.myAssets = [&]() -> auto& { return player.asset; };
    view.myItems = [&]() -> auto& { return player.item; };
    view.myQualifies = [&]() -> auto& { return player.qualify; };
    view.myExpedition = [&]() -> auto& { return player.myExpedition; };
    view.myQuestProgress = [&]() -> auto& { return player.myQuestProgress; };
    view.GetAmount = [&](int id) { return amountOf(player, id); };
    view.IsItemEnough = [&](int id, int amount) { return amountOf(player, id) >= amount; };
    view.GetPlayLogCount = [&](const std::string& key) { return usesOf(player, key); };
    view.CalculateBenefit = [&](int value, const std::string& condition, const std::string& paramType,
                                int param1, int param2) {
        // No benefits gives nullopt, which tells the caller apart from a computed value that
        // happens to equal the input.
        const Benefit::List benefits = benefitsOf(player, condition, paramType, param1, param2);
        return benefits.empty() ? std::nullopt
                                : std::optional(Benefit::CalculateValue(value, benefits).result);
    };
}

}  // namespace server
