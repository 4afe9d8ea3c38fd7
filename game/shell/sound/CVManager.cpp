/*
 * Chooses a line for a speaker, plays its clip and returns the text and face that go with it.
 * PlayCV settles the card, then the candidate lines, then one of them, and leaves loading and
 * playing to Say. The last line of each speaker is remembered to avoid repeating it.
 */
#include "game/shell/sound/CVManager.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"

namespace {

// None for the heroine and for speakers who are no cards: their lines name the voice bundle themselves.
Row<CardInformation> CardWithVoice(int id, Row<CardInformation> card) {
    if (!card && SerialDataInfo::GetDataTypeByID(id) == SerialDataInfo::Type::CARD)
        card = CardData::GetDataInfo(id);
    return card && !card->isMain ? card : nullptr;
}

}  // namespace

CVManager& CVManager::GetManager() {
    if (!ins) ins = engine::createObject("CV Manager")->add<CVManager>();
    return *ins;
}

void CVManager::RefreshVolume() {
    source->ignoreListenerVolume = true;  // which is the effects' volume
    SetVolume(ClientConfig::Get<float>(ClientConfigKey::ForNumber::volumn_cv));
}

void CVManager::PlayVoice_canbeCovered(const Clip& clip) {
    source->stop();
    source->setClip(clip);
    source->play();
}

CVManager::Line CVManager::PlayCV(int id, Type type, const VoiceLineWish& wish) {
    const Row<CardInformation> card = CardWithVoice(id, wish.card);
    // HomeLines needs a card, so a speaker without one has no home lines.
    if (type == Type::home && !card) return {};
    // A card given in the wish replaces the id, so both the lines and the memory of the last one
    // go by that card.
    if (card) id = card->id;
    VoiceLines lines = type == Type::home ? HomeLines(*card, SpecialWindow()) : LinesFor(id, type, wish);
    if (type == Type::home && lines.empty()) {
        // Changing the type as well matters for Say, which builds the default asset name from it:
        // "attack_0" for a line without a voice of its own.
        type = Type::attack;
        lines = CharLinesData::GetDataInfo(card->dialog, type);
    }
    if (lines.empty()) {
        engine::logWarning(engine::compose("Didn't match any type at id:{0} type:{1}.", id, type));
        return {};
    }
    // An index outside the list falls back to the random choice; with three lines, 3 does so.
    const bool isChosen = wish.specifyIdx >= 0 && wish.specifyIdx < std::ssize(lines);
    const Row<CharLinesInformation> line = isChosen ? lines[wish.specifyIdx] : AnyOtherThanLast(id, lines);
    lastLines[id] = line;
    return Say(*line, card ? card->cv : line->cvBundle, type);
}

Row<CharLinesInformation> CVManager::AnyOtherThanLast(int speakerID, VoiceLines lines) {
    // A single line is kept even if it was the last, so there is still something to pick. A
    // speaker without a last line has a null entry here.
    if (lines.size() > 1) std::erase(lines, lastLines[speakerID]);
    return lines[engine::generalRandom().range(0, static_cast<int>(lines.size()))];
}

CVManager::Line CVManager::Say(const CharLinesInformation& line, const std::string& bundle, Type type) {
    const std::string asset =
        line.voice.empty() ? engine::toLowerAscii(engine::enumName(type)) + "_0" : line.voice;
    const Clip clip = FileManager::LoadCV(bundle, asset);
    // Without a clip the running voice goes on, and the caller still gets the text and face, with
    // a length of 0.
    if (clip) PlayVoice_canbeCovered(clip);
    return {line.GetLines(), clip ? static_cast<float>(clip->length()) : 0, line.face, line.faceanimate};
}

const std::string& CVManager::SpecialWindow() {
    if (!spTime_string) spTime_string = ConfigStringData::GetConfig("2_lobby_cv_home_sp_time");
    return *spTime_string;
}
