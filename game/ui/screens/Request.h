#pragma once

#include <memory>
#include <type_traits>

#include "engine/scene/Component.h"
#include "game/foundation/Hold.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/userdata/ProcessUpdateUserData.h"

// What a screen does around a command. It makes the command's callback:
//
//     ServerAPI::BuyGoods(shopID, id, quantity,
//                         Request(this, FailureDialog::Captioned("2_lobby_shop_buyGoods"))
//                             .Merge([this](const ServerAPI::UserDataReply& reply) { ShowBought(*reply); }));
//
// The loading overlay is held until the call ends, however it ends: answered, dropped by the gate or
// abandoned. The reply is merged and a failure is shown even if the screen is gone; everything else runs only
// while it lives.
class Request {
  public:
    using Merged = engine::Handler<const ServerAPI::UserDataReply&>;
    using Failed = engine::Handler<int, const std::string&>;  // errorCode, the server's reason

    // Without a screen all steps run in any case.
    Request(engine::Component* screen, FailureDialog failure);

    Request& WithoutOverlay();
    Request& WithoutLobbyDuties();      // after the merge
    Request& OnFailure(Failed failed);  // after the dialog has opened
    // Once on every path, before the step that follows the answer: the place to clear a "waiting" flag.
    Request& Finally(engine::Handler<> ended);

    // One of these comes last. `next` runs after a success.
    ServerAPI::callback_sro Merge(Merged next = {});

    // For a reply with a class of its own, which is not merged.
    template <class Reply>
    ServerAPI::callback_sro Read(std::type_identity_t<engine::Handler<Reply&>> next) {
        return [call = Begin(), next](const ServerResponseObject& response) {
            Reply reply;
            if (Accept(*call, response, engine::typeOf<Reply>, &reply, reply)) next(reply);
        };
    }

    // For a reply that is merged and has members of its own besides.
    template <class Reply>
    ServerAPI::callback_sro MergeAndRead(std::type_identity_t<engine::Handler<Reply&>> next) {
        return [call = Begin(), next](const ServerResponseObject& response) {
            MergeThen(call, response, [&](const ServerAPI::UserDataReply&) {
                Reply reply;
                if (Accept(*call, response, engine::typeOf<Reply>, &reply, reply)) next(reply);
            });
        };
    }

  private:
    struct Call;

    std::shared_ptr<Call> Begin();
    static void MergeThen(const std::shared_ptr<Call>& call, const ServerResponseObject& response,
                          const Merged& next);
    // Reads the reply and ends the call; true if the screen goes on with it.
    static bool Accept(Call& call, const ServerResponseObject& response, const engine::Type& type, void* into,
                       const APIData::Response& reply);

    std::shared_ptr<Call> call;
};
