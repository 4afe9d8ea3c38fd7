#pragma once

#include "game/events/ranking/RankLayouts.h"
#include "game/events/ranking/TeamOnShow.h"
#include "game/masterdata/records/KnightInfo.h"
#include "game/social/players/UIPlayerTitle.h"
#include "game/ui/cards/RankingRow.h"

// What the rows of players and of guilds share.
class UIRankObject : public BaseScrollViewObject {
  protected:
    template <class Entry>
    void ShowEntry(const Entry* entry, const CampaignInfo& campaign, const std::string& UID);

    engine::Ref<engine::Label> Name, Level;

  private:
    RankLayouts::List uiByType;
    engine::Ref<engine::Label> rankingTag;

    FIELDS(UIRankObject, BaseScrollViewObject, Name, Level, uiByType, rankingTag)
};

// A player in the list of a ranking, with the team that earned the points. Its tiles serve all groups of the
// team and its memory cards in turn, so that a long list stays light.
class UIRankPlayerObject : public UIRankObject, public RankingRow {
  public:
    struct View {
        bool showsUnits = true;  // or else the memory cards
        int wave = 1;
    };

    void Setup(const CampaignInfo& actInfo, std::shared_ptr<PlayerData> player, View view);
    void ShowTeam(View view);

    std::vector<std::shared_ptr<Card>> GetCardsList() const override { return team.members; }
    std::vector<std::shared_ptr<Asset>> GetAssetsList() const override;
    std::vector<UITemplateCard*> GetRepresents() const override;

  private:
    engine::Ref<UIPlayerTitle> Title;
    engine::Ref<engine::Object> emptyHint_MemoryCard;
    std::vector<engine::Ref<UICard>> represents;

    std::shared_ptr<PlayerData> playerData;
    TeamOnShow team;

    FIELDS(UIRankPlayerObject, UIRankObject, Title, represents, emptyHint_MemoryCard)
};

class UIRankKnightObject : public UIRankObject {
  public:
    void Setup(const CampaignInfo& campaignInfo, const KnightInfo& knightInfo);

  private:
    FIELDS(UIRankKnightObject, UIRankObject)
};
