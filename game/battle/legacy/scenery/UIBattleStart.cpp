/*
 * Fills the banner shown before a match with two social cards and, for a relay, the sub-battle's
 * number, the results so far, the guild names and both teams' figures. Setup serves the plain
 * match and SetupGVG the relay; both activate the object first and share SetupSocialCard. Either
 * one may find widgets missing from the scene, and those are skipped.
 */
#include "game/battle/legacy/scenery/UIBattleStart.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/widgets/Grid.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/social/players/UISocialCard.h"
#include "game/ui/cards/OptionalWidgets.h"

using OptionalWidgets::Write;

namespace {

// Open, won or lost.
std::string marksOf(const std::vector<int>& results) {
    std::vector<std::string> marks;
    // Results of 1, 2 and 0 read "O X -".
    for (int result : results) marks.emplace_back(result == 1 ? "O" : result == 2 ? "X" : "-");
    return engine::join(marks, " ");
}

}  // namespace

void UIBattleStart::Setup(const Player& left, const std::string& left_card_assetID, const Player& right,
                          const std::string& right_card_assetID) {
    object()->setActive(true);
    SetupSocialCard(player_left, left, left_card_assetID);
    SetupSocialCard(player_right, right, right_card_assetID);
}

void UIBattleStart::SetupGVG(const Player& left, const Teams& left_card_assetIDs, const Player& right,
                             const Teams& right_card_assetIDs, int battleIndex,
                             const std::vector<int>& GVGResultState) {
    object()->setActive(true);
    // The index counts from 0, so index 0 is shown as "BATTLE 1".
    Write(GVGCaption, "BATTLE " + std::to_string(battleIndex + 1));
    Write(GVGCaptionInfo, marksOf(GVGResultState));
    // Both sides are filled by the same steps, the left one into the blue widgets and the right
    // one into the red.
    const auto present = [&](const Player& player, const Teams& teams, UISocialCard* card,
                             const Figures& figures, engine::Grid* grid, engine::Label* guildName) {
        // A sub-battle without an entry gives an empty team. The card then gets an empty asset id
        // and all the figures are hidden, where at() alone would throw.
        const std::vector<std::string> team =
            teams.contains(battleIndex) ? teams.at(battleIndex) : Teams::mapped_type();
        SetupSocialCard(card, player, team.empty() ? "" : team[0]);
        // The player is dereferenced here, so a relay needs both players to be present, while a
        // missing profile is allowed.
        SetupSpine(figures, grid, *player, team);
        Write(guildName, player->profile ? player->profile->knightName : "");
    };
    present(left, left_card_assetIDs, player_left, GVGBlueSpine, GVGBlueGrid, GVGBlueGuildNameCaption);
    present(right, right_card_assetIDs, player_right, GVGRedSpine, GVGRedGrid, GVGRedGuildNameCaption);
}

void UIBattleStart::Close() {
    object()->destroy();
}

void UIBattleStart::SetupSocialCard(UISocialCard* card, const Player& player,
                                    const std::string& cardAssetID) {
    if (!card) return;
    // The card is filled while inactive and switched on afterwards, so it never shows half-changed
    // content.
    card->object()->setActive(false);
    card->Setup(player, cardAssetID);
    card->object()->setActive(true);
}

void UIBattleStart::SetupSpine(const Figures& uiList, engine::Grid* grid, const PlayerData& player,
                               const std::vector<std::string>& cardAssetIDs) {
    for (size_t i = 0; i < uiList.size(); i++) {
        if (!uiList[i]) continue;
        // A place beyond the team's size and an id that the player has no card for both end as
        // end(), which hides the figure below. With two ids and three places, the third stays
        // dark.
        const auto card = i < cardAssetIDs.size()
                              ? std::ranges::find(player.cards, cardAssetIDs[i], &Card::assetID)
                              : player.cards.end();
        const Row<CardInformation> look = card == player.cards.end() ? nullptr : (*card)->GetSkinInfo();
        uiList[i]->object()->setActive(look != nullptr);
        if (look) uiList[i]->Setup_btChar_spine(look, player.profile);
    }
    // Laid out last, once it is settled which figures are active.
    if (grid) grid->layOut();
}
