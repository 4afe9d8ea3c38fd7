/*
 * Describes the input fields for a transfer ID and its password, and tells whether a password is
 * asked for. Lengths come from the config, with USUAL_LENGTH as fallback.
 */
#include "game/shell/AccountTransfer.h"

#include <algorithm>

#include "game/masterdata/config/ConfigIntData.h"

namespace AccountTransfer {

constexpr int USUAL_LENGTH = 12;

// Any value but 1 means that no password is asked for.
bool NeedsPassword() {
    return ConfigIntData::GetConfig("0_title_transferPasswordNeeded") == 1;
}

UIPopUpInputData IDField() {
    return {.defaultText = Caption::Get("0_title_useTransferID_defaultHint"),
            .limit = ConfigIntData::GetValidConfig("0_title_transferIDSize", USUAL_LENGTH),
            .validation = engine::InputFilter::LettersAndDigits,
            .InputTitle = Caption::Get("0_title_useTransfer_ID_title")};
}

UIPopUpInputData PasswordField() {
    const int most = ConfigIntData::GetValidConfig("0_title_transferPasswordSize", USUAL_LENGTH);
    // The least length is kept between 0 and the limit: with a limit of 12, configured values of
    // -1, 8 and 20 give 0, 8 and 12.
    return {
        .defaultText = Caption::Get("0_title_useTransferPassword_defaultHint"),
        .limit = most,
        .least = std::min(std::max(ConfigIntData::GetConfig("0_title_transferPasswordLeastSize"), 0), most),
        .validation = engine::InputFilter::LettersAndDigits,
        .InputTitle = Caption::Get("0_title_useTransfer_Password_title")};
}

}  // namespace AccountTransfer
