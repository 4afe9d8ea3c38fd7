#pragma once

#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class DragForwarder;
class Label;
class Picture;
}  // namespace engine
class GachaInfo;

// The root of a gacha's banner: counts the draws to its extra guarantee.
class UIGachaPrefab : public engine::Component {
  public:
    int id = -1;  // of the gacha
    engine::Event<> onSelectedEvent, deSelectedEvent;

    void Setup();

    void enabled() override { Setup(); }

  private:
    engine::Ref<engine::Object> extraEnsure_total_root, extraEnsure_remain_root;
    engine::Ref<engine::Label> extraEnsure_total, extraEnsure_remain;

    FIELDS(UIGachaPrefab, Component, id, extraEnsure_total_root, extraEnsure_remain_root, extraEnsure_total,
           extraEnsure_remain, onSelectedEvent, deSelectedEvent)
};

// A gacha in the strip: its banner, be it a template or a picture from the web.
class UIGacha : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<int>;

    int id = 0;

    void Setup(const GachaInfo& info, Callback cb);
    void SetSelected(bool isSelected);
    void SelectGacha() { clkCB(id); }
    void LockMode(bool isLocked);

  private:
    void ShowBanner(const GachaInfo& info);

    engine::Ref<engine::Picture> smallImg;
    engine::Ref<engine::DragForwarder> dragViewer;
    Callback clkCB;
    engine::Ref<engine::Object> cache;  // the banner
    engine::Ref<UIGachaPrefab> cache_prefabScript;

    FIELDS(UIGacha, BaseScrollViewObject, smallImg, dragViewer)
    ACTIONS(SelectGacha)
};
