#pragma once

#include "game/quests/selector/QuestSelectorArea.h"
#include "game/ui/cards/UITabObject.h"
#include "tests/road/teams/FormationTest.h"

// A player's way through the quest selector.
class QuestsTest : public FormationTest {
  public:
    // The veteran, who has also passed these quests.
    static server::HeadStart veteranWith(PreBattle passed) {
        server::HeadStart player = veteran();
        player.passedElsewhere = std::move(passed);
        return player;
    }

    static QuestSelector& selector() {
        return *engine::Ref<QuestSelector>(engine::findFirst<QuestSelector>());
    }

    // From the hub to the area's quests.
    void enterArea(int areaID) {
        const auto area = BattleAreaData::GetDataInfo(areaID);
        tap("Navigation/Quest");
        for (UITabObject* tab : game->get("Categories").getAllBelow<UITabObject>())
            if (tab->key == BattleAreaInformation::GetCategory(area->category)) game->press(*tab->object());
        rest();
        if (selector().specifyArea != areaID) tap("Areas/Rows/" + std::to_string(area->order));
        tap("Sheet/Enter");
    }

    bool isPreparing() const { return game->find("Go/Battle"); }
};
