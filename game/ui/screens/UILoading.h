#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "game/foundation/Hold.h"

namespace engine {
class Picture;
class Widget;
}  // namespace engine

// The lobby's overlay that blocks touches and the back key while requests and loads run. Kind 0 shows only a
// hint, and that only if it lasts; kind 1 fades a picture in. Outside the lobby there is nothing to see, but
// holds are counted and lock the key all the same.
class UILoading : public engine::Component {
  public:
    // Blocks until the hold is let go: keep it in a local of a routine, a member or a callback's captures.
    [[nodiscard]] static Hold Open(int ver = 0);
    static void ResetAll();  // ends all holds; letting go of them later does nothing
    static int Counter(int ver = 0);

    static bool IsUILoading(const engine::Object* sceneObject);
    static void Initialize();  // makes the overlay, if the player is in the lobby

    void fixedStep() override;

  private:
    static void TraceLog(int ver, bool isOpen);
    void Trigger();
    void TriggerV0();
    void OpenV1();
    void CloseV1();

    inline static engine::Ref<UILoading> ins;

    engine::Ref<engine::Object> uiVer0;
    engine::Ref<engine::Object> uiVer0_connectObject;
    float connectingOpenWhenWaitSec = 0.5f;
    std::optional<double> blockingSince;  // in game time; none while nothing holds kind 0

    engine::Ref<engine::Widget> uiVer1;
    engine::Ref<engine::Picture> uiVer1_img;
    float uiVer1_speed = 0.3f;  // seconds of the fade
    bool isV1Open = false;

    bool tracingCounter = false;

    FIELDS(UILoading, Component, uiVer0, uiVer0_connectObject, connectingOpenWhenWaitSec, uiVer1, uiVer1_img,
           uiVer1_speed, tracingCounter)
};
