/*
 * Keeps the announcer's lines of PvPLine.json with speaker name and text in a LanguageDictionary
 * each, and resolves either one through LanguageLoader only when it is asked for, so a row isn't
 * bound to one language.
 */
#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"
#include "game/masterdata/language/LanguageLoader.h"

// A line of the announcer of battles between players.
class PvPLineInformation {
  public:
    std::string dialogueType;  // the situation
    LanguageDictionary name, dialogue;
    std::string face, cv;

    std::string GetName() const { return LanguageLoader::GetCaption(name); }
    std::string GetDialogue() const { return LanguageLoader::GetCaption(dialogue); }

    FIELDS(PvPLineInformation, void, dialogueType, name, dialogue, face, cv)
};

class PvPLineData : public MasterTable<PvPLineData, PvPLineInformation> {
  public:
    static constexpr auto fileName = "PvPLine.json";
};
