// Finding players, making friends of them, and the daily gifts between friends.
#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/net/apidata/SocialListType.h"
#include "server/accounts/Residents.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/game/WorldFiles.h"
#include "server/rules/Benefits.h"
#include "server/rules/Friends.h"
#include "server/rules/Levels.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"

namespace server {

namespace {

// Caps what findPlayers returns, both for a search and for recommendations.
constexpr size_t longestList = 20;

// Adds the allowance for the level to that for the patron rank, say 30 and 5 for 35. A missing row
// counts as 0, so without either there is no room for a friend.
int mostFriends(const Player& whose) {
    const auto ofLevel =
        CurveData::GetDataInfo(ConfigIntData::GetConfig("2_lobby_social_friendCurve"), levelOf(whose));
    const auto ofPatron = VIPCurveData::GetDataInfo(VIPCurveData::TYPE::FriendLimit, vipLevelOf(whose));
    return (ofLevel ? ofLevel->param : 0) + (ofPatron ? ofPatron->param1 : 0);
}

// Of the other players that fit, those who were here last.
UIDs findPlayers(Call& call, const std::function<bool(const Player&)>& fits) {
    std::vector<const Player*> players = everybody(call);
    // Newest first; players with equal times stay in the order in which everybody() gave them.
    std::ranges::stable_sort(players, std::greater(),
                             [](const Player* one) { return one->userdata.updatedAt; });
    UIDs found;
    // `fits` is asked last, so it isn't called for the sender, nor for anybody once the list is
    // full.
    for (const Player* other : players)
        if (found.size() < longestList && other->uid() != call.senderUID && fits(*other))
            found.push_back(other->uid());
    return found;
}

// Returns a copy. The type for search results is refused here, which is why getFriendList removes
// it beforehand.
UIDs listOf(Call& call, SocialListType type) {
    const Friendships& own = friendshipsOf(call, call.player());
    if (type == SocialListType::mylist) return own.friends;
    if (type == SocialListType::applylist) return own.asked;
    if (type == SocialListType::confirmlist) return keysOf(own.applicants);
    requireValid(type == SocialListType::recommandlist);
    // Leaves out friends and those with a request pending in either direction.
    return findPlayers(call, [&](const Player& other) {
        return !own.hasFriend(other) && !own.applicants.contains(other.uid()) &&
               std::ranges::count(own.asked, other.uid()) == 0;
    });
}

// Lists go out under the names of their types, and a type that is named twice is worked out once.
// The friends are sent a second time as "speedFriendList", whatever types were asked for.
void sendLists(Call& call, const std::vector<SocialListType>& types) {
    engine::Dictionary<std::string, UIDs> lists;
    for (const SocialListType type : types)
        if (!lists.contains(engine::enumName(type))) lists[engine::enumName(type)] = listOf(call, type);
    sendPlayerLists(call, lists);
    sendPublic(call, "speedFriendList", listOf(call, SocialListType::mylist));
}

void sendSupport(Call& call) {
    sendLists(call, {SocialListType::mylist});
}

// The screen shows the last rewards that it was told of with each of these replies.
void sendListsAfterChange(Call& call) {
    using enum SocialListType;
    sendLists(call, {mylist, applylist, confirmlist, recommandlist});
    call.sendGrants({});
}

// Empties both gift lists at the first access on a new day, so code that reads or adds to them
// should come through here rather than through friendshipsOf. unopenedGifts is left alone: a gift
// from yesterday can still be opened today.
Friendships& withTodaysGifts(Call& call, const Player& player) {
    Friendships& friendships = friendshipsOf(call, player);
    if (isSamePeriod(friendships.dayOfGifts, call.now, EndTimeType::NextDay)) return friendships;
    friendships.dayOfGifts = call.now;
    friendships.giftsTo.clear();
    friendships.giftsFrom.clear();
    return friendships;
}

void sendTodaysGifts(Call& call) {
    const Friendships& own = withTodaysGifts(call, call.player());
    // This key carries those to whom the player has given today, the next one those from whom a
    // gift came.
    sendPublic(call, "social_giftsender", own.giftsTo);
    sendPublic(call, "social_giftreceiver", own.giftsFrom);
}

void openGifts(Call& call) {
    static const auto contents = readWorldFile<std::vector<Stuff>>("FriendGift.json");
    // Reading and resetting in one step means that each gift is opened once.
    const int count = std::exchange(friendshipsOf(call, call.player()).unopenedGifts, 0);
    std::vector<Stuff> things = contents;
    // With three gifts waiting, a thing of which one gift holds 10 is granted as 30. The shared
    // contents stay as they are, since `things` is a copy.
    for (Stuff& thing : things) thing.amount *= count;
    call.sendGrants(grant(call, things));
}

// The results of a search are the client's to keep.
void getFriendList(Call& call) {
    std::vector<SocialListType> types;
    for (const std::string& name : call.get<std::vector<std::string>>("type"))
        types.push_back(ParseSocialType(name));
    std::erase(types, SocialListType::searchlist);
    // Before the lists are read, so that a friend gained here is already in them.
    welcomeAsFriend(call);
    sendLists(call, types);
    sendTodaysGifts(call);
    openGifts(call);
}

void searchFriend(Call& call) {
    // Only ASCII letters are lowered, here and in the names below, so other letters must match
    // exactly.
    const std::string sought = engine::toLowerAscii(engine::trim(call.text("searchContent")));
    const UIDs found = findPlayers(call, [&](const Player& other) {
        // After a '#' the rest must be the whole public id; otherwise a part of the name is
        // enough.
        if (sought.starts_with('#')) return sought.substr(1) == other.userdata.publicID;
        // An empty text is found in every name, so without the first condition an empty search
        // would list everybody.
        return !sought.empty() && engine::toLowerAscii(other.userdata.name).find(sought) != std::string::npos;
    });
    sendPlayerLists(call, {{engine::enumName(SocialListType::searchlist), found}});
    call.sendGrants({});
}

// Clears friendship and requests on both sides at once, so that neither player keeps a half of
// what the other has lost. addFriend uses it to tidy up before a friendship, deleteFriend to end
// whatever there is.
void forgetEachOther(Call& call, Player& other) {
    const auto forget = [&](Player& who, const std::string& whom) {
        Friendships& friendships = friendshipsOf(call, who);
        std::erase(friendships.friends, whom);
        std::erase(friendships.asked, whom);
        friendships.applicants.erase(whom);
        // After the erasures, so that the new number is counted.
        countFriends(call, who);
    };
    forget(call.player(), other.uid());
    forget(other, call.senderUID);
}

// Strictly less, as one more is to be added: with a limit of 30 and 30 friends there is no room.
void requireRoomForAFriend(Call& call, const Player& player, const char* caption) {
    require(std::ssize(friendshipsOf(call, player).friends) < mostFriends(player), caption);
}

// The requests between the two are removed first, otherwise somebody could be both a friend and an
// applicant.
void befriend(Call& call, Player& other) {
    forgetEachOther(call, other);
    makeFriends(call, call.player(), other);
}

void ask(Call& call, const Player& other) {
    Friendships &own = friendshipsOf(call, call.player()), &theirs = friendshipsOf(call, other);
    const int most = ConfigIntData::GetLimit("2_lobby_social_invitationMax");
    // A client that sends the confirm list means to accept a request. Getting here shows that
    // there is none any more, so it is told so instead of a new request being made.
    requireStill(ParseSocialType(call.text("type")) != SocialListType::confirmlist, "server_requestGone");
    requireStill(!theirs.applicants.contains(call.senderUID), "server_alreadyAsked");
    // One limit serves for both the requests that the sender has open and those that wait at the
    // other player.
    require(std::ssize(own.asked) < most && std::ssize(theirs.applicants) < most, "server_tooManyRequests");
    // A request is stored twice, in the sender's `asked` and in the other's `applicants`. Both are
    // written together, and forgetEachOther removes both.
    own.asked.push_back(other.uid());
    theirs.applicants[call.senderUID] = fitting(call.text("applyMsg"), "2_lobby_social_apply_maxSize");
}

// Two who ask each other are friends. Most residents agree at once.
void addFriend(Call& call) {
    Player& other = otherPlayer(call, call.text("targetUID"));
    const Friendships& own = friendshipsOf(call, call.player());
    requireStill(!own.hasFriend(other), "server_alreadyFriends");
    // Room is needed on both sides even if this turns out to be only a request.
    requireRoomForAFriend(call, call.player(), "server_friendsFull");
    requireRoomForAFriend(call, other, "server_theirFriendsFull");
    // The first condition is that the other had asked already, so this command is also the one
    // that accepts.
    if (own.applicants.contains(other.uid()) || answersAtOnce(call, other))
        befriend(call, other);
    else
        ask(call, other);
    sendListsAfterChange(call);
}

// Withdrawing a request doesn't end the friendship that it has meanwhile become.
void deleteFriend(Call& call) {
    Player& other = otherPlayer(call, call.text("targetUID"));
    // The same command ends a friendship, withdraws a request and turns an applicant down; only
    // the type tells them apart, and only `mylist` may end a friendship.
    const bool meansFriend = ParseSocialType(call.text("type")) == SocialListType::mylist;
    requireStill(meansFriend || !friendshipsOf(call, call.player()).hasFriend(other),
                 "server_alreadyFriends");
    forgetEachOther(call, other);
    sendListsAfterChange(call);
}

// Each side is first brought to the present day, so that a receiver whose lists are from an
// earlier day doesn't keep old names beside the new one. unopenedGifts goes up until openGifts
// takes it.
void giveGift(Call& call, const Player& giver, const Player& receiver) {
    withTodaysGifts(call, giver).giftsTo.push_back(receiver.uid());
    Friendships& theirs = withTodaysGifts(call, receiver);
    theirs.giftsFrom.push_back(giver.uid());
    ++theirs.unopenedGifts;
}

// The client names all friends who have had none today; they get one as far as the day's gifts reach.
// Residents give one back.
void sendFriendsGift(Call& call) {
    Player& giver = call.player();
    // A reference, so it sees the gifts made in the loop below: a friend who is named twice is
    // refused the second time.
    const Friendships& own = withTodaysGifts(call, giver);
    const Row<DefPointInformation> allowance = requireRow<DefPointData>(DefPointType::sp_social_gift);
    serveEach(call, "targetUIDs", [&](const Player& other) {
        requireStill(own.hasFriend(other), "server_notAFriend");
        // Checked for each friend separately. With a maximum of 20 and 18 used, two more get a
        // gift and the next is refused.
        require(!isAmong(other.uid(), own.giftsTo) && usesOf(giver, allowance->key) < allowance->max_value,
                "server_limitReached");
        countUses(giver, allowance->key, EndTimeType::NextDay);
        giveGift(call, giver, other);
        // The gift in return uses up none of the sender's allowance. It waits as unopened until
        // the next GetFriendList.
        if (answersAtOnce(call, other)) giveGift(call, other, giver);
    });
    sendTodaysGifts(call);
}

const ComputedCollection support("Support", sendSupport);

const Commands friendCommands{{"GetFriendList", getFriendList},
                              {"SearchFriend", searchFriend},
                              {"AddFriend", addFriend},
                              {"DeleteFriend", deleteFriend},
                              {"SendFriendsGift", sendFriendsGift}};

}  // namespace

}  // namespace server
