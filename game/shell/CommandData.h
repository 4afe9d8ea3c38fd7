#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "game/shell/CommandType.h"

// A destination in the lobby and how to preset it. Buttons hold one; the lobby's dispatcher carries it out.
class CommandData {
  public:
    CommandType type = CommandType::NONE;
    int param1 = -1, param2 = -1;
    std::string strParam1, strParam2, strParam3;
    std::string atlasName, iconName, displayContent;  // for whoever shows the command
    engine::Handler<> closeCB;
    std::string displaySpeedAccessTitle, displaySpeedAccessSubTitle;
    std::string overwriteUID;

    CommandData() = default;
    explicit CommandData(CommandType type, int param1 = -1, int param2 = -1, engine::Handler<> closeCB = {})
        : type(type),
          param1(param1),
          param2(param2),
          closeCB(std::move(closeCB)) {}

    std::string GetUID() const;  // by which lists of commands are sorted

    FIELDS(CommandData, void, type, param1, param2, strParam1, strParam2, strParam3, atlasName, iconName,
           displayContent, displaySpeedAccessTitle, displaySpeedAccessSubTitle, overwriteUID)
};
