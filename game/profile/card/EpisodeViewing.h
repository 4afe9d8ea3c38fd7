#pragma once

#include <memory>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/records/Stuff.h"

namespace APIData {
struct ExitBattleResult;
}

namespace engine {
class Object;
}

class EpisodeReport;
class ShownCard;
class UIStoryCard;

// What happens when the player takes an episode from the list: it is watched and reported, fought or
// unlocked. After the reward the next one is offered.
class EpisodeViewing : public engine::Referable {
  public:
    using Episode = Row<CharEventInformation>;

    EpisodeViewing(ShownCard& shown, engine::Handler<Episode> fight)
        : shown(shown),
          fight(std::move(fight)) {}

    void ClickStoryCB(Episode episode);
    void ClickStoryCB_unlock(Episode episode);
    void HideOffer();

  private:
    void ClickStoryCB_Finished();
    void ShowCheckAutoReadNextStory();
    void UnlockStory(std::vector<Stuff> materials);

    ShownCard& shown;
    engine::Handler<Episode> fight;
    Episode lastViewedStory;
    std::weak_ptr<EpisodeReport> report;  // lives until it has ended
    bool isStoryFinishedOne = false;      // the story or its report has ended, and waits for the other
    std::shared_ptr<APIData::ExitBattleResult> tempSaveBtResult;

    // The offer
    engine::Ref<engine::Object> autoReadNextStoryObject;
    engine::Ref<UIStoryCard> autoReadNextStoryCard;

    FIELDS(EpisodeViewing, void, autoReadNextStoryObject, autoReadNextStoryCard)
};
