/*
 * Starts a player with ample materials, walks through the backpack by touches and compares the
 * client's data with the server's. A test begins with startWith or startInHub, opens a tab, and
 * only then asks for tiles or a detail, because both search what is on the screen. Pieces are
 * followed by asset id, which stays valid while lists are rebuilt and data is replaced.
 */
#pragma once

#include "game/masterdata/records/AttributeKey.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/UILoading.h"
#include "tests/stage/StageTest.h"

// A player with materials for everything, and the way to each piece.
class BackpackTest : public StageTest {
  public:
    static constexpr int gold = 10003, ore = 10051, crystal = 10052, prism = 10054, splinter = 10062;
    static constexpr int bow = 40002, daybreak = 40004, shield = 40103, sunRune = 40201;

    void startWith(std::vector<Stuff> things, glm::ivec2 screen = upright, const std::string& language = "") {
        // Known starting amounts that tests count from: 300 ore is 299 after one refinement.
        things.insert(things.end(), {{gold, 500'000}, {ore, 300}, {crystal, 100}, {prism, 100}});
        startInHub({.things = things}, screen, language);
    }

    void openTab(const std::string& tab) {
        // The tabs exist only inside the backpack, so this works from the hub and from another tab
        // alike.
        if (!game->find("Tabs/" + tab)) game->tap("Features/Backpack");
        game->tap("Tabs/" + tab);
        game->settle();
    }

    // Of a kind, in the list in front.
    std::vector<UITemplateCard*> tiles(int id, const std::string& screen = "") {
        std::vector<UITemplateCard*> found;
        for (UITemplateCard* tile : engine::findAll<UITemplateCard>())
            if (tile->id == id && tile->object()->parent()->name == "Cells" &&
                tile->object()->path().find(screen) != std::string::npos)
                found.push_back(tile);
        // Sorted by place in the list, so at(0) is its first tile in whatever order the search
        // found them.
        std::ranges::sort(found, {}, &UITemplateCard::index);
        return found;
    }

    // Answers with its asset id.
    std::string openDetail(int id) {
        UITemplateCard* tile = tiles(id).at(0);
        game->press(*tile->object());
        game->tap("Summary/Details");
        game->settle();
        return tile->thisAsset->assetID;
    }

    void confirm(bool asksAgain) {
        game->tap("Window/Foot/OK");
        if (asksAgain) game->answer("Yes");
        game->settle();
    }

    // Null once the piece is sold or used up. The returned pointer keeps its asset alive even if
    // the player's data drops it.
    static std::shared_ptr<Asset> piece(const std::string& assetID) {
        const auto* owned = ClientData::instance().myAssets.get(assetID);
        return owned ? *owned : nullptr;
    }
    static int held(int id) { return ClientData::instance().GetAmount(id); }

    void expectAsOnTheServer() {
        EXPECT_EQ(engine::writeJson(ClientData::instance().myAssets),
                  engine::writeJson(serversPlayer().asset));
        for (const Item& item : serversPlayer().item)
            EXPECT_EQ(ClientData::instance().GetItemAmount(item.id), item.amount);
        EXPECT_EQ(UILoading::Counter(), 0);
    }
};
