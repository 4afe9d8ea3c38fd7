#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/records/Stuff.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIViewFlow.h"

// The screen that lists a batch of rewards as card widgets.
class UIRewardRes : public UIViewFlow {
  public:
    static constexpr int ROWS_A_FRAME = 30;

    engine::Ref<engine::Label> title;
    engine::Ref<BaseScrollView> scrollView;
    std::string uidFormat = "{0:0000}";
    engine::Handler<> okCB;

    // `cb` is called by Close, `okCB` by OK. Without a list it closes.
    virtual void Setup(const std::string& titleKey, std::optional<std::vector<Stuff>> resultList,
                       engine::Handler<> cb = {}, engine::Handler<> okCB = {});
    virtual engine::Routine<> ShowList(std::vector<Stuff> resultList);
    void Close() override;
    virtual void OK();  // hides the screen, which keeps its place in the stack
    virtual void ClearList();

  private:
    void EndFill();
    bool AddRow(const Stuff& reward);

    engine::RoutineHandle fill;
    BaseScrollView::RowList newRows;  // of the running fill: hidden, and not yet the list's

    FIELDS(UIRewardRes, UIViewFlow, title, scrollView, uidFormat)
    ACTIONS(OK)
};
