/*
 * Queues the pop-ups owed to the player: the level-up sheet, the announcement board, the login
 * bonuses and the banners. A trigger hands PopUpTurn a key and a function that shows the pop-up;
 * forceShow also asks for a turn at once. Whether a pop-up still fits is mostly decided inside
 * that function, because the lobby may have changed since it was queued. The function returns
 * false if it showed nothing, and otherwise the turn lasts until the pop-up's end is reported.
 */
#include "game/lobby/LobbyPopUps.h"

#include "engine/base/Log.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyScreens.h"
#include "game/lobby/PopUpTurn.h"
#include "game/lobby/banners/UIBannerPanel.h"
#include "game/lobby/banners/UIBannerPopUpVer.h"
#include "game/lobby/panels/UILoginBonusPanel.h"
#include "game/lobby/rules/BannerRecords.h"
#include "game/lobby/rules/Progress.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/lobby/widgets/LevelUpUI.h"
#include "game/masterdata/features/BannerData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/net/ServerUtil.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/LookUp.h"

namespace {

// True once a day, by the server's date.
bool IsFirstTimeToday(const std::string& settingKey) {
    if (ClientConfig::AlreadyWatched(settingKey)) return false;
    // The day is marked when the question is asked, not when something has been shown, so a second
    // call on the same day gets false whatever became of the first.
    ClientConfig::SetWatched(settingKey, ServerUtil::serverTime());
    return true;
}

}  // namespace

void LobbyPopUps::TriggerDailyPopUps() {
    if (isLevelUpAnimate) TriggerLevelUp(tmpLastLevel);
    if (IsFirstTimeToday(ClientConfigKey::ForString::lastUpdate_announcement)) TriggerAnnouncement(false);
    // Leaves early only for the login bonus; the level-up and the board above have their own
    // conditions.
    if (!IsFirstTimeToday(ClientConfigKey::ForString::lastUpdate_loginbonus)) return;
    // Must be set before the call below, which reads it to keep quiet when there is no bonus.
    triggerLoginBonusByGetUserData = true;
    TriggerLoginBonusPage(false);
}

void LobbyPopUps::TriggerLevelUp(int before_level) {
    // Cleared on queueing, so that the daily duty does not queue the same rise again.
    isLevelUpAnimate = false;
    PopUpTurn::Queue(&lobby, "levelUP_" + std::to_string(before_level), [this, before_level](Action done) {
        const auto& profile = ClientData::instance().myProfile;
        // Tested when the turn comes. A rise from 4 has the key "levelUP_4" and shows nothing if
        // the profile is still at level 4 by then.
        if (!Progress::IsTutorialOver() || TutorialSystem::InTutorial() ||
            profile->GetLevel() == before_level)
            return false;
        auto* sheet = lobby.OpenUIByConfig<LevelUpUI>("ui_anim_playerUpgrade");
        if (!sheet) return false;
        sheet->ShowRise(*profile, before_level);
        sheet->Initialize({}, done);
        return true;
    });
}

// The board reports its key itself.
void LobbyPopUps::TriggerAnnouncement(bool forceShow) {
    PopUpTurn::Queue(&lobby, "announcement", [this](Action) {
        // A story may have started since the board was queued, so this is asked only now.
        return !lobbyHooks.story.eventRunning() && lobby.OpenUI("lobbyui1", "OshirasePanel", true);
    });
    if (forceShow) PopUpTurn::Pass("announcement");
}

void LobbyPopUps::TriggerLoginBonusPage(bool forceShow) {
    // Only a player who asked for the page is told that it is empty. The call below then finds no
    // bonus to queue.
    if (ClientData::instance().loginBonus.empty() && !triggerLoginBonusByGetUserData)
        UIPopUp_::Open(Caption::Get("2_lobby_system_loginBonusEmptyTitle"),
                       Caption::Get("2_lobby_system_loginBonusEmptyMsg"), Action());
    OpenLoginPanel(forceShow);
}

void LobbyPopUps::OpenLoginPanel(bool forceShow) {
    if (!forceShow && !Progress::IsTutorialOver()) return;
    // Each campaign gets its own turn. The ID is captured by value because the bonus map may have
    // changed before the turn comes.
    for (const auto& [campaignID, bonus] : ClientData::instance().loginBonus)
        PopUpTurn::Queue(&lobby, "loginBonus_" + campaignID, [this, campaignID](Action done) {
            UILoginBonusPanel* panel = CreateLoginPanel(campaignID);
            return panel && panel->Open(campaignID, [done](bool) { done(); });
        });
    if (forceShow) PopUpTurn::Pass("LoginBonus");
}

UILoginBonusPanel* LobbyPopUps::CreateLoginPanel(const std::string& campaignID) {
    // A reference into the map, so the assignment further down also stores the panel for the next
    // call. A destroyed panel leaves its Ref empty and is built again.
    engine::Ref<UILoginBonusPanel>& panel = loginBonusPanelList[campaignID];
    if (panel) return panel;
    const auto bonus = LookUp::under(ClientData::instance().loginBonus, campaignID);
    if (!bonus || bonus->bannerBundle.empty() || bonus->bannerAsset.empty()) return nullptr;
    engine::Object* screen =
        FileManager::OpenUI(bonus->bannerBundle, bonus->bannerAsset, lobby.GetRootTransform(), false,
                            LangMaintainData::GetLangTag());
    if (!screen) return nullptr;
    panel = screen->get<UILoginBonusPanel>();
    if (panel) return panel;
    engine::logWarning("Please attach UILoginBonusPanel into prefab. Prefab name: " + bonus->bannerAsset);
    // Without the script nothing could open or close this screen, so it is not left under the
    // root.
    screen->destroy();
    return nullptr;
}

void LobbyPopUps::TriggerLobbyPopUp(bool forceShow) {
    if (lobby.IsCovered()) return;
    const auto& fromServer = ClientData::instance().popupBanner;
    // A list of its own, so that adding the master data's banners does not change the server's
    // list in ClientData.
    Rows<BannerInformation> banners(fromServer.begin(), fromServer.end());
    std::ranges::copy(BannerData::GetActiveList(BannerType::LOBBY_POPUP), std::back_inserter(banners));
    for (const auto& banner : banners) {
        if (std::ranges::count(failedBanners, banner->id) > 0 || BannerRecords::WasShownToday(*banner))
            continue;
        const auto show = [this, forceShow, id = banner->id](Action done) {
            // Stands before the banner is noted as failed: one that came at a bad moment may be
            // queued again later.
            if (lobby.IsCovered() || !(forceShow || Progress::IsTutorialOver())) return false;
            failedBanners.push_back(id);  // or the duties would queue it again without end
            if (!ShowPopUpBanner(id, done)) return false;
            // Only a banner that failed to show stays in the list. For one that was shown,
            // BannerRecords takes over and keeps it out for the rest of the day.
            std::erase(failedBanners, id);
            return true;
        };
        PopUpTurn::Queue(&lobby, "bannerPOPUP_" + std::to_string(banner->id), show,
                         PopUpTurn::WaitsWhileLocked);
    }
    if (forceShow) PopUpTurn::Pass("LobbyPopUp");
}

// After a tap the other banners wait until the player is back from where this one has led.
bool LobbyPopUps::ShowPopUpBanner(int id, Action done) {
    Row<BannerInformation> banner = BannerData::GetInfo(BannerType::LOBBY_POPUP, id);
    // Looked up even when the master data has the banner, since its record is needed at the end.
    const auto fromServer = LookUp::first(ClientData::instance().popupBanner, &BannerInformation::id, id);
    if (!banner) banner = fromServer;
    auto* dialog = banner ? lobby.OpenUIByConfig<UIBannerPopUpVer>("2_lobby_popupBanner") : nullptr;
    if (!dialog) return false;

    SystemSFX::GetInstance().Play("ui_click");
    const auto tapped = [](const std::string& url) {
        // The lock comes before the exit, so the waiting banners are already held when this one
        // leaves.
        UIPopManager::GetInstance()->LockPopup();
        UIPopManager::GetInstance()->ExitPopUP();
        UIBannerPanel::ClickBannerCB(url);
    };
    dialog->Clear();
    dialog->Initialize(id, *banner, tapped, done);
    dialog->object()->setActive(true);
    if (auto* shown = dialog->object()->getBelow<SwitchGOButton>(true)) shown->ForceOpen();
    BannerRecords::NoteShown(*banner);
    // TriggerLobbyPopUp asks WasShownToday of the rows from both sources, so both are noted;
    // otherwise the other row could bring the same banner back today.
    if (fromServer) BannerRecords::NoteShown(*fromServer);
    return true;
}
