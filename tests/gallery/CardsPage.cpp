/*
 * Shows the card widget in a row of fixed samples and in a scroll list that is filled from the
 * player's cards, items or equipment. A new tab goes through ShowTab, which sets up the sort bar
 * for that kind of thing and then fills the list; a change in the sort bar goes straight to
 * FillList. Both read the active tab and the sort bar anew, so neither has to be passed on. The
 * choice of tags is apart from this: the dialog hands its result back to chosenTags, from which
 * the names are drawn.
 */
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/cards/UITag.h"
#include "game/ui/cards/UITagSelectPanel.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"
#include "tests/gallery/PlayerPage.h"

// The card widget in all its kinds, and a list of them with tabs, a sort bar and a choice of tags.
class CardsPage : public PlayerPage {
  public:
    void created() override {
        PlayerPage::created();
        ShowSamples();
        ShowTags();
        tabs->Initialize("gallery", {"companions", "memories", "monsters", "equipment", "items"}, true,
                         {this, &CardsPage::ShowTab});
        // The tabs call back on changes, not for the tab they start with, so the first filling is
        // asked for here. It reads activeTab and therefore has to follow Initialize.
        ShowTab();
    }

    // Leaving the page ends open dialogs; the sort dialog is cancelled, so a half-made choice is
    // not stored.
    void disabled() override {
        for (UISortNFilter* dialog : engine::findAll<UISortNFilter>()) dialog->Cancel();
        for (UITagSelectPanel* dialog : engine::findAll<UITagSelectPanel>()) dialog->Close();
    }

    void ChooseTags() {
        const auto closed = [this](const std::vector<int>& chosen, bool isCancelled) {
            Report(isCancelled ? "tags cancelled" : "tags chosen");
            // Taken over after a cancel too, which relies on the dialog handing back the tags it
            // was given.
            chosenTags = chosen;
            ShowTags();
        };
        OpenByConfig("2_lobby_TagSelect")
            ->get<UITagSelectPanel>()
            ->Setup(TagData::GetTagIDByUsage(TagUsage::UserProfile), chosenTags, {this, closed},
                    "What are you like?", 3);
    }

    bool IsBusy() const override { return list->refreshing; }
    // An empty text means no fault. The bound is the number of cards of both kinds, and it is
    // applied on every tab, so the player's items and equipment must not outnumber the cards
    // either.
    std::string Fault() const override {
        return list->GetObjects().size() > ClientData::instance().myCards.size() ? "a row too many" : "";
    }

  private:
    UITemplateCard* Sample(const char* name) const { return samples->child(name)->get<UITemplateCard>(); }

    void ShowSamples() {
        portrait->Setup(0, std::string("1002"), Clicked);
        // Has to follow Setup, which sets the stars from the card itself.
        portrait->SetRareStar(3, 5, 6);  // no card of the world grows that far

        Stuff glimmers(31005, 20);
        // The reward is counted under one id but stands for the card named by originID.
        glimmers.originID = 21005;
        Sample("Owned")->Setup(0, ClientData::instance().myCards.front(), Clicked);
        Sample("Not owned")->Setup(0, Stuff(21008, 1), Clicked);
        Sample("Item")->Setup(0, Stuff(10032, 12), Clicked);
        Sample("Equipment")->Setup(0, Stuff(40004, 1), Clicked);
        Sample("Qualification")->Setup(0, Stuff(50002, 2880), Clicked);
        Sample("Reward")->Setup(0, glimmers, Clicked);
    }

    void ShowTags() { tags->Setup(TagData::GetVisibleDataInfos(chosenTags)); }

    // Equipment is the last branch, so a key not named here would get its display type. The sort
    // bar must be ready before FillList, which reads its sort type and row order.
    void ShowTab() {
        const std::string& tab = tabs->activeTab;
        const char* displayType = tab == "companions" ? DisplayTypeData::CARD
                                  : tab == "memories" ? DisplayTypeData::MEMORY_CARD
                                  : tab == "items"    ? DisplayTypeData::ITEM
                                                      : DisplayTypeData::EQUIP_ISEQUIPMENT;
        sortBar->Initialize(displayType, {this, &CardsPage::FillList});
        FillList();
    }

    void FillList() {
        const ClientData& player = ClientData::instance();
        const std::string& tab = tabs->activeTab;
        Report(tab + " by " + sortBar->sortType);
        if (tab == "items") return Fill(player.myItems);
        if (tab == "equipment") return Fill(player.GetAssets(SerialDataInfo::Type::EQUIPMENT));
        // Companions and memories share one list and differ by cardType: "memories" picks 1,
        // otherwise 0 is picked.
        const int cardType = tab == "memories" ? 1 : 0;
        Fill(LookUp::all(player.myCards, [&](const auto& card) { return card->cardType == cardType; }));
    }

    template <class Thing>
    void Fill(const std::vector<Thing>& things) {
        const auto setup = [](int index, const Thing& thing, BaseScrollViewObject* row, bool& res) {
            // Items lie in their list by value and are passed by address; cards and equipment are
            // shared pointers already and go on as they are.
            const auto shown = [&] {
                if constexpr (std::same_as<Thing, Item>)
                    return &thing;
                else
                    return thing;
            };
            // A row counts as filled only if Setup knew the thing and left the row active.
            res = static_cast<UITemplateCard*>(row)->Setup(index, shown(), Clicked) &&
                  row->object()->isActive();
        };
        // The order is set before the list starts, so the rows are laid out by it from the
        // beginning.
        list->SetSort(sortBar->RowOrder());
        CoRoutineHub::GetInstance()->start(list->ShowList(things, setup, {}, ScrollTarget::Start));
    }

    static void Clicked(UITemplateCard* card, std::shared_ptr<Asset>) { Report(card->info->GetName()); }

    engine::Ref<UITemplateCard> portrait;
    engine::Ref<engine::Object> samples;
    engine::Ref<UITab> tabs;
    engine::Ref<UISortNFilterHint> sortBar;
    engine::Ref<BaseScrollView> list;
    engine::Ref<UITag> tags;
    std::vector<int> chosenTags{2, 3};

    FIELDS(CardsPage, PlayerPage, portrait, samples, tabs, sortBar, list, tags)
    ACTIONS(ChooseTags)
};
