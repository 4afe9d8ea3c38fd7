// Templates, pictures and captions are downloaded: no number in them may freeze or end the game.
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/draw/Image.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Label.h"
#include "tests/engine/base/LogRecorder.h"

TEST(AbsurdValues, ParticlesStopAtTheirMaximum) {
    engine::Runtime runtime;
    auto* sparks = engine::createObject("Sparks")->add<engine::ParticleSystem>();
    sparks->burst = 20'000'000;
    sparks->rate = 1e9f;
    runtime.step(0.01);
    runtime.step(0.01);
    // Each step of 0.01 at this rate asks for ten million particles on top of the burst, yet the
    // count must end exactly at the maximum.
    EXPECT_EQ(sparks->count(), sparks->maxCount);
}

TEST(AbsurdValues, FontsAndPicturesAreBounded) {
    engine::Runtime runtime;
    const LogRecorder log;
    auto* label = engine::createObject("Label")->add<engine::Label>();
    label->setFontSize(1e12f);
    label->setText("A");
    EXPECT_LT(label->height(), 1000);
    const auto picture =
        engine::readSvg(R"(<svg width="4" height="4"><rect width="4" height="4"/></svg>)", 1e9f);
    // Scaled as asked, the picture would be four billion pixels wide; it keeps its own size of 4
    // instead.
    EXPECT_EQ(picture.value().size.x, 4);
    EXPECT_EQ(log.lines.size(), 2u);
}

TEST(AbsurdValues, ABrokenPlaceholderStaysAsItIs) {
    // Only the last placeholder is filled, 1 as two hexadecimal digits; a negative or huge digit
    // count leaves the text untouched.
    EXPECT_EQ(engine::compose("{0:x-1} {0:x2000000000} {0:x2}", 1), "{0:x-1} {0:x2000000000} 01");
}
