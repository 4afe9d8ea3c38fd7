#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
class Toggle;
}  // namespace engine

// A row of the resource browser.
class UIDebugItem : public engine::Component {
  public:
    using CBFunc = engine::Handler<UIDebugItem&>;

    engine::Ref<engine::Label> Title, Subtitle;
    engine::Ref<engine::Toggle> Toggle;
    std::string DataType;  // its catalog
    std::string ID;
    CBFunc Callback;

    void OnEvent() { Callback(*this); }

    FIELDS(UIDebugItem, Component, Title, Subtitle, Toggle)
    ACTIONS(OnEvent)
};

// A list of such rows, on the object of its scroll view.
class UIDebugItemList : public engine::Component {
  public:
    std::vector<engine::Ref<UIDebugItem>> UIDebugItems;

    UIDebugItem* AddItem(const std::string& id, const std::string& title, const std::string& subtitle,
                         const std::string& dataType, UIDebugItem::CBFunc cb);
    void Clear();
    bool isExist(const std::string& id) const;
    void RepositionNow();  // with the frame's other layouts
    void Reposition();     // at once

    void created() override;

  private:
    void ScrollToStart();

    engine::Ref<UIDebugItem> Item;
    engine::Ref<engine::Grid> Grid;
    engine::Ref<engine::ScrollView> scrollView;

    FIELDS(UIDebugItemList, Component, Item, Grid)
};

// The panel with the clips of one audio bundle.
class UIDebugAudioList : public engine::Component {
  public:
    engine::Ref<UIDebugItemList> AudioResList;

    FIELDS(UIDebugAudioList, Component, AudioResList)
};
