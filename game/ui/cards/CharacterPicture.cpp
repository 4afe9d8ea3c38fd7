/*
 * Finds the scene object behind the interface, and a card's row by its id.
 */
#include "game/ui/cards/CharacterPicture.h"

#include "engine/scene/Component.h"
#include "game/masterdata/cards/CardData.h"

engine::Object* CharacterPicture::pictureObject() const {
    // The cast throws std::bad_cast if the implementing class is no Component.
    return dynamic_cast<const engine::Component&>(*this).object();
}

engine::Routine<> CharacterPicture::Setup_big(int cardID, Profile profile, engine::Handler<> cb) {
    if (const Row<CardInformation> cardInfo = CardData::GetDataInfo(cardID))
        co_await Setup_big(cardInfo, profile, true, {}, 0);
    // The inner call gets an empty callback, so this runs once, even for an unknown id.
    cb();
}
