#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"

class ChangeAvatar;
class LobbyIdleGame;
class LobbyScreens;
class UserInfo;
class UserInfoPrivate;

// The editor in which a new player confirms name, birthday and looks. It covers the hub until the main story
// goes on.
class FirstProfile : public engine::Referable {
  public:
    explicit FirstProfile(LobbyScreens& lobby) : lobby(lobby) {}

    void Open(LobbyIdleGame* idleGame);

  private:
    using Action = engine::Handler<>;

    void Confirm();
    void ChangeProfileFirst(const UserInfo& userdata, const UserInfoPrivate& userdataprivate, Action cb);
    engine::Routine<> MoniterAutoIntoProgressThanCloseChangeProfileUI();

    LobbyScreens& lobby;
    engine::Ref<ChangeAvatar> editor;
    engine::Ref<LobbyIdleGame> idleGame;
};
