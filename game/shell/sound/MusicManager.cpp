/*
 * Takes requests for music by name or clip and hands them to one MusicPlayer on an object that
 * survives scene loads. The waiting happens here in a routine, while the fading is the player's
 * work. The name, the emitter and the waiting routine are shared through the current Runtime.
 */
#include "game/shell/sound/MusicManager.h"

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"

namespace MusicManager {

namespace {

struct Music {
    engine::Ref<engine::Object> me;
    std::string current;
    engine::RoutineHandle processing;
};

Music& music() {
    return engine::Runtime::current().part<Music>();
}

engine::Routine<> ProcessingPlay(MusicPlayer::Clip clip, float fadeOut, float fadeIn, float delayTime) {
    // With a delay of 3 and a fade of 1, the old track fades at once and the new one starts at 3
    // seconds. With a delay of 0.5, the fade only begins at 0.5 and the new track follows at about
    // 1.5.
    if (delayTime > 0 && delayTime > fadeOut) stop(fadeOut);
    co_await (delayTime > 0 ? engine::seconds(delayTime) : engine::nextFrame());
    getMusicPlayer().playMusic(clip, fadeOut, fadeIn);
}

}  // namespace

void play(const std::string& name, float fadeOut, float fadeIn, float delayTime) {
    const std::string track = name.empty() ? ProjectConfig::BATTLE_DEFAULT_BGM : name;
    const MusicPlayer::Clip clip = FileManager::LoadBGM(track);
    if (!clip) return engine::logInfo("Could not find music \"" + track + "\" in Resources folder.");
    play(clip, fadeOut, fadeIn, delayTime);
    // Set after the call above, because the overload for clips clears the name.
    music().current = track;
}

void play(const MusicPlayer::Clip& clip, float fadeOut, float fadeIn, float delayTime) {
    music().current.clear();
    // Ends a request that is still waiting, which would otherwise start its own track later and
    // replace this one.
    music().processing.stop();
    music().processing = CoRoutineHub::GetInstance()->start(ProcessingPlay(clip, fadeOut, fadeIn, delayTime));
}

const std::string& current() {
    return music().current;
}

void stop(float fadeOut) {
    music().current.clear();
    getMusicPlayer().stopMusic(fadeOut);
}

void pause() {
    getMusicPlayer().pauseMusic();
}

void unpause() {
    getMusicPlayer().unpauseMusic();
}

void setLoop(bool loops) {
    getMusicPlayer().source().loop = loops;
}

void setVolume(float volume, float duration) {
    getMusicPlayer().setMusicVolume(volume, duration);
}

float getVolume() {
    return getMusicPlayer().getMusicVolume();
}

void refreshVolume() {
    setVolume(ClientConfig::Get<float>(ClientConfigKey::ForNumber::volumn_bgm), 0);
}

engine::Object* getMusicEmitter() {
    engine::Ref<engine::Object>& me = music().me;
    if (me) return me;
    me = engine::createObject("Music Emitter");
    me->surviveLoads();
    // MusicPlayer takes the source it finds on its object, so looping has to be set up on this
    // one.
    me->add<engine::AudioSource>()->loop = true;
    return me;
}

MusicPlayer& getMusicPlayer() {
    return *getMusicEmitter()->getOrAdd<MusicPlayer>();
}

}  // namespace MusicManager
