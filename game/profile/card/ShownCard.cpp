/*
 * Sends changes of the shown card to the server and brings the profile up to date after the reply.
 * DoCardAction sends a step under the card's AssetID, and EnhanceCardCB builds the callback that
 * opens the result screen, refreshes the profile and runs the caller's next step. Asking gives
 * that callback its failure handling. UseItems goes another way, through the static UseItemCache.
 */
#include "game/profile/card/ShownCard.h"

#include <utility>

#include "game/cards/tiles/ProfileState.h"
#include "game/lobby/LobbyMode.h"
#include "game/net/Params.h"
#include "game/net/apidata/UseItemCache.h"
#include "game/net/apidata/UserDataResponse.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

const char* ActionWord(ShownCard::EnhanceType type) {
    using enum ShownCard::EnhanceType;
    switch (type) {
        case Skill:
            return "EnhanceSkill";
        case Equip:
            return "EnhanceEquipment";
        case Awaken:
            return "AwakenCard";
        case Rare:
            return "RareUp";
        default:
            return "LimitBreak";
    }
}

}  // namespace

bool ShownCard::CanGrow() const {
    return screen.isActive() && card && cardInfo && !card->assetID.empty() &&
           !ProfileState::isOtherPlayerData;
}

Request ShownCard::Asking(FailureDialog failure) {
    // Replaces any `ok` the caller has set: confirming the failure closes the profile, if it is
    // still active.
    failure.ok = {&screen, [this] {
                      if (screen.isActive()) screen.Close();
                  }};
    return Request(&screen, std::move(failure));
}

void ShownCard::UseItems(std::vector<Stuff> items, ServerAPI::callback_sro cb) {
    UseItemCache::Clear();
    // The call below is given neither the items nor the card. They travel in the cache, which must
    // therefore be filled before it.
    UseItemCache::stuffs = std::move(items);
    UseItemCache::assetID = AssetID;
    ServerAPI::UseItem(UseItemType::USE, std::move(cb));
}

void ShownCard::DoCardAction(EnhanceType type, const std::string& action, Params json,
                             engine::Handler<> next) {
    ServerAPI::DoAction("card", action, AssetID, {}, std::move(json), EnhanceCardCB(type, std::move(next)));
}

ServerAPI::callback_sro ShownCard::EnhanceCardCB(EnhanceType type, engine::Handler<> next) {
    // For Skill the caption key becomes 2_lobby_character_EnhanceSkill.
    const FailureDialog failure =
        FailureDialog::Captioned(std::string("2_lobby_character_") + ActionWord(type));
    return Asking(failure).Merge([this, next = std::move(next)](const Reply& reply) {
        OpenResultScreen(reply->responsePrefab_uiBundle, reply->responsePrefab_uiAsset);
        RefreshUI();
        // The refresh can end with no card of the player's own on show, so this is checked after
        // it and not before.
        if (CanGrow()) next();
    });
}

void ShownCard::OpenResultScreen(const std::string& bundle, const std::string& asset) {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || bundle.empty() || asset.empty()) return;
    OptionalWidgets::Show(lobby->GetUI(bundle, asset), false);  // the last one may not have ended
    lobby->OpenUI(bundle, asset, true);
}
