#pragma once

#include <glm/vec4.hpp>
#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"
#include "game/masterdata/MasterTable.h"

namespace engine {
class Label;
class Object;
class Skeleton;
class Widget;
}  // namespace engine

class CardInformation;
class UserInfo;
enum class VoiceLineType;

// What draws a character, as the folders below game/cards see it (MyUnitSprite does all of it). The main
// character looks as `profile` says; without one, as the player does.
class CharacterPicture {
  public:
    using Profile = std::shared_ptr<const UserInfo>;

    static constexpr int NO_PARAM = std::numeric_limits<int>::min();

    virtual ~CharacterPicture() = default;

    engine::Object* pictureObject() const;  // to show, hide or move it

    virtual void Setup_small(Row<CardInformation> cardInfo, Profile profile) = 0;
    virtual void Clear(bool clearLastMark = true) = 0;
    virtual void OpenTweener() = 0;  // fades in from the start
    virtual void StopTweener() {}    // and shows it in full

    // The limit break decides whether the portrait moves; `setupSD` draws the small figures too.
    virtual bool HasPlaceForPortrait() const = 0;
    virtual engine::Routine<> Setup_big(Row<CardInformation> cardInfo, Profile profile, bool setupSD,
                                        engine::Handler<> cb, int limit) = 0;
    // For a card or an event picture. This form calls back in every outcome.
    virtual engine::Routine<> Setup_big(int cardID, Profile profile, engine::Handler<> cb);
    virtual bool IsSameCard(int /*cardID*/, Row<CardInformation> /*cardInfo*/ = nullptr,
                            Profile /*profile*/ = nullptr, bool /*isSmall*/ = false) const {
        return false;
    }

    // The skin and the animations, one for each track, of the next skeleton and of the present one. Empty
    // means the card's own. The answer is the length of the longest animation.
    virtual void SetSpineInit(const std::string& /*skin*/, const std::vector<std::string>& /*animate*/) {}
    virtual float ChangeSkinAndAnimate(const std::string& /*changeSkin*/,
                                       const std::vector<std::string>& /*changeAnimate*/ = {},
                                       float /*timeScale*/ = 1) {
        return 0;
    }
    // Takes the colour at once while its alpha runs from `from` to `to`.
    virtual void SetColor(const glm::vec4& /*color*/, float /*from*/, float /*to*/, float /*duration*/) {}

    // Voice lines of the card whose large picture was set up last
    virtual void SetCVPopUp(engine::Widget* /*bubble*/, engine::Label* /*name*/, engine::Label* /*message*/) {
    }
    virtual void CV_TriggerSpeak(VoiceLineType /*type*/, int /*param*/ = NO_PARAM,
                                 const std::vector<int>& /*paramList*/ = {}) {}
    virtual void CV_Close(bool /*isForceClose*/) {}

    virtual bool HasPlaceForBattleFigure() const { return false; }
    virtual void Setup_btChar_spine(Row<CardInformation> /*cardInfo*/, Profile /*profile*/) {}
    virtual void ShowBattleFigure(bool /*isShown*/) {}
    virtual engine::Skeleton* GetBattleFigure() const { return nullptr; }

  private:
    INTERFACE(CharacterPicture)
};
