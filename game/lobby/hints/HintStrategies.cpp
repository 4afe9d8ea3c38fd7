// The counters' keys are texts of the configuration; those with an id are formats.
#include "game/lobby/hints/HintStrategies.h"

#include "engine/base/Text.h"
#include "game/foundation/ClientConfig.h"
#include "game/lobby/rules/QuickGamePrice.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/net/apidata/CashierData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/GuildSkills.h"
#include "game/userdata/LookUp.h"
#include "game/userdata/TeamTraining.h"
#include "game/userdata/Yggdrasill.h"

namespace {

// The configured text is a format: "shop_{0}" with id 7 would give "shop_7".
std::string HintKey(const std::string& configKey, int id) {
    return engine::compose(ConfigStringData::GetConfig(configKey), id);
}

// Returns a reference into the player's hints, so callers can assign or increment the counter in
// place.
int& Counter(const std::string& configKey) {
    return ClientData::instance().myHints[ConfigStringData::GetConfig(configKey)];
}

int& Counter(const std::string& configKey, int id) {
    return ClientData::instance().myHints[HintKey(configKey, id)];
}

// A missing row is kept apart from a lock because the callers differ: FeatureHintStrategy counts
// without a row, while the expedition and character strategies don't.
enum class FeatureGate { NoRow, Locked, Open };

FeatureGate GateOf(const std::string& systemKey) {
    std::string hint;
    const auto row = NextData::GetDataInfo(systemKey);
    return !row ? FeatureGate::NoRow : row->IsUnLock(hint) ? FeatureGate::Open : FeatureGate::Locked;
}

// Base of the strategies here. It decides whether to count, and `Count` of the derived class does
// the work. While the feature is locked `Count` isn't called, so its counters keep their last
// values instead of going to 0.
class FeatureHintStrategy : public IHintStrategy {
  public:
    explicit FeatureHintStrategy(HintType type, std::string systemKey = "")
        : type(type),
          systemKey(std::move(systemKey)) {}

    void UpdateHint(const std::vector<HintType>& updateList) final {
        if (std::ranges::count(updateList, type) == 0) return;
        // An empty key means that the strategy has no single lock; it then counts whenever its
        // type is asked for.
        if (systemKey.empty() || GateOf(systemKey) != FeatureGate::Locked) Count(ClientData::instance());
    }

  private:
    virtual void Count(ClientData& data) = 0;

    HintType type;
    std::string systemKey;  // of the feature's lock
};

class ShopHintStrategy : public FeatureHintStrategy {
  public:
    ShopHintStrategy() : FeatureHintStrategy(HintType::Shop, "SHOP") {}

  private:
    // The reset must come first, since both counting steps add to what they find, and both add to
    // the same counter per category.
    void Count(ClientData& data) override {
        ResetShopHintList(data);
        CountDailyShops(data);
        CountFreeGoods(data);
    }

    // The key of each shop's "updated" counter contains that of their sum.
    static void ResetShopHintList(ClientData& data) {
        for (const auto& shop : data.shopList) {
            Counter("2_lobby_shop_freeHint_tab_format", shop->shopID) = 0;
            Counter("2_lobby_shop_category_format", shop->category) = 0;
        }
        Counter("2_lobby_shop_freeHint") = Counter("2_lobby_shop_UpdatedHint") = 0;
        const std::string updated = ConfigStringData::GetConfig("2_lobby_shop_UpdatedHint");
        // An empty text is found in every key, so without this return the loop would set all of
        // the player's counters to 0.
        if (updated.empty()) return;
        // Goes by the text of the keys and thereby also reaches shops that have left `shopList`.
        for (auto& [key, count] : data.myHints)
            if (key.find(updated) != std::string::npos) count = 0;
    }

    static void CountDailyShops(ClientData& data) {
        for (const auto& shop : data.shopList) {
            if (!shop->HasDailyLimit()) continue;
            const std::string key = HintKey("2_lobby_shop_UpdatedHint_format", shop->shopID);
            // A shop counts as unseen until it is marked as watched. Of two daily shops with one
            // watched, the shops' own counters become 0 and 1 and the sum 1.
            const int unseen = ClientConfig::AlreadyWatched(key, shop->playLogType) ? 0 : 1;
            ++Counter("2_lobby_shop_category_format", shop->category);
            data.myHints[key] += unseen;
            Counter("2_lobby_shop_UpdatedHint") += unseen;
        }
    }

    static void CountFreeGoods(const ClientData& data) {
        for (const auto& shop : data.shopList) {
            // The goods are filed under the shop's id as text. A shop without an entry has nothing
            // to count.
            const auto* goodsList = data.goodsList.get(std::to_string(shop->shopID));
            if (!goodsList) continue;
            for (const auto& goods : *goodsList) {
                if (!goods->IsFreeGood()) continue;
                // One free good raises three counters: the total, that of its shop's tab and that
                // of the shop's category.
                ++Counter("2_lobby_shop_freeHint");
                ++Counter("2_lobby_shop_freeHint_tab_format", goods->shopID);
                ++Counter("2_lobby_shop_category_format", shop->category);
            }
        }
    }
};

class CashierHintStrategy : public FeatureHintStrategy {
  public:
    // Has no lock key, so the counters are worked out on each update of this type.
    CashierHintStrategy() : FeatureHintStrategy(HintType::Cashier) {}

  private:
    void Count(ClientData&) override {
        const CashierData& cashier = CashierData::GetInstance();
        const CashierData::Products free = cashier.GetFreeProduct();
        // The same total goes to two keys.
        Counter("2_lobby_cashier_freeHint") = Counter("2_lobby_cashier_cashierFreeTabKey") =
            static_cast<int>(free.size());
        // The known categories are cleared even if they have no free product now, or an old count
        // would stay.
        for (int category : cashier.cashCategory)
            Counter("2_lobby_cashier_freeHint_tab_format", category) = 0;
        // A product's category may be absent from `cashCategory`, so it is cleared here too. This
        // needs a loop of its own: clearing while counting would drop earlier products. Free
        // products of the categories 2, 2 and 5 end as 2 for category 2 and 1 for category 5.
        for (const auto& product : free)
            Counter("2_lobby_cashier_freeHint_tab_format", product->category) = 0;
        for (const auto& product : free) ++Counter("2_lobby_cashier_freeHint_tab_format", product->category);
    }
};

// One of the account's kinds of growth: 1 while a step of it can be paid for.
class GrowthHintStrategy : public FeatureHintStrategy {
  public:
    using Test = bool (*)(const UserInfo&);

    // `configKey` is stored as a bare pointer, so the text must outlive the strategy; string
    // literals do.
    GrowthHintStrategy(HintType type, const char* systemKey, const char* configKey, Test canGrow)
        : FeatureHintStrategy(type, systemKey),
          configKey(configKey),
          canGrow(canGrow) {}

  private:
    // The truth value is stored as 1 or 0. Without a profile it is 0, and the test isn't called.
    void Count(ClientData& data) override { Counter(configKey) = data.myProfile && canGrow(*data.myProfile); }

    const char* configKey;
    Test canGrow;
};

// Its two kinds have a lock each, and count only if that has a row.
class ExpeditionHintStrategy : public FeatureHintStrategy {
  public:
    // Passes no lock key to the base because `Count` has to check two.
    ExpeditionHintStrategy() : FeatureHintStrategy(HintType::Expedition) {}

  private:
    void Count(ClientData& data) override {
        // Open is demanded here, so a lock without a row switches its kind off.
        const bool countsEternal = GateOf("EXPEDITION_isEternal") == FeatureGate::Open;
        const bool countsTimed = GateOf("EXPEDITION_isntEternal") == FeatureGate::Open;
        if (!countsEternal && !countsTimed) return;

        // Collected once, ahead of the loop, as the same cards are away for all of the rows.
        const std::vector<int> away = CardsAway(data);
        int started = 0, timedRewards = 0, eternalRewards = 0;
        bool canSend = false;
        for (const auto& row : ExpeditionData::GetTable()) {
            if (row->rare == 0 || !row->CanOpenExpedition()) continue;
            // Null if the player has no record of this expedition. A record with something
            // accumulated counts as one reward, however much it holds.
            const Expedition* own = LookUp::first(data.myExpedition, &Expedition::id, row->id);
            (row->isEternal ? eternalRewards : timedRewards) += own && own->accumulateCount > 0;
            // Eternal expeditions contribute rewards alone; they take no slot and aren't
            // considered for sending.
            if (row->isEternal) continue;
            // A started expedition takes a slot. Among the others a single one that can be staffed
            // is enough, so once `canSend` is true the search for cards is skipped.
            if (own && own->isStarted)
                ++started;
            else
                canSend = canSend || HasCardFor(*row, data, away);
        }

        if (countsEternal) Counter("2_lobby_expedition_isEternal_Reward_HintKey") = eternalRewards;
        // The eternal counter is already written at this point; with the timed kind closed, its
        // two counters stay as they are.
        if (!countsTimed) return;
        Counter("2_lobby_expedition_isntEternal_Reward_HintKey") = timedRewards;
        // A flag, not a number of slots: with a maximum of 3, two started and a card to send it is
        // 1, and with three started it is 0.
        Counter("2_lobby_expedition_idleSlot_HintKey") =
            canSend && started < ConfigIntData::GetConfig("2_lobby_expedition_processing_Max");
    }

    // Their master ids, each once.
    static std::vector<int> CardsAway(const ClientData& data) {
        // Expeditions name their cards by asset id, but the requirements list master ids, hence
        // the translation. Assets that aren't among the player's cards are left out.
        std::vector<int> ids;
        for (const Expedition& expedition : data.myExpedition)
            for (const std::string& assetID : expedition.assetIDs)
                if (const auto card = LookUp::first(data.myCards, &Card::assetID, assetID))
                    if (std::ranges::count(ids, card->id) == 0) ids.push_back(card->id);
        return ids;
    }

    static bool HasCardFor(const ExpeditionInformation& row, const ClientData& data,
                           const std::vector<int>& away) {
        // The row itself says which of its two lists is binding.
        const std::vector<int>& cardList = row.onlyRequireCard ? row.requireCards : row.availableCards;
        // An empty list asks for no particular card, so it is enough that the player has more
        // cards than are away: with 5 owned and 4 away, one is left.
        if (cardList.empty()) return data.myCards.size() > away.size();
        return std::ranges::any_of(cardList, [&](int id) {
            // A listed card must be both at home and owned; being absent from `away` doesn't show
            // that the player has it.
            return std::ranges::count(away, id) == 0 && LookUp::first(data.myCards, &Card::id, id);
        });
    }
};

class QuickGameHintStrategy : public FeatureHintStrategy {
  public:
    // Shares its type with ExpeditionHintStrategy, so one update runs both, but it has a lock of
    // its own.
    QuickGameHintStrategy() : FeatureHintStrategy(HintType::Expedition, "EXPEDITION_quickBattle") {}

  private:
    void Count(ClientData& data) override {
        const int expeditionID = ConfigIntData::GetConfig("1_forceGoExpeditionID");
        const auto expedition = expeditionID == -1 ? nullptr : ExpeditionData::GetDataInfo(expeditionID);
        const auto point = DefPointData::GetDataInfo(DefPointType::sp_quickidlegame);
        // With either row missing the price can't be worked out, and the counter keeps its value.
        if (!expedition || !point) return;
        // Earlier uses are logged per group of expeditions, and the price depends on their number.
        // The counter is 1 while the next use costs nothing.
        const int uses = data.GetPlayLogCount(point->GetPlayLogKey({expedition->group}));
        Counter("2_lobby_expedition_quickgame_HintKey") =
            GetCurrentQuickGameConsumeValue(point, uses, "") == 0;
    }
};

class FarmingHintStrategy : public FeatureHintStrategy {
  public:
    FarmingHintStrategy() : FeatureHintStrategy(HintType::Farming, "FARMING") {}

  private:
    void Count(ClientData& data) override {
        // One kind of seed with an amount above 0 is enough. Items that are used up may still be
        // in the list, so the amount is checked before the row is looked up.
        const bool hasSeeds = std::ranges::any_of(data.myItems, [](const Item& item) {
            const auto row = item.amount > 0 ? ItemData::GetDataInfo(item.id) : nullptr;
            return row && row->HasUsage(ItemUsageType::FarmingSeed);
        });
        int total = 0;
        // Slots are numbered from 0 up to one below the limit.
        for (int slot = 0; slot < ConfigIntData::GetConfig("2_lobby_farming_seedSlot_Limit"); ++slot) {
            // A slot is empty if it has no record at all or if its record has the seed -1.
            const bool isPlanted = std::ranges::any_of(data.myFarming, [slot](const FarmingInfo& plot) {
                return plot.slotID == slot && plot.seedID != -1;
            });
            // Stores 1 or 0 for the slot and adds the same to the total. With seeds at hand and
            // one of 4 slots planted, the total is 3; without seeds the slots and the total are 0.
            total += Counter("2_lobby_Farming_EmptySlot_Hint_format", slot) = hasSeeds && !isPlanted;
        }
        Counter("2_lobby_Farming_EmptySlot_HintKey") = total;
    }
};

class CraftingHintStrategy : public FeatureHintStrategy {
  public:
    CraftingHintStrategy() : FeatureHintStrategy(HintType::Crafting, "CRAFTING") {}

  private:
    void Count(ClientData& data) override {
        // The configured text is the key of the total and also the start of the recipes' keys:
        // with "craft", recipe 12 is counted under "craft_12".
        const std::string prefix = ConfigStringData::GetConfig("2_lobby_crafting_HintKey");
        int total = 0;
        // A recipe adds 1 if it is learned and at least one piece can be made now, however many
        // more are possible.
        for (const auto& recipe : data.myFarmingCraftingRecipe)
            total += data.myHints[prefix + "_" + std::to_string(recipe->id)] =
                recipe->IsLearned() && data.GetCraftingMaxAmount(recipe->rewardItemID) > 0;
        data.myHints[prefix] = total;
    }
};

// The server counts new characters; a counter shows only once the character's page is open. One more counts
// all.
class CharacterHintStrategy : public FeatureHintStrategy {
  public:
    // Has no lock key for the base, since each character's page has its own.
    CharacterHintStrategy() : FeatureHintStrategy(HintType::Character) {}

  private:
    void Count(ClientData& data) override {
        int all = 0;
        for (int id : CharBaseData::BaseCharIDList()) {
            const FeatureGate page = GateOf(HintKey("z_next_get_base_character_key", id));
            // Without a row the character has no page to open; its counter is neither changed nor
            // added.
            if (page == FeatureGate::NoRow) continue;
            // A reference, so the limit below changes the stored counter itself.
            int& count = Counter("z_notify_get_base_character_key", id);
            // Clears a positive count while the page is locked and leaves a negative one alone: 2
            // becomes 0, -1 stays -1.
            if (page == FeatureGate::Locked) count = std::min(count, 0);
            // Negative counts must not lessen the sum.
            all += std::max(count, 0);
        }
        // The sum uses the characters' format with "all" in place of an id.
        data.myHints[engine::compose(ConfigStringData::GetConfig("z_notify_get_base_character_key"), "all")] =
            all;
    }
};

}  // namespace

// Builds one set of strategies for HintManager, which owns them and runs them in this order. A new
// strategy must be added here to take part in updates.
std::vector<std::unique_ptr<IHintStrategy>> MakeHintStrategies() {
    std::vector<std::unique_ptr<IHintStrategy>> all;
    // Taking the arguments by value turns the literals and function names into the plain pointers
    // that the constructor expects.
    const auto addGrowth = [&all](auto... arguments) {
        all.push_back(std::make_unique<GrowthHintStrategy>(arguments...));
    };
    all.push_back(std::make_unique<ShopHintStrategy>());
    all.push_back(std::make_unique<CashierHintStrategy>());
    addGrowth(HintType::GuildSkill, "RUNE", "2_lobby_GuildSkill_HintKey", GuildSkills::HasGuildSkillCanLearn);
    addGrowth(HintType::TeamTraining, "TEAM_TRAINING", "2_lobby_TeamTraining_HintKey",
              TeamTraining::CanEnhanceTeamTraining);
    addGrowth(HintType::Yggdrasill, "YGGDRASILL", "2_lobby_Yggdrasill_HintKey",
              Yggdrasill::HasYggdrasillCanLearn);
    addGrowth(HintType::ExpeditionCollection, "EXPEDITION_COLLECTION",
              "2_lobby_expedition_collection_HintKey", ExpeditionCollection::CanEnhanceExpeditionCollection);
    all.push_back(std::make_unique<ExpeditionHintStrategy>());
    all.push_back(std::make_unique<QuickGameHintStrategy>());
    all.push_back(std::make_unique<FarmingHintStrategy>());
    all.push_back(std::make_unique<CraftingHintStrategy>());
    all.push_back(std::make_unique<CharacterHintStrategy>());
    return all;
}
