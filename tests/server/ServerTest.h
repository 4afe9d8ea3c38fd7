#pragma once

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/masterdata/archive/PublishedSite.h"
#include "server/game/Game.h"
#include "server/rules/Owning.h"
#include "server/rules/RulesView.h"
#include "tests/game/foundation/DataFolder.h"

inline constexpr int gems = 10000, paidGems = 10001, gold = 10003, crystal = 10052;

namespace server {

// The game behind the wire, with one new player who sends the commands. It is a Wednesday noon in the
// server's zone.
class ServerTest : public testing::Test {
  public:
    struct Reply {
        JsonObject members;

        template <class T>
        T get(const std::string& key) const {
            T value{};
            EXPECT_TRUE(members.contains(key) && fromJson(members.at(key), value)) << key << " " << result();
            return value;
        }
        bool has(const std::string& key) const { return members.contains(key); }
        int errorCode() const { return get<int>("errorCode"); }
        std::string result() const { return members.at("result").text(); }  // "" unless refused
    };

    ServerTest() {
        [[maybe_unused]] static const bool isLoaded = (loadWorld(SampleWorldFolder()), true);
        deployment.dataFolder = folder.path;
        setNow(*engine::parseDate("2026/6/10 12:00+08:00"));
        pass({});  // the clock stands
        engine::generalRandom().seed(1);
        uid = newPlayer("Ada");
    }

    // Parameters are JSON, in which single quotes may stand for double ones.
    Reply send(const std::string& command, const std::string& params = "{}") {
        return sendAs(uid, command, params);
    }
    Reply sendAs(const std::string& sender, const std::string& command, const std::string& params = "{}") {
        const Command* known = findCommand(command);
        if (!known) throw std::runtime_error("no command " + command);
        const std::string reply = work(deployment, *known, readObject(params), sender).reply;
        expectOthersUnnamed(sender, reply);
        return {readObject(reply)};
    }
    // Whoever knows a user id can get a session for it, so no reply names that of another player.
    void expectOthersUnnamed(const std::string& sender, const std::string& reply) const {
        if (sender.empty()) return;
        for (const auto& file : std::filesystem::directory_iterator(folder.path / "players"))
            if (const std::string uid = file.path().stem(); uid != sender)
                EXPECT_EQ(reply.find(uid), reply.npos) << reply;
    }

    // Its device bears its name.
    std::string newPlayer(const std::string& name) {
        const Reply login = sendAs("", "Login", "{'userCache':{'deviceID':'" + name + "'}}");
        const std::string made = login.get<UserInfo>("avatarData").UID;
        constexpr auto avatar =
            "{{'name':'{0}','eventName':'{0}','avatar':"
            "{{'birthMonth':2,'birthDay':29,'gender':0,'hairID':1,'faceID':1}}}}";
        EXPECT_EQ(sendAs(made, "CreateAvatar", fmt::format(avatar, name)).result(), "");
        return made;
    }

    // As the file says.
    Player saved() const { return saved(uid); }
    Player saved(const std::string& whose) const {
        return Store(folder.path).open<Player>(Player::documentOf(whose));
    }
    int amount(int id) const { return amountOf(saved(), id); }

    // Changes the files as a command would.
    void arrange(const std::function<void(Call&)>& change) {
        Call call(deployment, {}, uid);
        const RulesView view(call.player());
        change(call);
        call.store.commit();
    }
    void give(const std::vector<Stuff>& things) {
        arrange([&](Call& call) { grant(call, things); });
    }
    static void passHours(double hours) { setNow(now() + engine::TimeSpan::fromHours(hours)); }

    DataFolder folder;
    Deployment deployment;
    std::string uid;
};

}  // namespace server
