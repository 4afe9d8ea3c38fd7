/*
 * Runs a reward through its list of steps, showing one at a time. Setup prepares the steps and
 * selects the first; each reports its end to PlayNextAnimatePoint, which hides it and shows the
 * next, until the end callback is due. Being disabled stops the voice and tidies up the steps.
 */
#include "game/gacha/reveal/Gacha.h"

#include "game/gacha/reveal/GachaAnimatePoint.h"
#include "game/shell/sound/CVManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void Gacha::Setup(const Stuff& stuff, const BaseDataInfo& baseInfo, NextCB end, NextCB skip, NextCB skipAll,
                  bool isGacha) {
    stuffData = stuff;
    const int cardID = stuff.originID >= 1 ? stuff.originID : stuff.id;
    if (const auto owned = LookUp::first(ClientData::instance().myCards, &Card::id, cardID);
        owned && stuff.assetID.empty())
        stuffData.assetID = owned->assetID;
    endCallback = std::move(end);
    skipCallback = std::move(skip);
    skipAllCallback = std::move(skipAll);
    OptionalWidgets::Show(skipControl, !isGacha);

    for (GachaAnimatePoint* step : gachaAnimatePoints) {
        // Hidden before its Setup, since a step's disabled() clears isInitialize and would undo
        // the preparation.
        OptionalWidgets::Show(step, false);
        if (step) step->Setup(stuffData, baseInfo, {this, &Gacha::PlayNextAnimatePoint});
    }
    animateIndex = -1;
    PlayNextAnimatePoint();
}

void Gacha::PlayNextAnimatePoint() {
    const int count = static_cast<int>(gachaAnimatePoints.size());
    if (animateIndex >= 0) OptionalWidgets::Show(gachaAnimatePoints[animateIndex], false);
    // Empty entries are passed over: with the second of three missing, index 0 leads to 2.
    do ++animateIndex;
    while (animateIndex < count && !gachaAnimatePoints[animateIndex]);
    if (animateIndex < count) return OptionalWidgets::Show(gachaAnimatePoints[animateIndex], true);
    animateIndex = -1;
    // During Setup the object may still be hidden; then frame() ends it once it is shown.
    if (isActive()) PlayEnd();
}

// One without any step has nothing to wait for.
void Gacha::frame() {
    if (animateIndex < 0) PlayEnd();
}

// Takes the callback by value, as a Setup inside it replaces the stored ones.
void Gacha::Leave(NextCB callback) {
    object()->setActive(false);
    callback();
}

void Gacha::disabled() {
    animateIndex = -1;
    CVManager::GetManager().Stop();
    for (GachaAnimatePoint* step : gachaAnimatePoints)
        if (step) step->TidyUp();
}
