/*
 * Lights each object of a pull's opening in its reward's colour after a delay, and plays the film
 * beside the animation only while the film is usable.
 */
#include "game/gacha/reveal/UIGachaAnimation.h"

#include "engine/scene/Clock.h"
#include "game/foundation/ProjectConfig.h"
#include "game/shell/sound/MusicManager.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIGachaOpenObject::frame() {
    lifeTime += engine::time().frameTime;
    // Checked on every frame, so a Rare that is set late still counts; a value outside 1 to 3
    // hides all three.
    if (lifeTime <= OpenDelayTime) return;
    OptionalWidgets::Show(RareN, Rare == 1);
    OptionalWidgets::Show(RareR, Rare == 2);
    OptionalWidgets::Show(RareSR, Rare == 3);
}

void UIGachaAnimation::Setup(bool isSingle, const PullRules::Rarities& rareList) {
    IsSingleGacha = isSingle;
    IsFinished = false;
    for (size_t i = 0; i < std::min(GachaOpenObjects.size(), rareList.size()); ++i)
        if (GachaOpenObjects[i]) GachaOpenObjects[i]->Rare = rareList[i];
}

void UIGachaAnimation::started() {
    OptionalWidgets::Show(MovieTex, false);
    VideoPreloadVFX::started();
    // HasFilm turns false after an error, which makes IsReady true instead of waiting for the
    // film.
    if (player) player->error += {this, [this](const std::string&) { isFilmBroken = true; }};
    MusicManager::play(ProjectConfig::MUSIC_GACHA_ANIMATE, 1, 1);
}

void UIGachaAnimation::Play() {
    OptionalWidgets::Show(MovieTex, HasFilm());
    VideoPreloadVFX::Play();
}
