#pragma once

#include "engine/widgets/Input.h"
#include "engine/widgets/Label.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/CollectionName.h"
#include "tests/road/story/StoryPlaying.h"
#include "tests/stage/StageTest.h"
#include "tests/stage/Thumb.h"

// A player's way as text. Touches are divided by " > " and begin in the hub. "2 h" lets hours pass, "=Lumi"
// fills in a dialog's field, and "on Walk" presses what says so.
class TouchTest : public StageTest {
  public:
    using Touches = std::vector<std::string>;
    static Touches read(const std::string& touches) {
        return touches.empty() ? Touches() : engine::split(touches, " > ");
    }

    void press(const std::string& touch) {
        if (touch.ends_with(" h")) return game->skip(engine::TimeSpan::fromSeconds(3600 * std::stoi(touch)));
        if (touch.starts_with("="))
            return game->get("Head/Field").get<engine::Input>()->setText(touch.substr(1));
        touch.starts_with("on ") ? game->press(whatSays(touch.substr(3))) : game->tap(touch);
    }
    void go(const Touches& touches) {
        for (const std::string& touch : touches) {
            press(touch);
            rest();
        }
    }
    void rest() {
        game->settle();
        game->wait(0.4);
        if (Visit::scene() == "0_Title")
            game->walkToLobby();  // a new day, or a guest who has bound the account
        StoryPlaying::readUntil(
            *game, [this] { return StoryPlaying::isOver(*game) || game->find("MsgBox/Window"); });
        game->settle();
    }
    void goHome() { Thumb(*game, server, 1).comeHome(); }
    // Up to the last touch, from wherever the player is.
    void goOn(const Touches& touches) {
        size_t next = touches.size();
        while (next > 0 && !game->canPress(touches[next - 1])) --next;
        if (next == 0) goHome();
        go({touches.begin() + std::max<ptrdiff_t>(next, 1) - 1, touches.end() - 1});
    }

    void fetchAll() {
        using namespace APIData::CollectionName;
        ServerAPI::GetUserData(
            {USER_DATA, ITEM, QUALIFY, CARD, ASSET, TEAM, GIFT, TASK, EXPEDITION, BATTLE_PROGRESS, FLAG,
             PLAY_LOG, BENEFIT, PRESET, SHOP, Farming, CASHIER, KNIGHT_DATA},
            true, false, {});
        game->settle();
    }

    // The last one in the label; 0 if it has none.
    int number(const std::string& label) const {
        const std::string text = game->text(label);
        const size_t end = text.find_last_of("0123456789");
        return end == text.npos ? 0 : std::stoi(text.substr(text.find_last_not_of("0123456789", end) + 1));
    }
    static int gems() { return ClientData::instance().GetGemAmount(ItemData::Currency::GEM); }

  private:
    engine::Object& whatSays(const std::string& text) const {
        for (engine::Object* object : game->touchables())
            if (const auto* label = object->getBelow<engine::Label>(); label && label->shownText() == text)
                return *object;
        throw std::runtime_error("nothing says " + text);
    }
};
