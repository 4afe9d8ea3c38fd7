#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

// The occasions on which characters speak.
enum class VoiceLineType {
    stage = 1,
    attack = 2,
    home = 3,
    home_time = 4,
    home_sp = 5,
    birthday_toMain = 6,
    birthday_toSelf = 7,
    birthday_toOther = 8,
    beenAttacked = 10,
    beenHelped = 11,
    failed = 12,
    cv = 13,
    enter_character_list = 14,
    enter_gacha = 15,
    enter_gacha_with_timeLimit = 16,
    enter_rune = 17,
    enter_task = 18,
    enter_battle_menu = 19,
    enter_crafting = 20,
    crafting_failed = 21,
    crafting_almost = 22,
    crafting_successful = 23
};
ENUM_NAMES(VoiceLineType, stage, attack, home, home_time, home_sp, birthday_toMain, birthday_toSelf,
           birthday_toOther, beenAttacked, beenHelped, failed, cv, enter_character_list, enter_gacha,
           enter_gacha_with_timeLimit, enter_rune, enter_task, enter_battle_menu, enter_crafting,
           crafting_failed, crafting_almost, crafting_successful)

// A spoken line with its subtitle and the face that goes with it.
class CharLinesInformation {
  public:
    int id = 0;  // the set of lines that a card's `dialog` names
    VoiceLineType type = {};
    int param1 = 0;  // conditions, by kind
    std::vector<int> paramList;
    LanguageDictionary lines;
    std::string face;
    std::vector<std::string> faceanimate;
    std::string voice, cvBundle;

    std::string GetLines() const;
    // A line that names no clip has one after its kind and its place among the lines of that kind: "home_3".
    std::string GetVoiceAssetName(int index) const;

    FIELDS(CharLinesInformation, void, id, type, param1, paramList, lines, face, faceanimate, voice, cvBundle)
};

class CharLinesData : public MasterTable<CharLinesData, CharLinesInformation> {
  public:
    static constexpr auto fileName = "CharLines.json";

    static Rows<CharLinesInformation> GetDataInfo(int id, VoiceLineType type);
    static Rows<CharLinesInformation> GetDataInfo(VoiceLineType type);
};
