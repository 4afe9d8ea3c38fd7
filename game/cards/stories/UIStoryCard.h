#pragma once

#include <memory>

#include "game/masterdata/MasterTable.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

class BattleMapInformation;
class Card;
class CardInformation;
class CharEventInformation;
class UIStuff;
class UITag;

// An episode of a character in a list: what it is, what it gives, and what keeps it closed.
class UIStoryCard : public BaseScrollViewObject {
  public:
    using ClickCallback = engine::Handler<Row<CharEventInformation>>;

    Row<CharEventInformation> info;
    bool canWatch = false;

    // `cb` watches the episode, `unlockCB` pays for it. Tells whether it deserves a red dot.
    bool Setup(Row<CharEventInformation> info, std::shared_ptr<Card> card, ClickCallback cb,
               ClickCallback unlockCB, bool notOwn = false);
    void WatchStory();

  private:
    bool ShowReward(const BattleMapInformation* mapInfo);
    int ShowRestTimes(const BattleMapInformation* mapInfo);
    bool ShowTags();
    void ShowPreview();
    void ShowLock(bool hasTags);
    std::string Conditions() const;

    engine::Ref<engine::Label> hint, title, restTimesLabel;
    engine::Ref<UIStuff> reward;
    engine::Ref<engine::Picture> preview;
    bool previewMakePixelPerfect = true;
    engine::Ref<engine::Object> invalidHint;          // covers the row; has a widget
    engine::Ref<engine::Object> invalidBottomAnchor;  // where that ends while tags are shown
    engine::Ref<engine::Label> invalidHintLabel;
    engine::Ref<UITag> uiTag;

    bool notOwn = false;
    std::shared_ptr<Card> card;
    ClickCallback cb, unlockCB;

    FIELDS(UIStoryCard, BaseScrollViewObject, hint, title, restTimesLabel, reward, preview,
           previewMakePixelPerfect, invalidHint, invalidHintLabel, invalidBottomAnchor, uiTag)
    ACTIONS(WatchStory)
};
