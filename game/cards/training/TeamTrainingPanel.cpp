/*
 * Lets the player change a local plan and sends it to the server only on Confirm. The rows and
 * buttons alter the plan, and ShowPlan then redraws everything from it. Refresh builds the plan
 * anew from the player's data, both on enabling and after the server's reply. Row i and
 * plan.abilities[i] belong together throughout.
 */
#include "game/cards/training/TeamTrainingPanel.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/cards/training/TeamTrainingUpgradeObject.h"
#include "game/cards/training/TrainingBattle.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/TeamTraining.h"

namespace {

constexpr int COST_PER_SPARK = 50;

}  // namespace

void TeamTrainingPanel::created() {
    consumeItemID = ConfigIntData::GetConfig("2_lobby_teamTraining_consumeItemID");
    for (UIItem* item : {consumeItemUI.get(), consumeItemPredictUI.get()})
        if (item && item->PreSetup(consumeItemID)) item->UpdateUI();
    // Read before ShowPlan first recolours the label, or the normal colour would be lost.
    if (consumePredictOwnLabel) consumePredictOwnLabelNormalColor = consumePredictOwnLabel->colour();
    // Empty rows have to go before the callbacks take their indexes, and because Refresh and
    // ShowPlan use each row without a null test.
    std::erase(upgradeObjectList, nullptr);
    for (size_t i = 0; i < upgradeObjectList.size(); ++i)
        upgradeObjectList[i]->upgradeCallback = {this, [this, i] {
                                                     // The index is captured rather than the ability,
                                                     // since Refresh replaces the whole vector and a
                                                     // reference would dangle.
                                                     if (plan.Upgrade(plan.abilities.at(i))) ShowPlan();
                                                 }};
}

void TeamTrainingPanel::enabled() {
    UIViewFlow::enabled();
    // No battle is started from here, because the next line asks for one whether or not the layer
    // has changed.
    Refresh(false);
    if (battle) battle->InitBattleScene(plan.currentLayer);
}

// Without a profile, the old plan and display stay as they are.
void TeamTrainingPanel::Refresh(bool refreshBattle) {
    const ClientData& player = ClientData::instance();
    if (!player.myProfile) return;
    // Kept for the comparison at the end, as the next statement overwrites the plan.
    const int layerBefore = plan.currentLayer;
    plan = {{},
            TeamTraining::GetTeamTrainingLayer(*player.myProfile),
            TeamTraining::GetLayerInterval(),
            player.GetAmount(consumeItemID)};
    // Follows the order of the rows, which gives both lists the same indexes.
    for (const TeamTrainingUpgradeObject* row : upgradeObjectList)
        plan.abilities.push_back(
            {row->abilityType, TeamTraining::GetAbilityLevel(*player.myProfile, row->abilityType)});

    if (resultDataSource)
        resultDataSource->SetSource(
            engine::writeJson(TeamTraining::GetTeamTrainingAbility(*player.myProfile, true)));
    // Layers count from 0 but are shown from 1.
    OptionalWidgets::Write(
        levelLabel, engine::compose(Caption::Get("2_lobby_teamTraining_layer"), plan.currentLayer + 1));
    // The new abilities still have a ToLevel of 0; the reset raises it to Level before anything is
    // shown.
    UpgradeReset();
    if (battle && refreshBattle && plan.currentLayer != layerBefore)
        battle->InitBattleScene(plan.currentLayer);
}

// -- Planning --

void TeamTrainingPanel::UpgradeReset() {
    plan.Reset();
    ShowPlan();
}

void TeamTrainingPanel::Auto() {
    plan.Auto();
    ShowPlan();
}

// Redraws every row, not just the changed one, because a step in one lowers the stock that all of
// them share.
void TeamTrainingPanel::ShowPlan() {
    for (size_t i = 0; i < plan.abilities.size(); ++i)
        upgradeObjectList[i]->UpdateContent(plan, plan.abilities[i]);
    if (consumePredictOwnLabel) {
        const int left = plan.PredictConsumeOwn();
        consumePredictOwnLabel->setText(std::to_string(left));
        consumePredictOwnLabel->setColour(left == plan.stock ? consumePredictOwnLabelNormalColor
                                                             : consumePredictOwnLabelModifiedColor);
    }
    RefreshButtons();
}

// Confirm and auto are shown in turn: auto while nothing is planned, confirm as soon as there is a
// step. Auto also needs a step that the stock can pay for.
void TeamTrainingPanel::RefreshButtons() {
    const bool isReady = plan.ReadyToUpgrade();
    OptionalWidgets::Show(confirmButton, isReady);
    OptionalWidgets::Show(autoButton, !isReady);
    for (UIButton* button : {resetButton.get(), confirmButton.get()})
        if (button) button->SetStateCustom(isReady);
    if (autoButton) autoButton->SetStateCustom(!isReady && plan.CanUpgradeAny());
}

// -- Confirming --

void TeamTrainingPanel::Confirm() {
    // The plan is tested first, so that a refused call never sets isWaiting. The exchange then
    // turns away a second press while the first request is running.
    if (!plan.ReadyToUpgrade() || std::exchange(isWaiting, true)) return;
    // Has to run before the reply, whose Refresh clears the costs that the effect is counted from.
    PlayGatherEffect();
    const FailureDialog failure{.lost = "2_lobby_shop_getList", .ok = {this, &TeamTrainingPanel::Close}};
    ServerAPI::UpgradeTeamTraining(plan.Targets(),
                                   Request(this, failure)
                                       .Finally([this] { isWaiting = false; })
                                       .Merge([this](const ServerAPI::UserDataReply&) { Refresh(true); }));
}

// Lists each row's object once for every full COST_PER_SPARK of its planned cost: 120 gives two
// sparks, 49 none. The list belongs to the effect, so it is cleared of the previous run first.
void TeamTrainingPanel::PlayGatherEffect() {
    if (!SpiritGatherEffect) return;
    auto& sources = SpiritGatherEffect->sourcePoints;
    sources.clear();
    for (size_t i = 0; i < plan.abilities.size(); ++i)
        sources.insert(sources.end(), std::max(0, plan.abilities[i].predictNeed / COST_PER_SPARK),
                       upgradeObjectList[i]->object());
    SpiritGatherEffect->particleCount = static_cast<int>(sources.size());
    SpiritGatherEffect->Play();
}
