#pragma once

#include <string>
#include <string_view>

#include "engine/base/Dictionary.h"
#include "engine/motion/ClipRun.h"
#include "engine/motion/Moving.h"

namespace engine {

// Plays clips by name on its object, one at a time. Hiding the object stops it.
class ClipPlayer : public Moving {
  public:
    Dictionary<std::string, AssetPtr<Clip>> clips;
    bool playsWhenShown = false;   // the first one, from its start, at every showing
    bool ignoreTimeScale = false;  // for what has to go on while the game stands still

    void add(const std::string& name, AssetPtr<Clip> clip) { clips[name] = std::move(clip); }
    bool has(std::string_view name) const { return find(name) != nullptr; }
    double length(std::string_view name) const;  // 0 for an unknown one

    // An unknown name and a hidden object are only noted in the log.
    void play(std::string_view name, double from = 0) { playFading(name, from, 0); }
    void crossFade(std::string_view name, double seconds) { playFading(name, 0, seconds); }
    void crossFadeQueued(std::string name, double seconds);  // once the present clip has ended
    void stop();                                             // objects stay as they are
    bool isPlaying() const { return run.isPlaying(); }
    void showPose(std::string_view name, double at);  // without playing it

    void enabled() override;
    void disabled() override { stop(); }
    void move() override;

  private:
    AssetPtr<Clip> find(std::string_view name) const;
    void playFading(std::string_view name, double from, double fade);

    ClipRun run;
    std::string queued;
    double queuedFade = 0;

    FIELDS(ClipPlayer, Component, clips, playsWhenShown, ignoreTimeScale)
};

}  // namespace engine
