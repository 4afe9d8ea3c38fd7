#pragma once

#include "game/masterdata/MasterTable.h"

class LangEmptyRedirectInformation {
  public:
    int id = 0;
    std::string lang;
    std::string tag;  // the language to use instead
    bool invisible = false;
    std::vector<std::string> originalLang;
    FIELDS(LangEmptyRedirectInformation, void, id, lang, tag, invisible, originalLang)
};

// Which language stands in where a text or picture lacks the player's. Built in, like the languages
// themselves.
class LangEmptyRedirectData : public MasterTable<LangEmptyRedirectData, LangEmptyRedirectInformation> {
  public:
    static constexpr auto fileName = "StaticData/LangEmptyRedirect";

    static Row<LangEmptyRedirectInformation> GetDataInfoByOriginal(const std::string& tag);

    // The tag itself if nothing stands in for it.
    static std::string GetLangEmptyRedirectTag(const std::string& tag, bool* hasRedirect = nullptr);

    static void InitializeDataInfo();
};
