#pragma once

#include <fmt/format.h>

#include "engine/base/Files.h"
#include "engine/widgets/Input.h"
#include "engine/widgets/Label.h"
#include "game/social/players/UISocialCard.h"
#include "game/ui/UIHooks.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UILoading.h"
#include "server/accounts/Player.h"
#include "tests/stage/Failing.h"

// Fingers and eyes for the screens of friends, tasks and guilds. Each step ends when the game is at rest.
class Socialising : public StageTest {
  public:
    using Texts = std::vector<std::string>;

    void tap(const std::string& name) {
        game->tap(name);
        game->settle();
    }
    void tapTab(int place) { tap(fmt::format("Tabs/Row/{:05}", place)); }
    void back() {
        game->pressBack();
        game->settle();
    }
    std::string answer(const char* button = "OK") {
        const std::string message = game->answer(button);
        game->settle();
        return message;
    }

    // Into the input dialog, in place of what it offers.
    void write(const std::string& text) {
        game->awaitButton("Head/Field");
        game->get("Head/Field").get<engine::Input>()->setText(text);
        tap("Window/Foot/Yes");
    }
    void searchPlayer(const std::string& button, int way, const std::string& text) {
        tap(button);
        game->wait(0.5);
        game->press(*game->get("Head/Options").get<engine::Container>()->childList().at(way));
        write(text);
    }
    static constexpr int BY_NAME = 0, BY_ID = 1;

    // The rows of the list at that path, from the top.
    std::vector<engine::Object*> rows(const std::string& list) {
        return game->get(list + "/View").get<BaseScrollView>()->GetSortObjects();
    }
    Texts column(const std::string& list, const std::string& label = "Name") {
        Texts texts;
        for (engine::Object* row : rows(list))
            texts.push_back(row->child(label)->get<engine::Label>()->shownText());
        return texts;
    }
    // The row of that name; the list is scrolled to it.
    std::string row(const std::string& list, const std::string& name) {
        const Texts names = column(list);
        const auto place = std::ranges::find(names, name) - names.begin();
        const std::string path = list + "/View/Rows/" + rows(list).at(place)->name;
        engine::ScrollView* view = game->get(list + "/View").get<engine::ScrollView>();
        if (view->shouldMove())
            view->setProgress({0, static_cast<float>(place) / static_cast<float>(names.size() - 1)});
        game->step(2);
        return path;
    }

    // As the eye has it: mark-up that was read would be missing.
    std::string shown(const std::string& label) { return game->get(label).get<engine::Label>()->shownText(); }

    void changeOnServer(const std::function<void(server::Player&)>& change) {
        server::Player player = serversPlayer();
        change(player);
        engine::writeFile(server.playerFile(player.uid()), engine::writeJson(player));
    }

    void refuse(const std::string& command, int times = 1) {
        server.play(
            {.at = command, .kind = Kind::Refusal, .text = "#server_tooSoon", .number = -1, .times = times});
    }

    static ClientData& data() { return ClientData::instance(); }
};
