/*
 * Learns and forgets commander skills through the hub and compares the points, the refusal and the
 * profile, then sets up a battle row directly to check how it draws a cooldown.
 */
#include "engine/widgets/Sprite.h"
#include "game/guild/GuildHooks.h"
#include "game/guild/skills/GuildSkillObject.h"
#include "tests/road/social/Socialising.h"

using testing::ElementsAre;

class CommanderSkills : public Socialising {};

TEST_F(CommanderSkills, AreLearnedAndForgottenForTheirCosts) {
    startInHub({.cardLevel = 11});
    tap("Features/GuildSkill");
    EXPECT_EQ(shown("Points/Count"), "44");
    EXPECT_FALSE(game->find("Learn") || game->find("Forget"));
    for (const char* name : {"Warm Glow", "Glass Shade"}) {
        tap(row("List", name));
        tap("Learn");
        tap("Foot/OK");
    }
    // The two skills cost 30 points together: 44 - 30 = 14, which is too little for the next one.
    EXPECT_EQ(shown("Points/Count"), "14");
    game->snapshot("commander-skills");

    tap(row("List", "Turn the Wind"));
    tap("Learn");
    game->snapshot("commander-skills-costs");
    tap("Foot/OK");
    EXPECT_EQ(answer(), caption("server_notEnoughPoints"));

    tap(row("List", "Warm Glow"));
    tap("Forget");
    tap("Foot/OK");
    EXPECT_THAT(data().myProfile->guildSkills, ElementsAre(64000, 64002));
}

TEST_F(CommanderSkills, EveryFailureIsTold) {
    startInHub({.cardLevel = 15});
    expectFailuresAreTold(
        *this, "ChangeGuildSkill", [this] { tap("Features/GuildSkill"); },
        [this] {
            for (const std::string& button :
                 {row("List", "Warm Glow"), std::string("Learn"), std::string("Foot/OK")})
                tap(button);
        });
}

TEST_F(CommanderSkills, ABattleRowShowsItsCooldown) {
    startInHub();
    // The hook is global, so the old function is kept and put back at the end; otherwise later
    // tests would also read a cooldown of 3.
    const auto before = std::exchange(guildHooks.GetColdDownTime, [](int) { return 3; });
    engine::Object* row = game->openTemplate("ui/guild/BattleSkill");
    auto skill = std::make_shared<SkillInformation>(*SkillData::GetDataInfo(64000));
    // With 3 turns left of 6 the sprite is filled by 3 / 6 = 0.5; a skill without a cooldown must
    // give 0 instead of dividing by zero.
    for (const auto& [cd, fill] : {std::pair{6, 0.5f}, {0, 0.0f}}) {
        skill->cd = cd;
        row->get<GuildSkillObject>()->Setup(skill, 0, [](int) {}, 12);
        EXPECT_EQ(row->child("Cooldown")->get<engine::Sprite>()->fillAmount(), fill);
    }
    // The name joins the last argument, 12, padded to four digits, with the skill's number.
    EXPECT_EQ(row->name, "0012_64000");
    guildHooks.GetColdDownTime = before;
}
