/*
 * Each call of show brings the decoder to the player's time, sets a new picture only if another
 * one is due, and paints it into the target as a rectangle. The player makes a screen only for a
 * prepared clip, whose pictures have been opened once before.
 */
#include "engine/media/VideoScreen.h"

#include "engine/base/Device.h"
#include "engine/draw/Painter.h"
#include "engine/media/VideoPlayer.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Picture.h"

namespace engine {

namespace {

// How far the film reaches from the middle of the target, whose own sides lie at 1.
glm::vec2 reachOf(glm::vec2 film, glm::vec2 target, VideoPlayer::Fit fit) {
    // A film of 1920 x 1080 on a target of 1000 x 1000 gives (1.92, 1.08). Fitted by width this
    // becomes (1, 0.5625), with empty strips above and below; by height about (1.78, 1), cut off
    // at the sides.
    const glm::vec2 reach = film / target;
    return reach / (fit == VideoPlayer::Fit::Width ? reach.x : reach.y);
}

}  // namespace

VideoScreen::VideoScreen(const VideoClip& clip)
    : stream(VideoStream::open(clip.bytes, VideoStream::Kind::Pictures)),
      picture(std::make_shared<Texture>(Image({1, 1}))) {
    picture->shrinksSmoothly = false;
}

void VideoScreen::show(const VideoPlayer& player) {
    if (stream->moveTo(player.position())) picture->setImage(stream->picture());
    RenderTexture& target = targetOf(player);
    const glm::vec2 reach = reachOf(picture->size(), target.size(), player.fit);
    Mesh film;
    film.addRectangle(-reach, reach, {0, 0}, {1, 1}, glm::vec4(1));

    Painter& painter = Runtime::current().part<Painter>();
    painter.begin(glm::mat4(1), &target);
    painter.clear(glm::vec4(0));
    painter.draw(film, Material(picture), glm::mat4(1));
    painter.end();
}

RenderTexture& VideoScreen::targetOf(const VideoPlayer& player) {
    if (player.targetTexture) return *player.targetTexture;
    const glm::ivec2 size = device().screenSize;
    // Another screen size calls for a new target, which the Picture then has to be given again.
    if (ownTarget && ownTarget->size() == size) return *ownTarget;
    ownTarget = std::make_shared<RenderTexture>(size);
    if (Picture* shownIn = player.object()->get<Picture>()) shownIn->setTexture(ownTarget);
    return *ownTarget;
}

}  // namespace engine
