#pragma once

#include <string>
#include <vector>

#include "engine/motion/skeleton/Skeleton.h"
#include "game/masterdata/records/UserInfo.h"

// Gives the avatar's standing figure the face and hair that the player has chosen.
class SpineSkinHelper : public engine::Component {
  public:
    engine::Ref<engine::Skeleton> Skeleton;
    int FaceID = 1;
    int HairID = 1;

    Gender GetCacheGender() const { return cacheGender; }
    void SetCacheGender(Gender g) { cacheGender = g; }

    void Refresh();

  protected:
    virtual std::vector<std::string> skinNames() const;

  private:
    Gender cacheGender = Gender::FEMALE;

    FIELDS(SpineSkinHelper, engine::Component, Skeleton, FaceID, HairID, cacheGender)
    ACTIONS(Refresh)
};
