/*
 * Loads the tasks, selects them and tells whether a reward can be collected. On loading, each row
 * passes through Initialize, so that code reading the rewards finds the first one in slot 1. Most
 * searches go through visibleRows, which adds the check of the viewing dates to their own
 * condition; the two by card skip it. CanReceived compares a task with the player's progress and
 * qualifications.
 */
#include "game/masterdata/features/TaskData.h"

#include <algorithm>
#include <array>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/things/GetGifts.h"

namespace {

// By the value of the kind.
constexpr std::array<std::string_view, 10> typeTexts = {"daily", "weekly",      "noLimit",
                                                        "limit", "achievement", "library",
                                                        "card",  "retrieve",    "expeditionCollection",
                                                        "other"};

}  // namespace

// Sets text and kind together. An unknown text is kept as it is while the kind becomes Daily.
void TaskInformation::SetType(std::string value) {
    _type = std::move(value);
    taskType = GetType(_type);
}

TaskType TaskInformation::GetType(const std::string& type) {
    const auto text = std::ranges::find(typeTexts, type);
    return text == typeTexts.end() ? TaskType::Daily : static_cast<TaskType>(text - typeTexts.begin());
}

std::string TaskInformation::GetType(TaskType type) {
    const auto place = static_cast<size_t>(type);
    // None is -1 and turns into a huge size_t, so it fails the range test and gives "daily".
    return std::string(typeTexts[place < typeTexts.size() ? place : 0]);
}

void TaskInformation::Initialize() {
    // A first slot with both id and amount wins over the old fields. Otherwise the whole slot is
    // replaced: gift_id 12 with gift_amount 5 becomes gift_id_1 12 with gift_amount_1 5.
    if (gift_id_1 != 0 && gift_amount_1 != 0) return;
    gift_id_1 = gift_id;
    gift_rare_1 = gift_rare;
    gift_limit_1 = gift_limit;
    gift_buildID_1 = gift_buildID;
    gift_buildID_suffix_1 = gift_buildID_suffix;
    gift_amount_1 = gift_amount;
}

std::vector<Stuff> TaskInformation::GetGifts() const {
    // The leading "::" is needed, as the member of the same name hides the free function.
    return ::GetGifts(*this, gift_size, "gift_", "_{0}");
}

bool TaskInformation::NeedCheckCardType() const {
    return condition == "changestuff" || condition == "cardlimitbreak" || condition == "cardenhance" ||
           condition2 == "card";
}

bool TaskInformation::CanReceived(const TaskProgress* data, int countLogIndex) const {
    if (!data) return false;
    const auto& qualifies = player().myQualifies();
    // A qualification of 0 or less asks for nothing.
    if (qualification > 0 && std::ranges::find(qualifies, qualification, &Qualify::id) == qualifies.end())
        return false;
    // The received mark concerns only the current period; for a logged one the count alone
    // decides.
    if (countLogIndex < 0 && data->received) return false;
    // Reaching the amount is enough: 10 of 10 can be received, 9 of 10 can't.
    return data->GetCount(countLogIndex) >= amount;
}

void TaskData::SetDataInfo(const std::optional<std::string>& json) {
    // Rows are completed before they replace the table, and unreadable data leaves the old table
    // in place.
    if (auto rows = readRows(json, [](Information& task) { task.Initialize(); })) setRows(std::move(*rows));
}

template <class Condition>
Rows<TaskInformation> TaskData::visibleRows(Condition matches) {
    // Read once, so that all rows are judged at the same moment.
    const engine::DateTime now = foundationHooks.serverTime();
    return selectRows(
        [&](const Information& task) { return matches(task) && task.viewTime().IsInTime(now, true); });
}

Rows<TaskInformation> TaskData::GetTaskDataInfos(TaskType searchType) {
    return visibleRows([&](const Information& task) { return task.taskType == searchType; });
}

Rows<TaskInformation> TaskData::GetTaskDataInfos(const std::vector<int>& ids) {
    return visibleRows([&](const Information& task) { return isAmong(task.id, ids); });
}

Rows<TaskInformation> TaskData::GetTaskDataInfosByQualify(int qualifyID) {
    return visibleRows([&](const Information& task) { return task.qualification == qualifyID; });
}

Rows<TaskInformation> TaskData::GetTaskDataInfosByGroup(int groupID) {
    return visibleRows([&](const Information& task) { return task.groupID == groupID; });
}

Rows<TaskInformation> TaskData::GetLibraryTaskDataInfos(int cardID) {
    return visibleRows(
        [&](const Information& task) { return task.taskType == TaskType::Library && task.cardID == cardID; });
}

// The card is in param1 here, whereas library tasks keep it in cardID. A limit of -1 finds the
// tasks that don't set param5.
Rows<TaskInformation> TaskData::GetTaskDataInfoByCard(const std::string& condition, int cardID, int limit) {
    return selectRows([&](const Information& task) {
        return task.taskType == TaskType::Card && task.condition == condition && task.param1 == cardID &&
               task.param5 == limit;
    });
}

Rows<TaskInformation> TaskData::GetTaskDataInfoByCard(const std::string& condition,
                                                      const std::string& condition2, int cardID) {
    return selectRows([&](const Information& task) {
        return task.taskType == TaskType::Card && task.condition == condition &&
               task.condition2 == condition2 && task.param1 == cardID;
    });
}
