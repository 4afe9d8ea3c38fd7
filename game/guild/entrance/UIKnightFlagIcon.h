#pragma once

#include "engine/scene/Component.h"
#include "game/masterdata/records/KnightInfo.h"

namespace engine {
class Sprite;
}

enum class KnightFlagType;

// A guild's flag: an emblem on a background, each in a colour. Buttons step through the choices of each.
class UIKnightFlagIcon : public engine::Component {
  public:
    void Setup(const KnightInfo::Flag& flag);
    const KnightInfo::Flag& GetFlag() const { return flagInfo; }

    // An id that the table lacks is kept, and the picture stays.
    void SetBaseID(int id);
    void SetBaseColor(int id);
    void SetMainID(int id);
    void SetMainColor(int id);

    void SetBaseID_prev() { StepBase(-1); }
    void SetBaseID_next() { StepBase(1); }
    void SetBaseColor_prev() { SetBaseColor(ColourBeside(flagInfo.backgroundColor, -1)); }
    void SetBaseColor_next() { SetBaseColor(ColourBeside(flagInfo.backgroundColor, 1)); }
    void SetMainID_prev() { StepMain(-1); }
    void SetMainID_next() { StepMain(1); }
    void SetMainColor_prev() { SetMainColor(ColourBeside(flagInfo.iconColor, -1)); }
    void SetMainColor_next() { SetMainColor(ColourBeside(flagInfo.iconColor, 1)); }

  private:
    void StepBase(int step);
    void StepMain(int step);
    static int ColourBeside(int id, int step);

    engine::Ref<engine::Sprite> baseFlagSprite, mainFlagSprite;
    KnightInfo::Flag flagInfo;

    FIELDS(UIKnightFlagIcon, engine::Component, baseFlagSprite, mainFlagSprite)
    ACTIONS(SetBaseID_prev, SetBaseID_next, SetBaseColor_prev, SetBaseColor_next, SetMainID_prev,
            SetMainID_next, SetMainColor_prev, SetMainColor_next)
};
