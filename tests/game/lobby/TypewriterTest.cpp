/*
 * Checks how a tutorial line is typed out frame by frame and what a tap does to it.
 */
#include "game/lobby/tutorial/Typewriter.h"

#include <gmock/gmock.h>

namespace {

// Collects the visible text after each advance that adds something, so an empty line yields no
// frames.
std::vector<std::string> framesOfTyping(const std::string& line) {
    Typewriter typewriter;
    typewriter.Start(line);
    std::vector<std::string> frames;
    while (typewriter.Advance(1, 0.0051f)) frames.push_back(typewriter.shown());
    return frames;
}

}  // namespace

TEST(Typewriter, AddsOneCharacterOrOneTagAFrame) {
    using testing::ElementsAre;
    // The opening tag takes a frame, and the missing [-] is supplied until the real one is
    // reached.
    EXPECT_THAT(framesOfTyping("[FF0000]Hi[-]"), ElementsAre("[FF0000][-]", "[FF0000]H[-]", "[FF0000]Hi[-]"));
    EXPECT_THAT(framesOfTyping("燈\\n芯"), ElementsAre("燈", "燈\n", "燈\n芯"));
    EXPECT_THAT(framesOfTyping("a[b"), ElementsAre("a", "a[b"));
    EXPECT_THAT(framesOfTyping(""), ElementsAre());
}

TEST(Typewriter, ATapCompletesTheLineUnlessOnlyOneCharacterIsMissing) {
    for (const std::string line : {"[FF0000]Hi[-]", "點燈人"})
        for (const int frames : {1, 2}) {
            Typewriter typewriter;
            typewriter.Start(line);
            for (int i = 0; i < frames; ++i) typewriter.Advance(1, 0);
            // After two frames one character is left in either line, so the tap isn't used up and
            // nothing is completed.
            EXPECT_EQ(typewriter.Hurry(), frames == 1) << line;
            EXPECT_EQ(typewriter.IsComplete(), frames == 1) << line;
        }
}
