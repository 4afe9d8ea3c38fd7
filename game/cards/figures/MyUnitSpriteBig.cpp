// The display widget's large picture, in the best form that a card has.
#include "game/cards/figures/MyUnitSprite.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/Picture.h"
#include "game/assets/AssetBundleManager.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/FigureOutlines.h"
#include "game/foundation/BattleFormula.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/figures/SpineSkinHelper.h"

namespace {

// Loads a character's large picture and shows it in the best form that the card has. A set-up
// takes a turn, which makes an older one that is still waiting give up at its next check. A
// skeleton or 3D figure drops the old picture only after its own data has loaded, so a failed load
// can fall on to the next form. `markLast_big` names the skeleton or flat image that is there; a
// request for the same one skips both the load and that form's callback.
constexpr auto MOVING_MARK = "big_s_{0}_{1}", STILL_MARK = "big_s_static_{0}_{1}",
               FLAT_MARK = "big_t_{0}_{1}";

bool IsCardID(int id) {
    return SerialDataInfo::GetDataTypeByID(id) == SerialDataInfo::Type::CARD;
}

std::string EventBundle(const std::string& kind) {
    return ConfigStringData::GetConfig("x_event_image_bundle_" + kind);
}

// Unless there is client info and `isAdult` is set, the name with "_n" is tried first and the
// plain one is the fallback: asset "12" is looked up as "12_n", then as "12".
engine::AssetPtr<engine::Texture> LoadFlatImage(const std::string& bundle, const std::string& asset) {
    if (!foundationHooks.hasClientInfo() || !ProjectConfig::isAdult)
        if (auto forAllAges = FileManager::LoadTexture(bundle, asset + "_n")) return forAllAges;
    return FileManager::LoadTexture(bundle, asset);
}

// Or a player who looks through many characters would keep all their pictures in memory.
void ReleaseUnusedOf(const std::string& bundle) {
    if (const auto* loaded = AssetBundleManager::GetLoadedAssetBundle(bundle))
        loaded->m_AssetBundle->releaseUnused();
}

// The name matters as much as the place: AddExtraEffect and Show3DFigure later see by it that the
// effect or model is there already.
engine::Object* CopyInto(engine::Object& parent, const engine::Template& prefab, const std::string& name) {
    engine::Object* copy = prefab.copy(&parent);
    copy->name = name;
    MiscUtilities::ResetLocalTransformation(copy);
    copy->visitBelow(true, [&](engine::Object& part) { return part.layer = parent.layer, false; });
    return copy;
}

// Once for each skeleton, however often it is placed.
void AddExtraEffect(engine::Skeleton& figure, const std::string& name) {
    const auto isIt = [&](const engine::Object* child) { return child->name == name; };
    if (name.empty() || std::ranges::any_of(figure.object()->childList(), isIt)) return;
    const auto prefab = FileManager::LoadFX(name);
    if (!prefab) return;
    engine::Object* effect = CopyInto(*figure.object(), *prefab, name);
    // The parts keep their order among themselves and move up by the figure's: a part at 2 on a
    // figure at 1 gets 3. So the figure must have its own order by now.
    for (engine::Renderer* part : effect->getAllBelow<engine::Renderer>(true))
        part->sortingOrder += figure.renderer().sortingOrder;
    effect->setActive(true);
}

}  // namespace

// -- Set-ups --

MyUnitSprite::Turn MyUnitSprite::TakeTurn() {
    // A skeleton that is still loading isn't `spineChar` yet, so dropping the big picture wouldn't
    // reach it.
    if (loadingSkeleton) loadingSkeleton->destroy();
    Turn turn = std::make_shared<char>();
    // Held weakly, so it expires with the last copy of the turn. Setup_big by id waits for that.
    latestSetup = turn;
    return turn;
}

engine::Routine<> MyUnitSprite::Setup_big(Row<CardInformation> cardInfo, Profile avatar, bool setupSD,
                                          Callback cb, int limit) {
    // Without a card no turn is taken, and a set-up that is still running goes on.
    if (!cardInfo) co_return;
    const Turn turn = TakeTurn();
    avatar = OrPlayer(avatar);
    unitID_cv = cardInfo->id;
    unitName_cv = cardInfo->GetName(avatar.get());

    if (setupSD) {
        // A newer set-up may come in while this one waits, so the turn is checked after each
        // frame, before anything else is changed.
        for (const auto build : {&MyUnitSprite::Setup_btChar_spine, &MyUnitSprite::Setup_mapChar_spine}) {
            (this->*build)(cardInfo, avatar);
            co_await engine::nextFrame();
            if (IsOvertaken(turn)) co_return;
        }
    }
    TakeDefaultsOf(cardInfo.get());
    const std::vector<std::string>& ownAnimations = cardInfo->tachieSpineDefaultAnimateOverride;
    // Needs TakeDefaultsOf first, as the skin read here is one of those defaults.
    SetSpineInit(ownAnimations.empty() ? "" : tachieSpineDefaultSkin, ownAnimations);
    if (IsMainCharacter(*cardInfo))
        co_await ShowMainCharacter(turn, cardInfo, avatar, cb);
    else
        co_await ShowBestForm(turn, cardInfo, cb, limit);
}

engine::Routine<> MyUnitSprite::Setup_big(int cardID, Profile avatar, Callback cb) {
    if (IsCardID(cardID))
        co_await Setup_big(CardData::GetDataInfo(cardID), avatar, true, {}, 0);
    else
        co_await ShowEventPicture(cardID);
    while (!latestSetup.expired()) co_await engine::nextFrame();
    // The loop waits for whichever set-up is the latest, not just for this one: if B overtakes A,
    // A's callback runs after B has ended. The inner set-up got an empty callback, so that `cb`
    // isn't called twice.
    cb();
}

engine::Routine<> MyUnitSprite::Setup_big_spine(std::string bundleN, std::string assetN, Callback cb) {
    co_await ShowSkeleton(TakeTurn(), bundleN, assetN, false, cb);
}

engine::Routine<> MyUnitSprite::Setup_big_spine_static(std::string bundleN, std::string assetN, Callback cb) {
    co_await ShowSkeleton(TakeTurn(), bundleN, assetN, true, cb);
}

bool MyUnitSprite::Setup_big_texture(const std::string& bundleN, const std::string& assetN, Callback cb) {
    // This turn ends at once, as nothing here waits. Older set-ups still notice, because
    // `latestSetup` no longer leads to their turn.
    TakeTurn();
    return ShowFlatImage(bundleN, assetN, cb);
}

bool MyUnitSprite::Setup_3D(const std::string& bundleN, const std::string& assetN) {
    TakeTurn();
    return Show3DFigure(bundleN, assetN);
}

void MyUnitSprite::TakeDefaultsOf(const CardInformation* cardInfo) {
    tachieSpineDefaultAnimate_idle = CardData::GetIdleName_tachie(cardInfo);
    tachieSpineDefaultAnimate_emo_wink = CardData::GetWinkName_tachie(cardInfo);
    tachieSpineDefaultSkin = CardData::GetSkinName_tachie(cardInfo);
}

// -- Which form --

engine::Routine<> MyUnitSprite::ShowBestForm(Turn turn, Row<CardInformation> cardInfo, Callback cb,
                                             int limit) {
    const std::string bundle = cardInfo->GetTachieSpineBundle(), &asset = cardInfo->tachieSpineAsset;
    bool hasSkeleton = loadSpineResult = false;
    // With a card threshold of 3, a limit of 2 skips the moving skeleton and goes straight to the
    // other forms. The same asset may still be shown at the end, as a still one.
    if (limit >= cardInfo->tachieSpineUse_limit)
        hasSkeleton = co_await ShowSkeleton(turn, bundle, asset, false, cb);
    // A lost turn also gives false. The other forms must not be tried then, or they would replace
    // the newer picture.
    if (!hasSkeleton && !IsOvertaken(turn)) {
        if (Show3DFigure(cardInfo->bt3DBundle, cardInfo->bt3DAsset)) co_return;
        if (ShowFlatImage(cardInfo->tachieBundle, cardInfo->tachieAsset, cb)) co_return;
        hasSkeleton = co_await ShowSkeleton(turn, bundle, asset, true, cb);
    }
    // The still skeleton waits a frame too, and `cb` may have run by now and started another
    // set-up.
    if (IsOvertaken(turn)) co_return;
    // A failed load can leave an older character's picture in place, which must not pass for this
    // card.
    if (!hasSkeleton) co_return DropAllForms();
    SetSpineRootPosition(cardInfo);
    SetupCallback_setup();
}

engine::Routine<> MyUnitSprite::ShowEventPicture(int id) {
    const Turn turn = TakeTurn();
    const std::string asset = std::to_string(id);
    TakeDefaultsOf(nullptr);
    if (co_await ShowSkeleton(turn, EventBundle("spine"), asset, false, {}) || IsOvertaken(turn)) co_return;
    if (!ShowFlatImage(EventBundle("texture"), asset, {})) DropAllForms();
}

// A male with hair 3 and face 12 gives "big_MALE_3_12". The card isn't part of the mark, so main
// character cards with the same looks count as one picture.
std::string MyUnitSprite::MarkOfAvatar(const UserInfo& avatar) {
    return engine::compose("big_{0}_{1}_{2}", avatar.gender == Gender::MALE ? "MALE" : "FEMALE",
                           avatar.hairID, avatar.faceID);
}

engine::Routine<> MyUnitSprite::ShowMainCharacter(Turn turn, Row<CardInformation> cardInfo, Profile avatar,
                                                  Callback cb) {
    if (!spineCharRoot || !spineCharGO) co_return DropAllForms();
    const std::string mark = MarkOfAvatar(*avatar);
    // The picture is there already, so its root is shown again, but neither `cb` nor the handshake
    // is told.
    if (mark == markLast_big) co_return spineCharRoot->setActive(true);

    const std::string bundle = cardInfo->GetTachieSpineBundle();
    const std::string asset = CardInformation::GetMainCardAsset(cardInfo->tachieSpineAsset, avatar.get());
    if (!co_await AttachSkeleton(turn, bundle, asset)) {
        if (IsOvertaken(turn)) co_return;
        engine::logWarning(engine::compose("Load spine failed. [MAIN] {0}, {1}.", bundle, asset));
        co_return DropAllForms();
    }
    spineChar->loop = true;
    mainCharHelper_big = object()->getOrAdd<SpineSkinHelper>();
    mainCharHelper_big->SetCacheGender(avatar->gender);
    RefreshSpine(avatar->hairID, avatar->faceID);
    PlayIfKnown(spineChar, tachieSpineDefaultAnimate_idle);
    // Set only after AttachSkeleton, which clears the mark along with the old picture.
    markLast_big = mark;
    SetSpineRootPosition(cardInfo);
    SetupCallback_setup();
    cb();
}

// -- The forms --

engine::Routine<bool> MyUnitSprite::ShowSkeleton(Turn turn, std::string bundleN, std::string assetN,
                                                 bool isStill, Callback cb) {
    loadSpineResult = false;
    if (!spineCharRoot || !spineCharGO || bundleN.empty() || assetN.empty()) co_return false;
    // Bundle "b" and asset "a" give "big_s_b_a" or "big_s_static_b_a", so a change from moving to
    // still attaches the skeleton anew.
    const std::string mark = engine::compose(isStill ? STILL_MARK : MOVING_MARK, bundleN, assetN);
    const bool isNew = mark != markLast_big;
    if (isNew) {
        if (!co_await AttachSkeleton(turn, bundleN, assetN)) {
            if (!IsOvertaken(turn))
                engine::logWarning(engine::compose("Load spine failed: {0}, {1}.", bundleN, assetN));
            co_return false;
        }
        spineChar->loop = !isStill;
        if (isStill) spineChar->pose()->setLagMix(0);
        Pose(init_skin, init_animate, isStill ? 0 : 1);
        markLast_big = mark;
    }
    loadSpineResult = true;
    spineCharRoot->setActive(true);
    // Called last, so that `cb` finds the mark set and the root shown.
    if (isNew) cb();
    co_return true;
}

// The skeleton becomes `spineChar` only a frame later, so that hiding the widget meanwhile doesn't clear it.
engine::Routine<bool> MyUnitSprite::AttachSkeleton(Turn turn, std::string bundleN, std::string assetN) {
    // Loaded before anything is dropped: if the data is missing, the old picture and its mark
    // stay, and the caller decides what comes next.
    const auto data = FileManager::LoadSpineAsset(bundleN, assetN);
    if (!data) co_return false;
    DropAllForms();
    loadingSkeleton = engine::copyObject(spineCharGO, spineCharRoot);
    loadingSkeleton->name = assetN;
    const engine::Ref<engine::Skeleton> attached = engine::addSkeleton(*loadingSkeleton, data);

    co_await engine::nextFrame();
    // If the turn is lost, TakeTurn has already destroyed the copy, so nothing is left to tidy up
    // here.
    if (IsOvertaken(turn) || !attached) co_return false;
    // Otherwise the next TakeTurn would destroy the figure, even for a set-up that asks for the
    // same picture.
    loadingSkeleton = nullptr;
    spineChar = attached;
    // Changed only now, because DropAllForms above still needed the old figure's bundle to release
    // it.
    spineCharBundle = bundleN;
    SetOrder(spineCharSortOrder);
    spineChar->object()->setActive(true);
    FigureOutlines::AddTo(*this);
    co_return true;
}

bool MyUnitSprite::ShowFlatImage(const std::string& bundleN, const std::string& assetN, const Callback& cb) {
    if (!texture) return false;
    const std::string mark = engine::compose(FLAT_MARK, bundleN, assetN);
    if (mark == markLast_big && texture->texture()) return true;

    const auto image = bundleN.empty() || assetN.empty() ? nullptr : LoadFlatImage(bundleN, assetN);
    if (!image) {
        // An image from an earlier set-up goes, together with its mark. If there is none, whatever
        // else is shown is left to the caller.
        if (texture->texture()) DropBigPicture();
        return false;
    }
    // Must come before the mark and the texture are set, as it empties both.
    DropAllForms();
    markLast_big = mark;
    texture->setTexture(image);
    texture->setColour({1, 1, 1, 1});
    texture->object()->setActive(true);
    cb();
    return true;
}

bool MyUnitSprite::Show3DFigure(const std::string& bundleN, const std::string& assetN) {
    if (!character3DRoot || bundleN.empty() || assetN.empty()) return false;
    // The model is recognised by its asset name alone. It gets no mark, so IsSameCard answers
    // false for a 3D figure.
    if (!character3D || character3D->name != assetN) {
        const auto model = FileManager::Load3D(bundleN, assetN);
        if (!model) return false;
        DropAllForms();
        character3D = CopyInto(*character3DRoot, *model, assetN);
        for (engine::Renderer* part : character3D->getAllBelow<engine::Renderer>(true))
            part->sortingOrder += spineCharSortOrder;
    }
    MiscUtilities::ResetLocalTransformation(character3D);
    character3D->setActive(true);
    return true;
}

// -- Placement --

void MyUnitSprite::SetSpineRootPosition(Row<CardInformation> info) {
    if (!spineCharRoot) return;
    // The height is the configured base plus the card's own offset: 100 and -20 give 80. Without a
    // card the root goes to x 0 at the base height.
    const double base = ConfigDoubleData::GetConfig("tachie_baseHeight");
    const double x = info ? info->GetTachieNormalX() : 0,
                 y = base + (info ? info->GetTachieNormalHeight() : 0);
    if (info && spineChar) {
        engine::Object* figure = spineChar->object();
        // At 0 or less the figure keeps the scale it has. Scale and rotation go on the figure and
        // the offset on the root, whose own scale is left alone.
        if (const double scale = info->GetTachieNormalScale(); scale > 0)
            figure->setLocalScale(glm::vec3(BattleFormula::ToFloat(scale)));
        figure->setLocalAngles({0, 0, info->GetTachieNormalRotate()});
        AddExtraEffect(*spineChar, info->GetTachieNormalExtraPrefab());
    }
    spineCharRoot->setLocalPosition(
        {BattleFormula::ToFloat(x), BattleFormula::ToFloat(y), spineCharRoot->localPosition().z});
    spineCharRoot->setActive(true);
}

// Takes back only the sideways offset; the next SetSpineRootPosition sets it again.
void MyUnitSprite::CancelSpinePositionOffset() {
    if (!spineCharRoot) return;
    const glm::vec3 place = spineCharRoot->localPosition();
    spineCharRoot->setLocalPosition({0, place.y, place.z});
}

// -- What is there --

bool MyUnitSprite::IsSameCard(int cardID, Row<CardInformation> cardInfo, Profile avatar, bool isSmall) const {
    if (isSmall) return false;
    const auto shows = [&](const char* form, const std::string& bundle, const std::string& asset) {
        return IsSameCard_big(engine::compose(form, bundle, asset));
    };
    if (!cardInfo && IsCardID(cardID)) cardInfo = CardData::GetDataInfo(cardID);
    // An id that is no card's, or whose card isn't found, is compared as an event picture, with
    // the id as its asset name.
    if (!cardInfo) {
        const std::string asset = std::to_string(cardID);
        return shows(MOVING_MARK, EventBundle("spine"), asset) ||
               shows(FLAT_MARK, EventBundle("texture"), asset);
    }
    if (IsMainCharacter(*cardInfo)) return IsSameCard_big(MarkOfAvatar(*OrPlayer(std::move(avatar))));
    // The mark of a still skeleton isn't compared, so a card shown that way is reported as
    // different.
    return shows(MOVING_MARK, cardInfo->GetTachieSpineBundle(), cardInfo->GetTachieSpineAsset()) ||
           shows(FLAT_MARK, cardInfo->tachieBundle, cardInfo->tachieAsset);
}

void MyUnitSprite::Clear_big(bool /*clearLastMark*/) {
    // Makes running set-ups give up, or they could bring a picture back after the clearing.
    TakeTurn();
    DropBigPicture();
}

void MyUnitSprite::DropBigPicture() {
    markLast_big.clear();
    if (texture) texture->setTexture(nullptr);
    OptionalWidgets::Show(texture, false);
    if (!spineChar) return;
    Clear_sd(spineChar);
    // Comes after Clear_sd, as the figure would still be using its assets before that.
    ReleaseUnusedOf(spineCharBundle);
}

void MyUnitSprite::DropAllForms() {
    DropBigPicture();
    if (character3D) character3D->destroy();
}

// -- The handshake --

void MyUnitSprite::PresetBeforeSetup(Callback cb) {
    setupCB = std::move(cb);
    // Otherwise a set-up that finished earlier would count for the new callback.
    setup_prepareDone = setup_isCalled = false;
}

// ShowBestForm and ShowMainCharacter come here once the skeleton is placed. A 3D figure or a flat
// image doesn't tell the handshake.
void MyUnitSprite::SetupCallback_setup() {
    setup_prepareDone = true;
    FinishHandshake();
}

void MyUnitSprite::SetupCallback_calling() {
    setup_isCalled = true;
    FinishHandshake();
}

void MyUnitSprite::FinishHandshake() {
    // The field is emptied before the call, so the callback can't run twice and may itself preset
    // a new one.
    if (setup_prepareDone && setup_isCalled) std::exchange(setupCB, nullptr)();
}
