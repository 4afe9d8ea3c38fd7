/*
 * Provides the fixture for lobby tests: it loads the sample world, gives the player an empty
 * profile, and offers helpers to add progress, cards and widgets. Player data lives in a global
 * singleton, so the destructor clears it before the next test.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/assets/Template.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

// The sample world's tables, and a player whom the test makes by hand.
class LobbyRulesTest : public testing::Test {
  public:
    static constexpr int MAIN_STORY = 90000;

    LobbyRulesTest() {
        stage.loadWorld();
        data().myProfile = std::make_shared<UserInfo>();
    }
    ~LobbyRulesTest() override {
        BattleDataCache::ClearLastCache();
        ClientData::Reset();
    }

    static ClientData& data() { return ClientData::instance(); }

    // Progress is rebuilt from nothing and follows table order up to the first playable quest
    // beyond lastQuest. Scenes never stop it: after quest 4, a scene numbered 5 would also be
    // passed.
    static void passMainStory(int lastQuest) {
        data().myQuestProgress.clear();
        for (const auto& quest : BattleMapData::GetDataInfos(MAIN_STORY)) {
            const bool isScene = quest->displayRule == DisplayRule::FORCE_DISABLE;
            if (!isScene && quest->questID > lastQuest) return;
            data().myQuestProgress[std::to_string(MAIN_STORY)][std::to_string(quest->questID)] = {0};
        }
    }
    static void own(int cardID) {
        // Tests refer to the card by this derived id, such as "card21002".
        data().myCards.push_back(std::make_shared<Card>("card" + std::to_string(cardID), cardID, 1, 0, 0));
    }
    template <class T>
    static std::shared_ptr<T> read(const std::string& json) {
        const auto value = std::make_shared<T>();
        EXPECT_EQ(engine::readJson(json, *value).message, "");
        return value;
    }
    engine::Object* show(const std::string& text) {
        return stage.show(engine::Template(text, "test").root());
    }

    GameStage stage;
};
