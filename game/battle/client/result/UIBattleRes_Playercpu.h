/*
 * Extends the result screen by overriding both virtual Initialize overloads, so code holding a
 * UIBattleRes gets the ranking display without knowing of it; Initialize_PVE is not virtual and
 * stays as it is.
 */
#pragma once

#include "game/battle/client/result/UIBattleRes.h"

namespace engine {
class ProgressBar;
class Sprite;
}  // namespace engine

// The result of a contest with another player's team: it adds the points of the ranking.
class UIBattleRes_Playercpu : public UIBattleRes {
  public:
    void Initialize(const std::string& titleKey, Settle settle, const Members& memberList, Action cb,
                    bool nowExpAlreadyUpdated = false) override;
    void Initialize(const std::string& titleKey, Settle settle, const Members& memberList, Action _closeCB,
                    Action _autoNext, bool _isAutoContinuous = false) override;

  private:
    void ShowPoints(const BattleResult& settle);

    engine::Ref<engine::Label> point_before, point_add, point_after;
    // Set to the fraction of the level, and left alone once the tier reaches the ranking's
    // maximum.
    engine::Ref<engine::ProgressBar> point_bar;
    engine::Ref<engine::Label> rank;
    engine::Ref<engine::Sprite> rankIcon;

    FIELDS(UIBattleRes_Playercpu, UIBattleRes, point_before, point_add, point_after, point_bar, rank,
           rankIcon)
};
