/*
 * Connects the card screens to the hooks through which cards, teams, the lobby and the details UI
 * ask for them. A request finds its screen, fills it with data, sets what happens on closing and
 * only then opens it. CharaProfile shows owned and ranked cards, CharaProfileLibrary the
 * library's. A library screen may still be open for someone else, so that visitor's closing
 * callback runs before the new data goes in.
 */
#include "game/profile/StartProfile.h"

#include "game/cards/CardHooks.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/records/Card.h"
#include "game/profile/card/CharaProfile.h"
#include "game/profile/library/CharaProfileLibrary.h"
#include "game/shell/CommandData.h"
#include "game/shell/CommandType.h"
#include "game/teams/TeamHooks.h"
#include "game/ui/UIHooks.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

// Returns null if there is no screen. The closeCB is then neither stored nor run, so a caller must
// not wait for it.
CharaProfile* OpenOwnCard(const TeamHooks::Profile& wanted) {
    CharaProfile* profile =
        wanted.isMemoryCard ? CharaProfile::GetMemoryCardProfileUI() : CharaProfile::GetCharaProfileUI();
    if (!profile) return nullptr;
    profile->InitialData(wanted.assetID, wanted.assetList, false);
    profile->isPreparingBattle = wanted.isPreparingBattle;
    profile->closeCB = wanted.closeCB;
    profile->Open();
    return profile;
}

engine::Object* OpenRankedCard(const std::string& assetID, const CharaProfile::AssetIDs& assetIDs) {
    CharaProfile* profile = CharaProfile::GetCharaProfileUI();
    if (!profile) return nullptr;
    profile->InitialData(assetID, assetIDs, true);
    // Looks up the lobby when the card closes instead of capturing it on opening, so a lobby that
    // is gone by then is simply skipped.
    profile->closeCB = [] {
        LobbyMode* lobby = LobbyMode::instance();
        if (!lobby) return;
        lobby->SwitchLobbyUI(false);
        lobby->SetLobbySpineActive(false);
    };
    profile->Open();
    return profile->object();
}

// Whoever has opened the one that is open still waits for its end.
void EndFormerVisit(CharaProfileLibrary& profile) {
    // Empties closeCB before running it, so the callback runs once for its visit and may set a new
    // one without having it wiped.
    if (profile.isActive()) std::exchange(profile.closeCB, {})();
}

void OpenFromLibrary(bool isMemoryCard, int cardID, const std::vector<int>& idList, bool isEnemy) {
    CharaProfileLibrary* profile = isMemoryCard ? CharaProfileLibrary::GetMemoryCardProfileLibraryUI()
                                                : CharaProfileLibrary::GetCharaProfileLibraryUI();
    if (!profile) return;
    // Has to precede the new closeCB below, or the former opener would never hear that its visit
    // is over.
    EndFormerVisit(*profile);
    profile->InitialData(cardID, idList, isEnemy, true);
    profile->closeCB = nullptr;
    profile->Open();
}

void ShowLibraryCard(engine::Object& screen, const LobbyHooks::Profile::Preview& preview,
                     engine::Handler<> opened, engine::Handler<> closeCB) {
    auto* profile = screen.get<CharaProfileLibrary>();
    if (!profile) return;
    EndFormerVisit(*profile);
    // Runs only once the screen is known to have the component and the former visitor has been
    // told, but before the new card is filled in.
    opened();
    profile->InitialData(preview.id, preview.idList, false, false);
    profile->closeCB = std::move(closeCB);
    profile->Open();
}

void ShowCardOfTile(engine::Object& screen, int cardID, engine::Handler<> updateCB) {
    ShowLibraryCard(screen, {.id = cardID, .idList = {}}, {}, {});
    // Looks up the component again because ShowLibraryCard returns nothing and may have given up
    // without one. The callback is handed over after the screen has opened.
    if (auto* profile = screen.get<CharaProfileLibrary>()) profile->GetCallBack(std::move(updateCB));
}

// A command may name only the kind of card.
void PresetProfile(CharaProfile& profile, const CommandData& command) {
    // Takes the first owned card whose id is param1; the player may own several of that kind.
    const std::shared_ptr<Card> ofKind =
        LookUp::first(ClientData::instance().myCards, &Card::id, command.param1);
    // An asset id in strParam1 wins. If it is empty and param1 is 12, the first owned card with id
    // 12 is shown; if none is owned, the empty id is passed on.
    profile.InitialData(command.strParam1.empty() && ofKind ? ofKind->assetID : command.strParam1, {}, false);
    profile.closeCB = nullptr;
}

}  // namespace

// Must run before other code uses these hooks or the CARD_PROFILE command.
void StartProfile() {
    cardHooks.OpenProfile = [](bool isMemoryCard, const std::string& assetID, const auto& cardList,
                               engine::Handler<> closeCB) {
        OpenOwnCard({.assetID = assetID,
                     .assetList = cardList,
                     .isMemoryCard = isMemoryCard,
                     .closeCB = std::move(closeCB)});
    };
    cardHooks.OpenLibraryProfile = OpenFromLibrary;
    teamHooks.OpenProfile = [](const TeamHooks::Profile& wanted) {
        // Passes on the null of OpenOwnCard, so the team side can tell that no screen opened.
        const CharaProfile* profile = OpenOwnCard(wanted);
        return profile ? profile->object() : nullptr;
    };
    uiHooks.details.ShowCard = ShowCardOfTile;
    uiHooks.details.OpenRankedCard = OpenRankedCard;
    lobbyHooks.profile.ShowLibraryCard = ShowLibraryCard;
    lobbyHooks.profile.WatchStory = [](const std::string& assetID, const auto& cardList,
                                       engine::Handler<> closeCB) {
        CharaProfile* profile =
            OpenOwnCard({.assetID = assetID, .assetList = cardList, .closeCB = std::move(closeCB)});
        // Comes after Open, so the story starts from a profile that is already filled and open.
        if (profile) profile->WatchStory();
        // False tells the caller that closeCB was not taken over.
        return profile != nullptr;
    };
    // PresetProfile only fills the screen and doesn't open it, unlike the hooks above.
    CommandManager::AddPreset<CharaProfile>(CommandType::CARD_PROFILE, PresetProfile);
}
