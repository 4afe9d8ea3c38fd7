// Stories that play over the lobby, the warnings before them, and the first profile.
#include "game/lobby/LobbyMode.h"

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/rules/DueTutorial.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/avatar/ChangeAvatar.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/ui/cards/UITagSelectPanel.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

// Keeps the arguments of one TriggerEvent call by value, because the story may start long after
// that call has returned, once the player has answered the warning.
struct LobbyMode::Story {
    std::string name, outline;
    Action cb;
    bool showSkipPoPUP;
    int startIndex, endIndex;
};

namespace {

// None, after a warning, if it cannot be made.
engine::Object* MakeStoryPlayer(engine::Object* root) {
    const auto prefab = FileManager::LoadPrefab("EventMode");
    engine::Object* player = prefab && prefab->root() ? prefab->copy(root) : nullptr;
    if (!player) {
        engine::logWarning(prefab ? "Clone EventMode prefab failed."
                                  : "Load resource in \"EventMode\" failed.");
        return nullptr;
    }
    // A copy that the hook does not recognise as a player is destroyed below, or it would stay
    // under the root with nobody to remove it.
    if (lobbyHooks.story.IsPlayer(*player)) return player;
    engine::logWarning("EventMode prefab didn't attach Script.");
    player->destroy();
    return nullptr;
}

// `ids` is "area_quest".
void PreviewQuest(LobbyMode* lobby, const std::string& ids) {
    const std::vector<std::string> parts = engine::split(ids, "_");
    const auto area = engine::parseInt(parts.front()), number = engine::parseInt(parts.back());
    // The count of parts has to be tested as well as the numbers: "12" gives 12 as both front and
    // back, and "1_2_3" gives 1 and 3, so both would otherwise pass as a quest. "12_3" is area 12,
    // quest 3.
    const auto quest =
        parts.size() == 2 && area && number ? BattleMapData::GetDataInfo(*area, *number) : nullptr;
    if (!quest) return UIPopUpNoReply::Quick("Invalid area/quest data. Please enter \"#areaID_questID\"");
    lobbyHooks.quests.ForceIntoQuest(
        *area, *number, {lobby, [lobby, quest] {
                             lobby->EnterBattleInit(quest->areaID, quest->questID, quest->teamType());
                         }});
}

}  // namespace

void LobbyMode::TriggerEvent(const std::string& name, const std::string& outline, Action cb,
                             bool showSkipPoPUP, int startIndex, int endIndex,
                             const std::vector<int>& tagList) {
    const Story story = {name, outline, cb, showSkipPoPUP, startIndex, endIndex};
    const Action play(this, [this, story] { start(PlayStory(story)); });
    std::vector<int> warnings;
    // Without a warning tag the story starts at once; otherwise `warnings` holds the tags whose
    // names go into the question.
    if (!TagData::ContainWarningTag(tagList, warnings)) return play();

    const std::string names =
        TagData::GetNameListByTagList(warnings, Caption::Get("2_lobby_story_tag_format"));
    // Refusing runs the same cb that a finished story runs, so the caller goes on either way and
    // is not told which it was.
    const Action refuse(this, cb);
    const AwaitedAnswer answer(refuse);
    UIPopUp_::Open(Caption::Get("x_eventmode_tagWarning_title"),
                   engine::compose(Caption::Get("x_eventmode_tagWarning_msg"), names), answer.Then(play),
                   answer.Then(refuse));
}

// Each way out runs story.cb: no player, a failed load, or the end of the story. The story is
// taken by value because a reference could dangle once the routine is suspended.
engine::Routine<> LobbyMode::PlayStory(Story story) {
    // An empty name skips the prefab and its warnings and leads straight to cb.
    const engine::Ref<engine::Object> player =
        story.name.empty() ? nullptr : MakeStoryPlayer(GetRootTransform());
    if (!player) co_return story.cb();
    player->setActive(true);
    if (!lobbyHooks.story.Load(*player, story.name, story.outline, story.showSkipPoPUP, story.startIndex,
                               story.endIndex)) {
        // The Ref is tested again because the player may have gone during Load.
        if (player) player->destroy();
        co_return story.cb();
    }
    // The end of the story is read from the player object being destroyed, which empties the Ref.
    // Merely hiding the object would leave this waiting and cb would not run.
    co_await engine::until([player] { return !player; });
    ReplayBGM();
    story.cb();
}

// The choice goes out in a copy of the profile; the reply brings what the server has taken.
void LobbyMode::SelectWarningTag(Action cb) {
    UITagSelectPanel* chooser = GetTagSelectUI();
    if (!chooser) return;
    const auto chosen = [this, cb](const std::vector<int>& selectList, bool isCancel) {
        // Cancelling sends nothing and still runs cb, so whatever waits for the choice goes on.
        if (isCancel) return cb();
        const ClientData& data = ClientData::instance();
        UserInfoPrivate changed = *data.myProfilePrivate;
        changed.warningStoryTagList = selectList;
        // Here cb waits for the merged reply, so it finds the new tags in ClientData. A failure
        // brings up the captioned dialog instead.
        ServerAPI::ChangeProfile(*data.myProfile, changed,
                                 Request(this, FailureDialog::Captioned("2_profile_personal_changeProfile"))
                                     .Merge([cb](const ServerAPI::UserDataReply&) { cb(); }));
    };
    chooser->Setup(TagData::GetTagIDByUsage(TagUsage::Story), ClientData::instance().GetMyWarningTagList(),
                   {this, chosen}, Caption::Get("2_lobby_TagSelect_hint_Story"));
}

// One that is open is left alone: setting it up again would lose what the player has typed.
void LobbyMode::OpenFirstProfile() {
    constexpr auto bundle = "lobbyui1", asset = "ChangeProfileFirst";
    // Being active is what counts, not merely existing: a screen that is loaded but hidden is set
    // up afresh.
    if (const engine::Object* open = GetUI(bundle, asset); open && open->isActive()) return;
    engine::Object* screen = OpenUI(bundle, asset, false);
    const engine::Ref<ChangeAvatar> editor = screen ? screen->get<ChangeAvatar>() : nullptr;
    if (!editor) return;

    const auto confirmed = [this, editor](bool) {
        std::shared_ptr<UserInfo> profile;
        std::shared_ptr<UserInfoPrivate> profilePrivate;
        editor->GetChangeInfo(profile, profilePrivate);
        // If the editor leaves either half unset, nothing is sent and the editor stays open.
        if (!profile || !profilePrivate) return;
        // Runs only after the server has taken the profile. Closing is left to the routine, so a
        // failed request leaves the editor open with what was typed.
        const auto changed = [this, editor] {
            TrackLogController::GetInstance().LogEvent({TrackLogType::character});
            start(MoniterAutoIntoProgressThanCloseChangeProfileUI(editor));
        };
        ChangeProfileFirst(*profile, *profilePrivate, changed, {});
    };
    const ClientData& data = ClientData::instance();
    editor->Setup(true, data.myProfile, data.myProfilePrivate, {this, confirmed});
}

// Turns the reply into one of two plain callbacks: cb after the data is merged, failCB without the
// error's code or text.
void LobbyMode::ChangeProfileFirst(const UserInfo& userdata, const UserInfoPrivate& userdataprivate,
                                   Action cb, Action failCB) {
    ServerAPI::ChangeProfileFirst(userdata, userdataprivate,
                                  Request(this, {})
                                      .OnFailure([failCB](int, const std::string&) { failCB(); })
                                      .Merge([cb](const ServerAPI::UserDataReply&) { cb(); }));
}

// The editor covers the hub until the next quest's story does, or until it is clear that none comes.
engine::Routine<> LobbyMode::MoniterAutoIntoProgressThanCloseChangeProfileUI(
    engine::Ref<ChangeAvatar> changeAvatarUI) {
    // Lives as long as the routine, so the loading overlay is still held while the editor closes
    // at the end.
    const Hold overlay = UILoading::Open();
    // The check must start before the wait, which ends as soon as no check is running.
    AutoCheckProgressByIdleGame();
    // Also ends if idleGameUI is absent or goes away; that test has to stand before the one that
    // reads isCheckingProgress.
    co_await engine::until(
        [this] { return lobbyHooks.story.eventRunning() || !idleGameUI || !idleGameUI->isCheckingProgress; });
    // The editor may have been destroyed during the wait.
    if (changeAvatarUI) changeAvatarUI->Close();
}

// Sorts the typed text by its beginning: "#12_3" previews quest 3 of area 12, a loadable tutorial
// screen is opened, and other text is played as a story name.
void LobbyMode::OpenDebugPreview() {
    const auto open = [this](std::string text) {
        if (text.empty()) return;
        if (text.starts_with('#')) return PreviewQuest(this, text.substr(1));
        // Only the prefix test ignores case; the screen is looked up as typed. If no such screen
        // loads, the text falls through and is tried as a story.
        if (engine::toLowerAscii(text).starts_with("tutorial") &&
            FileManager::LoadUI(TUTORIAL_BUNDLE, text)) {
            lobbyHooks.SetTutorialDebugFlag();
            OpenUI(TUTORIAL_BUNDLE, text, true);
            return;
        }
        TriggerEvent(text, "", {});
    };
    UIPopUpInput::Open(Caption::Get("uipop_system"), Caption::Get("uipop_openEventMode"), {this, open},
                       Action(), {});
}
