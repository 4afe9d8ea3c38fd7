/*
 * Shows the player's VIP level and experience, and a page for one chosen level with its progress,
 * title, conditions and rewards. enabled() works out the player's figures and opens the page of
 * the current level; Prev and Next reach the neighbouring pages through ShowLevel, which redraws
 * every part. The parts read targetVIPLv, and the progress also vipCashier, so both must be set
 * before anything is drawn.
 */
#include "game/lobby/benefits/VIPPanel.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/benefits/VIPConditionObject.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/VIP.h"

using OptionalWidgets::Write;

namespace {

// Names a row so that the table keeps the order of its entries, and gives its widget.
template <class Widget>
Widget* NumberedRow(BaseUITableObject& row, int index, int key, const std::string& className) {
    auto* widget = row.object()->get<Widget>();
    if (!widget) engine::logWarning(engine::compose("Cannot find {1} script. index:{0}", index, className));
    // Index 3 with key 12 becomes "03_12". The tables sort by the number in the name, so the index
    // has to come first.
    row.SetupUID(engine::compose("{0:00}_{1}", index, key));
    // A row without the widget is hidden, and the null result tells the caller to skip it.
    row.object()->setActive(widget);
    return widget;
}

}  // namespace

void VIPPanel::enabled() {
    UIViewFlow::enabled();
    const auto profile = ClientData::instance().myProfile;
    if (!profile) return;
    // Kept in the field because the level is derived from it here and ShowProgress compares it
    // with the total of each page.
    vipCashier = VIP::GetVIPCashier(*profile);
    const int vipLevel = VIP::GetVIPLevel(*profile, vipCashier);
    Write(vipLevel_now, engine::compose(Caption::Get("2_vip_nowLevel"), vipLevel));
    Write(vipExp_now, std::to_string(vipCashier));
    ShowLevel(vipLevel);
}

void VIPPanel::ShowLevel(int level) {
    // Keeps the page within 0 and the highest level. Prev on page 0 asks for -1 and stays at 0.
    targetVIPLv = std::max(std::min(level, VIP::vipLvMax()), 0);
    ShowProgress();

    Rows<VIPCurveInformation> rows = VIPCurveData::GetDataInfoByLevel(targetVIPLv);
    const auto title =
        std::ranges::find(rows, static_cast<int>(VIPCurveData::TYPE::ExtraTitle), &VIPCurveInformation::type);
    // A title row whose param1 is 0 or less names no title, so the title object is hidden.
    const bool hasTitle = title != rows.end() && (*title)->param1 > 0;
    OptionalWidgets::Show(titleObject, hasTitle);
    if (titleObject && hasTitle) titleObject->Setup(**title);
    // The row found is removed even if it names no title, so that ShowConditions does not list it
    // as well.
    if (title != rows.end()) rows.erase(title);

    ShowConditions(rows);
    ShowRewards();
    UpdateBtn();
}

void VIPPanel::ShowProgress() {
    const int total = ExpCurveData::GetTotalExpByLevel(targetVIPLv, VIP::vipCurve());
    Write(vipLevel_preview, engine::compose(Caption::Get("2_vip_prevLevel"), targetVIPLv));
    Write(vipExpNext_preview, std::to_string(total));
    // With 300 of 1200 the bar stands at 0.25, and from 1200 on it is full. Comparing first also
    // means that a total of 0 shows a full bar and is not divided by.
    if (vipExpProgress_preview)
        vipExpProgress_preview->setValue(vipCashier >= total ? 1 : static_cast<float>(vipCashier) / total);
}

void VIPPanel::ShowConditions(const Rows<VIPCurveInformation>& rows) {
    if (!conditionTable) return;
    const auto fill = [](int index, const Row<VIPCurveInformation>& info, BaseUITableObject* row, bool&) {
        if (auto* widget = NumberedRow<VIPConditionObject>(*row, index, info->type, "VIPConditionObject"))
            widget->Setup(*info);
    };
    conditionTable->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(conditionTable->ShowListWithInfo(rows, fill));
}

void VIPPanel::ShowRewards() {
    const std::vector<Stuff> rewards = VIPCurveData::GetReachRewards(targetVIPLv);
    OptionalWidgets::Show(
        alreadyReceivedRewardHint,
        !rewards.empty() && isAmong(targetVIPLv, ClientData::instance().myProfile->vipLevelGiftsLog));
    if (!rewardTable) return;

    const auto fill = [](int index, const Stuff& reward, BaseUITableObject* row, bool&) {
        // The card gets the row's UID, which NumberedRow has just set, so that call must come
        // first.
        if (auto* card = NumberedRow<UITemplateCard>(*row, index, reward.id, "UITemplateCard"))
            card->Setup(index, reward, {}, std::string(row->uid));
    };
    rewardTable->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(rewardTable->ShowListWithInfo(rewards, fill));
}

void VIPPanel::UpdateBtn() {
    // At either end the button that would leave the range gets false; on page 0 that is the
    // previous one.
    if (btn_prev) btn_prev->SetStateCustom(targetVIPLv > 0);
    if (btn_next) btn_next->SetStateCustom(targetVIPLv < VIP::vipLvMax());
}
