/*
 * Times the choice of an automatic team for a player with 100 or 1,000 cards, each wearing three
 * pieces of equipment. The collection is filled once before the loop; each pass then builds the
 * list of candidates anew and takes from it, so the ratio of both sizes shows how the cost grows.
 */
#include "game/teams/AutoTeam.h"

#include <benchmark/benchmark.h>

#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipmentData.h"
#include "tests/game/teams/SamplePlayer.h"

static void OwnEquippedCards(int count) {
    constexpr int PIECES_A_CARD = 3;
    const Rows<CardInformation> units = CardData::GetPlayerCardDatas();
    const Rows<EquipmentInformation>& equipment = EquipmentData::GetTable();
    for (int i = 0; i < count; ++i) {
        const auto card = SamplePlayer::own("card" + std::to_string(i), units[i % units.size()]->id);
        // Spreads the experience without repeats up to 5,000 cards: card 1 gets 2919, card 2 gets
        // 838.
        card->experience = i * 7919 % 5000;
        for (int slot = 0; slot < PIECES_A_CARD; ++slot) {
            auto piece = std::make_shared<Asset>();
            piece->assetID = card->assetID + "_" + std::to_string(slot);
            piece->id = equipment[(i + slot) % equipment.size()]->id;
            piece->bindingAssetID = card->assetID;
            // The link runs both ways: the piece names its card, the card names the piece under
            // its slot.
            card->reference[AttributeKey::Card::weaponSlot + std::to_string(slot)] = piece->assetID;
            SamplePlayer::data().myAssets[piece->assetID] = piece;
        }
    }
}

// Limit: the automatic team from 1,000 cards against 100 = AutomaticTeam/1000 : AutomaticTeam/100 < 15
static void AutomaticTeam(benchmark::State& state) {
    const SamplePlayer player;
    OwnEquippedCards(static_cast<int>(state.range(0)));
    auto* builder = engine::createObject("Builder")->add<AutoTeamExpand>();
    for (auto _ : state) benchmark::DoNotOptimize(AutoChoice::Take(builder->GetListByCondition(), 4, -1));
}
BENCHMARK(AutomaticTeam)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);
