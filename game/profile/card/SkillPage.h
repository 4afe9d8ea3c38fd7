/*
 * Declares the page that lists a card's skills and starts raising and awakening them. The two
 * routines wait for their lists to be filled, so their caller has to run them as coroutines. The
 * private callbacks lead from a tap, through an offer, to a request made by ShownCard.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"
#include "game/masterdata/cards/CardData.h"

namespace engine {
class Container;
class Object;
class ScrollView;
}  // namespace engine

class BaseScrollView;
class ShownCard;
class UIButton;
class UISkillFlow;
class UISkillInfo;
struct SkillOffer;

// The profile's page of skills: what they do, in which order they come, raising them and awakening them.
class SkillPage : public engine::Referable {
  public:
    // Keeps only a reference, so the ShownCard has to outlive the page.
    explicit SkillPage(ShownCard& shown) : shown(shown) {}

    engine::Routine<> UpdateSkillList();
    engine::Routine<> RefreshSkillRefineList();
    void ScrollToStart();

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    bool SetupSkill(UISkillInfo& widget, const CardSkillLimited& skill, int index);  // can it be raised now?
    void ShowSpecialSkills(const std::vector<CardSkillLimited>& all);
    // True if at least one of the skills it placed can be raised now.
    bool ShowFixedSkills(const std::vector<CardSkillLimited>& all);
    // Runs after a successful raise or awakening, as the `next` step of DoCardAction.
    void RefreshSkillDetail();
    void RefineSkillCB(int id);
    void AwakenSkillCB(int id);
    void OfferSkill(const SkillOffer& offer, engine::Handler<> ok);
    void DoRefineSkill(int id);
    void DoAwakenSkill(int id);

    ShownCard& shown;
    // AssetID of the card listed last; it decides whether the list keeps its scroll position.
    std::string skillsListedOf;

    Ref<BaseScrollView> skillScrollView, skillRefineScrollView;
    Ref<UISkillInfo> passiveSkillInfo, ultimateSkillInfo;
    std::vector<Ref<UISkillInfo>> skills;  // fixed places for those that can be raised
    Ref<engine::Container> skillsGrid;
    Ref<engine::ScrollView> skillFlowScrollView;
    Ref<UISkillFlow> skillFlow;
    // Enabled while the card has skills at all, and shown while some of them can be refined.
    Ref<UIButton> skillBtn;
    Ref<engine::Object> empty_skill, hint_enhanceSkill;

    FIELDS(SkillPage, void, skillScrollView, skillRefineScrollView, passiveSkillInfo, ultimateSkillInfo,
           skills, skillsGrid, skillFlowScrollView, skillFlow, skillBtn, empty_skill, hint_enhanceSkill)
};
