/*
 * Sets up the world that the card tests share and offers short ways to change the player and to
 * open screens. The constructor loads the sample world before it fills the player, and the rows
 * and cards that tests ask for afterwards rely on that. The player is a global object, so the
 * destructor resets it, after checking that the stage met no errors. Screens are usually taken
 * hidden, set up, and then shown, which also lets time pass.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/scene/Object.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/UIHooks.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

// The sample world without a server, and a player of level 12 who owns what a test gives.
class CardsTest : public testing::Test {
  protected:
    static constexpr int MAIN = 20002, BRAM = 21001, SAFFI = 21002, JUNIPER = 21005, KOA = 21006,
                         ROOK = 21008;
    static constexpr int GOLD = 10003;

    CardsTest() {
        stage.loadWorld();
        player().myProfile = std::make_shared<UserInfo>();
        player().myProfile->name = "Lumi";
        // The total of 11 full levels is the first point of level 12.
        player().myProfile->experience = ExpCurveData::GetTotalExpByLevel(11, 1);
    }
    ~CardsTest() override {
        EXPECT_THAT(stage.errors, testing::IsEmpty());
        ClientData::Reset();
    }

    static ClientData& player() { return ClientData::instance(); }
    static Row<CardInformation> row(int id) { return CardData::GetDataInfo(id); }
    // Rows are shared by the whole world; a test that wants a different one changes a copy.
    static std::shared_ptr<CardInformation> copyOfRow(int id) {
        return std::make_shared<CardInformation>(*row(id));
    }

    static std::shared_ptr<Card> own(int id, const std::string& assetID, int experience = 0) {
        // Only appends, so the order of calls is the order of owning.
        return player().myCards.emplace_back(
            std::make_shared<Card>(assetID, id, row(id)->rare, 0, experience, row(id)->cardType));
    }
    // Replaces the whole stock and does not add to it.
    static void hold(std::vector<Item> items) { player().myItems = std::move(items); }

    template <class T>
    T* open(const std::string& address) {
        return stage.openTemplate(address)->get<T>();
    }
    // As the lobby hands out a screen: not yet shown.
    template <class T>
    T* hidden(const std::string& address) {
        T* screen = open<T>(address);
        screen->object()->setActive(false);
        return screen;
    }
    void show(const engine::Component* screen) {
        screen->object()->setActive(true);
        stage.wait(0.4);
    }
    void run(engine::Routine<> routine) {
        // The routine gets five frames; a longer one would still be running on return.
        CoRoutineHub::GetInstance()->start(std::move(routine));
        stage.step(5);
    }

    GameStage stage;
};
