#pragma once

#include <vector>

#include "game/battle/client/scene/SequenceController.h"

namespace RBattleSystem::Client {

class CharacterSpineController;

// One showing of an ultimate's timeline, in which copies of the targets act. It takes its objects away when
// it leaves scope.
class UltimateTimeline {
  public:
    // `sequence` is a hidden copy of the timeline's template.
    explicit UltimateTimeline(SequenceController& sequence);
    UltimateTimeline(const UltimateTimeline&) = delete;
    ~UltimateTimeline();

    void AddCopyOf(CharacterSpineController& target, bool isAlly);
    // Puts the copies in the places of the tracks "Target0", "Ally0" and so on, and shows the whole.
    void Show(bool isReverse);

    const SequenceController::Targets& EnemyCopies() const { return enemyCopies; }

  private:
    void Bind(const engine::TimelineTrack& track, const SequenceController::Targets& copies) const;

    engine::Ref<SequenceController> sequence;
    SequenceController::Targets enemyCopies, allyCopies;
};

}  // namespace RBattleSystem::Client
