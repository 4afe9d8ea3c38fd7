/*
 * Checks the rules behind a card's profile: power and stat texts, previews of growth, skill
 * refining, awakening and gifts. The rules read a card together with its table row, and some also
 * the items held. Tests change the shared card step by step and build the rule object anew each
 * time, since the result reflects the card at that moment.
 */
#include <gmock/gmock.h>

#include "game/profile/rules/CardGifts.h"
#include "game/profile/rules/CardPreview.h"
#include "game/profile/rules/GrowthStanding.h"
#include "game/profile/rules/SkillOffer.h"
#include "game/profile/rules/StatSheet.h"
#include "tests/game/cards/CardsTest.h"

namespace {

using testing::ElementsAre;
using testing::EndsWith;

// Each test gets its own card and may change it freely. Both members are set up after the
// CardsTest constructor, so they can rely on what it prepares.
class ProfileRules : public CardsTest {
  protected:
    const std::shared_ptr<Card> card = std::make_shared<Card>("x", SAFFI, 3, 0, 0);
    const Row<CardInformation> row = CardData::GetDataInfo(SAFFI);
};

TEST_F(ProfileRules, PowerCountsRatesInPercent) {
    StatSheet sheet;
    sheet.all = {1000, 500, 100, 40, 20, 50, 30, 0.05, 0, 0.5, 0, 0, 0, 0, 0, 0};
    // Converts the values in place and has to come before BattlePower; the rates are entered as
    // fractions, such as 0.05.
    AbilityStatus::ParseForView(sheet.all);
    EXPECT_EQ(sheet.BattlePower(), 14265);
}

TEST_F(ProfileRules, TheBreakdownShowsOnlyWhatHasChanged) {
    StatSheet sheet;
    sheet.base.hp = sheet.base.atk = 100;
    sheet.equips.hp = 12;
    sheet.equips.atk = 3;
    sheet.other.atk = -3;
    // Base 100 and 12 from equipment are shown, and the second pair of colour marks stays empty
    // because other.hp is 0. For atk, 3 and -3 cancel out, so the whole text is empty.
    EXPECT_EQ(sheet.Breakdown(true)["hp"], "100[92A8F3]+12[-][FFD95F][-]");
    EXPECT_EQ(sheet.Breakdown(true)["atk"], "");

    auto resistances = StatSheet::Resistances(*CardData::GetDataInfo(21008));
    // The extra parentheses keep the commas of the list from splitting the macro's arguments.
    EXPECT_THAT((std::vector{resistances["resistance_wind"], resistances["resistance_fire"],
                             resistances["resistance_water"]}),
                ElementsAre(20, 0, -20));
}

TEST_F(ProfileRules, PreviewsKeepTheirKindOfCard) {
    // Both gains are 10 at rarity 3. At rarity 2 the second one doesn't exist and is an empty
    // text, not "0".
    EXPECT_THAT(CardPreview::GainsOfRareUp(*card), ElementsAre("10", "10"));
    card->rare = 2;
    EXPECT_THAT(CardPreview::GainsOfRareUp(*card), ElementsAre("10", ""));

    // The preview must reach the cap of its own kind of card, and a further rarity step has to
    // keep cardType 1.
    const auto memory = CardPreview::FullyGrown(*CardData::GetDataInfo(22001));
    EXPECT_EQ(memory->GetLevel(), CardData::GetMaxLevel(Card("", 22001, 5, 4, 0, 1), true));
    EXPECT_EQ(CardPreview::AfterRareUp(*memory)->cardType, 1);
}

TEST_F(ProfileRules, AnAwakeningLiftsTheCapOfASkill) {
    // Stored levels are one below those shown: 9 reads as 10. At the cap, the description repeats
    // the current text and level in its second half; awakening opens the next level, 11.
    card->attribute["skill@60202"] = 9;
    const SkillOffer capped = SkillOffer::Refining(card, *row, 60202);
    EXPECT_TRUE(capped.IsAtCap() && capped.materials.empty());
    EXPECT_THAT(capped.description,
                ElementsAre(testing::Ne(""), EndsWith("10"), capped.description[0], EndsWith("10")));
    card->extraQualify["awaken"] = true;
    const SkillOffer open = SkillOffer::Refining(card, *row, 60202);
    EXPECT_EQ(open.failedReason, "");
    EXPECT_THAT(open.description[3], EndsWith("11"));

    card->attribute["awakenSkill@60203"] = 1;
    EXPECT_EQ(SkillOffer::Awakening(card, *row, 60203).failedReason, "2_lobby_enhance_skill_alreadyAwaken");
}

TEST_F(ProfileRules, OnlyFoodOfItsOwnKindLetsACardGrow) {
    constexpr int STARDUST = 10029, PETAL = 10034;
    const Card memory("y", 22001, 2, 0, 0, 1);
    const auto canLevelUp = [](const Card& kind) {
        return GrowthStanding(kind, *CardData::GetDataInfo(kind.id)).canLevelUp;
    };
    // hold replaces what was held before, so Stardust is gone in the second round. Gold is the
    // same in both, which leaves the food as the only difference.
    hold({{GOLD, 100}, {STARDUST, 1}});
    EXPECT_EQ(std::pair(canLevelUp(*card), canLevelUp(memory)), std::pair(true, false));
    hold({{GOLD, 100}, {PETAL, 1}});
    EXPECT_EQ(std::pair(canLevelUp(*card), canLevelUp(memory)), std::pair(false, true));
}

TEST_F(ProfileRules, AwakeningsComeOneAfterTheOther) {
    // Built anew on each call, so it sees the flags set on the card in between.
    const auto standing = [&](const CardInformation& kind) {
        const AwakeningStanding now(*card, kind);
        return std::tuple(now.first.isOpen, now.special.isOpen, now.lockKey);
    };
    EXPECT_EQ(standing(*row), std::tuple(true, false, ""));
    // A kind without awakenings has both steps closed and a key of its own, unlike a card that has
    // finished them.
    EXPECT_EQ(standing(*CardData::GetDataInfo(20002)),
              std::tuple(false, false, "2_lobby_character_awakenNone"));
    card->extraQualify["awaken"] = true;
    EXPECT_EQ(standing(*row), std::tuple(false, true, "2_lobby_character_awaken_done"));
    card->extraQualify["awaken_sp"] = true;
    EXPECT_EQ(standing(*row), std::tuple(false, false, "2_lobby_character_awakenSP_done"));
}

TEST(CardGifts, OnlyWholeGiftsFitAndAFullBondTakesNone) {
    // 70 points of room take four gifts of 15, as a fifth would need 75. An overfull bond has -45
    // left and takes none, the 9 held are the upper limit, and a gift worth 0 gives 0 rather than
    // a division by zero.
    EXPECT_EQ(CardGifts::LargestAmount(9, 1000 - 930, 15), 4);
    EXPECT_EQ(CardGifts::LargestAmount(9, 1000 - 930, 30), 2);
    EXPECT_EQ(CardGifts::LargestAmount(9, 1000 - 1045, 15), 0);
    EXPECT_EQ(CardGifts::LargestAmount(9, 1000, 15), 9);
    EXPECT_EQ(CardGifts::LargestAmount(9, 1000, 0), 0);
}

}  // namespace
