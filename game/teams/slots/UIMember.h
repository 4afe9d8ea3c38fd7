#pragma once

#include "game/teams/slots/TeamSlot.h"

// The slot of a member. While it is empty it switches itself off.
class UIMember : public TeamSlot {
  public:
    std::vector<engine::Ref<engine::Object>> disableHintList;  // shown while it is empty

    void DisableMember() override;
    void UpdateDisableHintList(bool isDisable);

  protected:
    bool HoldsMemoryCard() const override { return false; }
    void ShowCard() override;

  private:
    FIELDS(UIMember, TeamSlot, disableHintList)
};

// The slot of the memory card that a member carries.
class UIMemberMemoryCard : public TeamSlot {
  public:
    engine::Ref<engine::Object> emptyCardView;  // shown while there is no member to carry one

    void SetHasMember(bool hasMember);

  protected:
    bool HoldsMemoryCard() const override { return true; }

  private:
    FIELDS(UIMemberMemoryCard, TeamSlot, (memoryCard, card), emptyCardView)
};
