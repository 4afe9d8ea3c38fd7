/*
 * Shows its object until `timeSpanLessThanDay` days after `startTime`, and hides it if that gives
 * no date.
 */
#include "game/lobby/hints/HintNewTimeUI.h"

#include "engine/scene/Object.h"
#include "game/net/ServerUtil.h"

void HintNewTimeUI::RefreshUI() {
    const auto start = engine::parseDate(startTime);
    object()->setActive(start && (ServerUtil::serverTime() - *start).totalDays() < timeSpanLessThanDay);
}
