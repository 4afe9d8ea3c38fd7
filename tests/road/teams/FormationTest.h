/*
 * Lets a test drive the formation screen by taps and compare what it shows with what the server
 * has stored. Both sides are brought to one form, a list of card numbers by slot: the tiles are
 * read directly, while a saved team's asset IDs are translated first. Taps and picks wait until
 * the screen has finished updating, so an expectation may follow them at once.
 */
#pragma once

#include "game/cards/selector/CardSelector.h"
#include "game/cards/tiles/UICard.h"
#include "game/quests/selector/QuestSelector.h"
#include "game/teams/UITeamForNormal.h"
#include "game/teams/rules/OwnedCards.h"
#include "tests/stage/StageTest.h"

// A player's way with the formation screen.
class FormationTest : public StageTest {
  public:
    using CardIDs = std::vector<int>;  // by slot; 0 for an empty one

    // From the front of a battle to its back
    static constexpr int bram = 21001, saffi = 21002, koa = 21006, juniper = 21005, tavi = 21004,
                         nerine = 21003;
    static constexpr int picnic = 22001, stargazing = 22002;

    static UITeamForNormal& formation() {
        return *engine::Ref<UITeamForNormal>(UITeamForNormal::GetActiveUITeam());
    }

    // An empty asset ID gives 0, so {"", assetOf(picnic)} becomes {0, 22001}. The others must be
    // found by OwnedCards::Find, as the id is read at once.
    static CardIDs cardsOf(const std::vector<std::string>& assetIDs) {
        CardIDs cardIDs;
        for (const std::string& assetID : assetIDs)
            cardIDs.push_back(assetID.empty() ? 0 : OwnedCards::Find(assetID)->id);
        return cardIDs;
    }

    static std::string assetOf(int cardID) {
        return (*std::ranges::find(ClientData::instance().myCards, cardID, &Card::id))->assetID;
    }

    // Reads only the tiles on the screen, which can be fewer than the team's members: four out of
    // twelve, for instance.
    static CardIDs shownMembers() {
        CardIDs cardIDs;
        for (const UIMember* slot : formation().targetMembers())
            cardIDs.push_back(slot->myCard ? slot->myCard->id : 0);
        return cardIDs;
    }

    // Looks into the server's player, not the client's copy, so it tells what a save has brought
    // there. If no team matches, a default Team comes back.
    Team savedTeam(const std::string& type = "normal", int id = 0) const {
        for (const Team& team : serversPlayer().team)
            if (team.GetTeamType() == type && team.id == id) return team;
        return {};
    }

    // Refused, lost, unreadable, and answered with a reply that lacks what was asked for.
    static std::vector<Fault> faultsAt(const std::string& command) {
        return {{.at = command, .kind = Kind::Refusal, .text = "No.", .number = -1},
                {.at = command, .kind = Kind::Close, .times = 9},
                {.at = command, .kind = Kind::Reply, .text = "{"},
                {.at = command, .kind = Kind::Refusal, .number = 0}};
    }

    // Having no active screen counts as rest too, because a tap such as Head/Back may have closed
    // it.
    void rest() {
        game->settle();
        game->await("the slots", [] {
            const UITeam* shown = UITeamForNormal::GetActiveUITeam();
            return !shown || !shown->isUpdatingTeamUI;
        });
    }

    void tap(const std::string& name) {
        game->tap(name);
        rest();
    }

    // In the card selector.
    void pick(int cardID) {
        // Leaves the loop right after the press, since the tiles in this list need not outlive it.
        for (UICard* tile :
             engine::Ref<CardSelector>(engine::findFirst<CardSelector>())->object()->getAllBelow<UICard>()) {
            if (tile->id != cardID) continue;
            game->press(*tile->object());
            return rest();
        }
        FAIL() << "the selector does not offer " << cardID;
    }

    // As other screens do; `entered` counts how often it would go into the quest.
    void prepare(int areaID, int questID) {
        QuestSelector::ForceIntoQuest(areaID, questID, [this] { ++entered; });
        rest();
    }

    int entered = 0;
};
