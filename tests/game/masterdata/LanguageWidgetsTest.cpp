/*
 * Checks the widgets that fit a label to the player's language and the choice of the first
 * language from the device. The widgets are filled while their object is inactive and do their
 * work once it is active and the runtime has made a step. The second test changes the device's
 * language and the tables and asks for the default each time.
 */
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/masterdata/config/ProjectConfigRules.h"
#include "game/masterdata/language/InvisibleLabelByLanguage.h"
#include "game/masterdata/language/Localizer.h"
#include "game/masterdata/language/SetAlignmentByLanguage.h"
#include "tests/game/masterdata/PlayerWithTables.h"

using Language = PlayerWithTables;

TEST_F(Language, LabelsFollowIt) {
    // The caption holds a backslash and an n, not a line break; the label must show a real one.
    load({}, {{"greeting", "Hello\\n{0}"}});
    engine::Runtime runtime;
    auto* name = engine::createObject("name")->add<engine::Label>();
    name->setText("Ann");

    engine::Object* object = engine::createObject("greeting");
    // An active object could start its widgets before their contents are set.
    object->setActive(false);
    auto* label = object->add<engine::Label>();
    // The text of the other label fills {0}.
    object->add<Localizer>()->content = {"greeting", nullptr, {{name, "text"}}};
    object->add<SetAlignmentByLanguage>()->contents = {{"tw", engine::TextAlignment::Left},
                                                       {"en", engine::TextAlignment::Right}};
    object->add<InvisibleLabelByLanguage>()->contents = {{"tw", true}, {"en", false}};
    object->setActive(true);

    name->object()->setActive(false);
    name->object()->add<InvisibleLabelByLanguage>()->contents = {{"en", true}};
    name->object()->setActive(true);
    runtime.step(0.1);
    // The greeting keeps Ann although the label it was taken from is emptied for English.
    EXPECT_EQ(label->text(), "Hello\nAnn");
    EXPECT_EQ(label->alignment(), engine::TextAlignment::Right);
    EXPECT_EQ(name->text(), "");
}

TEST_F(Language, TheDeviceChoosesItAtFirst) {
    const auto own = engine::device().language;
    const auto& languages = LangMaintainData::GetTable();
    load({});
    // A device language that is not known leads to the fourth entry of the table, not the first.
    engine::device().language = engine::DeviceLanguage::Unknown;
    EXPECT_EQ(ProjectConfig::GetDefaultLanguageID(), languages[3]->id);

    engine::device().language = static_cast<engine::DeviceLanguage>(languages[3]->system.at(0));
    EXPECT_EQ(ProjectConfig::GetDefaultLanguageID(), languages[3]->id);
    // The content 0 hides the device's language from the player, so the first entry is chosen
    // instead.
    load({{"ConfigInt.json",
           R"([{"key":"x_language_visible_controller_)" + languages[3]->tag + R"(","content":0}])"}});
    EXPECT_EQ(ProjectConfig::GetDefaultLanguageID(), languages[0]->id);
    engine::device().language = own;
}
