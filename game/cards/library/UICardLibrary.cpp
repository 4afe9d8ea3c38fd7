/*
 * Fills a library tile on top of what UITemplateCard sets up: element and job icons, the hint for
 * a card not owned, and the ability display. The two rarity overrides change which values reach
 * the base class.
 */
#include "game/cards/library/UICardLibrary.h"

#include "game/cards/library/UICardLibraryAbilityObject.h"
#include "game/cards/tiles/UICard.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

bool UICardLibrary::Setup(const std::string& specifyUUID) {
    if (!UITemplateCard::Setup(specifyUUID)) return false;
    // Without card data there is nothing to add, but the base set-up still counts as a success.
    if (!info_card) return true;
    const std::shared_ptr<Card> owned = LookUp::first(ClientData::instance().myCards, &Card::id, id);
    ownThisCard = owned != nullptr;
    UICard::InitializeSpriteContent(elemB, "C" + std::to_string(info_card->elem));
    UICard::InitializeSpriteContent(elemS, std::to_string(info_card->elem));
    UICard::InitializeSpriteContent(jobS, "c" + std::to_string(info_card->job));
    OptionalWidgets::Show(notOwnHint, !ownThisCard);
    if (libraryAbilityObject) libraryAbilityObject->ShowCurrent(owned);
    return true;
}

void UICardLibrary::SetRareStar(int rare_orig, int rare_now, int) {
    // The card's original rarity is passed as the maximum too.
    UITemplateCard::SetRareStar(rare_orig, rare_now, rare_orig);
}

void UICardLibrary::SetBorderIcon(int rare_orig, int, int rare_max) {
    // The original rarity stands in for the current one, so the border ignores upgrades.
    UITemplateCard::SetBorderIcon(rare_orig, rare_orig, rare_max);
}
