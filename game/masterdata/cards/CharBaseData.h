#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

class Card;
class UserInfo;

// The person behind the cards of one character, with the profile that the card library shows.
class CharBaseInformation {
  public:
    int id = 0;
    std::string voice;
    LanguageDictionary cv;
    LanguageDictionary lastName;
    std::string birthPlace, camp;  // like all plain texts, these may name a caption: "#key"
    int birthMonth = 0, birthDay = 0;
    std::string favorite, hate;
    LanguageDictionary info;
    float height = 0, weight = 0;
    int age = 0;
    LanguageDictionary age_hint;
    int unlock_nickNameForMain_kizuna = 0;
    engine::Dictionary<std::string, std::vector<int>> unlock_preBattle;

    std::string GetInfo() const;
    std::string GetLastName() const;
    std::string GetCV() const;
    std::string GetAge() const;
    bool IsTodayBirthday() const;
    bool HasOwnThisChar() const;

    // The profile story as a card has earned it, and fitted to the avatar of the player whose card it is.
    std::string GetStory(const Card* card, const UserInfo* avatar) const;

    FIELDS(CharBaseInformation, void, id, voice, cv, lastName, birthPlace, camp, birthMonth, birthDay,
           favorite, hate, info, height, weight, age, age_hint, unlock_nickNameForMain_kizuna,
           unlock_preBattle)
};

class CharBaseData : public MasterTable<CharBaseData, CharBaseInformation> {
  public:
    static constexpr auto fileName = "CharBase.json";
    static constexpr auto missingRow = "Missing CharBaseData Information: {0}";

    static std::vector<int> BaseCharIDList();
    static bool IsBaseChar(int id) { return findRow(id) != nullptr; }
    static Rows<CharBaseInformation> GetTodayBirthDayCharList();
    // Type 1 writes the month by name and the day in numerals of the language.
    static std::string GetBirth(int type, int month, int day);
};
