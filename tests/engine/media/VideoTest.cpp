/*
 * Plays small uncompressed films and checks the player's clock and events first, then the pixels
 * it draws. The first test needs just a stepped scene; the second draws off screen into a texture
 * and reads it back. Both rely on the sample film turning from black to white at one second.
 */
#include "engine/draw/RenderTexture.h"
#include "engine/media/VideoPlayer.h"
#include "tests/engine/draw/OffScreen.h"
#include "tests/engine/media/SampleFilm.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {

using VideoTest = SceneTest;

TEST_F(VideoTest, KeepsItsLengthAndEvents) {
    auto* player = createObject("film")->add<VideoPlayer>();
    player->prepared += [] { notes.push_back("prepared"); };
    player->endReached += [] { notes.push_back("end"); };
    player->error += [](const std::string&) { notes.push_back("error"); };
    player->startFrame = 25;
    player->speed = 2;
    player->setClip(sampleFilm(50));
    EXPECT_NEAR(player->length(), 2, 0.001);
    // Picture 25 is at 1.0 s. The first step prepares the film and costs no time, the other two
    // add 0.1 * 2 each: 1.4 s.
    steps(3);
    EXPECT_NEAR(player->position(), 1.4, 0.001);
    steps(9);
    EXPECT_FALSE(player->isPlaying());
    player->setClip(std::make_shared<VideoClip>("no film"));
    steps(2);
    EXPECT_THAT(takeNotes(), ElementsAre("prepared", "end", "error"));
}

TEST(VideoPicture, FollowsThePositionAndFitsTheTarget) {
    OffScreen screen;
    auto* player = createObject("film")->add<VideoPlayer>();
    player->targetTexture = std::make_shared<RenderTexture>(glm::ivec2(32, 32));
    // Pausing as soon as the film is ready keeps the position where pixelAt() puts it.
    player->prepared += {player, &VideoPlayer::pause};
    player->setClip(sampleFilm(50));
    const auto pixelAt = [&](double seconds, int y) {
        player->setPosition(seconds);
        screen.runtime.step(0.1);
        return player->targetTexture->capture().at(16, y);
    };
    EXPECT_GT(pixelAt(1.5, 16).r, 250);
    EXPECT_EQ(pixelAt(0.5, 16), Pixel(0, 0, 0, 255));
    // A film of 32 x 16 fitted by width into 32 x 32 leaves 8 clear rows above and below, and row
    // 2 is one of them. Fitted by height it covers that row.
    EXPECT_EQ(pixelAt(1.5, 2).a, 0);
    player->fit = VideoPlayer::Fit::Height;
    EXPECT_GT(pixelAt(1.5, 2).r, 250);
}

}  // namespace engine
