/*
 * Holds one lasting audio source whose volume serves as the effects' volume, and keeps clips by
 * name so that a repeated effect needs no second load.
 */
#include "game/shell/sound/SystemSFX.h"

#include "engine/scene/Object.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"

SystemSFX& SystemSFX::GetInstance() {
    if (!ins) ins = engine::createObject("_SystemSFXManager")->add<SystemSFX>();
    return *ins;
}

void SystemSFX::Play(const std::string& name) {
    const auto [known, isNew] = AudioClips.try_emplace(name);
    // The entry exists before the load, so a name that yields no clip is not looked up again until
    // ForgetCached() empties the map.
    if (isNew) known->second = FileManager::LoadSFX(name);
    Play(known->second);
}

void SystemSFX::Play(engine::AudioSource& on, const Clip& clip) const {
    on.volume = GetSFXVolume();
    on.playOneShot(clip, GetSFXVolume());
}

void SystemSFX::SetSFXVolume(float volume, float) {
    source->volume = std::clamp(volume, 0.f, 1.f);
    engine::setListenerVolume(source->volume);
}

void SystemSFX::RefreshVolume() {
    SetSFXVolume(ClientConfig::Get<float>(ClientConfigKey::ForNumber::volumn_sfx));
}
