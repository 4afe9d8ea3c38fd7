/*
 * Offers the player's active skills and passes the chosen one on by its place in the full list of
 * learned skills. Time stands from the moment the panel is enabled until it is disabled. The list
 * is built once, at the start, while opening and closing only show or hide it and swap it with the
 * battle controls. A click closes the panel, then tells the battle player, both HUDs and finally
 * the listeners.
 */
#include "game/battle/client/panels/UIBattleGuildSkill.h"

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "game/battle/client/BorrowedWidgets.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

// Both are static and outlive the panel, so a cancelled choice has to be cleared by hand.
void UIBattleGuildSkill::ResetTurnSetting() {
    NextSkill = nullptr;
    NextTarget = nullptr;
}

void UIBattleGuildSkill::SetBattlePlayer(RBattleSystem::Client::BattlePlayer* player) {
    battlePlayer = player;
}

void UIBattleGuildSkill::enabled() {
    // Read before it is set to 0, so that disabled() can bring back the speed in use, such as
    // double speed.
    origTimeScale = engine::time().timeScale();
    origAutoSyncTransforms = std::exchange(engine::device().syncsTransforms, true);
    engine::time().setTimeScale(0);
}

void UIBattleGuildSkill::disabled() {
    engine::device().syncsTransforms = origAutoSyncTransforms;
    engine::time().setTimeScale(origTimeScale);
}

engine::Routine<> UIBattleGuildSkill::InitializeUI() {
    const std::shared_ptr<UserInfo> profile = ClientData::instance().myProfile;
    if (!ScrollView || !profile) co_return;
    std::vector<int> places;
    // Places are kept, not renumbered. If the first of three learned skills is passive, the rows
    // carry 1 and 2.
    for (int place = 0; place < std::ssize(profile->guildSkills); place++)
        if (!SkillData::GetDataInfo(profile->guildSkills[place])->IsPassive()) places.push_back(place);

    // Holds its own copy of the list, so that the places stay right even if the profile changes
    // while the rows are being filled.
    const auto setup = [this, learned = profile->guildSkills](int, int place, BaseScrollViewObject* row,
                                                              bool& res) {
        auto* skillRow = row->object()->get<BattleSkillRow>();
        // Tells the list whether the row could be filled.
        res = skillRow != nullptr;
        if (!res)
            return engine::logWarning("Didn't attach UISkillInfo, skip show: " +
                                      std::to_string(learned[place]));
        skillRow->Setup(SkillData::GetDataInfo(learned[place]), 0, {this, &UIBattleGuildSkill::ClickSkillCB},
                        place);
    };
    ScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await ScrollView->ShowList(places, setup, {}, ScrollTarget::Start);
}

void UIBattleGuildSkill::Open() {
    OptionalWidgets::Write(MP, "");
    // This enables the component, and that stops the time.
    object()->setActive(true);
    if (battleController) battleController->CloseControllUI();
}

void UIBattleGuildSkill::Close() {
    if (battleController) battleController->OpenControllUI();
    object()->setActive(false);
}

void UIBattleGuildSkill::OnCancel() {
    ResetTurnSetting();
    Close();
}

void UIBattleGuildSkill::ClickSkillCB(int index) {
    // Closed first, so that time is running again when the choice is passed on.
    Close();
    OnAciton(index);
}

void UIBattleGuildSkill::OnAciton(int index) {
    SystemSFX::GetInstance().Play(UIButton::DEFAULT_CLICK_SFX_NAME);
    if (battlePlayer) battlePlayer->SetHeroineSkillIndex(index);
    for (RBattleSystem::Client::IBattleUISystem* hud : {battleUISystem, battleVellumSystem})
        if (hud) hud->PlayerSkillButtonSelectCallback(index);
    // Last, when the player and the HUDs already know the choice.
    onChosen(index);
}
