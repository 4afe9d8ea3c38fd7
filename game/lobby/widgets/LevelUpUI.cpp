/*
 * Gathers what a new level changed as pairs of old and new values, and shows them with optional
 * hints. ShowRise builds the rows and hands them to the base's Setup, while Initialize keeps the
 * callback, writes the hints and activates the object. Close and a running tutorial both only
 * deactivate it; the callback is run from disabled(), which first takes it out of its field.
 */
#include "game/lobby/widgets/LevelUpUI.h"

#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/VIP.h"

void LevelUpUI::ShowRise(const UserInfo& profile, int before_level) {
    const int level = profile.GetLevel();
    ParamValues rows;
    const auto add = [&rows](const char* key, int before, int after) { rows[key] = {key, before, after}; };
    // A level without a row in the curve counts as 0, and the bonus goes on both sides: params 20
    // and 22 with a bonus of 5 show 25 and 27.
    const auto addCurve = [&](const char* key, int curve, int bonus) {
        const auto before = CurveData::GetDataInfo(curve, before_level),
                   after = CurveData::GetDataInfo(curve, level);
        add(key, (before ? before->param : 0) + bonus, (after ? after->param : 0) + bonus);
    };
    const auto actionPoints = DefPointData::GetDataInfo(UserInfo::AP_KEY);

    add("player_level", before_level, level);
    addCurve("ap_max_size", actionPoints ? actionPoints->max_value : 0, 0);
    // Only the present amount is known here, so the old value is given as 0.
    add("ap_now", 0, static_cast<int>(UserInfo::GetNowAPPoint()));
    addCurve("friend_size", ConfigIntData::GetConfig("2_lobby_social_friendCurve"),
             VIP::GetVIPParam(profile, VIPCurveData::TYPE::FriendLimit).param1);
    Setup(Caption::Get("2_lobby_levelUp_title"), rows);
}

void LevelUpUI::Initialize(const std::vector<std::string>& extraHint, Callback cb) {
    closeCB = std::move(cb);
    // Goes through all labels, not all keys, so that no text of an earlier showing stays: with
    // three labels and one key, the last two are emptied.
    for (size_t i = 0; i < hint.size(); ++i)
        OptionalWidgets::Write(
            hint[i], i < extraHint.size() && !extraHint[i].empty() ? Caption::Get(extraHint[i]) : "");
    object()->setActive(true);
}

void LevelUpUI::frame() {
    if (TutorialSystem::InTutorial()) Close();
}
