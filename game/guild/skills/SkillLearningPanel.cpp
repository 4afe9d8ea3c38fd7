/*
 * Runs a list of skills with one chosen and takes payment for changes to them. Enabling starts
 * InitializeUI, which picks a skill, writes the points, draws the details and fills the list
 * through the subclass's methods. A click moves selectedID and redraws the details. AskFor opens
 * the cost dialog, whose agreement leads to Send and then to a new fill. selectedID and
 * isListToTop carry the choice and the scroll position from one fill to the next.
 */
#include "game/guild/skills/SkillLearningPanel.h"

#include "engine/base/Log.h"
#include "game/cards/dialogs/ItemConsumer.h"
#include "game/guild/skills/LearnableSkillRow.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/RefineData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

void SkillLearningPanel::enabled() {
    UIViewFlow::enabled();
    listing.Start(InitializeUI());
}

void SkillLearningPanel::Close() {
    UIViewFlow::Close();
    // The next opening starts at the top, whereas a redraw after a finished fill keeps its place.
    isListToTop = true;
}

engine::Routine<> SkillLearningPanel::InitializeUI() {
    if (!ClientData::instance().myProfile) co_return;
    const std::vector<int> skills = SkillIDs();
    if (selectedID == NO_SKILL && !skills.empty()) selectedID = skills.front();
    OptionalWidgets::Write(point, std::to_string(RestPoint()));
    if (selectedID != NO_SKILL) ShowChosen();

    const auto setup = [this](int index, const int& id, BaseScrollViewObject* listed, bool& res) {
        auto* row = listed->object()->get<LearnableSkillRow>();
        // Assigns as well as tests: res tells the list whether the row could be set up.
        if (!(res = row))
            return engine::logWarning("Didn't attach UISkillInfo, skip show: " + std::to_string(id));
        row->Setup(id, index, {this, &SkillLearningPanel::ClickSkillCB});
        row->UpdateSelectState(id == selectedID);
    };
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await scrollView->ShowList(skills, setup, {}, ToStartIf(isListToTop));
    isListToTop = false;
}

void SkillLearningPanel::ClickSkillCB(LearnableSkillRow* chosen) {
    // Clears every row, the clicked one too; its ClickThis sets the mark again after this returns.
    for (const auto& listed : scrollView->GetObjects())
        if (auto* row = listed->object()->get<LearnableSkillRow>()) row->UpdateSelectState(false);
    selectedID = chosen->skillID;
    ShowChosen();
}

void SkillLearningPanel::ShowChosen() {
    if (selectSkill_subUI) selectSkill_subUI->Setup(selectedID, 0, {});
    UpdateSubUI();
}

void SkillLearningPanel::AskFor(ChangeType type, int skillID, const std::string& titleKey,
                                const std::string& message, const std::vector<Stuff>& costs) {
    const auto redraw = [this, skillID] {
        selectedID = skillID;
        // For NO_SKILL the fill chooses the first skill, so the list goes to the top as well.
        isListToTop = isListToTop || skillID == NO_SKILL;
        listing.Start(InitializeUI());
    };
    const auto send = [=, this] {
        Send(type, skillID,
             Request(this, {.ok = {this, &SkillLearningPanel::Close}}).Finally(redraw).Merge());
    };
    ItemConsumer::OpenItemConsume("2_lobby_itemConsume", Caption::Get(titleKey), {message}, costs,
                                  {this, send});
}

std::vector<Stuff> SkillLearningPanel::ConfiguredCosts(const std::string& refineTypeKey) {
    const Row<RefineInformation> price =
        RefineData::GetDataInfo(ConfigIntData::GetConfig(refineTypeKey), 0, false);
    return price ? price->GetAllRequire() : std::vector<Stuff>();
}
