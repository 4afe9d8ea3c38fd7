#pragma once

#include "game/gacha/scene/PullRules.h"
#include "game/shell/video/VideoPreloadVFX.h"

// One of the things that the opening lights up, in the colour of a reward's rarity.
class UIGachaOpenObject : public engine::Component {
  public:
    int Rare = 0;

    void frame() override;

  private:
    engine::Ref<engine::Object> RareN, RareR, RareSR;  // for the rarities 1, 2 and 3
    float OpenDelayTime = 1;
    float lifeTime = 0;

    FIELDS(UIGachaOpenObject, Component, RareN, RareR, RareSR, OpenDelayTime)
};

// The opening of a pull: an animation, together with a film if there is one that can be played. The end of
// the animation finishes it, or a skip.
class UIGachaAnimation : public VideoPreloadVFX {
  public:
    bool IsSingleGacha = false;
    bool IsFinished = false;

    UIGachaAnimation() { delay = 0.85f; }

    void Setup(bool isSingle, const PullRules::Rarities& rareList);
    void Skip() { IsFinished = true; }
    void OnEnd() { IsFinished = true; }

    void started() override;

  private:
    bool HasFilm() const { return player && player->clip() && !isFilmBroken; }
    bool IsReady() const override { return !HasFilm() || VideoPreloadVFX::IsReady(); }
    void Play() override;

    engine::Ref<engine::Object> MovieTex;
    std::vector<engine::Ref<UIGachaOpenObject>> GachaOpenObjects;
    bool isFilmBroken = false;

    FIELDS(UIGachaAnimation, VideoPreloadVFX, MovieTex, GachaOpenObjects)
    ACTIONS(Skip, OnEnd)
};
