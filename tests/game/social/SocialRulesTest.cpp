/*
 * Checks which tasks a tab lists, how their rows are sorted and filled, how a group of tasks
 * becomes a track, and how the chat paces its polls and trims its log. The task tests first write
 * table rows and then the player's progress, because listings, row states and tracks are worked
 * out from both. The chat test needs neither and works on plain objects.
 */
#include "game/masterdata/features/TaskGroupData.h"
#include "game/social/chat/ChatRules.h"
#include "game/social/tasks/TaskListing.h"
#include "game/social/tasks/TaskRowState.h"
#include "game/social/tasks/TaskTrack.h"
#include "tests/game/userdata/UserDataTest.h"

using testing::ElementsAre;

class TaskRules : public UserDataTest {
  public:
    // Replaces the whole progress, so a task that is not named in the JSON has none.
    void progress(const std::string& json) { data.myTask = read<std::vector<TaskProgress>>(json); }
    static TaskRowState state(int id, int day = -1) { return {TaskData::GetDataInfo(id), day}; }
    static std::vector<int> listed(TaskType tab, bool withGroup = true) {
        std::vector<int> ids;
        for (const auto& entry : TaskListing::OfTab(tab, -1, withGroup).rows) ids.push_back(entry.task->id);
        return ids;
    }
};

TEST_F(TaskRules, ATabListsWhatCanBeDoneOrReceived) {
    // The clock is fixed between the dateEnd and the viewDateEnd of tasks 5 and 6, which are over
    // but may still be seen.
    foundationHooks.serverTime = [] { return engine::DateTime::of(2026, 6, 10); };
    // Nested rows take type and amount from the row around them. Task 1 is received and opens 2,
    // while 3 still waits for 2 and 4 is invisible. Of the two that are over, 5 has its 2 of 2 and
    // can be received; 6 has 1 and is left out.
    rows<TaskData>(R"([{"type":"noLimit","amount":2,"$rows":[
        {"id":1}, {"id":2,"preTask":1}, {"id":3,"preTask":2}, {"id":4,"invisible":true},
        {"dateBegin":"2000/01/01 00:00+08:00","dateEnd":"2001/01/01 00:00+08:00",
         "viewDateEnd":"2999/01/01 00:00+08:00","$rows":[{"id":5},{"id":6}]}]},
        {"id":7,"type":"daily","groupID":-1}, {"id":8,"type":"daily","groupID":-2}])");
    progress(
        R"([{"id":1,"count":2,"received":true},{"id":2,"count":1},{"id":5,"count":2},{"id":6,"count":1}])");
    EXPECT_THAT(listed(TaskType::NoLimit), ElementsAre(2, 5));
    EXPECT_THAT(listed(TaskType::Daily), ElementsAre(8));
    EXPECT_THAT(listed(TaskType::Daily, false), ElementsAre(7, 8));
    EXPECT_EQ(TaskListing::History().size(), 1u);
}

TEST_F(TaskRules, OnlyMissedDaysWithAPriceAreForSale) {
    // Days 0 and 2 reach the amount of 3 and cost 5. Day 1 has only 1, and its price of -1 means
    // that it is not for sale; "x" is no day at all.
    rows<TaskData>(R"([{"id":1,"type":"daily","amount":3,"retrieveComplete":5,"retrieveIncomplete":-1}])");
    progress(R"([{"id":1,"received":true,"countLog":{"0":3,"1":1,"x":3,"2":4}}])");
    std::vector<int> days;
    for (const auto& entry : TaskListing::OfTab(TaskType::Retrieve, -1, false).rows)
        days.push_back(entry.countLogIndex);
    EXPECT_THAT(days, ElementsAre(0, 2));
    EXPECT_EQ(state(1, 2).RetrievePrice(), 5);
}

TEST_F(TaskRules, WhatCanBeReceivedComesFirstInEitherDirection) {
    rows<TaskData>(R"([{"amount":1,"$each":{"id":[1,2,3,1234],"order":[1,2,3,4]}}])");
    progress(R"([{"id":1,"count":1},{"id":3,"count":1,"received":true},{"id":1234,"count":1}])");
    std::vector ids{1, 2, 3, 1234};
    // The names are compared as text, so the leading figure has to change with the direction to
    // keep 1234 and 1 on top. Behind them come 2, which is unfinished, and 3, which is already
    // received.
    std::ranges::sort(ids, std::greater(), [](int id) { return state(id).SortName(SortOrder::DESCENDING); });
    EXPECT_THAT(ids, ElementsAre(1234, 1, 2, 3));
    EXPECT_EQ(state(1234).SortName(SortOrder::ASCENDING), "0_0000004_0:0001234_-1");
}

TEST_F(TaskRules, TheBarStartsAtTheCombinedTask) {
    // The bar of task 2 starts at the 3 of task 1: (5 - 3) / (10 - 3) = 2/7. Task 3 would start at
    // 10, beyond its own amount of 3, so it counts from zero. An amount of 0 gives a full bar
    // instead of a division by zero.
    rows<TaskData>(R"([{"id":1,"amount":3},{"id":2,"amount":10,"combineProgressTask":1},
                       {"id":3,"amount":3,"combineProgressTask":2},{"id":4,"amount":0}])");
    progress(R"([{"id":1,"count":3},{"id":2,"count":5},{"id":3,"count":2}])");
    EXPECT_FLOAT_EQ(state(2).BarValue(), 2.0f / 7);
    EXPECT_FLOAT_EQ(state(3).BarValue(), 2.0f / 3);
    EXPECT_EQ(state(4).BarValue(), 1);
}

TEST_F(TaskRules, ATrackJoinsEqualConditionsAndOrdersItsTabsAsText) {
    // Tasks 2, 3 and 4 share the amount 10 and so make one node. Task 3 needs a qualification and
    // is received apart from the other two.
    rows<TaskData>(R"([{"groupID":1,"$rows":[{"id":4,"order":4,"amount":10},{"id":1,"order":1,"amount":3},
                       {"id":2,"order":2,"amount":10},{"id":3,"order":3,"amount":10,"qualification":7}]}])");
    const TaskTrack track = TaskTrack::OfGroup(1);
    ASSERT_EQ(track.nodes.size(), 2u);
    EXPECT_TRUE(track.nodes[0].paid.empty());
    EXPECT_THAT(track.ReceivedTogether(4), ElementsAre(2, 4));
    EXPECT_THAT(track.ReceivedTogether(3), ElementsAre(3));
    progress(
        R"([{"id":1,"count":2},{"id":2,"count":10,"received":true},{"id":3,"count":10},{"id":4,"count":10}])");
    // Even with the qualification, task 3 is received only when the caller asks for true.
    data.myQualifies.emplace_back(7, "");
    EXPECT_THAT(track.Receivable(false), ElementsAre(4));
    EXPECT_THAT(track.Receivable(true), ElementsAre(4, 3));

    // Text order puts "100" before "9", and in tab "9" the order "10" before "2", so group 4 comes
    // ahead of group 2.
    rows<TaskGroupData>(R"([{"$each":{"id":[1,2,3,4],"category":[10,9,100,9],"order":[1,2,1,10]}}])");
    EXPECT_THAT(TaskTrack::Categories(), ElementsAre("10", "100", "9"));
    EXPECT_EQ(TaskTrack::GroupOfTab(TaskTrack::GroupTabs("9").at(0)), 4);
}

TEST(ChatRules, QuietPollsComeEverMoreSeldomAndTheLogKeepsItsLastLines) {
    ChatPace pace;
    // The time of the calls adds up: 2.9 is too early, 2.9 + 0.2 is enough.
    pace.Restart(ChatPace::updateFrequency_first);
    EXPECT_FALSE(pace.IsDue(2.9));
    EXPECT_TRUE(pace.IsDue(0.2));
    for (int poll = 0; poll < 9; ++poll) pace.AfterPoll(true);
    EXPECT_EQ(pace.seconds(), 10);
    pace.AfterPoll(false);
    EXPECT_EQ(pace.seconds(), 1);

    WorldChatLog log;
    std::vector<ChatLog> lines(55);
    // The IDs run from 1 to 55, so the last 50 begin with 6. Adding the same lines twice must not
    // change that.
    for (int i = 0; i < 55; ++i) lines[i].talkID = i + 1;
    log.Add(lines);
    log.Add(lines);
    log.KeepLast(50);
    EXPECT_EQ(log.Lines().size(), 50u);
    EXPECT_EQ(log.Lines().front().talkID, 6);
}
