// Live frames, which go on while the pixels of pictures are being made.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/SvgTexture.h"
#include "engine/scene/Object.h"
#include "tests/engine/draw/OffScreen.h"

using namespace engine;

namespace {

// Red, with a blue right half.
std::shared_ptr<Texture> halves(int size) {
    return SvgTexture::fromText(fmt::format(
        R"(<svg width="{0}" height="{0}"><rect width="{0}" height="{0}" fill="#f00"/>
           <rect x="{1}" width="{1}" height="{0}" fill="#00f"/></svg>)",
        size, size / 2));
}

class LatePictures : public testing::Test {
  protected:
    // The screen and its runtime exist before this body runs. From here on a picture may be
    // missing from the first frames that should show it.
    LatePictures() {
        createObject("Camera")->add<Camera>()->orthographicSize = 32;
        RenewableTexture::letComeLate(true);
    }

    // Fills the screen.
    static SpriteRenderer* show(const std::shared_ptr<Texture>& picture) {
        auto* sprite = createObject("Sprite")->add<SpriteRenderer>();
        sprite->sprite.texture = picture;
        // The width divided by this is 64 units, the whole view, whatever size the picture has.
        sprite->pixelsPerUnit = static_cast<float>(picture->width()) / 64;
        return sprite;
    }
    std::pair<Pixel, Pixel> nextFrame() {
        screen.runtime.step(0.1);
        const Image image = captureScreen();
        // One pixel from the upper left and one from the lower right, so that a picture painted
        // only in part equals neither `nothing` nor `all`.
        return {image.at(16, 4), image.at(48, 60)};
    }

    OffScreen screen;
    const std::pair<Pixel, Pixel> nothing{{0, 0, 0, 255}, {0, 0, 0, 255}},
        all{{255, 0, 0, 255}, {0, 0, 255, 255}};
};

}  // namespace

TEST_F(LatePictures, ALargePictureIsSeenOnlyWhenItIsComplete) {
    const auto picture = halves(1500);
    const SpriteRenderer* sprite = show(picture);
    EXPECT_EQ(nextFrame(), nothing);
    RenewableTexture::awaitAll();
    // The wait is over, but the picture must still take further frames to appear, and until then
    // no part of it may be seen.
    int frames = 0;
    for (; nextFrame() != all; ++frames) {
        ASSERT_EQ(nextFrame(), nothing);
        ASSERT_LT(frames, 100);
    }
    EXPECT_GT(frames, 0);

    // Its pixels stay until there are sharper ones.
    picture->sharpen();
    for (int i = 0; i < 20; ++i) ASSERT_EQ(nextFrame(), all);
    sprite->object()->destroy();
}

TEST_F(LatePictures, APreparedPictureIsThereAtOnce) {
    const auto picture = halves(64);
    // Asked for before a sprite shows it, the picture has its pixels ready for the first frame,
    // after which it no longer counts as on its way.
    RenewableTexture::prepare(picture.get());
    EXPECT_TRUE(RenewableTexture::isOnItsWay(picture.get()));
    RenewableTexture::awaitAll();
    show(picture);
    EXPECT_EQ(nextFrame(), all);
    EXPECT_FALSE(RenewableTexture::isOnItsWay(picture.get()));
}

TEST_F(LatePictures, PicturesMayGoWhileTheyAreBeingMade) {
    // The remainders mix the cases: a sprite goes before or after a frame, or just after sharper
    // pixels were asked for, and a prepared picture loses its only owner at once.
    for (int i = 0; i < 60; ++i) {
        SpriteRenderer* sprite = show(halves(100 + i));
        if (i % 3 != 0) screen.runtime.step(0.1);
        if (i % 3 == 2) sprite->sprite.texture->sharpen();
        if (i % 7 == 0) RenewableTexture::prepare(halves(50).get());
        if (i % 5 != 0) sprite->object()->destroy();
    }
    screen.runtime.step(0.1);
    RenewableTexture::awaitAll();
    screen.runtime.step(0.1);
    // Every fifth sprite is left, twelve in all, and their pictures look alike.
    EXPECT_EQ(nextFrame(), all);
}
