#pragma once

#include <string>

#include "game/shell/sound/MusicPlayer.h"

// The background music: one looping track at a time, which goes on across scenes. Times are seconds of game
// time.
namespace MusicManager {

// The new track starts after the delay and the old one's fade, but a delay that is longer than the fade
// includes it. Each call replaces one that still waits. An unknown name changes nothing.
void play(const std::string& name, float fadeOut, float fadeIn, float delayTime = 0);
void play(const MusicPlayer::Clip& clip, float fadeOut, float fadeIn, float delayTime = 0);
const std::string& current();  // the track that was asked for by name; none after a stop or a bare clip

void stop(float fadeOut);
void pause();
void unpause();
void setLoop(bool loops);

void setVolume(float volume, float duration);
float getVolume();     // the one aimed at, whatever a fade does
void refreshVolume();  // from the player's settings

engine::Object* getMusicEmitter();
MusicPlayer& getMusicPlayer();

}  // namespace MusicManager
