#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

// The experience bar that fills with a gain, level after level. Templates may leave out any widget.
class ExpAnimation : public engine::Component {
  public:
    std::string key;  // ends the key of the gain's caption
    bool IsLevelup = false;

    // `nowExp` includes the gain. The animation starts with UpdateUI, or when the widget is shown.
    void Setup(int nowExp, int addExp, int curve, int maxLv);
    void UpdateUI();

    void enabled() override { UpdateUI(); }
    void frame() override;

  private:
    void Advance(double levels);
    void LevelUp();
    void ShowLevel();
    void ShowProgress();
    int Total(int level) const;

    engine::Ref<engine::Label> LvLabel, LvMaxLabel;
    engine::Ref<engine::Object> LvMaxReachHint;
    engine::Ref<engine::Label> AddExpLabel, NowExpLabel, NowTotalExpLabel, NowExpDenominatorLabel,
        MaxTotalExpLabel;
    engine::Ref<engine::ProgressBar> ExpBar, totalExpBar;
    engine::Ref<engine::Tween> LevelUpAnimate;
    std::vector<engine::Ref<engine::Container>> table;

    bool isSetUp = false;
    int nowExp = 0, addExp = 0, expCurve = 0, nowLevel = 1, maxLevel = 0, maxTotalExp = 0;
    int originLevel = 1;     // the level shown
    double addExpRatio = 0;  // levels still to go
    float barValue = 0;

    FIELDS(ExpAnimation, Component, LvLabel, LvMaxLabel, LvMaxReachHint, AddExpLabel, NowExpLabel,
           NowTotalExpLabel, NowExpDenominatorLabel, MaxTotalExpLabel, ExpBar, totalExpBar, LevelUpAnimate,
           table, key)
    ACTIONS(UpdateUI)
};
