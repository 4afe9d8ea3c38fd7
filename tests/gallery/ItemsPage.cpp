/*
 * Fills the widgets for stock, costs, rewards and quantities from the sample player in ClientData,
 * which the base class loads. The stepper and the quantity screen report the chosen number on the
 * status line. A change of stock goes through MergeItems into the same ClientData, after which the
 * costs are set up again from it.
 */
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/cards/PreviewRewardList.h"
#include "game/ui/cards/UIChangeQuality.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/cards/UIQualitySelection.h"
#include "game/userdata/ClientData.h"
#include "tests/gallery/PlayerPage.h"

// Stock, costs, rewards and the three ways to choose a quantity.
class ItemsPage : public PlayerPage {
  public:
    void created() override {
        // The base must come first: it loads the player that the lines below read.
        PlayerPage::created();
        const Item books = player().GetItem(BOOKS);
        stepper->Setup(Stuff(books.id, 0), books.amount,
                       [](int id, int quantity) { Report(engine::compose("{0} of {1}", quantity, id)); });
        rewards->SetupList(Rewards());

        const auto setup = [](int index, const Item& item, BaseScrollViewObject* row, bool& res) {
            // The cast is unchecked, so the rows of this list must be UIItem objects. The result
            // of PreSetup goes back to the list through res.
            res = static_cast<UIItem*>(row)->PreSetup(&item, index);
        };
        CoRoutineHub::GetInstance()->start(list->ShowList(player().myItems, setup, {}, ScrollTarget::Start));
    }

    void AddOne() {
        // Works on a copy and hands it to MergeItems, so the player's data changes by the same way
        // as with a reply.
        std::vector<Item> items = player().myItems;
        ++std::ranges::find(items, CRYSTALS, &Item::id)->amount;
        MergeItems(std::move(items));
        for (UIStuff* cost : costs) cost->Setup();
    }

    void AskQuantity(int id, int price) {
        // A price of 0 or less means that no cost is passed at all.
        const auto cost = price > 0 ? std::optional(Stuff(GOLD, price)) : std::nullopt;
        OpenByConfig("2_lobby_qualitySelection")
            ->get<UIQualitySelection>()
            ->Setup(
                Stuff(id, 1), cost, player().CountCanUseMaxTimes(GOLD, price), "2_lobby_gallery_howMany", "",
                [](int quantity) { Report("took " + std::to_string(quantity)); },
                [] { Report("took none"); });
    }

    std::string Fault() const override {
        // Fewer rows than items are accepted, more are not.
        return list->GetObjects().size() > player().myItems.size() ? "a row too many" : "";
    }

  private:
    static constexpr int GOLD = 10003, BOOKS = 10031, CRYSTALS = 10052;

    static ClientData& player() { return ClientData::instance(); }

    // Cards, equipment and items in turn.
    static std::vector<Stuff> Rewards() {
        const auto equipment = player().GetAssets(SerialDataInfo::Type::EQUIPMENT);
        std::vector<Stuff> all;
        // 65 turns give 22 cards, 22 pieces of equipment and 21 items. Turn 3 takes myCards[2],
        // turn 4 equipment[1] and turn 5 the item at 1. The sample player must therefore have
        // cards for 1 to 22 and equipment for 0 to 21. Items start over when they run out, but
        // there must be at least one.
        for (size_t i = 0; i < 65; ++i) {
            const Item& item = player().myItems[i / 3 % player().myItems.size()];
            const Asset& asset = i % 3 == 0 ? *player().myCards[i / 3 + 1] : *equipment[i / 3];
            all.push_back(i % 3 == 2 ? Stuff(item.id, item.amount) : Stuff(asset.id, 1, asset.rare, 0, 0, 0));
        }
        return all;
    }

    std::vector<engine::Ref<UIStuff>> costs;
    engine::Ref<UIChangeQuality> stepper;
    engine::Ref<PreviewRewardList> rewards;
    engine::Ref<BaseScrollView> list;

    FIELDS(ItemsPage, PlayerPage, costs, stepper, rewards, list)
    ACTIONS(AddOne, AskQuantity)
};
