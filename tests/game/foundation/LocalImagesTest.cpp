/*
 * Saves pictures into the data folder and loads them again through a callback.
 */
#include "game/foundation/LocalImages.h"

#include <gtest/gtest.h>

#include "game/foundation/LocalFileHandler.h"
#include "tests/game/foundation/DataFolder.h"

TEST(LocalImages, PictureComesBack) {
    DataFolder folder;
    EXPECT_TRUE(SaveTextureToFile(engine::Image({3, 2}), "banners/1.png"));
    EXPECT_FALSE(SaveTextureToFile(engine::Image(), "banners/2.png"));
    EXPECT_FALSE(SaveTextureToFile(engine::Image({3, 2}), "../outside.png"));
    // This file exists but holds text, so it fails at decoding.
    LocalFileHandler::instance().Save("no picture", "banners/3.png");

    std::shared_ptr<engine::Texture> picture;
    const CachedImageDownloadCallback keep = [&](auto texture) { picture = texture; };
    EXPECT_TRUE(LoadLocalCachedImage("banners/1.png", keep));
    EXPECT_EQ(picture->size(), glm::ivec2(3, 2));
    for (const char* name : {"banners/2.png", "banners/3.png"}) {
        EXPECT_FALSE(LoadLocalCachedImage(name, keep));
        // The callback runs on failure too, with null; otherwise the first picture would still be
        // held.
        EXPECT_FALSE(picture);
    }
}
