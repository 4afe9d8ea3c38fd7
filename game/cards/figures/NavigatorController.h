#pragma once

#include <vector>

#include "game/cards/figures/MyUnitSprite.h"
#include "game/masterdata/cards/CharLinesData.h"

// The guide of a screen, who greets the player with a voice line: a character in a display widget, or a bare
// skeleton of the template. Until the tutorial has ended it hides itself.
class NavigatorController : public SpeakingFigure {
  public:
    engine::Ref<MyUnitSprite> myUnitSprite;
    engine::Ref<engine::Skeleton> spine;
    VoiceLineType cvType = VoiceLineType::attack;
    int cvParam = MyUnitSprite::NO_PARAM;
    std::vector<int> cvParamList;

    NavigatorController();

    int GetCharLinesID() const { return charLinesID; }
    void SetCharLinesID(int cardID);

    // A line that is asked for during a set-up is said when the figure is ready.
    void PlayCV();
    void PlayCV(int param);
    void PlayCV(std::vector<int> paramList);
    void RefreshMyUnitSprite(bool force);
    float ChangeSpineSkinAndAnimate(const std::string& changeSkin,
                                    const std::vector<std::string>& changeAnimate = {}, float timeScale = 1);

    void created() override;
    void enabled() override;

  private:
    engine::Skeleton* faceSkeleton() const override;
    void MyUnitSpriteSetupFinish();
    void Greet() { PlayCV(); }

    int charLinesID = 0;
    bool myUnitSpriteIsSetting = false;
    bool myUnitSpriteIsWaitingPlayCV = false;

    FIELDS(NavigatorController, SpeakingFigure, myUnitSprite, spine, charLinesID, cvType, cvParam,
           cvParamList)
    ACTIONS(Greet)
};
