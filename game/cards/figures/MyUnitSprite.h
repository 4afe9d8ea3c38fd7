#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/TweenAlpha.h"
#include "engine/motion/TweenValue.h"
#include "game/cards/figures/SpeakingFigure.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/screens/HasSortOrders.h"

namespace engine {
class Picture;
class Sprite;
class TrackEntry;
}  // namespace engine

class CharIconHelper;
class SpineAvatarHelper;
class SpineSkinHelper;
enum class Gender;

// Shows a character wherever the game shows one: as an icon, as a large picture (a moving or still skeleton,
// a flat image or a 3D figure), and as the small figures of battles and maps. Its template has only the parts
// that its screen needs. An id that is no card's names an event picture.
//
// Start the routines on CoRoutineHub, so that they go on while the widget is hidden. The last set-up wins.
class MyUnitSprite : public SpeakingFigure, public CharacterPicture, public HasSortOrders {
  public:
    using Callback = engine::Handler<>;

    // -- Of the template --

    engine::Ref<engine::Sprite> sprite, spriteSpineVer;  // the icon, and the whole figure as an icon
    bool isSpriteUseV2 = false;
    engine::Ref<engine::Object> MainCharIconTransform;  // holds the main character's layered icon
    int mainCharIconBaseDepth = 0;
    engine::Ref<engine::Picture> texture;
    engine::Ref<engine::TweenAlpha> tweener;
    engine::Ref<engine::Object> character3DRoot;

    // Each figure is a copy of its …GO below its …Root. Scale the roots: the figures' own scale is
    // overwritten.
    engine::Ref<engine::Object> spineCharRoot, spineCharGO;
    engine::Ref<engine::Object> spineBattleCharRoot, spineBattleCharGO;
    engine::Ref<engine::Object> spineMapCharRoot, spineMapCharGO;
    int spineCharSortOrder = 1, spineBattleCharSortOrder = 2, spineMapCharSortOrder = 3;
    bool spineCharAutoDestroyWhenDisable = true;
    bool hasOutline_battleChar = false;
    glm::vec4 outlineColor_battleChar{1};

    // -- What it shows --

    engine::Ref<engine::Skeleton> spineChar, spineBattleChar, spineMapChar;
    engine::Ref<engine::Object> character3D;
    bool loadSpineResult = false;
    bool IsShadowMode = false;
    int unitID_cv = -1;  // who speaks
    std::string unitName_cv;
    Callback setupCB;  // of the handshake

    // Icons (MyUnitSpriteIcons.cpp)
    void Setup_small(int cardID, Profile avatar = nullptr);
    void Setup_small(Row<CardInformation> cardInfo, Profile avatar = nullptr) override;
    void Setup_small(const std::string& bundleN, const std::string& assetN);
    void Setup_smallSD(Row<CardInformation> cardInfo);
    void Clear_small(bool clearLastMark = true);
    // A battle unit's head: in `face`, or layered on the widget of `mainRoot` for the main character.
    static void Setup_btChar_icon(Row<CardInformation> cardInfo, Profile avatar, engine::Picture* face,
                                  engine::Object* mainRoot);

    // The large picture (MyUnitSpriteBig.cpp). Only the form by id calls back in every outcome, and not
    // before the widget's last set-up has ended; the others do when they have loaded something new.
    bool HasPlaceForPortrait() const override { return texture || spineCharRoot || character3DRoot; }
    engine::Routine<> Setup_big(Row<CardInformation> cardInfo, Profile avatar = nullptr, bool setupSD = false,
                                Callback cb = {}, int limit = 0) override;
    engine::Routine<> Setup_big(int cardID, Profile avatar = nullptr, Callback cb = {}) override;
    engine::Routine<> Setup_big_spine(std::string bundleN, std::string assetN, Callback cb = {});
    engine::Routine<> Setup_big_spine_static(std::string bundleN, std::string assetN, Callback cb = {});
    bool Setup_big_texture(const std::string& bundleN, const std::string& assetN, Callback cb = {});
    bool Setup_3D(const std::string& bundleN, const std::string& assetN);
    void SetSpineRootPosition(Row<CardInformation> info);
    void CancelSpinePositionOffset();
    void Clear_big(bool clearLastMark = true);  // a mark never outlives its picture
    bool IsSameCard(int cardID, Row<CardInformation> cardInfo = nullptr, Profile avatar = nullptr,
                    bool isSmall = false) const override;
    static std::string MarkOfAvatar(const UserInfo& avatar);  // names the main character's looks
    bool IsSameCard_big(const std::string& marker) const { return marker == markLast_big; }

    // The handshake calls back once, when the caller waits and a skeleton is ready, whichever comes first.
    void PresetBeforeSetup(Callback cb);
    void SetupCallback_setup();
    void SetupCallback_calling();

    // Battle and map figures (MyUnitSpriteSmallFigures.cpp). The builders replace `spineSD`; without a root
    // they put the figure on `spineSDGO` itself. What can't be loaded becomes the configured default figure.
    static engine::Skeleton* Setup_btChar(Row<CardInformation> cardInfo, Profile avatar,
                                          engine::Skeleton* spineSD, engine::Object* spineSDRoot,
                                          engine::Object* spineSDGO, int order);
    static engine::Skeleton* Setup_mapChar(Row<CardInformation> cardInfo, Profile avatar,
                                           engine::Skeleton* spineSD, engine::Object* spineSDRoot,
                                           engine::Object* spineSDGO, int order);
    static engine::Skeleton* Setup_btChar_default(engine::Object* spineSDRoot, engine::Object* spineSDGO,
                                                  int order);
    static engine::Skeleton* Setup_mapChar_default(engine::Object* spineSDRoot, engine::Object* spineSDGO,
                                                   int order);
    static void Clear_sd(engine::Skeleton* origin);
    bool HasPlaceForBattleFigure() const override { return spineBattleCharRoot && spineBattleCharGO; }
    void Setup_btChar_spine(Row<CardInformation> cardInfo, Profile avatar = nullptr) override;
    void Setup_mapChar_spine(Row<CardInformation> cardInfo, Profile avatar = nullptr);
    void ShowBattleFigure(bool isShown) override;
    engine::Skeleton* GetBattleFigure() const override;
    bool CanRefreshBtChar() const;
    bool RefreshBtChar(Gender gender, int hairID, int faceID);
    void WalkAnimation();
    void TriggerAttackAnimation();
    void TriggerWoundAnimation();
    void TriggerDeadAnimation();

    // Keep the battle figures of these cards in memory (MyUnitSpritePreload.cpp)
    static void PreloadBtChar(const std::vector<int>& cardIDs);
    static void PreloadBtChar_team();
    static void DestroyPreloadBtChar();

    // Looks, order and voice (MyUnitSprite.cpp)
    void Clear(bool clearLastMark = true) override;
    void SetSpineInit(const std::string& skin, const std::vector<std::string>& animate) override;
    float ChangeSkinAndAnimate(const std::string& changeSkin,
                               const std::vector<std::string>& changeAnimate = {},
                               float timeScale = 1) override;
    void IdleAnimation();
    void AttackAnimation();
    void WoundAnimation();
    bool CanRefreshSpine(Gender gender) const;
    bool RefreshSpine(int hairID, int faceID);
    void SetColor(const glm::vec4& color, float from, float to, float duration) override;
    void SetImgColor(const glm::vec4& color);
    void OpenTweener() override;
    void StopTweener() override;
    void SetOrder(int order);  // until the next set-up
    void UpdateSortOrder(int order);
    void SetZAxisByIndex(int idx);
    std::vector<int> sortOrders() const override;
    void setSortOrders(const std::vector<int>& orders) override;
    void SetCVPopUp(engine::Widget* bubble, engine::Label* name, engine::Label* message) override;
    void CV_TriggerSpeak(VoiceLineType type, int param = NO_PARAM,
                         const std::vector<int>& paramList = {}) override;
    void CV_Close(bool isForceClose) override { SpeakingFigure::CV_Close(isForceClose); }

    void disabled() override;

  private:
    // Held by a set-up for as long as it runs.
    using Turn = std::shared_ptr<void>;
    struct LayeredIcon {
        int gender = -1;
        engine::Ref<CharIconHelper> helper;
    };

    static bool IsMainCharacter(const CardInformation& cardInfo);
    static Profile OrPlayer(Profile avatar);  // never none
    static void PlayIfKnown(engine::Skeleton* skeleton, const std::string& animation);
    engine::Skeleton* faceSkeleton() const override;
    void Wear(engine::Skeleton& figure, const std::string& skin) override;

    void ShowLayeredIcon(LayeredIcon& icon, engine::Object& holder, const std::string& bundle,
                         const std::string& names, const UserInfo& avatar) const;

    Turn TakeTurn();
    bool IsOvertaken(const Turn& turn) const { return latestSetup.lock() != turn; }
    void TakeDefaultsOf(const CardInformation* cardInfo);
    engine::Routine<> ShowMainCharacter(Turn turn, Row<CardInformation> cardInfo, Profile avatar,
                                        Callback cb);
    engine::Routine<> ShowBestForm(Turn turn, Row<CardInformation> cardInfo, Callback cb, int limit);
    engine::Routine<> ShowEventPicture(int id);
    engine::Routine<bool> ShowSkeleton(Turn turn, std::string bundleN, std::string assetN, bool isStill,
                                       Callback cb);
    engine::Routine<bool> AttachSkeleton(Turn turn, std::string bundleN, std::string assetN);
    bool ShowFlatImage(const std::string& bundleN, const std::string& assetN, const Callback& cb);
    bool Show3DFigure(const std::string& bundleN, const std::string& assetN);
    void DropBigPicture();
    void DropAllForms();
    void FinishHandshake();
    void PlayOnceInBattle(const std::string& animation, bool returnsToIdle);
    void BackToIdleAnimation(engine::TrackEntry&) { IdleAnimation(); }

    inline static engine::Ref<engine::Object> preloadRoot;
    inline static std::map<std::string, engine::Ref<engine::Skeleton>> preloadBtChar;  // by "bundle#asset"

    LayeredIcon mainCharIcon_small, mainCharIcon_btChar;
    engine::Ref<SpineSkinHelper> mainCharHelper_big;
    engine::Ref<SpineAvatarHelper> mainCharHelper_btChar;
    std::string markLast_big;  // names the large picture that is there
    std::string spineCharBundle;
    std::weak_ptr<void> latestSetup;
    engine::Ref<engine::Object> loadingSkeleton;  // attached in this frame, and still hidden
    std::string init_skin;
    std::vector<std::string> init_animate;
    bool setup_prepareDone = false, setup_isCalled = false;
    engine::TweenHandle twennSequence;

    FIELDS(MyUnitSprite, SpeakingFigure, MainCharIconTransform, mainCharIconBaseDepth, sprite, isSpriteUseV2,
           spriteSpineVer, texture, tweener, spineCharRoot, spineCharGO, spineCharSortOrder,
           spineCharAutoDestroyWhenDisable, character3DRoot, spineBattleCharRoot, spineBattleCharGO,
           spineBattleCharSortOrder, hasOutline_battleChar, outlineColor_battleChar, spineMapCharRoot,
           spineMapCharGO, spineMapCharSortOrder)
    ACTIONS(OpenTweener, IdleAnimation, AttackAnimation, WoundAnimation, WalkAnimation,
            TriggerAttackAnimation, TriggerWoundAnimation, TriggerDeadAnimation)
};
