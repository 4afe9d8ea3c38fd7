/*
 * Fills a team from the player's cards in two steps. OK ranks the cards by the chosen toggles,
 * takes members within the cost cap and hands them to the team screen; if there are memory cards
 * too, a second call hands over those. CardSelector::targetCardType tells the two steps apart and
 * has to be set before each SelectCardCB. AutoTeamExpand changes only how the members are ranked,
 * by adding an element.
 */
#include "game/teams/AutoTeam.h"

#include "game/cards/selector/CardSelector.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/teams/UITeam.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

// -- The screen --

void AutoTeam::created() {
    Choose(UIToggleBalance, {UIToggleAttack, UIToggleMagic});
}

void AutoTeam::Choose(const Toggle& chosen, std::initializer_list<Toggle> others) {
    for (const Toggle& other : others)
        if (other) other->setValue(false);
    if (chosen) chosen->setValue(true);
}

void AutoTeam::Open(int costMax) {
    teamCostMax = costMax;
    object()->setActive(true);
    UIViewFlow::PutUIToTheTop(object());
}

void AutoTeam::Close() {
    // The memory card step leaves this on MemoryCard, so closing puts it back.
    CardSelector::targetCardType = CardData::Type::Unit;
    object()->setActive(false);
}

void AutoTeam::OK() {
    if (!Team) return Close();
    const UITeam::AssetIDs members = AutoChoice::Take(GetListByCondition(), Team->memberMax, teamCostMax);
    const Cards memoryCards = UITeam::hasMemoryCard ? GetMemoryCardListByCondition() : Cards();

    CardSelector::targetCardType = CardData::Type::Unit;
    // Has to be set before SelectCardCB, which runs while the team is still half done. With either
    // list empty there is no second step, and the flag stays false.
    autoTeamNotYetComplete = !members.empty() && !memoryCards.empty();
    Team->SelectCardCB(members);
    // Reads the flag and clears it in one go, so the memory cards are handed over with it already
    // false.
    if (!std::exchange(autoTeamNotYetComplete, false)) return Close();
    // As many memory cards as members at most: four members take up to four.
    AutoSetMemoryCards(memoryCards, static_cast<int>(members.size()));
}

void AutoTeam::AutoSetMemoryCards(const Cards& memoryCardList, int limitedQuantity) {
    CardSelector::targetCardType = CardData::Type::MemoryCard;
    if (Team) Team->SelectCardCB(AutoChoice::Take(memoryCardList, limitedQuantity, memoryCardCostMax));
    Close();
}

// -- Ranking --

int AutoTeam::BaseSortRule(const AutoChoice::Ranked& x, const AutoChoice::Ranked& y) {
    return AutoChoice::Compare(x, y, priority);
}

AutoTeam::Cards AutoTeam::Rank(const Cards& cards) {
    using enum AutoChoice::Priority;
    // Magic wins over attack, and balance is what remains when neither is on. The value is static
    // and outlasts this call, as BaseSortRule reads it.
    priority = IsOn(UIToggleMagic) ? Magic : IsOn(UIToggleAttack) ? Attack : Balance;
    return AutoChoice::Rank(cards, [this](const auto& x, const auto& y) { return SortRule(x, y); });
}

AutoTeam::Cards AutoTeam::WithoutBaseCharacters(Cards cards) {
    // Works on its own copy, so the player's card list stays whole.
    std::erase_if(cards, [](const auto& card) { return CharBaseData::IsBaseChar(card->id); });
    return cards;
}

AutoTeam::Cards AutoTeam::GetListByCondition() {
    return AutoChoice::Prefer(Rank(WithoutBaseCharacters(ClientData::instance().myCards)), teamCostMax);
}

AutoTeam::Cards AutoTeam::GetMemoryCardListByCondition() {
    return AutoChoice::Prefer(Rank(OwnedCards::OfType(CardData::Type::MemoryCard)), teamCostMax);
}

// -- With an element --

void AutoTeamExpand::created() {
    AutoTeam::created();
    Choose(UIToggleNoElement, {UIToggleSun, UIToggleMoon, UIToggleStar, UIToggleEarth});
}

AutoTeam::Cards AutoTeamExpand::GetListByCondition() {
    // UIToggleNoElement isn't asked: with the other four off, any element will do.
    const int elem = IsOn(UIToggleEarth)  ? 3
                     : IsOn(UIToggleStar) ? 2
                     : IsOn(UIToggleMoon) ? 1
                     : IsOn(UIToggleSun)  ? 0
                                          : AutoChoice::ANY_ELEMENT;
    return GetListByCondition(elem, teamCostMax);
}

AutoTeam::Cards AutoTeamExpand::GetListByCondition(int elem, int costMax) {
    return AutoChoice::Prefer(Rank(WithoutBaseCharacters(OwnedCards::OfType(CardData::Type::Unit))), costMax,
                              elem);
}

AutoTeam::Cards AutoTeamExpand::GetListAll() {
    return AutoChoice::Rank(ClientData::instance().myCards, BaseSortRule);
}
