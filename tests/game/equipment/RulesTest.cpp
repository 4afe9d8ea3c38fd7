/*
 * Checks the rules behind the equipment screens without opening them: customising, limit breaks,
 * locking, presets, gifts, merging and storage growth. The fixture loads the master data and fills
 * the shared client data, which the rules read for what the player owns. A test changes that data
 * and asks the same rule again, so the order of the steps within a test matters.
 */
#include <gmock/gmock.h>

#include "game/equipment/builds/ExtraAbilityRows.h"
#include "game/equipment/detail/Piece.h"
#include "game/equipment/items/BondGifts.h"
#include "game/equipment/items/MergePanel.h"
#include "game/equipment/list/AssetChoice.h"
#include "game/equipment/list/IncreaseConsumeData.h"
#include "game/equipment/presets/PresetRules.h"
#include "game/masterdata/config/CurveData.h"
#include "game/userdata/AssetCapacity.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

class EquipmentRules : public testing::Test {
  public:
    EquipmentRules() {
        stage.loadWorld();
        data.myProfile = std::make_shared<UserInfo>();
    }
    // The client data is one shared instance, so assets and profile would leak into the next test
    // without this reset.
    ~EquipmentRules() override { ClientData::Reset(); }

    // The returned pointer is the one stored in the client data, so changing the asset afterwards,
    // such as its lock, changes what the rules see.
    std::shared_ptr<Asset> own(const std::string& assetID, int id, bool isLocked = false) {
        const auto asset = data.myAssets[assetID] = std::make_shared<Asset>();
        asset->assetID = assetID;
        asset->id = id;
        asset->isLocked = isLocked;
        return asset;
    }

    GameStage stage{{.dataFolder = {}, .language = "en"}};
    ClientData& data = ClientData::instance();
};

TEST_F(EquipmentRules, TheNextCustomisationTakesTheFirstGap) {
    const auto rune = own("rune", 40201);
    const Piece piece{*rune, *EquipmentData::GetDataInfo(40201)};
    // The entries add up over the loop. With 2 filled, and then 3, the first gap is still 1; once
    // 1 is filled too, 0 says that no place is left.
    for (const auto& [added, next] : {std::pair{"2", 1}, {"3", 1}, {"1", 0}}) {
        rune->attribute[std::string("customize_curveIndex_") + added] = 0;
        rune->attribute[std::string("customize_grade_") + added] = 1;
        EXPECT_EQ(piece.NextCustomisation(), next);
    }
}

TEST_F(EquipmentRules, ALimitBreakWantsADuplicateThatIsNotLocked) {
    // Plenty of the item is at hand, so the lock on the duplicate alone decides whether the limit
    // break can be paid.
    data.myItems = {{10003, 1000}};
    const auto bow = own("a", 40002), duplicate = own("b", 40002, true);
    const Piece piece{*bow, *EquipmentData::GetDataInfo(40002)};
    EXPECT_FALSE(piece.CanPay(piece.LimitBreak()));
    duplicate->isLocked = false;
    EXPECT_TRUE(piece.CanPay(piece.LimitBreak()));
}

TEST_F(EquipmentRules, LockModeSendsWhatIsTickedAndFreesTheRest) {
    const auto a = own("a", 40001, true), b = own("b", 40001), c = own("c", 40001, true),
               hidden = own("d", 40001, true);
    // The first list is what is shown, the second what is ticked. The answer follows the first
    // list: "c" is unticked and gets freed, "d" is ticked but not shown and is not sent.
    EXPECT_EQ(
        engine::writeJson(AssetChoice::LockChanges({a, b, c}, {a, hidden, b})),
        R"([{"assetID":"a","isLocked":true},{"assetID":"b","isLocked":true},{"assetID":"c","isLocked":false}])");
}

TEST_F(EquipmentRules, ExtraAbilitiesAreRoundedAndOrdered) {
    // Text and row ID round differently: 2.5 reads "+2" but sorts as 0003. Rates keep their
    // decimals in the text.
    EXPECT_THAT(ExtraAbilityRows::Text("atk", 2.5), testing::EndsWith("+2"));
    EXPECT_THAT(ExtraAbilityRows::Text("atk", -3.6), testing::EndsWith("-4"));
    EXPECT_THAT(ExtraAbilityRows::Text("criRate", 5.125), testing::HasSubstr("+5.125"));
    // The ability's number comes first and both parts are padded with zeros, so plain string order
    // sorts by ability and then by value.
    EXPECT_EQ(ExtraAbilityRows::RowID("atk", 2.5), "01_0003");
    EXPECT_EQ(ExtraAbilityRows::RowID("criRate", 5), "10_0005");
}

TEST_F(EquipmentRules, PresetsHavePagesAndFitBySlot) {
    EXPECT_THAT(PresetRules::PresetsOf("tabvip_2"), testing::ElementsAre(110, 111, 112, 113, 114));
    EXPECT_EQ(PresetRules::VIPLevelOf("tabvip_2"), 7);
    EXPECT_EQ(PresetRules::VIPLevelOf("tab_1"), 0);

    own("bow", 40002);
    own("mail", 40102);
    Preset preset;
    // The result maps an asset to its slot number. "sold" is no longer owned, and the mail is
    // dropped from both slot 2 and slot 9, which leaves the bow in slot 0.
    preset.reference = {{"weaponslot@0", "bow"},
                        {"weaponslot@1", "sold"},
                        {"weaponslot@2", "mail"},
                        {"weaponslot@9", "mail"}};
    EXPECT_EQ(engine::writeJson(PresetRules::Fitting(preset, Card("card", 21002, 3, 0, 0))), R"({"bow":0})");
}

TEST_F(EquipmentRules, ARuleTakesThePlaceOfTheFavouritesFactor) {
    ItemInformation gift;
    gift.id = 1;
    gift.param1 = ItemParam_Consumable::ATTRIBUTE;
    gift.param2 = 10;
    const CharInfoInformation character{0, {1}};
    const auto card = CardData::GetDataInfo(21002);
    EXPECT_EQ(BondGifts::GetKizunaValue(gift, card.get(), nullptr).points, 10);
    // The character's favourites include gift 1, which doubles its 10 points.
    EXPECT_EQ(BondGifts::GetKizunaValue(gift, card.get(), &character).points, 20);
    gift.paramA1 = {21002};
    // The rule's factor replaces the doubling and is not multiplied with it: 3 gives 30, not 60,
    // and 1 gives 10 even for a favourite. A factor of 0 counts as no rule, so the doubling to 20
    // returns.
    for (const auto& [factor, points] : {std::pair{3, 30}, {0, 20}, {1, 10}}) {
        gift.param3 = factor;
        EXPECT_EQ(BondGifts::GetKizunaValue(gift, card.get(), &character).points, points);
    }
}

TEST_F(EquipmentRules, MergesAndEnlargementsHaveBounds) {
    // An amount under the ceiling comes back whole, even if it is no multiple of ten; 250 is cut
    // to 200, and a negative amount becomes 0.
    EXPECT_EQ(MergePanel::MostAtOnce(95, 10), 95);
    EXPECT_EQ(MergePanel::MostAtOnce(250, 10), 200);
    EXPECT_EQ(MergePanel::MostAtOnce(-10, 10), 0);

    data.myProfile->attribute["expandAssetTimes"] = 1;
    const auto step = IncreaseConsumeData::NextAssetExpansion().value();
    EXPECT_EQ(step.times_stillCan, 9);
    EXPECT_FALSE(step.actionState(step));
    // The step was read with one expansion done. Its origin plus its amount must equal the real
    // capacity after the second, so the announced and the granted size agree.
    data.myProfile->attribute["expandAssetTimes"] = 2;
    EXPECT_EQ(AssetCapacity::maxsize_equip(), step.increase_targetOrigin + step.increase_targetAmount);
    // One expansion done left nine more, so at ten there is no next step and the optional is
    // empty.
    data.myProfile->attribute["expandAssetTimes"] = 10;
    EXPECT_FALSE(IncreaseConsumeData::NextAssetExpansion());
}
