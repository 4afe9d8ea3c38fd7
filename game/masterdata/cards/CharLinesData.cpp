/*
 * Picks the spoken lines for an occasion, from one set or from all sets, and gives each its
 * subtitle and clip name.
 */
#include "game/masterdata/cards/CharLinesData.h"

#include "game/masterdata/language/LanguageLoader.h"

std::string CharLinesInformation::GetLines() const {
    return LanguageLoader::GetCaption(lines);
}

std::string CharLinesInformation::GetVoiceAssetName(int index) const {
    // The made-up name is in lower case: kind `beenAttacked` with index 0 gives "beenattacked_0".
    return voice.empty() ? engine::toLowerAscii(engine::compose("{0}_{1}", type, index)) : voice;
}

Rows<CharLinesInformation> CharLinesData::GetDataInfo(int id, VoiceLineType type) {
    return selectRows([&](const Information& row) { return row.id == id && row.type == type; });
}

Rows<CharLinesInformation> CharLinesData::GetDataInfo(VoiceLineType type) {
    return selectRows([&](const Information& row) { return row.type == type; });
}
