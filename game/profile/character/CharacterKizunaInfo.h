#pragma once

#include "game/profile/card/CharaProfile.h"

class CharaGossip;

// The profile of a character rather than of one card: it shows the origin card, the stories of all the
// player's cards of that character, and lets the player choose what the character calls them.
class CharacterKizunaInfo : public CharaProfile {
  public:
    void Close() override;
    void SetNickName();
    void CancelSelectGossipEventCard();

  private:
    using Cards = std::vector<std::shared_ptr<Card>>;

    void UpdateBaseInfo(const CharBaseInformation* charInfo) override;
    engine::Routine<> UpdateStoryList() override;
    void UpdateKizunaValue() override;

    Cards CardsOfCharacter(const std::function<bool(const CardInformation&)>& isWanted) const;
    engine::Routine<> ListCards(BaseScrollView& list, Cards cards,
                                BaseScrollView::SetupFunction<std::shared_ptr<Card>> setup);
    engine::Routine<> UpdateExpeditionEventList();
    engine::Routine<> UpdateGossipEventList();
    void ClickGossipEventCardCB(UITemplateCard* widget, std::shared_ptr<Asset>);
    void SendNickName(const std::string& key, const std::string& nickName);

    Ref<UIButton> nickNameBtn;
    Ref<engine::Label> nickNameHint;
    Ref<BaseScrollView> expeditionEventScrollView, gossipEventCardScrollView;
    Ref<CharaGossip> charaGossip;

    Ref<UITemplateCard> lastSelectedGossipEventCard;

    FIELDS(CharacterKizunaInfo, CharaProfile, nickNameBtn, nickNameHint, expeditionEventScrollView,
           gossipEventCardScrollView, charaGossip)
    ACTIONS(SetNickName, CancelSelectGossipEventCard)
};

// A plain screen to hold pages about the bond.
class CharacterKizunaRoot : public UIViewFlow {
    FIELDS(CharacterKizunaRoot, UIViewFlow)
};
