/*
 * Keeps the ticks made in one list: their purpose, the uids ticked so far and the most that may be
 * ticked. The mode doubles as the open flag, so Undefined means that no ticking is going on.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"

class BaseScrollView;
class UISocialCard;

enum class KnightMultiSelectMode {
    Undefined,
    KickOut,
    ChangePosition,
    ReplyApplyYes,
    ReplyApplyNo,
    CancelInvite
};

// Ticking several players of one list for one purpose.
class KnightMultiSelect {
  public:
    static constexpr int NO_BOUND = -1;

    bool IsOpen() const { return multiSelectMode != KnightMultiSelectMode::Undefined; }
    KnightMultiSelectMode mode() const { return multiSelectMode; }
    const std::vector<std::string>& selection() const { return multiSelectList; }

    // The screen passes a maxCount of 1 to appoint a President and NO_BOUND in its other cases.
    void Open(KnightMultiSelectMode mode, BaseScrollView* list, int maxCount = NO_BOUND);
    void Close();

    void Toggle(const std::string& uid, UISocialCard* tile);  // beyond the bound the tick goes again
    void SelectAll();                                         // but the player

  private:
    std::vector<UISocialCard*> Tiles() const;

    KnightMultiSelectMode multiSelectMode = KnightMultiSelectMode::Undefined;
    engine::Ref<BaseScrollView> list;
    std::vector<std::string> multiSelectList;
    int multiSelectMaxCount = NO_BOUND;
};
