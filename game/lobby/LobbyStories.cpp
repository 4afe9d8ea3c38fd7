/*
 * Plays stories over the lobby and lets the player choose the story tags to be warned about.
 * TriggerEvent plays an untagged story at once and asks first if a warning tag applies. PlayStory
 * then creates the player object, loads the story into it and waits until that object is
 * destroyed, which is how the end is recognised. The caller's callback is carried along each of
 * these ways.
 */
#include "game/lobby/LobbyStories.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyScreens.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/UITagSelectPanel.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

// Held by value in the waiting action and in the routine, for both can outlast the arguments of
// TriggerEvent.
struct LobbyStories::Story {
    std::string name, outline;
    Action cb;
    bool showSkipPoPUP;
    int startIndex, endIndex;
};

namespace {

// None, after a warning, if it cannot be made.
engine::Object* MakeStoryPlayer(engine::Object* root) {
    const auto prefab = FileManager::LoadPrefab("EventMode");
    // A missing prefab and one without a root both end with no player; only the warning tells them
    // apart.
    engine::Object* player = prefab && prefab->root() ? prefab->copy(root) : nullptr;
    if (!player) {
        engine::logWarning(prefab ? "Clone EventMode prefab failed."
                                  : "Load resource in \"EventMode\" failed.");
        return nullptr;
    }
    if (lobbyHooks.story.IsPlayer(*player)) return player;
    engine::logWarning("EventMode prefab didn't attach Script.");
    // The copy already hangs under the lobby's root, so it must be destroyed and not just dropped.
    player->destroy();
    return nullptr;
}

}  // namespace

void LobbyStories::TriggerEvent(const std::string& name, const std::string& outline, Action cb,
                                bool showSkipPoPUP, int startIndex, int endIndex,
                                const std::vector<int>& tagList) {
    const Story story = {name, outline, cb, showSkipPoPUP, startIndex, endIndex};
    const Action play(this, [this, story] { lobby.start(PlayStory(story)); });
    std::vector<int> warnings;
    if (!TagData::ContainWarningTag(tagList, warnings)) return play();

    const std::string names =
        TagData::GetNameListByTagList(warnings, Caption::Get("2_lobby_story_tag_format"));
    const Action refuse(this, cb);
    // Declining runs the caller's callback just as the end of the story does, so the caller goes
    // on either way.
    const AwaitedAnswer answer(refuse);
    UIPopUp_::Open(Caption::Get("x_eventmode_tagWarning_title"),
                   engine::compose(Caption::Get("x_eventmode_tagWarning_msg"), names), answer.Then(play),
                   answer.Then(refuse));
}

engine::Routine<> LobbyStories::PlayStory(Story story) {
    const engine::Ref<engine::Object> player =
        story.name.empty() ? nullptr : MakeStoryPlayer(lobby.GetRootTransform());
    // An empty name makes no player at all and counts as a story that is over.
    if (!player) co_return story.cb();
    player->setActive(true);
    if (!lobbyHooks.story.Load(*player, story.name, story.outline, story.showSkipPoPUP, story.startIndex,
                               story.endIndex)) {
        // Checked again, since a failed load may have destroyed the player already.
        if (player) player->destroy();
        co_return story.cb();
    }
    // The reference turns null when the player object is destroyed; until then the routine keeps
    // waiting.
    co_await engine::until([player] { return !player; });
    lobby.ReplayBGM();
    story.cb();
}

// The choice goes out in a copy of the profile; the reply brings what the server has taken.
void LobbyStories::SelectWarningTag(Action cb) {
    if (!ClientData::instance().myProfilePrivate) return;
    UITagSelectPanel* chooser = lobby.GetTagSelectUI();
    if (!chooser) return;
    const auto chosen = [this, cb](const std::vector<int>& selectList, bool isCancel) {
        if (isCancel) return cb();
        const ClientData& data = ClientData::instance();
        // Changing a copy means that a failed request leaves the player's present list as it was.
        UserInfoPrivate changed = *data.myProfilePrivate;
        changed.warningStoryTagList = selectList;
        ServerAPI::ChangeProfile(*data.myProfile, changed,
                                 Request(&lobby, FailureDialog::Captioned("2_profile_personal_changeProfile"))
                                     .Merge([cb](const ServerAPI::UserDataReply&) { cb(); }));
    };
    chooser->Setup(TagData::GetTagIDByUsage(TagUsage::Story), ClientData::instance().GetMyWarningTagList(),
                   {this, chosen}, Caption::Get("2_lobby_TagSelect_hint_Story"));
}
