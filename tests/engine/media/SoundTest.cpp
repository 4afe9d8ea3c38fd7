/*
 * Checks sounds from three sides: how long a source plays, how loud it is heard, and how
 * recordings and written scores become samples. Timing is tested without a loudspeaker, by
 * stepping the scene a tenth of a second at a time, while loudness is read from a loudspeaker that
 * keeps its output in memory. Scores go through Score::read() and synthesise(), whose samples
 * alternate between left and right.
 */
#include <filesystem>

#include "engine/assets/Resources.h"
#include "engine/base/Files.h"
#include "engine/media/AudioSource.h"
#include "engine/media/Score.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {

using SoundTest = SceneTest;

// The maximum of an empty range is undefined, so silence without samples counts as 0.
static int peakOf(const Samples& samples) {
    return samples.values.empty() ? 0 : std::ranges::max(samples.values);
}

TEST_F(SoundTest, KeepsItsLengthWithoutALoudspeaker) {
    auto* source = createObject("sound")->add<AudioSource>();
    // Sounds run in real time, so a game that stands still does not hold them up.
    time().setTimeScale(0);
    source->setClip(std::make_shared<AudioClip>(2));
    // Two seconds at double pitch last one second, or ten steps: four before the pause, five after
    // it, and the tenth ends the sound. The twenty paused steps do not count.
    source->pitch = 2;
    source->play();
    steps(4);
    source->pause();
    steps(20);
    source->play();
    steps(5);
    EXPECT_TRUE(source->isPlaying());
    steps(1);
    EXPECT_FALSE(source->isPlaying());

    source->loop = true;
    source->play();
    source->playOneShot(source->clip());
    steps(30);
    // The single shot ended after ten of the thirty steps; what is left is the looping sound,
    // which only hiding the object stops here.
    EXPECT_EQ(source->playing().size(), 1u);
    source->object()->setActive(false);
    EXPECT_FALSE(source->isPlaying());
}

TEST_F(SoundTest, IsHeardAsLoudAsSourceScaleAndListenerSay) {
    Loudspeaker loudspeaker(Loudspeaker::Kind::Memory);
    auto* source = createObject("sound")->add<AudioSource>();
    const auto heard = [&](float scale) {
        source->playOneShot(builtin<AudioClip>("SFX/1"), scale / 2);  // both ears add up here
        const int peak = peakOf(loudspeaker.listen(2));
        steps(1);
        EXPECT_FALSE(source->isPlaying());
        return peak;
    };
    const double full = heard(1);
    EXPECT_GT(full, 5000);
    source->volume = 0.5f;
    setListenerVolume(0.5f);
    // Three halves multiply: source 0.5, listener 0.5 and scale 0.5 give 0.125. Without the
    // listener's share, at scale 1, the source's 0.5 remains.
    EXPECT_NEAR(heard(0.5f) / full, 0.125, 0.01);
    source->ignoreListenerVolume = true;
    EXPECT_NEAR(heard(1) / full, 0.5, 0.01);
}

TEST_F(SoundTest, RecordingsAreRead) {
    using namespace std::string_literals;
    // The s suffix makes a string of the full length; without it the text would end at its first
    // zero byte.
    const std::string wave =
        "RIFF\x28\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1F\0\0\x80\x3E\0\0\2\0\x10\0"
        "data\4\0\0\0\1\0\2\0"s;
    const auto read = [](const std::string& bytes) {
        const AssetFile file{"beep", "wav", "beep.wav", bytes, builtinResources()};
        return std::static_pointer_cast<AudioClip>(AnyAssetKind::find(file.ending)->make(file));
    };
    EXPECT_EQ(read(wave)->length(), 2 / 8000.0);
    EXPECT_THAT(read(wave)->makeSamples().values, ElementsAre(1, 2));
    EXPECT_EQ(read("noise"), nullptr);
}

TEST(Score, PlaysWhatIsWritten) {
    // At tempo 60 with two steps to a beat, a step is half a second. A4 takes two steps, the rest
    // one and the chord one, so a pass lasts 2 s with three notes, and x2 makes that 4 s and six
    // notes.
    const Score score = Score::read("tempo 60 # slow\nloop\nvoice whistle steps 2\nA4 - | . C#4+Eb4 x2");
    ASSERT_EQ(score.notes.size(), 6u);
    EXPECT_EQ(score.notes[1].tone.from, 61);
    EXPECT_EQ(score.length(), 4);
    const Samples samples = synthesise(score);
    int rises = 0;  // in half a second of A4, on the left
    // Starting at index rate / 2 means 0.25 s in, as each moment has two values. The loop covers
    // 0.5 s, in which 440 Hz rises through zero 220 times.
    for (int i = samples.rate / 2; i < samples.rate * 3 / 2; i += 2)
        rises += samples.values[i] < 0 && samples.values[i + 2] >= 0;
    EXPECT_NEAR(rises, 220, 1);
    for (const char* wrong :
         {"C4", "voice kazoo", "voice bell\nH4", "voice bell\nC4/y", "tempo 0", "voice bell\nC4+"})
        EXPECT_THROW(Score::read(wrong), std::invalid_argument) << wrong;
}

TEST(Score, AllOfTheSampleWorldSound) {
    // The folder is looked for in the working directory, and the iterator throws if it is not
    // there.
    for (const auto& file : std::filesystem::recursive_directory_iterator("world")) {
        if (file.path().extension() != ".score") continue;
        SCOPED_TRACE(file.path());
        const Score score = Score::read(*readText(file));
        const Samples samples = synthesise(score);
        EXPECT_GT(peakOf(samples), 3000);
        EXPECT_NEAR(samples.values.size() / 2.0 / samples.rate, score.length(), 0.001);
        // A looping score goes on at its start, so its last sample need not be quiet.
        if (!score.loops) EXPECT_LT(std::abs(samples.values.back()), 50);  // no click at the end
    }
}

}  // namespace engine
