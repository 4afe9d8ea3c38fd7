#pragma once

#include <memory>
#include <string>

#include "game/cards/tiles/UICard.h"
#include "game/masterdata/records/PlayerData.h"

class ConditionUIReach;
class RefreshButton;
class UIPlayCycle;
class UIPlayerTitle;

// One player in a list or on a banner, with one of that player's cards. It only reports taps. Its template
// may leave out any widget.
class UISocialCard : public UICard {
  public:
    using PlayerAction = engine::Handler<std::string>;  // with the player's uid

    // A button shows only if it has something to call.
    struct Callbacks {
        PlayerAction detail = {}, apply = {}, reject = {}, send = {};
        engine::Handler<std::string, UISocialCard*> multiSelect = {};
    };

    // For the owner to write
    engine::Ref<engine::Label> introduction, knightLatestRankingPoint;
    engine::Ref<UIPlayCycle> playCycleInfo;

    std::string myUID;
    std::shared_ptr<PlayerData> playerInfo;

    using UICard::Setup;
    void Setup(std::shared_ptr<PlayerData> player, Callbacks callbacks,
               SupportTime timing = SupportTime::represents_profile);
    void Setup(std::shared_ptr<PlayerData> player, const std::string& cardAssetID);  // without buttons
    void SetupOwn(Callbacks callbacks, SupportTime timing = SupportTime::represents_profile);

    void RefreshUI(const std::string& specifyUUID = "") override;
    void SetCBButtonLabel(const std::string& apply, const std::string& reject);  // "" keeps one
    void SwitchMultiSelectMode(bool open);                                       // each set-up closes it
    void SetTicked(bool isTicked);

    void WatchPlayerDetail() { callbacks.detail(myUID); }
    void Apply() { callbacks.apply(myUID); }
    void Reject() { callbacks.reject(myUID); }
    void SendMsg() { callbacks.send(myUID); }
    void ClickMultiSelector();

  private:
    void ShowWith(std::shared_ptr<PlayerData> player, std::shared_ptr<Card> card);
    void ShowPlayer();
    void ShowProfile(const UserInfo& profile);
    void ShowButtons();
    void ShowCoolDown();

    engine::Ref<UIPlayerTitle> playerTitle;
    engine::Ref<engine::Label> playerName, playerLevel, loginTime, applyMsg, amount_charLvSum, amount_friend;
    engine::Ref<engine::Label> knightContribute, knightPosition, knightJoinTime;
    engine::Ref<engine::Container> btnGrid;
    engine::Ref<engine::Object> applyBtn, rejectBtn, sendMsgBtn, watchDetailBtn;
    engine::Ref<engine::Label> applyLabel, rejectLabel;
    engine::Ref<engine::Object> sendGift_wasSended, sendGift_wasReceived;
    engine::Ref<ConditionUIReach> multiSelecter;
    engine::Ref<RefreshButton> selectCDBtn;
    engine::Ref<UICard> memoryCard;
    std::string noIntroductionKey;  // the caption that stands for an empty introduction

    SupportTime timing = SupportTime::none;
    Callbacks callbacks;

    FIELDS(UISocialCard, UICard, playerTitle, playerName, playerLevel, loginTime, introduction,
           noIntroductionKey, applyMsg, amount_charLvSum, amount_friend, knightContribute, knightPosition,
           knightJoinTime, knightLatestRankingPoint, btnGrid, applyBtn, applyLabel, rejectBtn, rejectLabel,
           sendGift_wasSended, sendGift_wasReceived, sendMsgBtn, watchDetailBtn, multiSelecter, selectCDBtn,
           playCycleInfo, memoryCard)
    ACTIONS(WatchPlayerDetail, Apply, Reject, SendMsg, ClickMultiSelector)
};
