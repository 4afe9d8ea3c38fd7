#pragma once

#include <string>

#include "server/accounts/HeadStart.h"
#include "tests/stage/GameStage.h"

// One run of the game as a player goes through it: from its start, scene by scene and with a finger, against
// whatever server the settings name. What doesn't appear in time throws, with the texts on the screen.
class Visit : public GameStage {
  public:
    explicit Visit(StageOptions options = {});

    void startAtLogo();
    void startAtTitle();
    // The whole way, as this player of the ServerProcess if the device has none yet, and on a device that has
    // seen today's pop-ups. Ends when the lobby is at rest.
    void startInHub(const server::HeadStart& player = {});
    static server::HeadStart veteran();  // has everything open and enough to spend
    static server::HeadStart regular();  // a veteran who knows the stories and help pages of first visits

    // In this order. Each closes what the game puts in the way in fair weather.
    void reachStartButton();
    void logIn();  // until the request is on its way
    void reachLobby();
    void walkToLobby();  // all three

    void closeFirstSettings();
    void agreeToTreaty();

    static std::string scene();
    void await(const std::string& what, const std::function<bool()>& condition);
    void settle();  // until nothing is loading, fading or waiting for an answer
    void awaitScene(const std::string& name);
    void awaitButton(const std::string& name);
    void tap(const std::string& name);              // as soon as it can be pressed
    std::string answer(const char* button = "OK");  // of the dialog, whose text it returns
};
