#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/records/Stuff.h"

class GachaAnimatePoint;

// Presents one reward, step by step. The same object serves reward after reward, and may be set up anew
// inside its own callbacks: it has hidden itself by then.
class Gacha : public engine::Component {
  public:
    using NextCB = engine::Handler<>;

    // The caller shows it afterwards.
    void Setup(const Stuff& stuff, const BaseDataInfo& baseInfo, NextCB endCallback, NextCB skipCallback,
               NextCB skipAllCallback, bool isGacha);
    void Skip() { Leave(skipCallback); }
    void SkipAll() { Leave(skipAllCallback); }

    void frame() override;
    void disabled() override;

  private:
    void PlayNextAnimatePoint();
    void PlayEnd() { Leave(endCallback); }
    void Leave(NextCB callback);

    std::vector<engine::Ref<GachaAnimatePoint>> gachaAnimatePoints;
    engine::Ref<engine::Object> skipControl;  // the gacha scene has its own

    Stuff stuffData;
    NextCB endCallback, skipCallback, skipAllCallback;
    int animateIndex = -1;

    FIELDS(Gacha, Component, gachaAnimatePoints, skipControl)
    ACTIONS(Skip, SkipAll)
};
