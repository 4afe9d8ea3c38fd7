/*
 * Turns caption keys into pop-ups and hands the player's answer to the caller's handler. A search
 * takes two steps, first the kind of search and then the text, and both kinds end in the same
 * handler.
 */
#include "game/social/players/PlayerDialogs.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpOptions.h"

namespace PlayerDialogs {

void AskForText(const std::string& titleKey, const std::string& messageKey, const UIPopUpInputData& field,
                TextAction ok) {
    UIPopUpInput::Open(Caption::Get(titleKey), Caption::Get(messageKey), std::move(ok), UIPopUp_::Action(),
                       field);
}

// `message` is finished text, not a key as in AskForText and Tell, so the caller looks up its
// caption first.
void AskYesOrNo(const std::string& titleKey, const std::string& message, engine::Handler<> yes) {
    UIPopUp_::Open(Caption::Get(titleKey), message, std::move(yes), UIPopUp_::Action());
}

void Tell(const std::string& titleKey, const std::string& messageKey, engine::Handler<> ok) {
    UIPopUp_::Open(Caption::Get(titleKey), Caption::Get(messageKey), std::move(ok));
}

// The options keep their own copies of `search`, because they are called after this function has
// returned. Their int argument isn't needed, as each option has its own handler.
void SearchPlayer(TextAction search) {
    const auto byName = [search](int) {
        AskForText("2_lobby_social_searchRange_nameTitle", "2_lobby_social_searchRange_nameMsg",
                   {.limit = ConfigStringData::GetConfigIntByLang("1_avatar_nameSize")}, search);
    };
    // The "#" tells the handler that this is a public id and not a name: "12345" arrives as
    // "#12345". It is added after the input, so the limit counts only what was typed.
    const auto byPublicID = [search](int) {
        AskForText("2_lobby_social_searchRange_publicIDTitle", "2_lobby_social_searchRange_publicIDMsg",
                   {.limit = ConfigIntData::GetConfig("config_publicIDSize")},
                   [search](const std::string& publicID) { search("#" + publicID); });
    };
    UIPopUpOptions::Open(Caption::Get("2_lobby_social_askSearch_title"),
                         Caption::Get("2_lobby_social_askSearch_msg"),
                         {{Caption::Get("2_lobby_social_askSearch_option_name"), byName},
                          {Caption::Get("2_lobby_social_askSearch_option_publicID"), byPublicID}});
}

void AskForFriendRequest(TextAction send) {
    AskForText("2_lobby_social_applyTitle", "2_lobby_social_applyMsg",
               {.value = Caption::Get("2_lobby_social_apply_defaultMsg"),
                .limit = ConfigIntData::GetConfig("2_lobby_social_apply_maxSize"),
                .changeHint = UIPopUpInputData::CannotChange},
               std::move(send));
}

}  // namespace PlayerDialogs
