/*
 * Tests how one widget shows a card as a moving or still skeleton, a flat picture, a solid model,
 * a battle fighter or a small icon, and the guides who speak beside such a figure. Setup_big gives
 * a routine that needs frames to load, so a test either runs it to its end or steps by hand to
 * meet it halfway. The widget is reused for card after card, and many checks look for what the
 * former card left behind. Callbacks are counted to show how often the end of a set-up is
 * reported.
 */
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/cards/figures/CharIconHelper.h"
#include "game/cards/figures/RuneRootNavigatorController.h"
#include "game/foundation/ClientConfig.h"
#include "game/net/apidata/ClientInfo.h"
#include "game/ui/screens/UIViewFlow.h"
#include "tests/game/cards/CardsTest.h"

namespace {

class Figures : public CardsTest {
  protected:
    // Names every form that is visible, joined together. If an old form stayed beside the new one
    // the text would be "movingflat" or the like, so one comparison checks both.
    std::string form() const {
        std::string shown;
        if (figure->spineChar && figure->spineChar->isActive())
            shown += figure->spineChar->loop ? "moving" : "still";
        if (figure->texture->isActive()) shown += "flat";
        if (figure->character3D) shown += "solid";
        return shown;
    }
    // Counts everything below the figure, as a measure of what repeated set-ups leave behind.
    size_t objects() const {
        size_t count = 0;
        figure->object()->visitBelow(true, [&](engine::Object&) { return ++count, false; });
        return count;
    }

    MyUnitSprite* figure = open<MyUnitSprite>("ui/cards/Figure");
    int calls = 0;
    engine::Handler<> count = [this] { ++calls; };
};

TEST_F(Figures, EachCardShowsItsBestFormAndNothingOfTheOneBefore) {
    // Copies, because the rows themselves are shared. With an asset that can't be found, 23010 and
    // Bram fall back to the flat picture, while Koa has none and shows nothing.
    auto withoutModel = copyOfRow(23010), withoutSkeleton = copyOfRow(BRAM), withNothing = copyOfRow(KOA);
    withoutModel->bt3DAsset = withoutSkeleton->tachieSpineAsset = withNothing->tachieSpineAsset = "missing";
    // The order matters: neighbours mostly differ in form, so each case also clears away the one
    // before. Rook changes from flat to moving between limits 2 and 3.
    const std::tuple<Row<CardInformation>, int, const char*> cases[] = {
        {row(ROOK), 2, "flat"},   {row(ROOK), 3, "moving"},  {row(23010), 0, "solid"},
        {row(KOA), 2, "still"},   {withoutModel, 0, "flat"}, {row(SAFFI), 0, "moving"},
        {withNothing, 9, ""},     {row(SAFFI), 0, "moving"}, {withoutSkeleton, 0, "flat"},
        {row(23010), 0, "solid"}, {row(MAIN), 0, "moving"}};
    for (const auto& [card, limit, expected] : cases) {
        run(figure->Setup_big(card, nullptr, false, {}, limit));
        EXPECT_EQ(form(), expected) << card->id << " at " << limit;
    }
}

TEST_F(Figures, TheSameCardAgainKeepsItsSkeletonAndItsOneEffect) {
    for (int i = 0; i < 3; ++i) run(figure->Setup_big(row(JUNIPER), nullptr, false, count));
    // Set up by row, a card that is already shown is left as it is, and the second and third calls
    // report nothing.
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(figure->spineCharRoot->childList().size(), 1u);
    // The one child is the effect; a repeated set-up must not hang another beside it.
    EXPECT_EQ(figure->spineChar->object()->childList().size(), 1u);
    EXPECT_TRUE(figure->IsSameCard(JUNIPER));
    EXPECT_FALSE(figure->IsSameCard(JUNIPER, nullptr, nullptr, true));
}

TEST_F(Figures, TheLastSetUpWinsAndEveryCallerByIDHearsOfTheEnd) {
    std::vector<int> shownAtCallback;
    // All four start before any frame passes, so each is overtaken by the next. 902 gets no
    // callback, which leaves three.
    for (const int id : {SAFFI, 901, 902, BRAM}) {
        const auto note = [&] { shownAtCallback.push_back(figure->IsSameCard(BRAM)); };
        CoRoutineHub::GetInstance()->start(
            figure->Setup_big(id, nullptr, id == 902 ? engine::Handler<>() : note));
    }
    stage.step(6);
    // The overtaken callers are told as well, but only when Bram, the last one, is in place.
    EXPECT_THAT(shownAtCallback, testing::ElementsAre(true, true, true));
    EXPECT_EQ(figure->spineCharRoot->childList().size(), 1u);
}

TEST_F(Figures, EventPicturesShowAsSkeletonOrFlat) {
    run(figure->Setup_big(901, nullptr, count));
    EXPECT_EQ(form(), "moving");
    for (int i = 0; i < 2; ++i) run(figure->Setup_big(902, nullptr, count));
    EXPECT_EQ(form(), "flat");
    run(figure->Setup_big(903, nullptr, count));
    EXPECT_EQ(form(), "");
    // One for 901, two for 902 and one for 903, which has nothing to show. Set up by id, even the
    // same picture again is reported, unlike the same card by row.
    EXPECT_EQ(calls, 4);
}

TEST_F(Figures, ASetUpGoesOnWhileTheWidgetIsHiddenAndEndsWhenItIsCleared) {
    CoRoutineHub::GetInstance()->start(figure->Setup_big(row(SAFFI)));
    // The hub runs the routine and not the widget, so hiding the widget doesn't stop it.
    figure->object()->setActive(false);
    stage.step(2);
    figure->object()->setActive(true);
    EXPECT_EQ(form(), "moving");

    CoRoutineHub::GetInstance()->start(figure->Setup_big(row(BRAM)));
    // Clear comes before the routine has had a frame, so it must end the routine; otherwise Bram
    // would still appear in the steps below.
    figure->Clear();
    stage.step(2);
    EXPECT_THAT(figure->spineCharRoot->childList(), testing::IsEmpty());
}

TEST_F(Figures, AHundredSetUpsLeaveNoMoreThanOne) {
    // Gives the widget places for the battle and map skeletons too, so that those are made and
    // have to be cleaned up as well.
    figure->spineBattleCharRoot = figure->spineMapCharRoot = figure->object();
    figure->spineBattleCharGO = figure->spineMapCharGO = figure->spineCharGO;
    run(figure->Setup_big(SAFFI));
    const size_t afterOne = objects();
    // A weak pointer, so that the test itself does not keep the skeleton alive and spoil the
    // count.
    const std::weak_ptr<engine::AssetBase> skeleton = figure->spineChar->data().asset();
    const long holdersAfterOne = skeleton.use_count();

    auto broken = copyOfRow(BRAM);
    broken->btSpineAsset = broken->mapSpineAsset = "missing";
    const Row<CardInformation> others[] = {row(MAIN), row(SAFFI), row(ROOK), row(23010), broken};
    // The frames go 0, 2, 4 while the cards go round in fives, so within 15 turns each card meets
    // each pause. With 0 frames the next set-up begins before this one has moved.
    for (int i = 0; i < 100; ++i) {
        CoRoutineHub::GetInstance()->start(figure->Setup_big(others[i % 5], nullptr, true));
        stage.step(i % 3 * 2);
    }
    // Showing another card to its end must let go of Saffi's skeleton. Then she is set up again,
    // so that the numbers can be compared with those after the first time.
    run(figure->Setup_big(row(BRAM)));
    EXPECT_LE(skeleton.use_count(), 1) << "only its bundle may keep it";
    run(figure->Setup_big(SAFFI));
    EXPECT_EQ(objects(), afterOne);
    EXPECT_LE(figure->spineChar->data().asset().use_count(), holdersAfterOne);
}

TEST_F(Figures, TheHandshakeFiresOnceInEitherOrder) {
    // The callback needs two things: a finished set-up and the call. An early call alone fires
    // nothing, and calling again after the set-up still leaves the count at 1.
    figure->PresetBeforeSetup(count);
    figure->SetupCallback_calling();
    EXPECT_EQ(calls, 0);
    run(figure->Setup_big(row(SAFFI)));
    figure->SetupCallback_calling();
    EXPECT_EQ(calls, 1);

    // Preset anew, the callback can fire once more. This time the set-up comes first, and the
    // count stays at 1 until the call.
    figure->PresetBeforeSetup(count);
    run(figure->Setup_big(row(BRAM)));
    EXPECT_EQ(calls, 1);
    figure->SetupCallback_calling();
    EXPECT_EQ(calls, 2);
}

TEST_F(Figures, ShadowModeBlackensAndIsUndoneAndTheLastColourWins) {
    player().clientInfo = std::make_shared<APIData::ClientInfo>();
    run(figure->Setup_big(row(SAFFI)));
    // Switched on and off with the figure already shown, so it must follow the setting without a
    // new set-up and get its own colour back.
    for (const bool isOn : {true, false}) {
        ClientConfig::Set<bool>("system_shadowMode", isOn);
        stage.step();
        EXPECT_EQ(figure->spineChar->colour().r, isOn ? 0 : 1);
        EXPECT_EQ(figure->spineChar->object()->child("Outline")->isActive(), isOn);
    }
    // Both come in the same frame. After the wait the grey of the second must stand and not the
    // red of the first.
    figure->SetColor({1, 0, 0, 1}, 1, 0, 1);
    figure->SetColor({0.5f, 0.5f, 0.5f, 1}, 0, 1, 0.2f);
    stage.wait(1.2);
    EXPECT_EQ(figure->spineChar->colour(), glm::vec4(0.5f, 0.5f, 0.5f, 1));
}

TEST_F(Figures, TheyAreLiftedWithTheirScreen) {
    stage.openTemplate("ui/common/Screen")->add<UIViewFlow>();
    run(figure->Setup_big(row(SAFFI)));
    UIViewFlow::PutUIToTheTop(figure->object());
    EXPECT_GT(figure->spineCharSortOrder, 5000);
    // The new order must reach the renderer too; the field alone would not change what is drawn in
    // front.
    EXPECT_EQ(figure->spineChar->renderer().sortingOrder, figure->spineCharSortOrder);
}

TEST_F(Figures, AMissingFighterIsTheDefaultOneWithTheCardsNameAndScale) {
    auto* fighter = open<MyUnitSprite>("ui/cards/Fighter");
    auto card = copyOfRow(BRAM);
    // The default skeleton takes over, but the object is still named after the card's asset and
    // keeps the card's scale.
    card->btSpineAsset = "missing";
    card->btSpineScale = 2;
    fighter->Setup_btChar_spine(card);
    EXPECT_EQ(fighter->spineBattleChar->object()->name, "missing");
    EXPECT_EQ(fighter->spineBattleChar->object()->localScale().x, 2);

    fighter->TriggerWoundAnimation();
    EXPECT_EQ(fighter->spineBattleChar->animation(), "wound_f");
    // Long enough for the wound to play out; the fighter then returns to idle without being told.
    stage.wait(2);
    EXPECT_EQ(fighter->spineBattleChar->animation(), "idle_f");
}

TEST_F(Figures, TheTeamsAreWarmedUpOnce) {
    own(SAFFI, "a"), own(BRAM, "b");
    // Both teams hold the same card and an empty place, and b is in neither. One figure is
    // therefore right, however often the warm-up is asked for.
    for (int id : {0, 1})
        player().myTeams.push_back(std::make_shared<Team>(id, std::vector<std::string>{"a", ""}));
    // The second round shows that the teams can be warmed up again after the figures are
    // destroyed.
    for (int round = 0; round < 2; ++round) {
        MyUnitSprite::PreloadBtChar_team();
        MyUnitSprite::PreloadBtChar_team();
        EXPECT_EQ(engine::findObject("Preload Battle Char")->childList().size(), 1u);
        MyUnitSprite::DestroyPreloadBtChar();
    }
}

TEST_F(Figures, TheMainCharactersIconShowsHerHairAndFaceInTheirLayers) {
    auto* icon = open<MyUnitSprite>("ui/cards/Icon");
    auto avatar = std::make_shared<UserInfo>();
    avatar->hairID = 3, avatar->faceID = 2;
    // Set up three times with a change of gender between, so parts left over from an earlier time
    // would show up in the list below.
    for (const Gender gender : {Gender::FEMALE, Gender::MALE, Gender::MALE}) {
        avatar->gender = gender;
        icon->Setup_small(MAIN, avatar);
    }
    std::vector<std::string> layers;
    for (const auto* part : icon->object()->getAllBelow<CharIconHelperTag>())
        layers.push_back(part->object()->get<engine::Picture>()->textureName() + " " +
                         std::to_string(part->widget->depth()));
    // The face at depth 7 lies between the hair behind it at 6 and the hair in front at 8. Another
    // card must take all three parts away.
    EXPECT_THAT(layers, testing::ElementsAre("lumi_m_Hair3_0 6", "lumi_m_Hair3_2 8", "lumi_m_Face2_1 7"));

    icon->Setup_small(SAFFI);
    EXPECT_THAT(icon->object()->getAllBelow<CharIconHelperTag>(), testing::IsEmpty());
    EXPECT_EQ(icon->sprite->spriteName(), "saffi");
}

TEST_F(Figures, TheMainCharacterKeepsHerHairWhateverFaceSheMakes) {
    auto avatar = std::make_shared<UserInfo>();
    avatar->hairID = 3, avatar->faceID = 2;
    run(figure->Setup_big(row(MAIN), avatar));
    // Lists which pictures the skeleton wears and where each lies in its texture, so a change of
    // hair or face shows even if the picture's number stays the same.
    const auto worn = [&] {
        std::vector<std::tuple<int, float, float>> pictures;
        for (const auto& [picture, part] : figure->spineChar->pose()->skin().attachments)
            pictures.emplace_back(picture, part.uvMin.x, part.uvMin.y);
        return pictures;
    };
    const auto chosen = worn();
    // Two empty lists would be equal and prove nothing.
    EXPECT_FALSE(chosen.empty());
    for (const char* skin : {"", "00"}) {
        figure->ChangeSkinAndAnimate(skin, {"idle", "emo_happy"});
        EXPECT_EQ(worn(), chosen) << skin;
    }
    run(figure->Setup_big(row(SAFFI)));
    // Shows that worn() does tell one skin from another.
    EXPECT_NE(worn(), chosen);
}

class Guides : public CardsTest {};

TEST_F(Guides, NoneShowsBeforeTheTutorialHasEnded) {
    EXPECT_FALSE(open<NavigatorController>("ui/cards/Guide")->object()->isActive());
}

TEST_F(Guides, ALineWaitsForTheFigureAndItsBubbleAndFaceEndWithIt) {
    // The flag must be there before the guide opens; without it the guide is hidden, as the test
    // above shows.
    player().flags = {"TutorialEnd"};
    auto* guide = open<NavigatorController>("ui/cards/Guide");
    guide->cvType = VoiceLineType::home;
    guide->SetCharLinesID(SAFFI);
    // Asked twice before the figure has loaded: the line has to wait, and the bubble stays
    // invisible until then.
    guide->PlayCV();
    guide->PlayCV();
    EXPECT_EQ(guide->CVPopUpWidget->alpha(), 0);

    stage.step(5);
    // The face is an animation of its own on track 1, so it can change while the body goes on
    // moving.
    const auto face = [&] { return guide->myUnitSprite->spineChar->state()->current(1)->animation->name; };
    EXPECT_EQ(guide->CVPopUpWidget->alpha(), 1);
    EXPECT_EQ(stage.text("Bubble/Body/Name"), "Saffi");
    while (face() != "emo_happy") guide->PlayCV(), stage.step(5);  // some lines leave the face as it is
    // Longer than the line lasts, so the bubble must have gone and the face be back to idle.
    stage.wait(5);
    EXPECT_EQ(guide->CVPopUpWidget->alpha(), 0);
    EXPECT_EQ(face(), "idle");
}

TEST_F(Guides, TheRuneGuidesLinesAreTestedAgainstTheLevelReachedSoFar) {
    Rows<CharLinesInformation> lines;
    for (const int level : {0, 100, 200}) {
        auto line = std::make_shared<CharLinesInformation>();
        line->param1 = level;
        lines.push_back(line);
    }
    // A bond of 50 has passed 0 and gets the line for 100, and 150 gets the one for 200. At 250 no
    // higher line is left, so the last one stays.
    for (const auto& [bond, level] : {std::pair{50, 100}, {150, 200}, {250, 200}})
        EXPECT_EQ(RuneRootNavigatorController::LinesForBond(lines, bond).at(0)->param1, level);
}

}  // namespace
