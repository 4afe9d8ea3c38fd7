/*
 * Lists the available campaigns and shows the selected one in full. Each enabling fills the list
 * anew, and the first row taps itself, so there is a selection without the player's doing. Taps
 * come back through ClickBannerCallback, which moves the mark and hands the campaign's data to the
 * large view.
 */
#include "game/lobby/banners/UICampaignListPanel.h"

#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/banners/UICampaignContent.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"

void UICampaignListPanel::enabled() {
    UIViewFlow::enabled();
    Refresh();
}

void UICampaignListPanel::Refresh() {
    if (BannerView) CoRoutineHub::GetInstance()->start(RefreshUI());
}

engine::Routine<> UICampaignListPanel::RefreshUI() {
    SetLoading(true);
    // Forgotten before the fill: rows may be used again, and ClickBannerCallback ignores the entry
    // already selected, so the large view would otherwise keep its old campaign.
    selectBanner = nullptr;
    const auto fill = [this](int index, const Row<CampaignListInformation>& info, BaseScrollViewObject* row,
                             bool& res) {
        auto* entry = row->object()->get<UICampaignContent>();
        res = entry;
        if (!entry) return;
        // The plain index as uid suits the numeric sort chosen below.
        row->SetupUID(std::to_string(index));
        entry->Setup(info, {this, &UICampaignListPanel::ClickBannerCallback});
        if (index == 0) entry->ClickBannerCallback();
    };
    BannerView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await BannerView->ShowList(CampaignListData::GetAvailableDataInfos(), fill, {}, ScrollTarget::Start);
    SetLoading(false);
}

void UICampaignListPanel::SetLoading(bool active) {
    OptionalWidgets::Show(loadingUI, active);
}

void UICampaignListPanel::ClickBannerCallback(UICampaignContent* entry) {
    if (!entry || selectBanner == entry) return;
    // The new entry has marked itself already, so just the old mark is taken off.
    if (selectBanner) selectBanner->SwitchBannerState(false);
    selectBanner = entry;
    if (selectContent) selectContent->Setup(entry->GetDataInfo(), nullptr);
}
