#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/masterdata/records/Stuff.h"

class Gacha;
class GachaInfo;

// Shows what a pull has brought: the opening, then one reward after the other, until the player has seen them
// all or wants to see no more.
class GachaReveal : public engine::Referable {
  public:
    struct Pull {
        std::shared_ptr<GachaInfo> gacha;
        std::string amount;
        std::vector<Stuff> rewards;
        std::vector<int> gachaCardResult;  // what each reward is revealed as; -1 for not at all
    };

    explicit GachaReveal(engine::Component& scene) : scene(scene) {}

    void Play(Pull pull, engine::Handler<> ended);
    void Stop();
    void ForgetSkip() { playerForceSkip = false; }  // until then it also counts for pulls drawn anew

    void SkipGacha();

  private:
    engine::Routine<> TraceGachaAnimate_Step1();
    void PlayGachaNext();
    bool Reveal(const Stuff& reward);
    void PlayGachaNextCB();
    void SkipAllGacha();
    void End();

    engine::Component& scene;
    Pull pull;
    engine::Handler<> ended;
    size_t rewardGachaIdx = 0;
    bool playerForceSkip = false;
    engine::Ref<Gacha> gachaUI;

    engine::Ref<engine::Object> gachaLoading, skipBtn, gachaAnimateTransform;

    FIELDS(GachaReveal, void, gachaLoading, skipBtn, gachaAnimateTransform)
    ACTIONS(SkipGacha)
};
