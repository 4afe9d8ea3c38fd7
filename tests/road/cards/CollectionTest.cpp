// From the hub's character button to all that lies behind it.
#include "game/cards/dialogs/ItemConsumerForCardAwaken.h"
#include "game/cards/dialogs/ItemConsumerForCardExp.h"
#include "game/cards/library/UICardLibraryPanel.h"
#include "game/cards/lists/UICardPanel.h"
#include "game/cards/selector/CharacterSelector.h"
#include "game/cards/skins/SkinPanel.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/hints/Locker.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/LookUp.h"
#include "tests/stage/StageTest.h"

namespace {

// Each test runs once per language of the suite below. The parameter goes both to startInHub and
// into the picture names, so the two runs never write a snapshot of the same name.
class Collection : public StageTest, public testing::WithParamInterface<const char*> {
  protected:
    // Leaves what it opened in front: the caller presses back, or goes on from there.
    void visit(const std::string& button, const std::string& picture) {
        game->tap(button);
        game->settle();
        game->wait(0.6);
        game->snapshot(picture + "-" + GetParam());
    }
};

TEST_P(Collection, EveryListIsReachedByTouches) {
    startInHub(veteran(), upright, GetParam());
    visit("Navigation/Character", "characters");
    EXPECT_GE(UICardPanel::Instance->cardList.size(), 7u);
    EXPECT_EQ(game->get("Guide/Bubble/Body").get<engine::Widget>()->alpha(), 1);
    visit("ShowMemories", "memories");
    // The same panel instance now lists the memories, so its cardList was refilled and not added
    // to.
    EXPECT_EQ(UICardPanel::Instance->cardList.size(), 2u);

    visit("People", "people");
    EXPECT_TRUE(game->find("People/3/Badge/Dot")) << "Saffi is new";
    EXPECT_FALSE(game->find("People/3/Lock"));
    game->tap("People/9/Lock");
    game->step(3);
    // The hint is read from the very lock that was tapped, so the check holds in both languages.
    EXPECT_TRUE(game->shows(game->get("People/9/Lock").get<Locker>()->hintStr));
    EXPECT_FALSE(game->find("People/1/Lock"));
    auto& people = *engine::findFirst<CharacterSelector>();
    // Set before the choice below, because it makes that choice put the selector away; the
    // inactive selector is checked after the page has opened.
    people.closeAfterSelected = true;
    visit("People/3", "people-page");
    EXPECT_THAT(UIViewFlow::ShowInfoList(), testing::EndsWith("]")) << "the page is in front";
    EXPECT_FALSE(people.isActive());
    game->pressBack();
    game->awaitButton("ShowMemories");

    visit("Library", "library-cards");
    for (const char* view : {"Rewards", "Memories", "Finds"})
        visit(std::string("Cards/") + view, std::string("library-") + view);
    for (const char* section : {"Monsters", "Achievements", "Equipment"})
        visit(std::string("Sections/") + section, std::string("library-") + section);
    game->pressBack();
    visit("Training", "training");
    game->pressBack();
    // Back is pressed twice, for the training and for the character screen, with frames between
    // them so that the first has taken effect.
    game->step(2);
    game->pressBack();
    game->awaitButton("Navigation/Character");
    EXPECT_EQ(UILoading::Counter(), 0);
}

TEST_P(Collection, EveryDialogOpensByItsKey) {
    startInHub(veteran(), upright, GetParam());
    // Closes what it has pictured, so each call needs its dialog in front and leaves the way free
    // for the next one.
    const auto look = [&](const std::string& picture) {
        game->settle();
        game->wait(0.3);
        game->snapshot(picture + "-" + GetParam());
        game->pressBack();
    };
    const ClientData& player = ClientData::instance();
    const std::string saffi = LookUp::first(player.myCards, &Card::id, 21002)->assetID;
    const std::string piece = player.GetAssets(SerialDataInfo::Type::EQUIPMENT).front()->assetID;
    for (const std::string kind :
         {"", "_enhance", "_customize", "_limitbreak", "_rareUp", "_awaken", "_equip_limitbreak"}) {
        auto* dialog = LobbyMode::instance()->OpenUIByConfig<ItemConsumer>("2_lobby_itemConsume" + kind);
        // Only "_equip_limitbreak" begins with "_equip" and gets a piece of equipment; the other
        // six kinds, the empty one included, get the card.
        dialog->Setup(kind.starts_with("_equip") ? piece : saffi, {{10003, 5000}, {31002, 300}}, {}, {},
                      "Title", {R"({"hp":12000,"atk":900})", R"({"hp":13200,"atk":990})"},
                      {"1", "2", "3", "4"});
        // The cast is null for the other dialogs. The field is filled in before the dialog is
        // activated.
        if (auto* awakening = dynamic_cast<ItemConsumerForCardAwaken*>(dialog))
            awakening->cardQualify = "awaken";
        dialog->object()->setActive(true);
        look("costs" + kind);
    }
    ItemConsumerForCardExp::OpenItemConsume_CardExp(saffi, {});
    look("experience");
    SkinPanel::GetSkinPanelUI()->Setup(21002, 10110);
    look("looks");
    UICardLibraryPanel::GetLibrarySpecificUI()->SpecifyCharacterID(20102);
    look("library-of-one");
    game->tap("Choose");
    look("selector");
    // The hub's button can be reached again, so no dialog of the whole series stayed open.
    game->awaitButton("Navigation/Character");
}

INSTANTIATE_TEST_SUITE_P(Languages, Collection, testing::Values("en", "tw"));

}  // namespace
