#pragma once

#include <string>

#include "engine/base/Property.h"
#include "engine/scene/Component.h"
#include "game/shell/CommandType.h"

// A button whose template holds a command.
class CommandButton : public engine::Component {
  public:
    struct ParamContent {
        engine::Property param1_reference;  // if it names a field, that is the command's first parameter
        FIELDS(ParamContent, void, param1_reference)
    };

    CommandType type = CommandType::NONE;
    int param1 = -1, param2 = -1;
    std::string strParam1, strParam2, strParam3;
    std::string atlasName, iconName, displayContent;
    ParamContent paramContent;

    void OnClk();

  private:
    FIELDS(CommandButton, engine::Component, type, param1, param2, strParam1, strParam2, strParam3, atlasName,
           iconName, displayContent, paramContent)
    ACTIONS(OnClk)
};
