/*
 * Gives tests a player with an empty account on top of the sample tables. Tests add cards with
 * own() and finished quests with pass(), both written straight into the shared ClientData, which
 * is reset before and after.
 */
#pragma once

#include "engine/scene/Runtime.h"
#include "game/masterdata/cards/CardData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/StartUserData.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/stage/SampleWorld.h"

// The sample world's tables and a player who has nothing yet, without any screen.
struct SamplePlayer {
    SamplePlayer() {
        StartUserData();
        ClientData::Reset();
        data().myProfile = std::make_shared<UserInfo>();
    }
    ~SamplePlayer() { ClientData::Reset(); }

    static ClientData& data() { return ClientData::instance(); }

    // The ID must be in the card table, since rare and cardType are read from its row.
    static std::shared_ptr<Card> own(const std::string& assetID, int cardID) {
        const Row<CardInformation> info = CardData::GetDataInfo(cardID);
        return data().myCards.emplace_back(
            std::make_shared<Card>(assetID, cardID, info->rare, 0, 0, info->cardType));
    }

    static void pass(int areaID, std::initializer_list<int> questIDs) {
        for (const int questID : questIDs)
            data().myQuestProgress[std::to_string(areaID)][std::to_string(questID)] = {0};
    }

    // These exist before the constructor body runs and outlive the destructor body, so both resets
    // find them in place.
    DataFolder folder;
    engine::Runtime runtime;
    SampleWorld world;
};
