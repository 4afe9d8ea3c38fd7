#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/Label.h"
#include "game/cards/CardHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/screens/UIButton.h"

class UICard;
class UITeam;

// A place of a formation screen. The screen writes what it is to show and switches the component off and on.
class TeamSlot : public engine::Component {
  public:
    using AssetIDs = std::vector<std::string>;
    using ClickCallback = engine::Handler<std::shared_ptr<Card>, int, const AssetIDs&>;

    engine::Ref<UICard> card;
    engine::Ref<EmbeddedProfile> card_profile;
    engine::Ref<UIButton> changeMemberBtn;
    engine::Ref<engine::Object> bonusIconHint;
    engine::Ref<engine::Label> waveHint;
    engine::Ref<UITeam> teamUI;

    int teamIdx = -1;  // within the group that is shown
    std::string assetID;
    int areaID = -1, questID = -1;  // where a card's bonus would count
    bool delayUpdateBP = false;     // the screen adds up its totals when all slots are filled
    ClickCallback clickCB;

    std::shared_ptr<Card> myCard;
    Row<CardInformation> info;

    void Exchange();
    int GetInitPos() const { return info ? info->initPos : 0; }
    void UpdateMyCard(const std::string& assetID);

    virtual void DisableMember();
    virtual void OnLongPress();

    void enabled() override;
    void disabled() override;
    void frame() override;

  protected:
    virtual bool HoldsMemoryCard() const = 0;
    virtual void ShowCard();

  private:
    AssetIDs assetIDList() const;  // that the slot belongs to
    bool HasBonus() const;
    engine::Routine<> ProfileWatchDog(engine::Ref<engine::Object> profile);

    float pumpingTime = 0;  // until it looks for a newer card
    int64_t myCard_lastUpdateTime = 0;

    FIELDS(TeamSlot, engine::Component, card, card_profile, changeMemberBtn, bonusIconHint, waveHint, teamUI)
    ACTIONS(Exchange, OnLongPress)
};
