#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"
#include "game/masterdata/MasterTable.h"

class CardInformation;
class UserInfo;

// What draws the character of a card widget. The main character looks as `profile` says; without one, as the
// player does.
class CharacterPicture {
  public:
    using Profile = std::shared_ptr<const UserInfo>;

    virtual ~CharacterPicture() = default;

    virtual void Setup_small(Row<CardInformation> cardInfo, Profile profile) = 0;
    virtual void Clear(bool clearLastMark = true) = 0;
    virtual void OpenTweener() = 0;  // fades in from the start

    // The limit break decides whether the portrait moves; `setupSD` draws the small figures too.
    virtual bool HasPlaceForPortrait() const = 0;
    virtual engine::Routine<> Setup_big(Row<CardInformation> cardInfo, Profile profile, bool setupSD,
                                        engine::Handler<> cb, int limit) = 0;
    // Of a portrait that moves
    virtual void ChangeLook(const std::string& /*skin*/, const std::vector<std::string>& /*animations*/) {}

    virtual bool HasPlaceForBattleFigure() const { return false; }
    virtual void Setup_btChar_spine(Row<CardInformation> /*cardInfo*/, Profile /*profile*/) {}
    virtual void ShowBattleFigure(bool /*isShown*/) {}

  private:
    INTERFACE(CharacterPicture)
};
