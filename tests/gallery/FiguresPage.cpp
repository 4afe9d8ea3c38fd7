/*
 * Drives a skeleton figure through animations, faces, hair, an outline and a dissolve, and shows a
 * card that a shared manager renders into a texture. On start it installs the hook for the card's
 * picture, asks for the first card and ties the figure's events to the status line and to the
 * return to idle. The figure hooks and the time scale are global, so the page sets both back when
 * it is destroyed.
 */
#include "engine/scene/Clock.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/figures/AutoReleaseRenderTexture.h"
#include "game/ui/figures/FigureHooks.h"
#include "game/ui/figures/RenderTextureSceneManager.h"
#include "game/ui/figures/SpineDissolveController.h"
#include "game/ui/figures/SpineOutlineHelper.h"
#include "game/ui/figures/SpineSkinHelper.h"
#include "game/ui/figures/UIRenderTargetTexture.h"
#include "tests/gallery/Gallery.h"

using engine::Ref;

// The heroine with all that can be done to a figure, and beside her a card in a render texture.
class FiguresPage : public GalleryPage {
  public:
    void Play(std::string animation) { figure->state()->setAnimation(0, animation, false); }
    void NextFace() { Step(looks->FaceID); }
    void NextHair() { Step(looks->HairID); }
    // Flips between 0 and 1. It counts on the scale being one of these two, since 0.25 would
    // become 0.75.
    void SwitchPause() { engine::time().setTimeScale(1 - engine::time().timeScale()); }

    void SwitchOutline() {
        if ((isOutlined = !isOutlined))
            SpineOutlineHelper::CreateOutline(figure, {1, 0.9f, 0.5f, 1}, 4, "Outline");
        else
            SpineOutlineHelper::CloseOutLine(figure, "Outline");
    }

    // Away and back again.
    engine::Routine<> Dissolve() {
        // Unscaled time lets the dissolve run on while SwitchPause holds the time scale at 0.
        for (float passed = 0; passed < 2; passed += engine::time().unscaledFrameTime) {
            // The value climbs from -50 to 30 in the first second and falls back in the next: at
            // 0.5 s it is 30 - 80 * 0.5 = -10.
            dissolve->SetAnimationValue(30 - 80 * std::abs(passed - 1));
            co_await engine::nextFrame();
        }
        // Frames seldom end at exactly two seconds, so the resting value is set once more.
        dissolve->SetAnimationValue(-50);
    }

    void NextCard() {
        constexpr int FIRST_CARD = 21001, CARDS = 8;
        auto* manager = RenderTextureSceneManager::GetInstance();
        // The old key must be read and given back before SetKey below puts the new one in its
        // place.
        manager->ReleaseRenderTextureSceneObject(release->key);
        // The ids run from 21001 to 21008 and then begin again.
        const auto row = CardData::GetDataInfo(FIRST_CARD + shownCards++ % CARDS);
        RenderTextureSceneManager::Texture texture;
        release->SetKey(manager->GetRenderTextureSceneObject(&*row, nullptr, texture));
        card->RTSO = manager->GetRenderTextureSceneRawObject(release->key);
    }

    void started() override {
        // The hook comes before NextCard, so that it is already there for the first card.
        figureHooks.OpenCardPicture = OpenStandingFigure;
        NextCard();
        figure->state()->event += [](engine::TrackEntry&, const auto& event) { Report(event.name); };
        figure->state()->completed += {this, &FiguresPage::ReturnToIdle};
    }

    void destroyed() override {
        figureHooks = {};
        engine::time().setTimeScale(1);
    }

  private:
    static engine::Object* OpenStandingFigure(const CardInformation& row, const Card*, engine::Object* root) {
        engine::Object* picture = engine::createObject("Picture", root);
        engine::addSkeleton(*picture,
                            FileManager::LoadSpineAsset(row.tachieSpineBundle, row.tachieSpineAsset))
            ->state()
            ->setAnimation(0, "idle_f", true);
        return picture;
    }

    void Step(int& id) {
        // Keeps the id within 1 to 5: 4 becomes 5, and 5 becomes 5 % 5 + 1 = 1.
        id = id % 5 + 1;
        looks->Refresh();
    }

    void ReturnToIdle(engine::TrackEntry& entry) {
        // A looping entry is left alone, or idle would be started over itself. Animations from
        // Play do not loop, so they lead back here.
        if (!entry.loop) figure->state()->setAnimation(0, "idle_f", true)->mixSeconds = 0.2f;
    }

    Ref<engine::Skeleton> figure;
    Ref<SpineSkinHelper> looks;
    Ref<SpineDissolveController> dissolve;
    Ref<UIRenderTargetTexture> card;
    Ref<AutoReleaseRenderTexture> release;
    bool isOutlined = false;
    int shownCards = 0;

    FIELDS(FiguresPage, GalleryPage, figure, looks, dissolve, card, release)
    ACTIONS(Play, NextFace, NextHair, SwitchPause, SwitchOutline, Dissolve, NextCard)
};
