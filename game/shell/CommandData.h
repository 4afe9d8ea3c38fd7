#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"

// A destination in the lobby and how to preset it. Buttons hold one; the lobby's dispatcher carries it out.
class CommandData {
  public:
    int type = 0;  // the number of the lobby's CommandType
    int param1 = -1, param2 = -1;
    std::string strParam1, strParam2, strParam3;
    std::string atlasName, iconName, displayContent;  // for whoever shows the command
    engine::Handler<> closeCB;
    std::string displaySpeedAccessTitle, displaySpeedAccessSubTitle;
    std::string overwriteUID;

    FIELDS(CommandData, void, type, param1, param2, strParam1, strParam2, strParam3, atlasName, iconName,
           displayContent, displaySpeedAccessTitle, displaySpeedAccessSubTitle, overwriteUID)
};
