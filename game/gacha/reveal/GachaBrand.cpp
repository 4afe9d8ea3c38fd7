/*
 * Writes a card's title and name in Setup and shows its rarity as stars whenever the plate is
 * enabled, so Setup has to run before the plate is shown.
 */
#include "game/gacha/reveal/GachaBrand.h"

#include "engine/widgets/Container.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/cards/OptionalWidgets.h"

void GachaBrand::Setup(const CardInformation& cardInfo) {
    Rare = cardInfo.rare;
    OptionalWidgets::Write(Title, cardInfo.GetTitle());
    OptionalWidgets::Write(Name, cardInfo.GetName());
}

void GachaBrand::SwitchState(bool active) {
    object()->setActive(active);
}

void GachaBrand::enabled() {
    for (int i = 0; i < std::ssize(Star); ++i) OptionalWidgets::Show(Star[i], i < Rare);
    if (StarGrid) StarGrid->layOut();
}
