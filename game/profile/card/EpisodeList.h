#pragma once

#include <functional>
#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Routine.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/ui/lists/BaseScrollView.h"

class BaseUITable;
class ShownCard;
class UIButton;
class UIStoryCard;

// The list of a card's episodes. It stays where the player has scrolled it
// until another card is shown.
class EpisodeList {
  public:
    using Episode = Row<CharEventInformation>;

    // Fills a row, and tells whether it deserves a red dot.
    using Setup = std::function<bool(UIStoryCard&, const Episode&)>;

    engine::Ref<UIButton> kizunaBtn;  // leads to the list

    explicit EpisodeList(const ShownCard& shown) : shown(shown) {}

    engine::Routine<> ListEpisodes(Rows<CharEventInformation> episodes, Setup setup);
    void Refresh();                      // when its page opens
    ScrollTarget PlaceForLists() const;  // the start, for another card

  private:
    const ShownCard& shown;
    std::string lastSelectAsset;

    // A list, a table or both
    engine::Ref<BaseScrollView> storyScrollView;
    engine::Ref<BaseUITable> storyUITable;
    engine::Ref<engine::Object> hint_story;

    FIELDS(EpisodeList, void, kizunaBtn, storyScrollView, storyUITable, hint_story)
};
