#pragma once

#include "game/masterdata/EventType.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

class Card;
class CardInformation;

enum class CHAR_EVENT_TYPE { STORY = 0, BATTLE = 1 };
ENUM_NAMES(CHAR_EVENT_TYPE, STORY, BATTLE)

// An episode of a card, which opens as the card grows.
class CharEventInformation {
  public:
    int id = 0;
    int cardID = 0;
    LanguageDictionary title;
    CHAR_EVENT_TYPE type = CHAR_EVENT_TYPE::STORY;
    std::string eventName;
    LanguageDictionary outline;
    std::vector<int> tag;
    EVENT_TYPE isAdult = EVENT_TYPE::NORMAL;
    int order = 0;

    // What the card needs; the bond as experience
    int level = 0, kizuna = 0, rare = 0;
    int needItemID = -1, needItemCount = -1;
    int refineType_unlock = 0;     // the price of a memory story
    std::string cardAttributeKey;  // "memoryStory": it must have been paid

    int rewardID = 0, rewardAmount = 0;  // of the first viewing
    std::string previewBundle, previewAsset;

    std::string GetTitle() const;
    std::string GetOutline() const;
    bool CanWatch(const Card& card) const;
    static bool IsPaid(const Card& card);  // once for all memory stories of the card
    // All its conditions, met or not, but a price that was paid. `card` is none for a card that the player
    // doesn't own.
    std::string GetCannotWatchCondition(const CardInformation& cardInfo, const Card* card, bool notOwn) const;

    FIELDS(CharEventInformation, void, id, cardID, title, type, eventName, outline, tag, isAdult, order,
           level, kizuna, rare, needItemID, needItemCount, refineType_unlock, cardAttributeKey, rewardID,
           rewardAmount, previewBundle, previewAsset)
};

class CharEventData : public MasterTable<CharEventData, CharEventInformation> {
  public:
    static constexpr auto fileName = "CharEvent.json";
    static constexpr auto missingRow = "Missing CharEventData Information: {0}";

    // Those that exist in this edition.
    static Rows<CharEventInformation> GetDataInfos(int cardID);
    static Rows<CharEventInformation> GetDataInfos(const Card& card);
    // The episode of a card that is open from the start.
    static Row<CharEventInformation> GetStartedEvent(int id);
};
