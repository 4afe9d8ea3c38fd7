#pragma once

#include <string>

#include "game/masterdata/features/InvisibleButtonData.h"
#include "game/masterdata/language/LanguageLoader.h"

// The server's setting of a button in the lobby: when it shows, its picture and its message box.
class ButtonControllerDataByServer : public InvisibleButtonInformation {
  public:
    LanguageDictionary popup_title, popup_message;
    std::string pictrue_bundleName, pictrue_assetName;

    std::string GetPopupTitle() const { return LanguageLoader::GetCaption(popup_title); }
    std::string GetPopupMsg() const { return LanguageLoader::GetCaption(popup_message); }

    FIELDS(ButtonControllerDataByServer, InvisibleButtonInformation, popup_title, popup_message,
           pictrue_bundleName, pictrue_assetName)
};
