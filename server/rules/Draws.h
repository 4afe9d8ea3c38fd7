// The draws of world/server/Gachas.json: those on offer, and those that boxes, merges and re-rolls name.
#pragma once

#include <functional>
#include <vector>

#include "game/masterdata/things/ItemData.h"
#include "game/net/apidata/GachaInfo.h"
#include "server/game/Call.h"

namespace server {

struct Prize : Stuff {
    int weight = 1;

    FIELDS(Prize, Stuff, weight)
};

struct Gacha : GachaInfo {
    bool isOnOffer = false;  // in the gacha scene
    std::string flag;        // set with the first draw, so that the tutorial never asks for a second one
    std::vector<Prize> prizes;
    std::vector<Prize> ensured;  // for the last draw of ten; empty: it is like the others

    FIELDS(Gacha, GachaInfo, isOnOffer, flag, prizes, ensured)
};

const std::vector<Gacha>& allGachas();
const Gacha& findGacha(int id);  // refuses an unknown one

// The place of an entry that is drawn by its weight.
template <class Entry, class Weight = int Prize::*>
size_t drawIndex(const std::vector<Entry>& entries, Weight weightOf = &Prize::weight) {
    int total = 0;
    for (const Entry& entry : entries) total += std::invoke(weightOf, entry);
    int lot = Call::random(0, total);
    size_t index = 0;
    while ((lot -= std::invoke(weightOf, entries.at(index))) >= 0) ++index;
    return index;
}

Stuff drawFrom(const std::vector<Prize>& prizes);
// A re-roll of builds draws a thing without an id: only its buildID or buildID_suffix tells.
Stuff drawFrom(int gachaID);

bool isBox(const ItemInformation& item);
// Takes the boxes and returns what came out of them, as it arrived.
std::vector<Stuff> openBoxes(Call& call, const ItemInformation& box, int count);

}  // namespace server
