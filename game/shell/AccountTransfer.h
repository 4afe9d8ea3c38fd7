#pragma once

#include <string>

#include "game/shell/AccountReply.h"
#include "game/ui/screens/UIPopUpInputData.h"

// What the title and the lobby's settings have in common when an account moves to another device.
namespace AccountTransfer {

bool NeedsPassword();
UIPopUpInputData IDField();
UIPopUpInputData PasswordField();

template <class Reply>
std::string FailureOf(const AccountReply<Reply>& reply) {
    return reply.IsLost() ? reply.LostText("0_title_useTransferID")
                          : reply.RefusalText("0_title_useTransferID_resultFailed");
}

}  // namespace AccountTransfer
