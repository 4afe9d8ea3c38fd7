/*
 * Checks when tasks and task groups are shown, when a reward may be taken and how a task describes
 * itself. The description is the most involved: the fields set in a row choose a caption, and the
 * placeholders in it are filled from other tables. Dates are judged by the fixture's clock, which
 * stands in May 2024 after the 2nd.
 */
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/features/TaskGroupData.h"
#include "tests/game/masterdata/PlayerWithTables.h"

using testing::ElementsAre;

using Tasks = PlayerWithTables;

// Both tables get the same rows. Task 2 is over, and task 3 has the same dates but is kept by its
// later viewDateEnd. Group 1 is also held back by its starting hour of 20, which tasks don't look
// at.
TEST_F(Tasks, TasksGoByTheirDatesAndGroupsByTheHourToo) {
    const std::string windows = R"([
        {"id":1,"type":"weekly","dateBegin":"2024/5/1","dateEnd":"2024/6/1","hourBegin":20},
        {"id":2,"type":"weekly","dateBegin":"2024/5/1","dateEnd":"2024/5/2"},
        {"id":3,"type":"weekly","dateBegin":"2024/5/1","dateEnd":"2024/5/2","viewDateEnd":"2024/6/1"},
        {"id":4,"type":"Weekly","invisible":true}])";
    load({{"Task.json", windows}, {"TaskGroup.json", windows}});
    EXPECT_THAT(ids(TaskData::GetTaskDataInfos(TaskType::Weekly)), ElementsAre(1, 3));
    // The type is matched by exact case, so "Weekly" isn't known and falls to daily. Being
    // invisible doesn't remove a task from this list.
    EXPECT_THAT(ids(TaskData::GetTaskDataInfos(TaskType::Daily)), ElementsAre(4));
    EXPECT_THAT(ids(TaskGroupData::GetDataInfos_active()), ElementsAre(3));
    EXPECT_EQ(TaskInformation::GetType(TaskType::None), "daily");
}

TEST_F(Tasks, RewardsWaitForTheCountAndTheQualification) {
    load(
        {{"Task.json",
          R"([{"id":1,"amount":3,"gift_id":11,"gift_amount":2,"gift_id_1":12},{"id":2,"qualification":50001}])"}});
    const auto task = TaskData::GetTaskDataInfo(1);
    // The second gift has an id but no amount, so it isn't counted.
    ASSERT_EQ(task->GetGifts().size(), 1u);
    EXPECT_EQ(task->GetGifts()[0].id, 11);

    TaskProgress record;
    record.count = 3;
    record.countLog = {{"1", 2}, {"2", 3}};
    EXPECT_TRUE(task->CanReceived(&record));
    // The count is enough, but the qualification 50001 isn't met.
    EXPECT_FALSE(TaskData::GetTaskDataInfo(2)->CanReceived(&record));
    record.received = true;
    EXPECT_FALSE(task->CanReceived(&record));
    // With a number given, the matching entry of countLog decides instead of count and received:
    // entry 1 has 2 of 3, entry 2 has 3. That is why entry 2 passes although the record is marked
    // as received.
    EXPECT_FALSE(task->CanReceived(&record, 1));
    EXPECT_TRUE(task->CanReceived(&record, 2));
}

// A card's id must lie in the card range for its name to be found, here from 2 * 10000 up to
// 30000. Hence the three configuration rows.
TEST_F(Tasks, DescriptionsAreBuiltFromCaptions) {
    load({{"ConfigInt.json", R"([{"key":"serialRange","content":10000},{"key":"serialIndexCard","content":2},
                                 {"key":"serialRangeCard","content":10000}])"},
          {"Card.json", R"([{"id":20001,"name":{"en":"Iris"},"title":{"en":"Brave"}}])"},
          {"Expedition.json", R"([{"id":1,"name":{"en":"North"}},{"id":2,"name":{"en":"South"}}])"},
          {"Map/BattleArea.json", R"([{"id":1,"name":{"en":"Woods"},"mapName":"A"}])"},
          {"Map/A.json", R"([{"areaID":1,"questID":2,"questName":{"en":"Path"}}])"}},
         {{"2_lobby_task_condi_cardenhance_param1_param5", "{title#param1} {id#param1} to {param5}"},
          {"2_lobby_task_condi_weekly_prefix", "Weekly: "},
          {"2_lobby_task_condi_weekly_overwrite_login", "come by"},
          {"2_lobby_task_condi_battle", "win {battle} x{amount}"},
          {"2_lobby_task_condi_battle_param1", "in {0}"},
          {"2_lobby_task_condi_battle_pArray1_pArray2", "{0} {1}"},
          {"2_lobby_task_condi_battle_pArray1_-1", "in {0}"},
          {"2_lobby_task_condi_battle_x", "anywhere"},
          {"ui_area_category_101", "the story"},
          {"2_lobby_task_condi_flag_condition2", "do {condition2}"},
          {"hello", "a greeting"}});
    // Cases are fields and the text they give. Battle captions depend on the arrays filled:
    // pArray1 alone uses the key ending in "_-1", both use the pair, none uses "_x". In condition2
    // a "#" looks up a caption and an "@" reads text by language, but "@this" isn't JSON and
    // stays. A text in info is used directly. For skillrefine param5 is shown one higher, so 2
    // gives 3, while {star} gives 2. A placeholder without a value stays as written. Expeditions
    // keep the order of the array, and the unknown 7 is skipped.
    const std::pair<std::string, std::string> cases[] = {
        {R"("type":"card","condition":"cardenhance","param1":20001,"param5":10)", "Brave Iris to 10"},
        {R"("type":"weekly","condition":"login")", "Weekly: come by"},
        {R"("condition":"battle","amount":3)", "win anywhere x3"},
        {R"("condition":"battle","param1":101)", "win in the story x0"},
        {R"("condition":"battle","pArray1":[1])", "win in Woods x0"},
        {R"("condition":"battle","pArray1":[1],"pArray2":[2])", "win Woods Path x0"},
        {R"("condition":"flag","condition2":"#hello")", "do a greeting"},
        {R"("condition":"flag","condition2":"@{\"en\":\"this\"}")", "do this"},
        {R"("condition":"flag","condition2":"@this")", "do @this"},
        {R"("condition":"skillrefine","param5":2,"info":{"en":"{param5} {star} {id#param1}"})",
         "3 2 {id#param1}"},
        {R"("pArray1":[2,7,1],"info":{"en":"{expedition#pArray1}"})", "South, North"},
    };
    for (const auto& [fields, expected] : cases) {
        // Replaces only the task table, so the captions and the other tables loaded above serve
        // every case.
        TaskData::SetDataInfo("[{" + fields + "}]");
        EXPECT_EQ(TaskData::GetTable().at(0)->GetInfo(), expected) << fields;
    }
}
