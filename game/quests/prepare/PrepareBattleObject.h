#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/PlayerData.h"

class UICard;
class UITemplateCard;

// An entry of the preparation screen: an enemy, or a reward.
class PrepareBattleObject : public engine::Component {
  public:
    // With `targetData` the enemy is that player's own card, if there is one of the point's id.
    void Setup(const BattleMapInformation& mapInfo, const MapPoint& pd, const CardInformation* ci,
               const PlayerData* targetData);
    void Setup(const Stuff& stf, bool isComplete);

    // The card as it will fight; a copy, in any case.
    static std::shared_ptr<Card> EnemyCard(const BattleMapInformation& mapInfo, const MapPoint& pd,
                                           const CardInformation& ci, const PlayerData* targetData);

  private:
    engine::Ref<UICard> enemyCard;
    engine::Ref<engine::Sprite> Elem;
    engine::Ref<engine::Label> Name, Num;
    engine::Ref<UITemplateCard> reward;
    engine::Ref<engine::Sprite> isCompletedSprite;

    FIELDS(PrepareBattleObject, engine::Component, enemyCard, Elem, Name, Num, reward, isCompletedSprite)
};
