/*
 * Shows why the session has ended and, after OK, leaves for the scene in GoScene. The static
 * reason and GoScene have to be set before the scene is created, because created() picks the text
 * by the reason. With the reason "CrossDays", OK first fetches user data and waits for the answer;
 * other reasons leave at once.
 */
#include "game/shell/ForceReLoginMode.h"

#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/CollectionName.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"

namespace {

using Scene = MySceneManager::Type;

constexpr auto NEW_DAY = "CrossDays";

std::string MessageKey(std::string_view reason) {
    constexpr std::pair<std::string_view, const char*> keys[] = {
        {"502", "error_connect_code_502"},       {"410", "error_connect_code_410"},
        {"429", "error_connect_code_429"},       {"403", "error_connect_code_403"},
        {"404", "uipop_fr_standstill_too_long"}, {"801", "uipop_fr_standstill_too_long"},
        {NEW_DAY, "uipop_fr_PassDay"},           {"CaptchaFail", "z_Captcha_fail"},
        {"CaptchaExpire", "z_Captcha_expire"}};
    for (const auto& [known, key] : keys)
        if (known == reason) return key;
    return "uipop_fr_duplicate_login";  // "800", and whatever else
}

}  // namespace

void ForceReLoginMode::created() {
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    if (title) title->setText(Caption::Get("uipop_system"));
    if (msg) msg->setText(Caption::Get(MessageKey(reason)));
}

void ForceReLoginMode::ClickOK() {
    // The first press sets the flag and goes on; later ones find it true, so only one routine
    // starts.
    if (std::exchange(isLeaving, true)) return;  // no overlay keeps fingers off here
    Reset();
    start(_ClickOK());
}

void ForceReLoginMode::Reset() {
    // Has to come before _ClickOK, which may send a request itself.
    ServerAPI::UnlockAPI();
    BattleDataCache::isEnteringBattle = false;
}

engine::Routine<> ForceReLoginMode::_ClickOK() {
    if (reason == NEW_DAY) {
        const Hold loading = UILoading::Open();
        // Set before the request, so that an answer that came at once would still end the loop.
        isUpdatingUserData = true;
        if (msg) msg->setText(Caption::Get("1_avatar_updatingUserData"));
        ServerAPI::GetUserData(APIData::CollectionName::GetDailyUpdateCollection(), true, false,
                               {this, [this] { isUpdatingUserData = false; }});
        while (isUpdatingUserData) co_await engine::nextFrame();
    }
    Leave();
}

void ForceReLoginMode::Leave() {
    // Without a target, a dialog reports it and its action goes to the title.
    if (GoScene != Scene::NONE) return MySceneManager::SwitchScene(GoScene);
    GoScene = Scene::TITLE;
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("uipop_switchSceneError"),
                   [] { MySceneManager::SwitchScene(Scene::TITLE); });
}
