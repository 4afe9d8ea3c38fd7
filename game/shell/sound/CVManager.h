#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/shell/sound/LastingPlayer.h"
#include "game/shell/sound/VoiceLineChoice.h"

// The voices of the characters: lines that come with a text and a face, and cries that callers load
// themselves.
class CVManager : public LastingPlayer {
  public:
    using Type = VoiceLineType;
    using Clip = engine::AssetPtr<engine::AudioClip>;

    // What was said; all empty if the speaker has nothing to say.
    struct Line {
        std::string text;
        float endSec = 0;  // 0 without a clip
        std::string faceID;
        std::vector<std::string> faceAnimation;
    };

    static CVManager& GetManager();

    // `id` is a card or another speaker. The line cuts off what is being said.
    Line PlayCV(int id, Type type, const VoiceLineWish& wish = {});
    void PlayVoice(const Clip& clip) { source->playOneShot(clip); }  // over whatever is being said
    void PlayVoice_canbeCovered(const Clip& clip);
    bool IsPlaying() const { return source->isPlaying(); }
    void Stop() { source->stop(); }

    void SetVolume(float volume) { source->volume = std::clamp(volume, 0.f, 1.f); }
    float getVolume() const { return source->volume; }
    void RefreshVolume() override;

  private:
    void ForgetCached() override { spTime_string.reset(); }
    const std::string& SpecialWindow();
    static Row<CharLinesInformation> AnyOtherThanLast(int speakerID, VoiceLines lines);
    Line Say(const CharLinesInformation& line, const std::string& bundle, Type type);

    inline static engine::Ref<CVManager> ins;
    inline static std::map<int, Row<CharLinesInformation>> lastLines;  // by speaker
    std::optional<std::string> spTime_string;
};
