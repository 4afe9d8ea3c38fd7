/*
 * Fills the widgets that a map node shares with other quest nodes from a quest's data. ShowQuest
 * does the whole node and uses ShowFigure to decide where the hint stands, while ShowLit only
 * switches between the bright and the dimmed look.
 */
#include "game/quests/map/QuestNodeLook.h"

#include "engine/base/Text.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/lobby/hints/Locker.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/OptionalWidgets.h"

MapNodes::State QuestNodeLook::StateOf(const BattleMapInformation& quest) {
    // Being locked is tested first, so a passed quest that cannot be opened now counts as Locked,
    // not Passed.
    if (!quest.CanOpenQuest()) return MapNodes::State::Locked;
    return quest.IsPassedThisQuest() ? MapNodes::State::Passed : MapNodes::State::Open;
}

void QuestNodeLook::ShowQuest(const BattleMapInformation& quest, bool isEvent, bool canEnter,
                              int figureOrder) {
    using namespace OptionalWidgets;
    if (Icon) Show(Icon, quest.GetSprite(Icon));
    Write(Name, quest.GetName());
    Show(EventObject, isEvent);
    if (enterBtn) enterBtn->SetStateCustom(canEnter);
    Show(locker, MapNodes::NameObstacle(locker, quest.preBattle));

    Show(playLogLimit, quest.HasDailyLimit(true));
    Write(playLogLimit, engine::compose("{0}/{1}", quest.RestDailyTimes(), quest.GetPlayLogLimit()));

    const bool hasFigure = ShowFigure(quest.cardID, figureOrder);
    // The hint moves beside the figure only if one is really shown; a missing face widget, a card
    // ID below 1 or an unknown card all leave it at terrainPos.
    if (hintTransform) hintTransform->setLocalPosition(hasFigure ? facePos : terrainPos);
}

bool QuestNodeLook::ShowFigure(int cardID, int order) {
    const Row<CardInformation> card = face && cardID >= 1 ? CardData::GetDataInfo(cardID) : nullptr;
    OptionalWidgets::Show(face, card != nullptr);
    if (!card) return false;
    face->spineMapCharSortOrder = order;
    face->Setup_mapChar_spine(card);
    return true;
}

void QuestNodeLook::ShowLit(bool isLit) const {
    // Dim takes the opposite sense of isLit, hence the negation.
    MapNodes::Dim(Icon, !isLit);
    OptionalWidgets::Show(InfoObject, isLit);
    OptionalWidgets::Show(Name, isLit);
}
