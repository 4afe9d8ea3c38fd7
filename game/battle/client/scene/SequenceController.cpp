/*
 * Runs an ultimate's timeline on its own object, with a background, overlay cameras and markers
 * that callers set beforehand. PlaySequence starts the director and waits for it to stop;
 * meanwhile the timeline's signals reach PopDamageText, which hands a running number to the stored
 * handler. SetVFXTargets moves the markers onto the targets, and ResetVFXTargets hangs them back
 * on their first parents.
 */
#include "game/battle/client/scene/SequenceController.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"

namespace RBattleSystem::Client {

engine::TimelineDirector* SequenceController::GetPlayableDirector() {
    if (!playableDirector) playableDirector = object()->getOrAdd<engine::TimelineDirector>();
    return playableDirector;
}

void SequenceController::SetCurrentBG(const engine::WorldSprite& bgSprite) {
    if (!bg) bg = object()->getBelow<engine::SpriteRenderer>(true);
    if (bg) bg->sprite = bgSprite;
}

void SequenceController::AddOverlayCamera(engine::Camera* cam) {
    if (sequenceCam && cam) sequenceCam->overlays.emplace_back(cam);
}

void SequenceController::RemoveOverlayCamera(engine::Camera* cam) {
    if (sequenceCam) std::erase(sequenceCam->overlays, cam);
}

void SequenceController::SetDamageTextEventAndData(engine::Handler<int> ev) {
    damageTextEvent = std::move(ev);
    // Counting starts anew with each handler, so that a second showing doesn't go on from the
    // numbers of the first.
    damageTextIndex = 0;
}

void SequenceController::PopDamageText() {
    if (damageTextEvent) damageTextEvent(damageTextIndex++);
}

void SequenceController::SetVFXTargets(const Targets& targets, bool isEnemy) {
    const TransformMarker::List& markers = isEnemy ? enemyMarkers : allyMarkers;
    // Markers and targets are paired by position: with three markers and two targets, markers 0
    // and 1 are attached and marker 2 is hidden. An empty marker slot still uses up its target.
    for (size_t i = 0; i < markers.size(); i++) {
        if (!markers[i]) continue;
        if (i < targets.size()) {
            markers[i]->AttachSelfToTarget(targets[i]);
        } else {
            // Disabled as well as hidden, because CalculateGeometryCenter leaves out disabled
            // markers by default.
            markers[i]->setEnabled(false);
            markers[i]->object()->setActive(false);
        }
    }
}

void SequenceController::ResetVFXTargets() {
    for (const TransformMarker::List* markers : {&enemyMarkers, &allyMarkers})
        for (TransformMarker* marker : *markers)
            if (marker) marker->ResetParent();
}

engine::Routine<> SequenceController::PlaySequence(engine::Handler<> endCB) {
    const engine::Ref<engine::TimelineDirector> director = GetPlayableDirector();
    // The wait below needs a director that stops by itself at the end of the timeline. It also
    // ends if the director is destroyed, and `endCB` is called in both cases.
    director->wrap = engine::TimelineWrap::None;
    director->play();
    co_await engine::until([director] { return !director || !director->isPlaying(); });
    endCB();
}

engine::Routine<> SequenceController::PlaySequence(engine::AssetPtr<engine::Timeline> playableAsset,
                                                   engine::Handler<> endCB) {
    GetPlayableDirector()->timeline = std::move(playableAsset);
    co_await PlaySequence(endCB);
}

}  // namespace RBattleSystem::Client
