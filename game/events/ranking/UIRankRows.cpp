/*
 * Fills the rows of a ranking, one kind for players and one for guilds. Each Setup() writes its
 * own name and level, looks up the ranking entry in ClientData and hands it to the shared
 * ShowEntry(), which copes with a null entry. A player's row also keeps the player and the team,
 * so ShowTeam() can switch waves or cards later without another Setup().
 */
#include "game/events/ranking/UIRankRows.h"

#include <algorithm>

#include "game/events/EventScreens.h"
#include "game/events/ranking/RankValues.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/gestures/LongPressDetector.h"
#include "game/userdata/ClientData.h"

template <class Entry>
void UIRankObject::ShowEntry(const Entry* entry, const CampaignInfo& campaign, const std::string& UID) {
    // NameOf() picks the layout from the campaign, and Setup() runs just when Show() returns a
    // widget. Without an entry the rank hint is emptied and the row is named from no rank and the
    // UID.
    if (UIRankInfo* widget = RankLayouts::Show(uiByType, RankLayouts::NameOf(campaign)))
        widget->Setup(EventScreens::CopyOf(entry), campaign.rewardPointType);
    OptionalWidgets::Write(rankingTag, entry ? Caption::Get("20_ranking_object_rankHint", entry->rank) : "");
    SetupUID(RankValues::RowName(entry ? std::optional(entry->rank) : std::nullopt, UID));
}

// -- A player --

void UIRankPlayerObject::Setup(const CampaignInfo& actInfo, std::shared_ptr<PlayerData> player, View view) {
    playerData = std::move(player);
    const UserInfo& profile = *playerData->profile;
    if (Title) Title->SetUID(profile.UID);
    WritePlain(Name, profile.name);
    OptionalWidgets::Write(Level, std::to_string(profile.GetLevel()));

    const Ranking* entry = ClientData::GetRanking(actInfo.type, actInfo.id, &playerData->ranking);
    // Without an entry the team is looked up with an empty type and -1. It must be set before
    // ShowTeam(), which reads it.
    team = TeamOnShow::Of(*playerData, entry ? entry->team_type : "", entry ? entry->team_id : -1);
    ShowTeam(view);
    ShowEntry(entry, actInfo, profile.UID);
}

void UIRankPlayerObject::ShowTeam(View view) {
    if (!playerData) return;
    const TeamOnShow::Cards& cards = view.showsUnits ? team.members : team.memoryCards;
    // Waves count from 1 in the view but from 0 here, so wave 1 passes 0.
    TeamOnShow::Show(cards, view.wave - 1, represents, *playerData);
    // An empty list counts as all null (0 == 0), so the hint shows for it too. Units never bring
    // up the hint.
    OptionalWidgets::Show(emptyHint_MemoryCard,
                          !view.showsUnits && std::ranges::count(cards, nullptr) == std::ssize(cards));
    for (const UICard* tile : represents)
        if (auto* detail = tile ? tile->object()->get<LongPressDetector>() : nullptr)
            detail->setEnabled(view.showsUnits);
}

std::vector<std::shared_ptr<Asset>> UIRankPlayerObject::GetAssetsList() const {
    return playerData ? playerData->assets : std::vector<std::shared_ptr<Asset>>();
}

std::vector<UITemplateCard*> UIRankPlayerObject::GetRepresents() const {
    std::vector<UITemplateCard*> tiles;
    for (UICard* tile : represents) tiles.push_back(tile);
    return tiles;
}

// -- A guild --

void UIRankKnightObject::Setup(const CampaignInfo& campaignInfo, const KnightInfo& knightInfo) {
    WritePlain(Name, knightInfo.name);
    OptionalWidgets::Write(Level,
                           Caption::Get("2_lobby_knight_level") + " " + std::to_string(knightInfo.level()));
    ShowEntry(ClientData::GetKnightRanking(campaignInfo.type, campaignInfo.id, knightInfo.knightUID),
              campaignInfo, knightInfo.knightUID);
}
