#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"

namespace engine {
class Object;
}
class UIButton;

// Whether a story goes on by itself: auto mode as the player has set it, the panels that pause it, and the
// lock under which a part plays without the player.
class StoryAutoMode : public engine::Referable {
  public:
    // -- Set by the template --
    engine::Ref<engine::Object> autoSymbol, lockImg;
    std::vector<engine::Ref<UIButton>> disableWhenLockSkip;

    void Begin();
    bool IsOn() const { return isAuto; }
    void Toggle();  // and keeps it for the next story
    void Pause();
    void Resume();
    engine::Handler<> ResumeLater() { return {this, &StoryAutoMode::Resume}; }

    bool IsSkipLocked() const { return isSkipLocked; }
    void LockSkip(bool isLocked);
    // Spreads an animation over the next nodes, and locks meanwhile.
    void LockForAnimation(int nodes, float duration);
    void CountNode();

    // How long the line has been standing there
    void StartWaiting() { _d = 0; }
    void Advance(float seconds) { _d += seconds; }
    bool HasWaited(float readingTime) const;

  private:
    void SetAuto(bool isOn);

    inline static bool isAuto = false;
    float _d = 0;  // seconds since the last typed character
    bool isPaused = false;
    bool Auto_cache = false;       // what follows the pause
    bool lock_Auto_cache = false;  // and the lock
    bool isSkipLocked = false;
    int spineAnimationLockCount = -1;  // nodes over which an animation is still spread
    float spineAnimationLen = 0;       // the least seconds for each
    bool spine_lock_cache = false;     // skipping was locked before that animation

    FIELDS(StoryAutoMode, void, autoSymbol, lockImg, disableWhenLockSkip)
};
