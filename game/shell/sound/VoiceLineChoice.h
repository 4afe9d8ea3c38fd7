// Which lines a character may say on an occasion.
#pragma once

#include <limits>
#include <string>
#include <vector>

#include "game/masterdata/cards/CharLinesData.h"

class CardInformation;

struct VoiceLineWish {
    int specifyIdx = -1;                          // among the candidates; any other number: a random one
    Row<CardInformation> card = nullptr;          // the speaker, in place of the id
    int param = std::numeric_limits<int>::min();  // enter_gacha: 0 or more for one with a time limit
    std::vector<int> paramList = {};              // crafting_successful: the ids of what was crafted
};

using VoiceLines = Rows<CharLinesInformation>;

// For all kinds but `home`.
VoiceLines LinesFor(int id, VoiceLineType type, const VoiceLineWish& wish);

// The card's own lines with those of birthdays, the hour and the special window, a TimePeriod as JSON. A
// birthday's lines are the only ones the first time on that day, which the settings remember.
VoiceLines HomeLines(const CardInformation& card, const std::string& specialWindow);
