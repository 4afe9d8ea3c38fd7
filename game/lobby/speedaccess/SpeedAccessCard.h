#pragma once

#include <optional>
#include <string>

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/lobby/speedaccess/SpeedAccessData.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// One way to something, or a heading above some. A locked way tells why instead of leading there.
class SpeedAccessCard : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<const CommandData&>;

    void Setup(const SpeedAccessData& data, Callback chosen);
    bool GetSprite(const std::string& iconName);
    void Clk();

  private:
    engine::Ref<engine::Label> title, subTitle, lockHint;
    engine::Ref<engine::Sprite> iconSprite;
    std::string invalidHint;
    std::optional<CommandData> command;
    Callback cb;

    FIELDS(SpeedAccessCard, BaseScrollViewObject, title, subTitle, lockHint, iconSprite)
    ACTIONS(Clk)
};
