#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/battle/client/BorrowedWidgets.h"

namespace engine {
class Label;
}
class CharacterPicture;
class UserInfo;

// The root of a skill's cut-in: dresses it with the caster and the skill's name, tells of its end and then
// destroys it. Templates may leave out any widget.
class CutinControllor : public engine::Component {
  public:
    float Life = 1.5f;  // seconds of game time
    float HitTime = 1;
    engine::Handler<> OnEnd;
    bool IsHit = false;
    bool isEnd = false;

    // Without `avatar` the main character looks like the player.
    void Init(int id, int skillID = -1, std::shared_ptr<const UserInfo> avatar = nullptr,
              bool isReverse = false, engine::Handler<> OnEndCB = {});

    // For the events of its clips
    void End() { OnEnd(); }  // lets the battle go on before the cut-in is gone
    void uSKill(bool b);
    void Hit() {}
    void PlayRandomCV(int /*charCVID*/) {}

    void frame() override;

  private:
    void ShowCardPicture(const Row<CardInformation>& card);

    float life = 0;
    engine::Ref<engine::Object> characterCardCGRoot;
    CardPicture::AnimaitonType cardCGAnimationType = CardPicture::AnimaitonType::AlwaysEnable;
    engine::Ref<CharacterPicture> MyUnit, MySDUnit;
    engine::Ref<engine::Label> skillNameLabel;

    FIELDS(CutinControllor, engine::Component, Life, HitTime, characterCardCGRoot, cardCGAnimationType,
           MyUnit, MySDUnit, skillNameLabel)
    ACTIONS(End, uSKill, Hit, PlayRandomCV)
};
