/*
 * Builds one large server reply as JSON and times how long the client takes to merge it into the
 * player's data. The reply is assembled from typed objects whose cards and equipment refer to each
 * other, then padded with gifts to its size, and written out once before the loop. The counters
 * report its real size and the total battle power after the last merge.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/Runtime.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/BuildData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "game/userdata/StartUserData.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/stage/SampleWorld.h"

// A veteran's reply of 5 MB, with 2,000 cards that wear 5,000 pieces of equipment, is to be merged in under
// 60 ms, the total battle power included.

static constexpr int CARDS = 2000, PIECES = 5000;
static constexpr size_t REPLY_BYTES = 5'000'000;

// The letter keeps a card and a piece of the same number apart.
static std::string AssetID(char kind, int number) {
    return engine::compose("5f1d7c0a9e3b4d6c8a2f1e07_{0}{1:00000000}", std::string(1, kind), number);
}

// The cards must be added first, because each piece looks up its wearer among them.
static void AddPossessions(APIData::UserDataResponse& reply) {
    const Rows<CardInformation> units = CardData::GetPlayerCardDatas();
    reply.card.emplace();
    for (int i = 0; i < CARDS; ++i) {
        auto card = std::make_shared<Card>(AssetID('C', i), units[i % units.size()]->id, 3, i % 4, i * 7);
        card->attribute[AttributeKey::Card::kizuna] = i;
        reply.card->push_back(card);
    }
    reply.asset.emplace();
    for (int i = 0; i < PIECES; ++i) {
        auto piece = std::make_shared<Asset>();
        Card& wearer = *(*reply.card)[i % CARDS];
        piece->assetID = AssetID('E', i);
        piece->id = EquipmentData::GetTable()[i % EquipmentData::GetTable().size()]->id;
        piece->rare = 1 + i % 3;
        piece->attribute[AttributeKey::Equip::enhance] = i % 20;
        if (i % 4 == 0) piece->attribute[AttributeKey::Equip::buildID] = BuildData::GetTable().front()->id;
        piece->bindingAssetID = wearer.assetID;
        // Deals the pieces out in rounds of 2,000, one slot a round: piece 4500 goes to card 500,
        // slot 2. With 5,000 pieces, the first 1,000 cards wear three and the others two.
        wearer.reference[AttributeKey::Card::weaponSlot + std::to_string(i / CARDS)] = piece->assetID;
        (*reply.asset)[piece->assetID] = piece;
    }
    reply.item.emplace();
    for (const auto& item : ItemData::GetTable()) reply.item->emplace_back(item->id, 3);
}

// A full gift box makes up the rest of the size.
static std::string VeteransReply() {
    APIData::UserDataResponse reply;
    reply.userdata = std::make_shared<UserInfo>();
    AddPossessions(reply);
    auto gift = std::make_shared<Gift>();
    gift->message = "Thank you for keeping the lights burning.";
    // The list repeats one shared gift as often as its JSON fits into the bytes left. Separators
    // are not counted, so the size is met only roughly. The possessions alone must stay below
    // REPLY_BYTES, or the unsigned subtraction wraps to a huge count.
    reply.giftList.emplace((REPLY_BYTES - engine::writeJson(reply).size()) / engine::writeJson(gift).size(),
                           gift);
    return engine::writeJson(reply);
}

static void MergeOfAVeteran(benchmark::State& state) {
    const DataFolder folder;
    const engine::Runtime runtime;
    const SampleWorld world;
    StartUserData();
    ServerResponseObject response;
    response.IsFailed = false;
    response.Result = VeteransReply();
    // From the second pass on, the same reply meets the data that the first has left.
    for (auto _ : state) ServerAPI::ProcessUpdateUserData(response, false, nullptr);
    state.counters["bytes"] = static_cast<double>(response.Result.size());
    state.counters["battlePower"] = ClientData::instance().localTotalCardBp;
}
// Limit: merging a reply of 5 MB = MergeOfAVeteran < 60 ms
BENCHMARK(MergeOfAVeteran)->Unit(benchmark::kMillisecond);
