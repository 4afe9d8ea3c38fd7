/*
 * Declares a screen with a looping first level and a second level that depends on the choice made
 * in it. At most one level is shown at a time.
 */
#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class WrapContent;
}

class Asset;
class BaseScrollView;
class CardInformation;
class UITemplateCard;

// Browses the library in two levels: an endless list of characters, and the cards of the chosen one.
class UICardLibraryRoot : public UIViewFlow {
  public:
    enum class LayerType { NONE = 0, l1 = 1, l2 = 2 };

    void BackL1() { SwitchView(LayerType::l1); }
    // realIndex may be negative or past the end and is wrapped into the list; wrapIndex is not
    // used.
    void L1_WrapContentInitialize(engine::Object* go, int wrapIndex, int realIndex);
    void L1_ClickCardCB(UITemplateCard* row, std::shared_ptr<Asset> fakeCard);
    void L2_ClickCardCB(UITemplateCard* row, std::shared_ptr<Asset> fakeCard);

    void enabled() override;

  private:
    void SwitchView(LayerType layer);
    void L2_ShowList(int originID);

    engine::Ref<engine::Object> l1_view, l2_view;
    engine::Ref<engine::WrapContent> l1_wrap;
    engine::Ref<BaseScrollView> l2_scrollView;
    engine::Ref<UITemplateCard> l2_selectUnit;

    // Filled by enabled() and by L2_ShowList; the click and item callbacks read them later, so
    // they are kept here.
    Rows<CardInformation> l1_units, l2_cards;
    // Stays when going back, so that reopening the same character keeps the scroll position.
    int l2_lastUnitID = -1;

    FIELDS(UICardLibraryRoot, UIViewFlow, l1_view, l1_wrap, l2_view, l2_scrollView, l2_selectUnit)
    ACTIONS(BackL1)
};
