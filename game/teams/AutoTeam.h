#pragma once

#include "engine/widgets/Toggle.h"
#include "game/teams/rules/AutoChoice.h"

class UITeam;

// Fills a formation screen with the player's strongest cards: first the members, then their memory cards.
class AutoTeam : public engine::Component {
  public:
    using Cards = AutoChoice::Cards;

    inline static AutoChoice::Priority priority = AutoChoice::Priority::Balance;  // of the last ranking
    inline static bool autoTeamNotYetComplete = false;  // between the two steps; the screen saves nothing yet

    engine::Ref<UITeam> Team;
    int teamCostMax = -1;        // -1: no cap
    int memoryCardCostMax = -1;  // of the memory cards together

    void Open(int costMax);
    void Close();
    void OK();
    void AutoSetMemoryCards(const Cards& memoryCardList, int limitedQuantity);

    // The best first, and before all others those that the cap allows.
    virtual Cards GetListByCondition();
    virtual Cards GetMemoryCardListByCondition();
    virtual int SortRule(const AutoChoice::Ranked& x, const AutoChoice::Ranked& y) {
        return BaseSortRule(x, y);
    }
    static int BaseSortRule(const AutoChoice::Ranked& x, const AutoChoice::Ranked& y);

    void created() override;

  protected:
    using Toggle = engine::Ref<engine::Toggle>;

    static bool IsOn(const Toggle& toggle) { return toggle && toggle->value(); }
    static void Choose(const Toggle& chosen, std::initializer_list<Toggle> others);
    static Cards WithoutBaseCharacters(Cards cards);
    Cards Rank(const Cards& cards);

  private:
    Toggle UIToggleBalance, UIToggleAttack, UIToggleMagic;

    FIELDS(AutoTeam, engine::Component, UIToggleBalance, UIToggleAttack, UIToggleMagic, Team, teamCostMax,
           memoryCardCostMax)
    ACTIONS(OK, Close)
};

// The same with a choice of element, whose cards come first; it ranks units only.
class AutoTeamExpand : public AutoTeam {
  public:
    Cards GetListByCondition() override;
    Cards GetListByCondition(int elem, int teamCostMax);
    static Cards GetListAll();  // every card of the player's, by the last priority

    void created() override;

  private:
    Toggle UIToggleSun, UIToggleMoon, UIToggleStar, UIToggleEarth, UIToggleNoElement;  // elements 0 to 3, any

    FIELDS(AutoTeamExpand, AutoTeam, UIToggleSun, UIToggleMoon, UIToggleStar, UIToggleEarth,
           UIToggleNoElement)
};
