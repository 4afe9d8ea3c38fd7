/*
 * Chooses which character greets the player on enabling, then hands the choice to the
 * NavigatorController. It sums the bonds of the owned base characters, keeps the enter_rune lines
 * that belong to them, narrows these down with LinesForBond and draws one at random. If no line is
 * left, the guide is hidden.
 */
#include "game/cards/figures/RuneRootNavigatorController.h"

#include <set>

#include "engine/base/Random.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

Rows<CharLinesInformation> RuneRootNavigatorController::LinesForBond(Rows<CharLinesInformation> lines,
                                                                     int64_t bond) {
    int level = -1;
    for (const auto& line : lines)
        if (line->param1 > level && bond >= level) level = line->param1;
    std::erase_if(lines, [&](const auto& line) { return line->param1 != level; });
    return lines;
}

void RuneRootNavigatorController::enabled() {
    if (!navigator) return;
    int64_t bond = 0;
    std::set<int> owned;
    for (const int id : CharBaseData::BaseCharIDList()) {
        const auto card = LookUp::first(ClientData::instance().myCards, &Card::id, id);
        // A character the player doesn't have adds no bond, and its lines are dropped below.
        if (!card) continue;
        bond += card->GetAttribute(AttributeKey::Card::kizuna);
        owned.insert(id);
    }
    Rows<CharLinesInformation> lines = CharLinesData::GetDataInfo(VoiceLineType::enter_rune);
    std::erase_if(lines, [&](const auto& line) { return !owned.contains(line->id); });
    lines = LinesForBond(std::move(lines), bond);
    if (lines.empty()) return navigator->object()->setActive(false);

    // Character and line type are set before the activation, because the guide's enabled() starts
    // its set-up with that character. PlayCV comes last and waits if the set-up is still running.
    navigator->SetCharLinesID(lines[engine::generalRandom().range(0, static_cast<int>(lines.size()))]->id);
    navigator->cvType = VoiceLineType::enter_rune;
    navigator->object()->setActive(true);
    navigator->PlayCV();
}
