#pragma once

#include <optional>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/ui/screens/HasQuotes.h"

class UIButton;

// The dialog that buys points for gems: action points, passes, or further tries of a quest or an area.
class UIRecoverPoint : public engine::Component, public HasQuotes {
  public:
    // `recoverCB` runs after a purchase. Nothing opens for a point or a quest without a row.
    static void Open(DefPointType type, engine::Handler<> recoverCB, int aID = -1, int qID = -1);

    bool Initialize(DefPointType type, engine::Handler<> cb, int aID, int qID);
    void RecoverPoint();
    void Close();
    void RefreshQuotes() override;

    void enabled() override;
    void frame() override;

  private:
    void ShowPoints();
    void ShowPrice();

    engine::Ref<engine::Label> titleLabel, recoverTitleLabel, recoverLabel;
    engine::Ref<engine::Label> recoverChangeTitleLabel, recoverChangeLabel;
    engine::Ref<engine::Label> consumeLabel, consumeChangeLabel, dailyTimesLabel;
    engine::Ref<UIButton> yesBtn;

    Row<DefPointInformation> pointInfo;
    int areaID = -1, questID = -1;
    std::optional<std::vector<int>> paramList;  // the area and quest, as the server wants them
    int point = 0;
    int consume_times = 0;  // the points that a purchase gives
    int recoverTimes = 0;   // purchases today
    std::optional<int> consumeValue;
    engine::Handler<> recoverCB;
    bool apiLockerState = false;

    FIELDS(UIRecoverPoint, Component, titleLabel, recoverTitleLabel, recoverLabel, recoverChangeTitleLabel,
           recoverChangeLabel, consumeLabel, consumeChangeLabel, dailyTimesLabel, yesBtn)
    ACTIONS(RecoverPoint, Close)
};
