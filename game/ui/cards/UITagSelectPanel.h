#pragma once

#include <string>
#include <vector>

#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIViewAnimate.h"

// The dialog in which the player picks some tags. It is set up while it is closed, and opens once its list is
// filled.
class UITagSelectPanel : public UIViewAnimate {
  public:
    using Tags = std::vector<int>;
    using Callback = engine::Handler<const Tags&, bool>;  // the selection, and whether it was cancelled
    static constexpr int NO_LIMIT = -1;

    Callback closeCB;
    engine::Ref<BaseScrollView> tagScrollView;
    engine::Ref<engine::Label> hintLabel, sizeHintLabel;
    Tags cacheTagList;  // as it was handed in
    Tags selectTagList;
    bool initialize = false;
    int maxSelect = NO_LIMIT;

    void Setup(const Tags& tagList, const Tags& selectList, Callback closeCB, const std::string& hint,
               int maxSelect = NO_LIMIT);
    bool SelectTag(int tagID);  // false: refused
    void DeSelectAll();

    void Ok();
    void Cancel();
    void Open() { object()->setActive(true); }
    void Close();

    void enabled() override;

  private:
    engine::Routine<> Fill(Tags tagList);
    bool SetupRow(int tagID, BaseScrollViewObject* listed);
    void UpdateSizeHint();

    FIELDS(UITagSelectPanel, UIViewAnimate, tagScrollView, hintLabel, sizeHintLabel)
    ACTIONS(DeSelectAll, Ok, Cancel, Open, Close)
};
