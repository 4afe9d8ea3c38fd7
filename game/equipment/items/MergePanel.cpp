/*
 * Lets the player spend items on gacha draws. The chosen item leads through selectItemGacha to its
 * gacha, whose consumeAmount sets the step of the quantity selector, the hint and whether the
 * button works. DoMerge turns the quantity into whole draws and asks first, Merge sends them, and
 * ShowResult leads back to RefreshUI_AfterServer, which rebuilds the panel from the client state.
 * chosenID and selectItemQuality carry the choice between these steps.
 */
#include "game/equipment/items/MergePanel.h"

#include "engine/base/Text.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIQualitySelection.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

// The configured cap counts draws, so it is multiplied into items: 5 draws at 10 each let 50 of 73
// held items through. A product below 1 falls back to 100 items, not draws, so 73 would then pass
// whole. A negative holding becomes 0.
int MergePanel::MostAtOnce(int held, int perDraw) {
    constexpr int unconfigured = 100;
    const int cap = ConfigIntData::GetConfig("2_lobby_mergeSystem_MaxQualityOnce") * perDraw;
    return std::clamp(held, 0, cap < 1 ? unconfigured : cap);
}

Rows<ItemInformation> MergePanel::mergeItemList() {
    return ItemData::GetInfosByCondition(
        [](const ItemInformation& info) { return info.HasUsage(ItemUsageType::Merge) && info.param1 > 0; });
}

std::vector<int> MergePanel::gachaIDs() {
    std::vector<int> ids;
    for (const Row<ItemInformation>& info : mergeItemList()) ids.push_back(info->param1);
    return ids;
}

// The first gacha with the item's param1 as its id decides. One that consumes nothing counts as
// none, which keeps consumeAmount above 0 for callers that divide by it.
std::shared_ptr<GachaInfo> MergePanel::selectItemGacha() const {
    const Row<ItemInformation> info = chosenID == -1 ? nullptr : ItemData::GetDataInfo(chosenID);
    for (const std::shared_ptr<GachaInfo>& gacha : ClientData::instance().gachaList)
        if (info && gacha->id == info->param1) return gacha->consumeAmount > 0 ? gacha : nullptr;
    return nullptr;
}

// A used-up choice is dropped before anything is drawn from it. The panel is first filled from
// what the client already holds, then again once the gacha list has been merged.
void MergePanel::Initialize() {
    ForgetWhatIsUsedUp();
    InitializeSortNFilter();
    InitializeItemList();
    RefreshOtherUI();
    const FailureDialog failure{.ok = {this, &MergePanel::Close}, .okActs = FailureDialog::When::Always};
    ServerAPI::GetGachaList(Request(this, failure).Merge([this](const auto&) { RefreshUI_AfterServer(); }),
                            gachaIDs());
}

void MergePanel::ForgetWhatIsUsedUp() {
    if (chosenID != -1 && ClientData::instance().GetItemAmount(chosenID) < 1) chosenID = -1;
}

void MergePanel::InitializeItemList() {
    itemList.clear();
    for (const Row<ItemInformation>& info : mergeItemList())
        if (const Item item = ClientData::instance().GetItem(info->id, info.get());
            Passes(item, isDisplayZero))
            itemList.push_back(item);
}

void MergePanel::ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset>) {
    if (!self || !self->thisItem) return;
    Choose(self->id);
    RefreshOtherUI();
}

void MergePanel::RefreshOtherUI() {
    const std::shared_ptr<GachaInfo> gacha = selectItemGacha();
    // Clears the old quantity before the selector is set up. As -1 is below every usable
    // consumeAmount, the button stays disabled if no gacha is found and the method returns early.
    UpdateSelectionQualityCB(-1);
    OptionalWidgets::Write(mergeHint, gacha ? engine::compose(Caption::Get("2_lobby_mergeSystem_MergeHint"),
                                                              gacha->consumeAmount)
                                            : Caption::Get("2_lobby_mergeSystem_UnavailableHint"));
    if (gachaRateList) gacha ? gachaRateList->ShowRates(gacha) : gachaRateList->HideRates();
    OptionalWidgets::Show(mergeStuffSelection, gacha != nullptr);
    if (!gacha || !mergeStuffSelection) return;
    const int perDraw = gacha->consumeAmount;
    const int held = MostAtOnce(ClientData::instance().GetItemAmount(chosenID), perDraw);
    // Rounds down to whole draws: 73 items at 10 per draw give 70, and 7 give 0.
    const int most = held - held % perDraw;
    // With too few items for one draw the minimum drops to 0 as well, so it never exceeds the
    // maximum.
    mergeStuffSelection->qualityMin = std::min(perDraw, most);
    mergeStuffSelection->qualityStep = perDraw;
    mergeStuffSelection->Setup(Stuff(chosenID, 1), Stuff(chosenID, perDraw), most, "", "", {}, {},
                               {this, &MergePanel::UpdateSelectionQualityCB});
}

void MergePanel::UpdateSelectionQualityCB(int quality) {
    selectItemQuality = quality;
    const std::shared_ptr<GachaInfo> gacha = selectItemGacha();
    OptionalWidgets::Enable(mergeButton, gacha && quality >= gacha->consumeAmount);
}

void MergePanel::DoMerge() {
    const std::shared_ptr<GachaInfo> gacha = selectItemGacha();
    if (!gacha) return;
    // Integer division drops a remainder: 35 items at 10 each make 3 draws, and the question names
    // 30 items. The unset quantity of -1 also ends below 1 and gets the warning.
    const int draws = selectItemQuality / gacha->consumeAmount;
    if (draws < 1)
        return UIPopUpNoReply::Quick(
            engine::compose(Caption::Get("2_lobby_mergeSystem_askWarning"), gacha->consumeAmount));
    // The gacha and the number of draws are captured here, so what is sent is what the question
    // named, even if the selection changes meanwhile. The item's row exists, as selectItemGacha
    // would otherwise have returned null.
    UIPopUp_::Open(
        Caption::Get("2_lobby_mergeSystem_asktitle"),
        engine::compose(Caption::Get("2_lobby_mergeSystem_askContent"),
                        ItemData::GetDataInfo(chosenID)->GetName(), draws * gacha->consumeAmount, draws),
        {this, [this, gacha, draws] { Merge(gacha, draws); }}, UIPopUp_::Action());
}

void MergePanel::Merge(std::shared_ptr<GachaInfo> gacha, int draws) {
    ServerAPI::Gacha({{"id", gacha->id},
                      {"amount", draws},
                      {"isReplace", false},
                      {"isRetryEnd", false},
                      {"gachaIDs", gachaIDs()}},
                     Request(this, {.ok = {this, &MergePanel::Close}})
                         .Merge([this, gacha](const ServerAPI::UserDataReply& reply) {
                             // An answer without a reward list is treated as an empty one.
                             ShowResult(*gacha, reply->rewardList.value_or(std::vector<Stuff>()));
                         }));
}

void MergePanel::ShowResult(const GachaInfo& gacha, const std::vector<Stuff>& rewards) {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return;
    lobby->OpenUI(gacha.gachaAnimBundle(), gacha.gachaAnimAsset(), true);
    // When ShowRewards returns false, the panel is refreshed here at once; otherwise the refresh
    // is left to the callback handed over.
    if (!lobby->rewards.ShowRewards("2_lobby_mergeSystem_Result", ClientData::MergeSameContent(rewards), 0,
                                    {this, &MergePanel::RefreshUI_AfterServer}))
        RefreshUI_AfterServer();
}

// chosenID has to be cleared first, because RefreshOtherUI looks up the gacha and the amount held
// through it.
void MergePanel::RefreshUI_AfterServer() {
    ForgetWhatIsUsedUp();
    InitializeItemList();
    ShowList();
    RefreshOtherUI();
}
