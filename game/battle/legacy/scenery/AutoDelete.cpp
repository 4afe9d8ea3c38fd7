/*
 * Scales an effect's sounds once at the start, then counts its time each late frame until the hit
 * is flagged and the object is destroyed.
 */
#include "game/battle/legacy/scenery/AutoDelete.h"

#include "engine/draw/Camera.h"
#include "engine/media/AudioSource.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"

// A battle whose background camera has been put behind the others is not being watched.
void AutoDelete::started() {
    time = 0;
    IsHit = false;
    const engine::Object* background = engine::findObject("/BattleScene(Clone)/Scene/CameraCenter/CameraBG");
    const engine::Camera* camera = background ? background->get<engine::Camera>() : nullptr;
    const float volume =
        camera && camera->depth < 0 ? 0 : ClientConfig::Get<float>(ClientConfigKey::ForNumber::volumn_sfx);
    // Multiplying keeps the balance between the sounds: a source at 0.5 under a setting of 0.6
    // plays at 0.3.
    for (engine::AudioSource* sound : object()->getAllBelow<engine::AudioSource>(true))
        sound->volume *= volume;
}

void AutoDelete::lateFrame() {
    time += engine::time().frameTime;
    HitTime -= engine::time().frameTime;
    // The flag stays set once raised. With the default HitTime of 0 that happens in the first late
    // frame.
    if (HitTime <= 0) IsHit = true;
    if (time > LifeTime) object()->destroy();
}
