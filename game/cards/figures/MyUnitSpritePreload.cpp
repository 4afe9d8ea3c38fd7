// Hidden figures that keep the skeletons of the player's teams in memory.
#include "game/cards/figures/MyUnitSprite.h"

#include <set>

#include "engine/motion/skeleton/Skeleton.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/cards/CardData.h"
#include "game/userdata/ClientData.h"

// Builds one inactive object for each distinct battle skeleton of the requested cards, all under a
// root that outlives scene loads. PreloadBtChar_team turns the members of the player's teams into
// card ids and hands them to PreloadBtChar, which fills the map preloadBtChar;
// DestroyPreloadBtChar destroys the root and empties that map. Cards that share a bundle and an
// asset share one entry, and an entry that is already filled is not loaded again.
void MyUnitSprite::PreloadBtChar(const std::vector<int>& cardIDs) {
    if (!preloadRoot) {
        preloadRoot = engine::createObject("Preload Battle Char");
        preloadRoot->surviveLoads();
    }
    const auto isLeftOut = [&](const CardInformation& row) {
        return std::ranges::count(cardIDs, row.id) == 0;
    };
    for (const Row<CardInformation>& row : CardData::GetPlayerCardDatas(isLeftOut)) {
        const std::string asset = CardData::GetSpineAssetName_battle(row.get(), OrPlayer(nullptr).get());
        const std::string key = row->btSpineBundle + "#" + asset;
        // A reference into the map: a new key gets an empty entry here, and the assignment at the
        // end of the loop fills it.
        engine::Ref<engine::Skeleton>& figure = preloadBtChar[key];
        if (figure) continue;
        engine::Object* holder = engine::createObject(key, preloadRoot);
        holder->setActive(false);
        figure = engine::addSkeleton(*holder, FileManager::LoadSpineAsset(row->btSpineBundle, asset));
    }
}

void MyUnitSprite::PreloadBtChar_team() {
    const ClientData& data = ClientData::instance();
    // A set, because the same card may stand in several teams.
    std::set<std::string> members;
    for (const auto& team : data.myTeams) members.insert(team->member.begin(), team->member.end());
    std::vector<int> cardIDs;
    for (const auto& card : data.myCards)
        if (members.contains(card->assetID)) cardIDs.push_back(card->id);
    PreloadBtChar(cardIDs);
}

void MyUnitSprite::DestroyPreloadBtChar() {
    if (preloadRoot) preloadRoot->destroy();
    preloadBtChar.clear();
}
