#pragma once

#include "game/masterdata/records/PlayerData.h"
#include "game/teams/slots/UIMember.h"

// The supporter whom a friend lends, laid over the last slot.
class UIMember_friend : public UIMember {
  public:
    std::string UID;  // of the friend; "" while it is closed
    std::shared_ptr<PlayerData> playerInfo;
    engine::Ref<UICard> uiMemoryCard;

    void Setup(const std::string& uid, int idx);
    void Close();

    void OnLongPress() override {}
    void enabled() override;
    void frame() override {}

  private:
    std::shared_ptr<Card> SupportCard() const;

    FIELDS(UIMember_friend, UIMember, uiMemoryCard)
};
