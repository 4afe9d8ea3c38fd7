/*
 * Fills a list with a card's gossip and plays the piece that is tapped. CharaGossip::Setup stores
 * the card and leads to RefreshUI, which compares the card's gossip count with what each row asks
 * for. Each row's CharaGossipObject then keeps its own event name and lock, so TriggerEvent needs
 * nothing from the list.
 */
#include "game/profile/character/CharaGossip.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/equipment/CloseScreen.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CharGossipData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"
#include "game/profile/character/CharacterStory.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollViewObject.h"

void CharaGossipObject::Setup(int index, std::string name, EVENT_TYPE kind, bool locked) {
    eventName = std::move(name);
    isAdult = kind;
    isLock = locked;
    OptionalWidgets::Write(label, engine::compose(Caption::Get("2_lobby_profile_gossip_title"), index + 1));
    OptionalWidgets::Show(lockObject, isLock);
}

void CharaGossipObject::TriggerEvent() {
    if (!isLock && !eventName.empty()) PlayCharacterStory({eventName, isAdult});
}

void CharaGossip::Setup(bool active, std::shared_ptr<Card> ofCard) {
    card = std::move(ofCard);
    // A page that is already open is refreshed by hand. One that is being switched on refreshes
    // through enabled(), so the card has to be stored before this point.
    if (active && isActive()) return RefreshUI();
    object()->setActive(active);
}

void CharaGossip::RefreshUI() {
    if (!card || !scrollView) return;
    const int heard = card->GetAttribute(AttributeKey::Card::gossip);
    // Captures copies, because the list is built by a coroutine that can still be running after
    // RefreshUI has returned.
    const auto setup = [heard, showsLocked = showLockedGossip](int index,
                                                               const Row<CharGossipInformation>& gossip,
                                                               BaseScrollViewObject* row, bool& res) {
        row->SetupUID(engine::compose("{0:000}", index));
        // A piece opens when the count reaches its counter: with 2 heard, counter 2 is open and
        // counter 3 is locked.
        const bool isLocked = heard < gossip->counter;
        auto* widget = row->object()->get<CharaGossipObject>();
        if (!widget)
            engine::logWarning(
                engine::compose("Cannot find component [CharaGossipObject] at index: {0}", index));
        // False for a row without the widget, and for a locked one when locked gossip isn't to be
        // shown; such a row is not set up.
        res = widget && (showsLocked || !isLocked);
        if (res) widget->Setup(index, gossip->eventName, gossip->isAdult, isLocked);
    };
    scrollView->SetSort(NumericNameOrder{.isAscending = sortAscending});
    CoRoutineHub::GetInstance()->start(
        scrollView->ShowList(CharGossipData::GetDataInfos(card->id), setup, {}, ScrollTarget::Start));
}

void CharaGossip::Close() {
    CloseScreen(*object());
}
