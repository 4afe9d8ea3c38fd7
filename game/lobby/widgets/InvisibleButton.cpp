/*
 * Shows or hides a button by a row of data and a time window. Both classes share Decide: the plain
 * button asks it once when created, the server's one at each Refresh, which also renews the
 * picture.
 */
#include "game/lobby/widgets/InvisibleButton.h"

#include "game/masterdata/features/InvisibleButtonData.h"
#include "game/masterdata/language/Localizer_Vellum2D.h"
#include "game/net/ServerUtil.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

void InvisibleButton::created() {
    object()->setActive(Decide(InvisibleButtonData::GetDataInfo(key).get()));
}

void InvisibleButton::SetTimeHint(const std::string& content) {
    OptionalWidgets::Write(restTime, content);
}

// `invisible` turns the window round: hidden within it, shown outside.
bool InvisibleButton::Decide(const InvisibleButtonInformation* row) {
    SetTimeHint("");
    if (!row) return false;
    // Without both dates there is no window, and `invisible` alone decides.
    if (row->dateBegin.empty() || row->dateEnd.empty()) return !row->invisible;
    const TimePeriod window = row->time();
    if (!window.IsInTime(ServerUtil::serverTime(), true)) return row->invisible;
    // Only inside the window is there an end to announce; the hint was emptied above for all other
    // cases.
    SetTimeHint(window.GetTC_DateEnd("", 0));
    return !row->invisible;
}

void ButtonControllerByServer::created() {
    // The handler is kept as a member so that destroyed() can remove the same one. Until then a
    // hidden button hears the event too.
    afterMerge = {this, [this](const EventNote::IEventData*) { Refresh(); }};
    EventNote::RegisterEvent(EventNote::EventName::ProcessUpdateUserDataFinish, afterMerge);
}

void ButtonControllerByServer::destroyed() {
    EventNote::RemoveEvent(EventNote::EventName::ProcessUpdateUserDataFinish, afterMerge);
}

void ButtonControllerByServer::Refresh() {
    controllerData = ClientData::instance().GetButtonControllerData(key);
    const bool isShown = Decide(controllerData.get());
    // `isShown` implies that there is data, because Decide returns false for a missing row.
    if (picture && isShown) {
        picture->bundleName = controllerData->pictrue_bundleName;
        picture->assetName = controllerData->pictrue_assetName;
        picture->LoadLocalizer2D();
    }
    OptionalWidgets::Show(picture.get(), isShown);
    object()->setActive(isShown);
}

void ButtonControllerByServer::ShowMessageBox() {
    if (controllerData)
        UIPopUp_::Open(controllerData->GetPopupTitle(), controllerData->GetPopupMsg(), UIPopUp_::Action());
}
