// The conditions of victory and of the stars, as the player reads them.
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace {

// Time limits are stored in ticks, so a parameter of 1800 is shown as 30 seconds; the division
// drops any remainder.
constexpr int ticksPerSecond = 60;

int firstOf(const std::vector<int>& parameters) {
    return parameters.empty() ? 0 : parameters.front();
}

// An unknown id is logged and gives an empty row, which callers must test before they read the
// names.
Row<CardInformation> namedCard(int id, const char* warning) {
    Row<CardInformation> card = CardData::GetDataInfo(id);
    if (!card) engine::logWarning(warning + std::to_string(id));
    return card;
}

Row<CardInformation> cardOfStar(int id) {
    return namedCard(id, "Star condition specify card, invalid ID: ");
}

// The parameters are pairs of a card and the damage that it must deal.
std::string damageByCards(const std::string& format, const std::vector<int>& parameters) {
    std::vector<std::string> pieces;
    // Stepping by two with i + 1 in range leaves out a trailing card without a damage value. {7,
    // 500, 9, 800} gives two pieces, and a card that is not found is skipped without losing the
    // others.
    for (size_t i = 0; i + 1 < parameters.size(); i += 2)
        if (const auto card = cardOfStar(parameters[i]))
            pieces.push_back(engine::compose(format, card->GetTitle(), card->GetName(), parameters[i + 1]));
    return engine::join(pieces, Caption::Get("2_lobby_btSettle_starCon_5_add"));
}

}  // namespace

// The caption key ends in the number of the condition type, so renumbering the enum would pick
// other captions. An index out of range gives an empty text.
std::string BattleMapInformation::GetWinConditionInfo(int idx) const {
    if (idx < 0 || idx >= std::ssize(_winParam)) return "";
    const std::string key = "2_lobby_btSettle_winCon_" + std::to_string(static_cast<int>(winType[idx]));
    const int parameter = firstOf(_winParam[idx]);
    if (isAboutTime(winType[idx])) return Caption::Get(key, engine::Value(parameter / ticksPerSecond));
    // Apart from the timed conditions, only this one has a parameter to fill in: the card to be
    // defended.
    if (winType[idx] != WinCondition::DefendVIP) return Caption::Get(key);
    const auto card = namedCard(parameter, "Win condition specify card, invalid ID: ");
    return card ? Caption::Get(key, {card->GetTitle(), card->GetName()}) : "";
}

std::string BattleMapInformation::GetStarConditionInfo(int idx) const {
    const std::vector<int>* parameters = GetStarCondition(idx);
    if (!parameters) return "";
    const std::string caption =
        Caption::Get("2_lobby_btSettle_starCon_" + std::to_string(static_cast<int>(starType[idx])));
    // Types without a case of their own return the caption as it stands, so one whose caption has
    // placeholders needs a case here.
    switch (starType[idx]) {
        case StarCondition::HasSpecifyCard: {
            const auto card = cardOfStar(firstOf(*parameters));
            return card ? engine::compose(caption, card->GetTitle(), card->GetName()) : "";
        }
        case StarCondition::PassedInTurns:
            return engine::compose(caption, firstOf(*parameters));
        case StarCondition::SpecifyCardDamage:
            return damageByCards(caption, *parameters);
        default:
            return caption;
    }
}

// The pointer leads into this quest's own list and must not outlive it; null means that there is
// no such star.
const std::vector<int>* BattleMapInformation::GetStarCondition(int idx) const {
    return idx >= 0 && idx < std::ssize(_starParam) ? &_starParam[idx] : nullptr;
}
