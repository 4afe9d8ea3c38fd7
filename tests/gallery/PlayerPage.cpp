/*
 * Brings a sample player into ClientData and answers some of the lobby's services itself, so that
 * the widgets work without a server. Both the whole player and single items enter through
 * MergeUserData. A subclass that overrides created() has to call this one before it reads the
 * player.
 */
#include "tests/gallery/PlayerPage.h"

#include "engine/base/Files.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/cards/UIRewardRes.h"
#include "game/userdata/UserDataMerge.h"

void PlayerPage::LoadPlayer() {
    APIData::UserDataResponse reply;
    const auto read =
        engine::readJson(engine::readText(SampleWorldFolder() / "gallery/Player.json").value(), reply);
    // A failed read is logged, and the merge still runs with what the reply holds by then.
    if (read.failed()) engine::logError("Player.json: " + read.message);
    MergeUserData(reply, ClientData::instance());
}

void PlayerPage::MergeItems(std::vector<Item> items) {
    APIData::UserDataResponse reply;
    reply.item = std::move(items);
    MergeUserData(reply, ClientData::instance());
}

engine::Object* PlayerPage::OpenByConfig(const std::string& key) {
    // One key names two settings: "2_lobby_qualitySelection" is looked up with "_uiBundle" and
    // with "_uiAsset".
    return uiHooks.lobby.OpenUI(ConfigStringData::GetConfig(key + "_uiBundle"),
                                ConfigStringData::GetConfig(key + "_uiAsset"), false, false);
}

void PlayerPage::created() {
    LoadPlayer();
    LobbyServices& lobby = uiHooks.lobby;
    // The functions capture nothing of the page, because they stay in uiHooks after it is
    // destroyed, until the gallery restores the hooks.
    lobby.ExecuteCommand = [](int type, int param1, int param2, const auto&) {
        Report(engine::compose("command {0} with {1}, {2}", type, param1, param2));
    };
    lobby.playIdleGameGather = [] { Report("rewards closed"); };
    lobby.ShowRewardResult = [](const std::string& titleKey, int, const auto& closeCB, const auto& okCB,
                                bool) {
        engine::Object* screen =
            uiHooks.lobby.OpenUI(ConfigStringData::GetConfig("ui_rewardRes_bundle"),
                                 ConfigStringData::GetConfig("ui_rewardRes_asset"), false, false);
        screen->get<UIRewardRes>()->Setup(titleKey, ClientData::instance().rewardList, closeCB, okCB);
        return true;
    };
}
