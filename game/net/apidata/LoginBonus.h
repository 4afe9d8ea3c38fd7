#pragma once

#include <string>
#include <vector>

#include "game/foundation/TimePeriod.h"

// The reward of one day.
class LoginBonusObject {
  public:
    int day = 0;
    int id = 0, rare = 0, limit = 0, buildID = 0, buildID_suffix = 0, amount = 0;
    std::string giftMsg;
    std::string overwriteContent;  // shown instead of the reward's name

    FIELDS(LoginBonusObject, void, day, id, rare, limit, buildID, buildID_suffix, amount, giftMsg,
           overwriteContent)
};

// A calendar of rewards for logging in.
class LoginBonus {
  public:
    std::string campaignID;
    TimePeriod time;
    std::string bannerBundle, bannerAsset;
    std::vector<LoginBonusObject> content;
    int today = 0;
    bool isGot = false;  // today's was taken before

    FIELDS(LoginBonus, void, campaignID, time, bannerBundle, bannerAsset, content, today, isGot)
};
