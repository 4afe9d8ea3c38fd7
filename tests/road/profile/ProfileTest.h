/*
 * Prepares tests that stand in front of a card's profile, with helpers that press buttons by name,
 * wait for the screen and read the same card from the client or the server. Actions go through the
 * screen and end in rest(), so a check after them sees a settled state. A test calls startInHub()
 * first, then open(), and then works on the pages.
 */
#pragma once

#include "game/cards/tiles/UICard.h"
#include "game/lobby/LobbyMode.h"
#include "game/profile/card/CharaProfile.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/LookUp.h"
#include "tests/stage/StageTest.h"

// A player in front of a card's profile.
class ProfileTest : public StageTest {
  protected:
    static constexpr int LUMI = 20002, BRAM = 21001, SAFFI = 21002, PICNIC = 22001, GEMS = 10000, PIE = 10040;

    static std::shared_ptr<Card> own(int id) {
        return LookUp::first(ClientData::instance().myCards, &Card::id, id);
    }
    // A copy of the card as the server has it at this moment, so ask again after each step.
    Card serversCard(int id) const { return *LookUp::first(serversPlayer().card, &Card::id, id); }
    static int amount(int id) { return ClientData::instance().GetAmount(id); }
    static CharaProfile* profile() { return engine::findFirst<CharaProfile>(); }

    void rest() {
        game->settle();
        game->wait(0.4);
    }
    void tap(const std::string& button) {
        game->tap(button);
        rest();
    }
    // OK of a cost dialog, and of its second question.
    void confirm() {
        game->tap("Window/Foot/OK");
        game->answer("Yes");
        rest();
    }
    engine::Object& tileOf(int id) {
        // Several tiles may show the same card; the one that can be pressed now is taken.
        for (UITemplateCard* tile : engine::findAll<UITemplateCard>())
            if (tile->id == id && game->canPress(*tile->object())) return *tile->object();
        throw std::runtime_error("no tile shows " + std::to_string(id));
    }
    void tapTile(int id) {
        game->press(tileOf(id));
        rest();
    }
    void open(int id) {
        CharaProfile::AssetIDs all;
        // The neighbours are BRAM and SAFFI, whichever card is opened.
        for (const int kind : {BRAM, SAFFI}) all.push_back(own(kind)->assetID);
        cardHooks.OpenProfile(own(id)->cardType != 0, own(id)->assetID, all, {});
        rest();
    }
    void openGifts(int id) {
        open(id);
        tap("ShowBond");
        tap("ShowGifts");
    }
    void give(int itemID, bool asManyAsFit) {
        // Each row has its own button, so the row is found by the item first.
        for (UITemplateCard* row : game->get("Presents").getAllBelow<UITemplateCard>())
            if (row->id == itemID) game->press(*row->object()->child("Present"));
        rest();
        if (asManyAsFit) tap("Body/Stepper/Most");
        tap("Window/Foot/OK");
    }
};
