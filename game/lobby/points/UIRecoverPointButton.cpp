/*
 * Shows a point total and keeps the one for action points in step with the server. InitializeData
 * is tried each frame until the row and the profile are there. From then on frame() adds up two
 * timers for action points: one redraws about once a second, the other tells when to fetch the
 * user data again. Each redraw also works out the countdown, from which Tick sets the time of the
 * next fetch. Other kinds of points are redrawn on user data events and after a purchase.
 */
#include "game/lobby/points/UIRecoverPointButton.h"

#include <cmath>

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/points/UIRecoverPoint.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"
#include "game/shell/platform/NotificationsManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Write;

void UIRecoverPointButton::enabled() {
    EventNote::RegisterEvent(EventNote::EventName::UpdateUserData, {this, &UIRecoverPointButton::OnUserData});
    InitializeData();
}

void UIRecoverPointButton::disabled() {
    EventNote::RemoveEvent(EventNote::EventName::UpdateUserData, {this, &UIRecoverPointButton::OnUserData});
}

void UIRecoverPointButton::InitializeData() {
    if (type == DefPointType::none) return;
    // The row is looked up again only if `type` has changed since.
    if (!defPointInfo || defPointInfo->id != static_cast<int>(type))
        defPointInfo = DefPointData::GetDataInfo(type);
    const auto profile = ClientData::instance().myProfile;
    // Leaves isInitializeFinished false, so frame() tries again.
    if (!defPointInfo || !profile) return;
    if (IsAP()) {
        recoverAPInterval = ClientData::GetAPInterval();
        // Taken from the profile only while no time is set, so a later call doesn't overwrite what
        // Tick worked out.
        if (nextRecoverAPTime == 0) nextRecoverAPTime = profile->GetLastActionPoint();
    }
    UpdateUI();
    // Set after UpdateUI, because UpdateAPTime may ask the server on its own only while this is
    // still false.
    isInitializeFinished = true;
}

void UIRecoverPointButton::UpdateUI() {
    if (!defPointInfo || !ClientData::instance().myProfile) return;
    Write(pointName, defPointInfo->GetName());
    if (IsAP())
        ShowAP();
    else
        ShowStoredPoints();
    if (auto* button = object()->get<UIButton>()) {
        // Without room for a purchase, a config value of 1 turns the button off. With any other
        // value it stays usable, and RecoverPoint explains the limit in a pop-up.
        const bool isUsable =
            isOnOffer && (PointRules::HasRoomForPurchase(*defPointInfo) ||
                          ConfigIntData::GetConfig("2_lobby_RecoverAP_OverMaxDontPOP") != 1);
        if (isUsable != button->isUsable()) button->SetStateCustom(isUsable);
    }
}

void UIRecoverPointButton::ShowName(const std::string& name) {
    Write(pointName, name);
}

void UIRecoverPointButton::ShowAP() {
    UpdateAPTime();
    Write(myPoint, std::to_string(engine::cut(NowAP)));
    Write(pointMax, std::to_string(MaxAP));
    OptionalWidgets::Show(recoverTime, countdown.has_value());
    if (countdown)
        Write(recoverTime,
              engine::compose(prefixKey.empty() ? "{0}" : Caption::Get(prefixKey), countdown->Text()));
    if (ApTable) ApTable->layOut();
}

void UIRecoverPointButton::ShowStoredPoints() {
    Write(myPoint,
          std::to_string(engine::toInt(ClientData::instance().myProfile->GetPoint(defPointInfo->key))));
    // Only a fixed maximum other than -1 is shown as a number; otherwise the label reads "-".
    const bool hasMost = defPointInfo->max_type == "fixed" && defPointInfo->max_value != -1;
    Write(pointMax, hasMost ? std::to_string(defPointInfo->max_value) : "-");
    OptionalWidgets::Show(recoverTime, false);
}

void UIRecoverPointButton::UpdateAPTime() {
    MaxAP = ClientData::instance().myProfile->GetMaxActionPoint();
    NowAP = UserInfo::GetNowAPPoint();
    countdown = PointRules::CountdownOf(NowAP, MaxAP, recoverAPInterval);
    // The time when the points will be full, or an empty time when there is no countdown.
    NotificationsManager::GetInstance().SetLastRecoverAPTime(
        countdown ? ServerUtil::serverTime().addSeconds(countdown->secondsToFull) : engine::DateTime());
    if (!countdown) return;
    const double before = std::exchange(nextRecoverTimeDiff, countdown->secondsToNext);
    // nextRecoverTimeDiff starts at 0, so the first countdown counts as longer and fetches the
    // data once. After initialization this is left to Tick.
    if (!isInitializeFinished && nextRecoverTimeDiff > before) UpdateUserAP();
}

void UIRecoverPointButton::frame() {
    if (!isInitializeFinished) return InitializeData();
    if (!IsAP()) return;
    // The frame that ticks adds nothing to the timers.
    if (secondsTimer >= 1) return Tick();
    secondsTimer += engine::time().frameTime;
    apTimer += engine::time().frameTime;
}

void UIRecoverPointButton::Tick() {
    secondsTimer = 0;
    UpdateUI();
    // The awaited point is due: the timer starts again, and the next fetch is a full interval
    // away.
    if (apTimer >= nextRecoverAPTime) {
        apTimer = 0;
        nextRecoverAPTime = recoverAPInterval;
        return UpdateUserAP();
    }
    // The fetch time is measured on apTimer, so the time already passed is added. With an interval
    // of 300 and apTimer at 10, a countdown of 120 gives 130.
    nextRecoverAPTime = countdown ? nextRecoverTimeDiff + apTimer : recoverAPInterval;
    if (nextRecoverAPTime <= recoverAPInterval) return;
    // More than one interval means that a new countdown began before the expected time. With an
    // interval of 300, 295 + 10 = 305 leaves 5, and the data is fetched at once.
    nextRecoverAPTime = std::fmod(nextRecoverAPTime, recoverAPInterval);
    UpdateUserAP();
}

void UIRecoverPointButton::UpdateUserAP() {
    // Nothing is fetched during the tutorial, before its end flag is set, or while isBackLobby is
    // set.
    if (TutorialSystem::InTutorial() || LobbyMode::isBackLobby ||
        !ClientData::instance().HasFlag(ProjectConfig::TUTORIAL_FLAG_END))
        return;
    // Both timers start again from the callback, after the redraw, so that they count from the new
    // data.
    const auto startAnew = [this] {
        UpdateUI();
        apTimer = secondsTimer = 0;
    };
    ServerAPI::GetUserData({"UserData"}, true, true, {this, startAnew}, false);
}

void UIRecoverPointButton::RecoverPoint() {
    if (!defPointInfo) return;
    if (PointRules::HasRoomForPurchase(*defPointInfo))
        return UIRecoverPoint::Open(type, {this, &UIRecoverPointButton::RecoverCallback});
    UIPopUp_::Open(Caption::Get("2_lobby_recoverPoint_systemLimit_title"),
                   Caption::Get("2_lobby_recoverPoint_systemLimit_msg"), UIPopUp_::Action());
}
