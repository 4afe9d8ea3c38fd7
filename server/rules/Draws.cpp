/*
 * Looks up gachas and draws from their prizes by weight, one at a time or for a whole pile of
 * boxes.
 */
#include "server/rules/Draws.h"

#include "server/game/WorldFiles.h"
#include "server/rules/Owning.h"

namespace server {

const std::vector<Gacha>& allGachas() {
    static const auto gachas = readWorldFile<std::vector<Gacha>>("Gachas.json");
    return gachas;
}

const Gacha& findGacha(int id) {
    const auto found = std::ranges::find(allGachas(), id, &Gacha::id);
    require(found != allGachas().end(), "server_unknownThing");
    return *found;
}

Stuff drawFrom(const std::vector<Prize>& prizes) {
    return prizes[drawIndex(prizes)];
}

Stuff drawFrom(int gachaID) {
    return drawFrom(findGacha(gachaID).prizes);
}

bool isBox(const ItemInformation& item) {
    return item.usage == ItemUsageType::Lottery || item.usage == ItemUsageType::GachaBox;
}

std::vector<Stuff> openBoxes(Call& call, const ItemInformation& box, int count) {
    requireValid(isBox(box) && count > 0);
    pay(call, box.id, count);
    std::vector<Stuff> drawn;
    // param1 of a box names its gacha. Three boxes make three independent draws, which may repeat
    // a prize, and all of them are granted together.
    for (int i = 0; i < count; ++i) drawn.push_back(drawFrom(box.param1));
    return grant(call, drawn);
}

}  // namespace server
