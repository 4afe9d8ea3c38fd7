#pragma once

#include <memory>

#include "engine/scene/Object.h"
#include "game/lobby/benefits/BenefitRules.h"
#include "game/ui/screens/HasQuotes.h"

class BaseScrollView;
class BaseUITable;

// The player's benefits, all of them or those of one target: a strip in another screen, or a screen itself.
class UIBenefitList : public engine::Component, public HasQuotes {
  public:
    // Shows the list with this filter.
    void Setup(const std::string& pType, std::vector<int> pArray1, std::vector<int> pArray2, int p1, int p2);
    void Setup(BenefitFilter wanted);
    void ForceRefresh();
    void RefreshQuotes() override { ForceRefresh(); }
    void Close() { object()->setActive(false); }
    Benefit::List GetDisplayList() const;

    void enabled() override { ForceRefresh(); }

  private:
    enum ClickType { OpensFullList = 0, OpensDetail = 1, GoesThere = 10 };

    bool SetupBaseObject(engine::Object& row, const std::shared_ptr<Benefit>& benefit);
    void ClickBenefitCB_OpenDetail_all(std::shared_ptr<Benefit>);
    static void ClickBenefitCB_OpenDetail(std::shared_ptr<Benefit> benefit);
    static void ClickBenefitCB_SpeedAccess(std::shared_ptr<Benefit> benefit);

    bool uicond_showAll = false;
    int uicond_clickType = OpensFullList;
    BenefitFilter filter;
    engine::Ref<BaseScrollView> scrollView;  // or else the table
    engine::Ref<BaseUITable> table;

    FIELDS(UIBenefitList, Component, uicond_showAll, uicond_clickType, scrollView, table)
    ACTIONS(ForceRefresh, Close)
};
