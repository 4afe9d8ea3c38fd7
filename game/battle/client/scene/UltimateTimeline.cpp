/*
 * Builds the stage of one ultimate and owns it: the destructor destroys the sequence's object with
 * what hangs on it. The constructor keeps the timeline from starting by itself, AddCopyOf clones
 * the fighters into it, and Show puts the clones in the places of the timeline's placeholders. All
 * copies must be added before Show, since a track picks its copy by the order in which they were
 * added. Show only poses the first picture; playing is up to SequenceController.
 */
#include "game/battle/client/scene/UltimateTimeline.h"

#include "engine/base/Log.h"
#include "engine/draw/CameraImpulseSource.h"
#include "engine/motion/timeline/SignalReceiver.h"
#include "engine/scene/Object.h"
#include "game/battle/client/effects/SetLayer.h"
#include "game/battle/client/scene/CharacterSpineController.h"
#include "game/ui/effects/behaviours/SignalReceiverProxy.h"

namespace RBattleSystem::Client {

namespace {

template <class Needed>
void RequireOn(engine::Object& copy, const std::string& what) {
    // A missing component is reported but then supplied, so that the copy can take part anyway.
    if (copy.get<Needed>()) return;
    engine::logError(what + " not found on " + copy.name);
    copy.add<Needed>();
}

}  // namespace

UltimateTimeline::UltimateTimeline(SequenceController& sequence) : sequence(&sequence) {
    SetLayer(*sequence.object(), sequence.object()->layer);
    for (engine::SignalReceiver* receiver : sequence.object()->getAllBelow<engine::SignalReceiver>(true))
        receiver->object()->getOrAdd<SignalReceiverProxy>();
    sequence.GetPlayableDirector()->playsOnAwake = false;
}

UltimateTimeline::~UltimateTimeline() {
    if (sequence) sequence->object()->destroy();
}

// The copy goes into the timeline's layer, so that its camera needn't see the field.
void UltimateTimeline::AddCopyOf(CharacterSpineController& target, bool isAlly) {
    engine::Object* copy = engine::copyObject(target.object(), sequence->object());
    // The copy leaves the parent that gave the fighter its size on the field, so it takes over
    // that parent's scale as its own.
    copy->setLocalScale(target.object()->parent()->localScale());
    SetLayer(*copy, sequence->object()->layer);
    RequireOn<engine::SignalReceiver>(*copy, "SignalReceiver");
    RequireOn<engine::CameraImpulseSource>(*copy, "CameraImpulseSource");
    copy->getOrAdd<SignalReceiverProxy>();
    // Only the sequence's director may move the copy, not one brought along from the field.
    if (auto* own = copy->get<engine::TimelineDirector>()) own->setEnabled(false);

    auto* character = copy->get<CharacterSpineController>();
    character->IsTimelineObject = true;
    character->effectRoot = sequence->object();
    character->SetAnimSpeed(1);
    (isAlly ? allyCopies : enemyCopies).emplace_back(copy);
}

void UltimateTimeline::Show(bool isReverse) {
    engine::TimelineDirector& director = *sequence->GetPlayableDirector();
    if (director.timeline)
        for (const engine::TimelineTrack& track : director.timeline->tracks) {
            // Tested first, so a name that holds both words counts as an enemy's.
            if (track.name.find("Target") != std::string::npos) {
                Bind(track, enemyCopies);
            } else if (track.name.find("Ally") != std::string::npos) {
                Bind(track, allyCopies);
            }
        }
    // Follows the binding, so that the director works with the copies, and precedes the
    // activation, so that they are already posed when they appear.
    director.rebuild();
    director.evaluate();

    if (isReverse) sequence->object()->setLocalScale({-1, 1, 1});
    sequence->object()->setActive(true);
    sequence->SetVFXTargets(enemyCopies, true);
    sequence->SetVFXTargets(allyCopies, false);
}

void UltimateTimeline::Bind(const engine::TimelineTrack& track,
                            const SequenceController::Targets& copies) const {
    engine::TimelineDirector& director = *sequence->GetPlayableDirector();
    engine::Object* placeholder = director.boundTo(track);
    if (!placeholder) return;
    // Hidden even if no copy follows, so that a place without a fighter stays empty.
    placeholder->setActive(false);
    // The last character of the name picks the copy: "Target2" takes the third enemy. A name
    // without a final digit falls outside 0 to 9 and is skipped, as is a number with no copy.
    const int index = track.name.back() - '0';
    if (index < 0 || index > 9 || index >= std::ssize(copies)) return;

    engine::Object* copy = copies[index];
    director.setMuted(track, false);
    // The parent comes first, as the world position and rotation must hold under the new one. Of
    // the placeholder's scale only x counts, which lets it turn the figure round: a copy of scale
    // 1.2 under an x of -1 gets (-1.2, 1.2, 1.2).
    copy->setParent(placeholder->parent(), engine::Placement::KeepLocal);
    copy->setPosition(placeholder->position());
    copy->setRotation(placeholder->rotation());
    copy->setLocalScale(copy->localScale() * glm::vec3(placeholder->localScale().x, 1, 1));
    copy->setActive(true);
    // By now the copy is placed and visible; it merely isn't driven by this track.
    if (track.isSkeletal()) return engine::logError("The skeleton track " + track.name + " can't be bound.");
    director.bindings[track.name] = copy;
}

}  // namespace RBattleSystem::Client
