#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/EnumNames.h"
#include "engine/base/Handler.h"
#include "engine/media/Loudspeaker.h"
#include "engine/media/VideoClip.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTexture;
class VideoScreen;

// Plays a film, in real time, into its target texture. Without one it makes a texture of the screen's size
// for the Picture on its object. Pictures are only decoded while drawing is switched on.
class VideoPlayer : public Component {
  public:
    enum class Fit { Width, Height };  // the side of the target that the film fills; it keeps its proportions

    VideoPlayer();
    ~VideoPlayer() override;

    AssetPtr<RenderTexture> targetTexture;
    Fit fit = Fit::Width;
    float speed = 1;
    bool loop = false;
    bool playsWhenShown = true;
    bool waitsForFirstFrame = true;  // the frame that prepares the film does not move it yet
    int64_t startFrame = 0;

    Event<> prepared;
    Event<> endReached;  // after each round of a loop too
    Event<std::string> error;

    const AssetPtr<VideoClip>& clip() const { return ownClip; }
    void setClip(AssetPtr<VideoClip> clip);  // another one has to be prepared anew

    void prepare();  // `prepared` or `error` follows in the next frame
    void play();     // prepares first if need be; begins anew behind the end
    void pause();    // the picture stays
    void stop();     // back to the start; the film stays prepared
    using Component::stop;

    bool isPrepared() const { return state == State::Prepared; }
    bool isPlaying() const { return isPrepared() && wantsToPlay; }
    double length() const { return ownClip ? ownClip->length : 0; }
    double position() const { return seconds; }
    void setPosition(double seconds);

    void enabled() override;
    void disabled() override { stop(); }
    void frame() override;
    void lateFrame() override;

  private:
    enum class State { Idle, Preparing, Prepared };

    void finishPreparing();
    void advance();
    void followWithSound();
    double startPosition() const;

    AssetPtr<VideoClip> ownClip;
    State state = State::Idle;
    bool wantsToPlay = false;
    bool isShown = false;  // played since it was last stopped
    double seconds = 0;
    std::unique_ptr<VideoScreen> screen;
    std::unique_ptr<Loudspeaker::Channel> sound;

    FIELDS(VideoPlayer, Component, (clip, clip, setClip), targetTexture, fit, speed, loop, playsWhenShown,
           waitsForFirstFrame, startFrame, prepared, endReached)
    ACTIONS(play, pause)
};

ENUM_NAMES(VideoPlayer::Fit, Width, Height)

}  // namespace engine
