/*
 * Checks how a story is read and linked without any stage: where nodes and choices lead for
 * different audiences, which texts are refused, which choices stay open and how long auto mode
 * waits. Parse() makes the nodes and Link() then sets their successors for one audience, so the
 * jumps can be read only after both. A LogRecorder catches the messages, because a wrong script is
 * mostly reported and worked around instead of stopping the story.
 */
#include "game/story/script/StoryScript.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/story/script/StoryChoices.h"
#include "game/story/script/StoryTiming.h"
#include "tests/engine/base/LogRecorder.h"

namespace {

using StoryScript::Audience;
using testing::ElementsAre;

// The node, a plain one, and targets that are named by their tags.
EventNodes linkedBeforeTargets(const std::string& node, const Audience& audience) {
    // "following" stands right behind the node, so a result of "following" means that no jump was
    // taken. The argument may also hold several nodes, separated by commas.
    std::string text = "[" + node + R"(, {"tag": "following"})";
    for (const char* tag : {"to", "f", "m", "n", "nf", "ADULT_2"})
        text += R"(, {"tag": ")" + std::string(tag) + "\"}";
    const EventNodes nodes = StoryScript::Parse(text + "]", "sample").value();
    StoryScript::Link(nodes, audience);
    return nodes;
}

// One case: the JSON of a node or an option, who is watching, and the tag that must be reached.
struct Jump {
    std::string text;
    Audience audience;
    std::string target;
};

TEST(StoryScript, TheFirstRuleThatAppliesDecidesWhereANodeLeads) {
    const LogRecorder log;
    // A rule for the viewer's gender goes before "to"; without a gender "to" is taken. adualtTo is
    // followed when the flag is false and even goes before maleTo; when the flag is true, the
    // story runs on to the next node and "to" is ignored. A tag that does not exist also leads to
    // the next node, not to "to".
    for (const Jump& jump :
         std::vector<Jump>{{R"({"femaleTo": "f", "to": "to"})", {true, Gender::FEMALE}, "f"},
                           {R"({"femaleTo": "f", "to": "to"})", {true, Gender::MALE}, "to"},
                           {R"({"femaleTo": "f", "maleTo": "m", "to": "to"})", {true, {}}, "to"},
                           {R"({"adualtTo": "ADULT_2", "to": "to"})", {true, Gender::MALE}, "following"},
                           {R"({"adualtTo": "ADULT_2", "maleTo": "m"})", {false, Gender::MALE}, "ADULT_2"},
                           {R"({"maleTo": "x", "to": "to"})", {true, Gender::MALE}, "following"}})
        EXPECT_EQ(linkedBeforeTargets(jump.text, jump.audience)[0]->next->tag, jump.target) << jump.text;
    EXPECT_THAT(log.lines, ElementsAre("Tag:x is not exist."));
}

TEST(StoryScript, AChoiceFallsBackOnItsPlainTarget) {
    const LogRecorder log;
    const std::string all = R"({"to": "to", "femaleTo": "f", "normalTo": "n", "normalFemaleTo": "nf"})";
    // The keys with "normal" apply when the flag is false, the others when it is true, and a
    // viewer without a gender gets "to". Unlike a node, an option whose special target is missing
    // falls back on "to".
    for (const Jump& jump :
         std::vector<Jump>{{all, {false, Gender::FEMALE}, "nf"},
                           {all, {false, Gender::MALE}, "n"},
                           {all, {true, Gender::FEMALE}, "f"},
                           {all, {true, Gender::MALE}, "to"},
                           {all, {false, {}}, "to"},
                           {R"({"to": "to", "maleTo": "x"})", {true, Gender::MALE}, "to"}}) {
        const EventNodes nodes = linkedBeforeTargets(R"({"option": [)" + jump.text + "]}", jump.audience);
        EXPECT_EQ(nodes[0]->Next(0)->tag, jump.target) << jump.text;
        // An index beyond the options gives null and a message, so callers have to expect a null
        // node.
        EXPECT_EQ(nodes[0]->Next(5), nullptr);
    }
    EXPECT_EQ(log.lines.back(), "unknown index:5");
}

TEST(StoryScript, OfTwoEqualTagsTheFirstCountsAndAPartEndsWithItsLastNode) {
    const LogRecorder log;
    // The helper adds another "f" further back, so the tag is there twice; the jump goes to the
    // nearer one at index 1.
    const EventNodes nodes = linkedBeforeTargets(R"({"to": "f"}, {"tag": "f"})", {});
    EXPECT_EQ(nodes[0]->next, nodes[1].get());
    EXPECT_THAT(log.lines, ElementsAre("Tag:f has 2 or more.(use first)"));

    // The part is linked anew so that its last node becomes an end, although more nodes followed
    // it in the whole story.
    const EventNodes part = StoryScript::CutOff(nodes, 1, 2);
    StoryScript::Link(part, {});
    EXPECT_EQ(part[1]->next, part[2].get());
    EXPECT_TRUE(part.back()->IsEnd());
}

TEST(StoryScript, WhatIsNoListOfNodesIsRefused) {
    const LogRecorder log;
    // From nothing at all to an unfinished list: one bad element or member refuses the whole text.
    // An empty list is still valid, so a refusal and a story without nodes stay distinct.
    for (const char* text : {"", "{}", "[1]", "[null]", R"([{"faceID": "x"}])", "[{"})
        EXPECT_FALSE(StoryScript::Parse(text, "broken")) << text;
    EXPECT_TRUE(StoryScript::Parse("[]", "empty"));
}

TEST(StoryChoices, AChoiceThatWasMadeLocksTheOthers) {
    const LogRecorder log;
    EventNode node;
    for (const char* key : {"a", "b"}) node.option.emplace_back().pickFlagKey = key;
    std::string made;
    // The choices look at the node and at the flags each time they are asked, so the changes below
    // take effect on the same object. The third index has no option and is not valid.
    const StoryChoices choices(node, [&](const std::string& flag) { return flag == made; });
    auto valid = [&] { return std::array{choices.IsValid(0), choices.IsValid(1), choices.IsValid(2)}; };
    EXPECT_THAT(valid(), ElementsAre(true, true, false));
    made = "b";
    EXPECT_THAT(valid(), ElementsAre(false, true, false));
    EXPECT_EQ(choices.Remembered(), &node.option[1]);

    // A single empty key closes every option, even "b", which was chosen before.
    node.option[0].pickFlagKey = "";
    EXPECT_THAT(valid(), ElementsAre(false, false, false));
    EXPECT_EQ(log.lines.back(), "[EventMode] Pick Flag had not been set up correctly!");
}

TEST(StoryTiming, AutoModeWaitsForTheReaderAndTheVoice) {
    using StoryTiming::ReadingTime;
    // 25 characters take 2.5 seconds, and a voice of 4 seconds raises that to 4.5. Five characters
    // still get a full second; 60 characters stop at 3, or at 5 when the last argument is true.
    EXPECT_THAT((std::array{ReadingTime(25, 0, false), ReadingTime(25, 4, false), ReadingTime(5, 0, false),
                            ReadingTime(60, 0, false), ReadingTime(60, 0, true)}),
                ElementsAre(2.5f, 4.5f, 1.f, 3.f, 5.f));
}

}  // namespace
