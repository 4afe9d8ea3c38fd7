// How a card grows, apart from what items give it.
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/ClientData.h"
#include "server/commands/Actions.h"
#include "server/game/Commands.h"
#include "server/rules/Growth.h"
#include "server/rules/Owning.h"
#include "server/rules/Wearing.h"

namespace server {

namespace {

using Awakening = Card::QualifyKey;

// The row that requireRow finds is dropped here: the call is made for its check alone. infoOf
// later dereferences the same row untested, so every command must get its card through this
// function first.
Card& chosenCard(Call& call) {
    Card& card = ownCard(call.player(), call.text("assetID"));
    requireRow<CardData>(card.id);
    return card;
}

const CardInformation& infoOf(const Card& card) {
    return *CardData::GetDataInfo(card.id);
}

// Without a list of materials the step goes on with an empty one, so payForStep handles both
// cases. The callers change the card only after this has returned, so a refusal on the way leaves
// limit and rarity as they were.
void takeStep(Call& call, const std::optional<std::vector<Stuff>>& materials) {
    payForStep(call, materials.value_or(std::vector<Stuff>()));
    sendResult(call);
}

void limitBreak(Call& call) {
    Card& card = chosenCard(call);
    takeStep(call, infoOf(card).GetLimitBreakRequire(card.limit));
    // The postfix increment keeps the old value for the deed: a card at limit 2 gives before = 2
    // and goes on with limit 3.
    const int before = card.limit++;
    celebrate(call, "limitBreak");
    countForTasks(call, deedOf("cardlimitbreak", card, before, card.limit));
}

// A character's own quests form the area that has the card's id.
bool hasPassedOwnQuest(const Card& card) {
    // With card id 1001 and a configured progress of 5 this looks for quest 1001 * 1000 + 5 =
    // 1001005 in area 1001.
    const auto quest =
        BattleMapData::GetDataInfo(card.id, card.id * 1000 + ClientData::cardRareUpCondition_progress());
    // A card that has no such quest counts as having passed it; otherwise it could never rise in
    // rarity.
    return !quest || quest->IsPassedThisQuest();
}

void rareUp(Call& call) {
    Card& card = chosenCard(call);
    // Both conditions are tested before takeStep, so nothing is paid for a card that is not ready.
    require(card.GetKizunaLevel() >= ClientData::cardRareUpCondition_kizunaLv() && hasPassedOwnQuest(card),
            "server_cardNotReady");
    takeStep(call, infoOf(card).GetRareUpRequire(card.rare));
    ++card.rare;
    celebrate(call, "rareUp");
}

Row<SkillInformation> chosenSkill(const Call& call, const Card& card) {
    const int id = detailOf<int>(call, "id");
    const std::vector<CardSkillLimited> skills = infoOf(card).GetAllSkill(card.limit);
    const auto skill = std::ranges::find(skills, id, &CardSkillLimited::id);
    // There are two ways to qualify. A skill in the card's list needs its learnBreak to be
    // reached: with learnBreak 3 a card at limit 2 is refused. An id outside the list passes only
    // if it is the first skill that the card has at its present limit.
    require(
        skill != skills.end() ? skill->learnBreak <= card.limit : id == infoOf(card).GetSkill1(card.limit),
        "server_cardNotReady");
    return SkillData::GetDataInfo(id);
}

void refineSkill(Call& call) {
    Card& card = chosenCard(call);
    const Row<SkillInformation> skill = chosenSkill(call, card);
    // The level is read once, before payment, and then serves for the price, the new value and the
    // deed: from 4 the price is that of level 4, the attribute becomes 5 and the deed reports 4
    // and 5.
    const int level = card.GetAttribute(skillLevelKey(skill->id));
    std::string reason;
    // Both awakenings of the card go into the question for the materials. `reason` is there
    // because the call asks for it; nothing here reads it.
    payForStep(call, skill->GetRefineRequire(level, reason, card.HasExtraQualify(Awakening::awaken),
                                             card.HasExtraQualify(Awakening::awaken_sp)));
    card.attribute[skillLevelKey(skill->id)] = level + 1;
    countForTasks(call, deedOf("skillrefine", card, level, level + 1));
}

void awakenSkill(Call& call) {
    Card& card = chosenCard(call);
    const Row<SkillInformation> skill = chosenSkill(call, card);
    std::string reason;
    payForStep(call, skill->GetAwakenRequire(&card, reason));
    // The skill's id is part of the key, so each skill of a card is awakened on its own.
    card.attribute["awakenSkill@" + std::to_string(skill->id)] = 1;
    countForTasks(call, deedOf("skillawaken", card, 0, 1));
}

void awaken(Call& call) {
    Card& card = chosenCard(call);
    const CardInformation& info = infoOf(card);
    const auto kind = detailOf<std::string>(call, "qualify");
    const bool isSpecial = kind == Awakening::awaken_sp;
    // Any name other than the two awakenings is refused, which keeps foreign keys out of
    // extraQualify when it is written below.
    requireValid(isSpecial || kind == Awakening::awaken);
    require(!card.HasExtraQualify(kind), "server_fullyGrown");
    // The special awakening has its own level and also needs the ordinary one first. With
    // awakenSPLevel 80 a card of level 75 is refused, and so is one of level 80 that lacks the
    // ordinary awakening.
    require(card.GetLevel() >= (isSpecial ? info.awakenSPLevel : info.awakenLevel) &&
                (!isSpecial || card.HasExtraQualify(Awakening::awaken)),
            "server_cardNotReady");
    payForStep(call, info.GetAwakenRequire(kind));
    card.extraQualify[kind] = true;
    celebrate(call, "awaken");
}

// In as few items as possible; what is less than the smallest is lost.
std::vector<Stuff> experienceAsItems(const Card& card) {
    const auto usage = card.cardType == 0 ? ItemUsageType::Consumables : ItemUsageType::MemoryCardExp;
    // Items that give no experience are left out, because param2 is a divisor further down and
    // must not be 0.
    Rows<ItemInformation> books = ItemData::GetInfosByCondition([&](const ItemInformation& item) {
        return item.usage == usage && item.param1 == ItemParam_Consumable::ADD_CARD_EXP && item.param2 > 0;
    });
    // The largest come first, since the loop takes as many of each as fit before it goes on to the
    // next.
    std::ranges::sort(books, std::greater(), &ItemInformation::param2);
    std::vector<Stuff> items;
    int rest = card.experience;
    for (const Row<ItemInformation>& book : books) {
        // With books of 1000 and 100, an experience of 2350 gives 2 and 3, and the last 50 are
        // lost. A book that does not fit is still listed, with an amount of 0.
        items.emplace_back(book->id, rest / book->param2);
        rest %= book->param2;
    }
    return items;
}

void resetLevel(Call& call) {
    Card& card = chosenCard(call);
    require(card.GetLevel() > 1, "server_nothingToUndo");
    pay(call, ConfigIntData::GetConfig("resetCardLevelConsume_id"),
        ConfigIntData::GetConfig("resetCardLevelConsume_amount"));
    // The items are worked out from the card's experience, so this has to happen before it is set
    // to 0.
    sendResult(call, experienceAsItems(card));
    card.experience = 0;
}

// 0 is the card's own look.
void changeSkin(Call& call) {
    Card& card = chosenCard(call);
    const int id = detailOf<int>(call, "id");
    if (id != 0) {
        require(amountOf(call.player(), id) > 0, "server_notOwned");
        // Owning the item is not enough: it must be a skin, and its param1 must name this very
        // card. For id 0 these tests are skipped, as there is no item to own.
        const Row<ItemInformation> skin = requireRow<ItemData>(id);
        require(skin->HasUsage(ItemUsageType::Skin) && skin->param1 == card.id, "server_doesNotFit");
    }
    card.attribute[AttributeKey::Card::skin] = id;
}

// Looks through the teams, both their members and their memory cards, the expeditions, the
// references in the user data and the cards shown in the lobby. A new place that stores asset IDs
// of cards has to be added here, or sell would leave it pointing at a card that is gone.
bool isInUse(const Player& player, const std::string& assetID) {
    auto holds = [&](const Team& team) {
        return isAmong(assetID, team.member) || isAmong(assetID, team.memoryCard);
    };
    auto hasSent = [&](const Expedition& expedition) { return isAmong(assetID, expedition.assetIDs); };
    // The asset ID is the value of such an entry, not its key.
    auto shows = [&](const auto& reference) { return reference.second == assetID; };
    return std::ranges::any_of(player.team, holds) || std::ranges::any_of(player.myExpedition, hasSent) ||
           std::ranges::any_of(player.userdata.reference, shows) ||
           isAmong(assetID, player.userdata.lobbyDisplayList);
}

void sell(Call& call) {
    Player& player = call.player();
    Card& card = chosenCard(call);
    const CardInformation& info = infoOf(card);
    require(card.CanSell(), "server_isLocked");
    require(!isInUse(player, card.assetID), "server_cardInUse");
    require(info.duplicateItemID > 0, "server_notForSale");
    // The slots are freed while the card is still there to be passed to freeSlot. All refusals of
    // this function's own come before this line, so a refused sale does not undress the card.
    for (int slot = 0; slot < std::ssize(info.equipmentType); ++slot) freeSlot(player, card, slot);
    // The card is found by its address. From here on `card` must not be used any more; the line
    // below needs only `info`, which comes from the master data.
    std::erase_if(player.card, [sold = &card](const auto& owned) { return owned.get() == sold; });
    sendResult(call, {{info.duplicateItemID, growthRules().itemsForASoldCard}});
}

const Commands cardCommands{{"LimitBreakCard", limitBreak}, {"RareUpCard", rareUp}};

const Actions cardActions("card", {{"refine", refineSkill},
                                   {"awakenSkill", awakenSkill},
                                   {"awaken", awaken},
                                   {"resetLevel", resetLevel},
                                   {"changeSkin", changeSkin},
                                   {"sell", sell}});

}  // namespace

}  // namespace server
