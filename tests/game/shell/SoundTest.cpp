/*
 * Plays music, effects and voice lines without loading real sound files, and reads the sources to
 * see what would be heard. Music is followed over frames through fades and delays, while effects
 * depend on the time passed in. Voice lines are picked from rows by type, hour, parameters and the
 * player's birthday, so those tests set the rows and the server's clock before asking.
 */
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/PlacedSounds.h"
#include "game/shell/sound/SystemSFX.h"
#include "tests/game/shell/ShellTest.h"

using namespace engine;

static AssetPtr<AudioClip> Clip(const std::string& name) {
    const auto clip = std::make_shared<AudioClip>(60);
    clip->name = name;
    return clip;
}

TEST_F(ShellTest, MusicFadesInOnACubicCurve) {
    MusicManager::refreshVolume();
    MusicManager::getMusicPlayer().playMusic(Clip("a"), 0, 3.5f);
    // Each step is a quarter of the 3.5 seconds. The first half follows 4t³, so a quarter gives
    // 4/64 = 0.0625, and times the full volume of 0.8 that is 0.05. The second half mirrors it:
    // 0.9375 times 0.8 is 0.75.
    for (const float volume : {0.05f, 0.4f, 0.75f, 0.8f}) {
        runtime.step(0.875);
        EXPECT_NEAR(MusicManager::getMusicPlayer().source().volume, volume, 1e-4);
    }
}

TEST_F(ShellTest, ADelayLongerThanTheFadeLeavesSilence) {
    const AudioSource& source = MusicManager::getMusicPlayer().source();
    // A frame lasts a tenth of a second. A fade of 1 within a delay of 3 leaves 20 of 30 frames
    // silent. A fade of 2 with a delay of 1 also takes 30 frames, but the source plays throughout.
    for (const auto& [fadeOut, delay, silence] : {std::tuple(1.f, 3.f, 20), {2.f, 1.f, 0}}) {
        MusicManager::play(Clip("old"), 0, 0);
        steps(3);
        MusicManager::play(Clip("new"), fadeOut, 1, delay);
        int frames = 0, silent = 0;
        // The limit of 50 ends the loop even if the new clip never comes.
        for (; source.clip()->name != "new" && frames < 50; ++frames, steps(1)) silent += !source.isPlaying();
        EXPECT_EQ(frames, 30);
        EXPECT_EQ(silent, silence);
    }
    // A track counts as current from the moment it is asked for, though its delay still runs, and
    // an unknown name must not displace it.
    MusicManager::play("main", 1, 1, 5);
    MusicManager::play("no such track", 1, 1);
    EXPECT_EQ(MusicManager::current(), "main");
    MusicManager::stop(0);
    EXPECT_EQ(MusicManager::current(), "") << "whoever wants it again must start it";
}

TEST_F(ShellTest, TriggersOfOneNameSoundOnceInAFifthOfASecond) {
    // The call at 100 milliseconds is dropped and must not restart the interval: 250 is only 150
    // after it, but far enough from the sound at 0. A millisecond is 10,000 ticks.
    for (const auto& [milliseconds, sounds] : {std::pair(0, 1u), {100, 1u}, {250, 2u}}) {
        SFXVolumeTrigger::CheckAndPlaySFX(Clip("coin"), TimeSpan::DAY + milliseconds * 10'000);
        EXPECT_EQ(SystemSFX::GetInstance().GetAudioSource().playing().size(), sounds);
    }
}

TEST_F(ShellTest, PlayersReadTheirVolumesAgainInEachScene) {
    SystemSFX::GetInstance().SetSFXVolume(0.1f);
    CVManager::GetManager().SetVolume(0.1f);
    // Loading a scene must replace the volumes set above by the ones from the settings.
    loadScene("2_Lobby");
    steps(1);
    EXPECT_FLOAT_EQ(listenerVolume(), 0.8f);
    EXPECT_FLOAT_EQ(CVManager::GetManager().GetAudioSource().loudness(), 1);
}

TEST_F(ShellTest, VoiceLinesFitTheOccasion) {
    CharLinesData::SetDataInfo(R"([
        {"id": 7, "type": 4, "param1": 6, "face": "early"}, {"id": 7, "type": 4, "param1": 6, "face": "morning"},
        {"id": 7, "type": 4, "param1": 12, "face": "noon"}, {"id": 7, "type": 2, "face": "attack"},
        {"id": 9, "type": 23, "face": "any"}, {"id": 9, "type": 23, "paramList": [5], "face": "five"}])");
    const auto card = std::make_shared<CardInformation>();
    // Rows of id 7 are found through the card's dialog, those of id 9 through its own id.
    card->id = 9;
    card->dialog = 7;
    const auto facesAt = [&](int hour) {
        foundationHooks.serverTime = [hour] { return DateTime::of(2030, 1, 1, hour); };
        std::vector<std::string> faces;
        for (const auto& line : HomeLines(*card, "")) faces.push_back(line->face);
        return faces;
    };
    // The latest hour not after the present one counts, with all its rows: 7 takes both rows of 6,
    // and 23 takes 12. At 3 there is none, as the search does not go back to the evening before.
    EXPECT_THAT(facesAt(7), ElementsAre("early", "morning"));
    EXPECT_THAT(facesAt(23), ElementsAre("noon"));
    EXPECT_THAT(facesAt(3), IsEmpty());

    CVManager& voice = CVManager::GetManager();
    using enum VoiceLineType;
    // No row has the type of home, so the line of type 2 is played in its place.
    EXPECT_EQ(voice.PlayCV(0, home, {.card = card}).faceID, "attack");
    // One shared parameter is enough: 5 is in both lists, so the row that asks for it wins over
    // the general one. With 4 alone just the general row fits.
    EXPECT_EQ(voice.PlayCV(0, crafting_successful, {.card = card, .paramList = {4, 5}}).faceID, "five");
    EXPECT_EQ(voice.PlayCV(0, crafting_successful, {.card = card, .paramList = {4}}).faceID, "any");
    for (std::string last; const int tap : {1, 2, 3, 4, 5, 6, 7, 8}) {
        const std::string face = voice.PlayCV(7, home_time).faceID;
        // exchange stores the new face and returns the one before, so each tap is compared with
        // its predecessor.
        EXPECT_NE(std::exchange(last, face), face) << tap;
    }
    CharLinesData::SetDataInfo("");
}

TEST_F(ShellTest, APlayersBirthdayCountsFromTheDayAfterJoining) {
    CharLinesData::SetDataInfo(R"([{"id": 7, "type": 3}, {"id": 7, "type": 6}])");
    const auto profile = std::make_shared<UserInfo>();
    // The birthday is the 2nd of February. The server's clock says nine in the evening of the 1st,
    // and the thirteen hours added below carry it over midnight.
    profile->birthMonth = profile->birthDay = 2;
    const auto before = std::exchange(masterDataHooks.player.profile, [profile] { return profile; });
    foundationHooks.serverTime = [] { return DateTime::of(2030, 2, 1, 21); };
    const auto zoneBefore = std::exchange(foundationHooks.inGamesZone, [](DateTime time) {
        return time.onDevice() + TimeSpan::fromHours(13);  // where it is the next day already
    });
    CardInformation card;
    card.id = card.dialog = 7;
    const VoiceLines first = HomeLines(card, "");
    EXPECT_TRUE(first.size() == 1 && first[0]->type == VoiceLineType::birthday_toMain);
    // The greeting stands alone just once. Later the same card gets both lines, with the usual one
    // first.
    const VoiceLines later = HomeLines(card, "");
    EXPECT_TRUE(later.size() == 2 && later[0]->type == VoiceLineType::home);

    card.originIDBind = 1;  // somebody else
    // In the game's zone this is the 2nd as well, so the player joined today and gets no birthday
    // line. That must not use up the greeting: with a joining date a year earlier it still comes
    // first.
    profile->createdAt = DateTime::of(2030, 2, 1, 12);
    EXPECT_EQ(HomeLines(card, "")[0]->type, VoiceLineType::home);
    profile->createdAt = DateTime::of(2029, 2, 1, 12);
    EXPECT_EQ(HomeLines(card, "")[0]->type, VoiceLineType::birthday_toMain);
    foundationHooks.inGamesZone = zoneBefore;
    masterDataHooks.player.profile = before;
    CharLinesData::SetDataInfo("");
}
