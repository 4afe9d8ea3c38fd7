/*
 * Fills the labels about the person on a card from the character's master data and, for the
 * player's own main character, from the player's profile. Show writes the facts and voices,
 * ShowStory the story, and LayOut then arranges the finished texts. PlayerAsPerson decides for
 * both whether the player's data applies. A null person blanks the labels, so that nothing of the
 * last card is left standing.
 */
#include "game/profile/card/PersonPage.h"

#include "engine/base/Text.h"
#include "engine/widgets/ScrollView.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

// Null unless the row is the main character and the profile is the player's own. ClientData's
// profile still owns what is returned, so use it at once and don't keep it.
const UserInfo* PlayerAsPerson(const CardInformation& row) {
    return row.isMain && !ProfileState::isOtherPlayerData ? ClientData::instance().myProfile.get() : nullptr;
}

// The same text once more makes its entrance again.
void WriteAnew(engine::Label* label, const std::string& text) {
    if (!label) return;
    if (label->text() != text) return label->setText(text);
    OptionalWidgets::Show(label, false);
    OptionalWidgets::Show(label, true);
}

}  // namespace

void PersonPage::Show(const CardInformation& row, const CharBaseInformation* person) {
    using OptionalWidgets::Write;
    // Comes before the null check because it blanks its own two labels when there is no person.
    ShowVoices(person);
    if (!person) {
        for (engine::Label* label : {base_lastName, base_birthday, base_birthplace, base_camp, base_favorate,
                                     base_hate, base_height, base_weight, base_age})
            Write(label, "");
        return;
    }
    const UserInfo* player = PlayerAsPerson(row);
    Write(base_birthday, player ? CharBaseData::GetBirth(0, player->birthMonth, player->birthDay)
                                : CharBaseData::GetBirth(0, person->birthMonth, person->birthDay));
    Write(base_lastName, person->GetLastName());
    Write(base_birthplace, LanguageLoader::ProcessString(person->birthPlace));
    Write(base_camp, LanguageLoader::ProcessString(person->camp));
    Write(base_favorate, LanguageLoader::ProcessString(person->favorite));
    Write(base_hate, LanguageLoader::ProcessString(person->hate));
    Write(base_height, engine::compose("{0}", person->height));
    Write(base_weight, engine::compose("{0}", person->weight));
    Write(base_age, person->GetAge());
}

void PersonPage::ShowVoices(const CharBaseInformation* person) {
    const auto line = [](const std::string& name) {
        return engine::compose(Caption::Get("2_lobby_system_Library_cv"), name);
    };
    // An empty voice blanks the label, so that the caption does not stand there without a name.
    WriteAnew(base_voice, person && !person->voice.empty() ? line(person->voice) : "");
    WriteAnew(base_cv, person ? line(person->GetCV()) : "");
}

void PersonPage::ShowStory(const CardInformation& row, const CharBaseInformation* person,
                           const Card& earnedBy) {
    // Nothing tells whom another player's main character stands for; its story is told of nobody.
    UserInfo nobody;
    nobody.name = row.SerialDataInfo::GetName();
    const UserInfo* player = PlayerAsPerson(row);
    // The player's own main character is told with their profile, another player's with `nobody`,
    // which has just the name on the card, and a card that is not a main character with null.
    const UserInfo* told = row.isMain && !player ? &nobody : player;
    OptionalWidgets::Write(base_info, person ? person->GetStory(&earnedBy, told) : "");
}

void PersonPage::LayOut() {
    // The table goes first: the new texts change the height of the content, and the view should be
    // reset against the final layout.
    if (base_table) base_table->layOut();
    if (base_infoView) base_infoView->resetPosition();
}
