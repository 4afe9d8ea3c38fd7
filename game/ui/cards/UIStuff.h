#pragma once

#include <memory>
#include <vector>

#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "game/masterdata/records/Asset.h"
#include "game/masterdata/records/Stuff.h"
#include "game/ui/cards/StarAnimation.h"
#include "game/ui/lists/BaseScrollViewObject.h"

class BaseDataInfo;

// An entry of a cost or a reward, or one owned asset: the thing, how many it takes or gives, and how many the
// player has.
class UIStuff : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<UIStuff*, std::shared_ptr<Asset>>;  // no asset for a Stuff
    static constexpr int UNSET = -1;

    engine::Ref<engine::Sprite> cardIcon;  // cards and equipment
    engine::Ref<engine::Sprite> stuffIcon, stuffIcon_small;
    engine::Ref<engine::Picture> stuffTexture;
    engine::Ref<engine::Sprite> rareIcon, borderIcon;
    std::vector<engine::Ref<engine::Sprite>> secondIcon;
    engine::Ref<engine::Container> starsGrid;
    StarAnimation::List stars;
    engine::Ref<engine::Object> selectorUI;

    engine::Ref<engine::Label> StuffNum, StuffOwnNum;
    engine::Ref<engine::Object> StuffNumKey, StuffOwnNumKey;  // their captions
    bool disableNumWhenZero = false;
    bool needCheckNumEnough = false;
    glm::vec4 StuffNumOriginColor{1, 1, 1, 1}, StuffNumNotEnoughColor{1, 0, 0, 1};

    engine::Ref<engine::Label> StuffName, StuffInfo;
    engine::Ref<engine::ScrollView> infoView;
    bool infoNeedName = false;

    int idx = UNSET;
    int id = UNSET;
    int amount = UNSET;
    bool isSetup = false;
    std::shared_ptr<Asset> asset;
    Callback clkCB, pressCB;

    // Without `needInitial` they only take the values.
    void Setup(const Stuff& data, bool needInitial = true);
    void Setup(std::shared_ptr<Asset> asset, Callback clkCB, Callback pressCB, bool needInitial = true);
    void Setup();
    void Clear();

    void ShowInfo();
    void ShowSpeedAccess();  // where to get it
    void SelectThis(bool yes);
    void OnClk() { clkCB(this, asset); }
    void OnLongPress() { pressCB(this, asset); }

    void enabled() override;

  private:
    void DrawPicture(const BaseDataInfo& rows);
    void DrawCounts(const BaseDataInfo& rows);
    void DrawTexts(const BaseDataInfo& rows);

    FIELDS(UIStuff, BaseScrollViewObject, cardIcon, stuffIcon, stuffIcon_small, stuffTexture, StuffNum,
           StuffNumKey, needCheckNumEnough, StuffNumOriginColor, StuffNumNotEnoughColor, StuffName,
           StuffOwnNum, StuffOwnNumKey, StuffInfo, infoView, selectorUI, starsGrid, stars, rareIcon,
           borderIcon, secondIcon, disableNumWhenZero, id, infoNeedName, amount)
    ACTIONS(ShowInfo, ShowSpeedAccess, OnClk, OnLongPress, Clear)
};
