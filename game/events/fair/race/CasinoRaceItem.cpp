/*
 * Fills a row with one runner's texts, form and figure, and labels its bet area with the card's
 * number, by which the race manager later finds the winner.
 */
#include "game/events/fair/race/CasinoRaceItem.h"

#include "game/events/fair/rules/Stakes.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

void CasinoRaceItem::Setup(const CasinoData::Race& data, int idx) {
    using OptionalWidgets::Write;
    // A card that isn't found leaves the title and name empty.
    const Row<CardInformation> card = CardData::GetDataInfo(data.id);
    Write(TitleText, card ? card->GetTitle() : "");
    Write(NameText, card ? card->GetName() : "");
    Write(payValue, Caption::Get("2_lobby_casino_race_pay_format", Stakes::ShownPay(data.pay)));
    Write(staValue, std::to_string(data.sta));
    Write(wisValue, std::to_string(data.wis));
    Write(powValue, std::to_string(data.pow));
    Write(lukValue, std::to_string(data.luk));
    Table->ID = std::to_string(data.id);

    Character->Setup_btChar_spine(card);
    glm::vec3 place = Character->object()->localPosition();
    // Gives each row its own depth, 0.001 for index 0 and 0.002 for index 1.
    place.z = static_cast<float>(idx + 1) * 0.001f;
    Character->object()->setLocalPosition(place);
}
