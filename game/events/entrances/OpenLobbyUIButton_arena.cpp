/*
 * Leads the player from the hub to an arena screen. OpenArenaUI picks the first screen by the
 * player's level, and OpenArenaLayer2 opens the arena chosen there or explains in a dialog why it
 * is closed. Both end in OpenArenaEntrance, which does nothing while there is no lobby.
 */
#include "game/events/entrances/OpenLobbyUIButton_arena.h"

#include "game/events/EventScreens.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

void OpenArenaEntrance(const std::string& name) {
    // The name "choose" is looked up with the suffix "_choose".
    const auto [bundle, asset] = ScreenName::ByConfig("20_pvp_entrance", "_" + name);
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->OpenUI(bundle, asset, true);
}

// "" if the player may enter.
std::string WhyNo3v3() {
    const ClientData& data = ClientData::instance();
    // The lack of a knight is reported before the state of the campaign, so a player who fails
    // both sees the level hint.
    if (data.myProfile->knightUID.empty())
        return Caption::Get("2_lobby_knight_rank_invalidHint_knight",
                            OpenLobbyUIButton_arena::arenaAccountLv());
    const auto arena =
        LookUp::under(data.campaignInfo, CampaignInfo::GetType(CampaignInfo::Type::PLAYER_3v3));
    if (!arena || !arena->HasBegun()) return Caption::Get("2_lobby_knight_rank_invalidHint_campaign");
    return "";
}

}  // namespace

int OpenLobbyUIButton_arena::arenaAccountLv() {
    const int arenaAccountExp = ConfigIntData::GetConfig("2_lobby_knight_joinCondition_totalExp");
    // A negative setting means no threshold: no level is below 0, so OpenArenaUI goes to "choose".
    if (arenaAccountExp < 0) return 0;
    return ExpCurveData::GetLevelByExp(arenaAccountExp,
                                       std::max(ConfigIntData::GetConfig("playerExpCurve"), 0));
}

void OpenLobbyUIButton_arena::OpenArenaUI() {
    OpenArenaEntrance(ClientData::instance().myProfile->GetLevel() < arenaAccountLv() ? "playercpu"
                                                                                      : "choose");
}

void OpenLobbyUIButton_arena::OpenArenaLayer2(int type) {
    using enum CampaignInfo::Type;
    const auto arena = static_cast<CampaignInfo::Type>(type);
    // The type comes in as a plain number, so other values are dropped here.
    if (arena != PLAYER_CPU && arena != PLAYER_3v3) return;
    // Only the 3v3 arena has conditions; PLAYER_CPU opens at once.
    if (const std::string reason = arena == PLAYER_3v3 ? WhyNo3v3() : ""; !reason.empty())
        return UIPopUp_::Open(Caption::Get("2_lobby_knight_pvp"), reason, UIPopUp_::Action());
    OpenArenaEntrance(CampaignInfo::GetType(arena));
}
