#pragma once

#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/records/Stuff.h"

class TaskProgress;

enum class TaskType {
    None = -1,
    Daily = 0,
    Weekly = 1,
    NoLimit = 2,
    Limit = 3,
    Achievement = 4,
    Library = 5,
    Card = 6,
    Retrieve = 7,
    ExpeditionCollection = 8,
    Other = 9
};
ENUM_NAMES(TaskType, None, Daily, Weekly, NoLimit, Limit, Achievement, Library, Card, Retrieve,
           ExpeditionCollection, Other)

// A mission: what the server counts for it, how far, and what it gives.
class TaskInformation : public SerialDataInfo, public ViewTimeWindow {
  public:
    TaskType taskType = TaskType::Daily;
    int preTask = -1;              // to be finished first
    int combineProgressTask = -1;  // whose count is shown for this one
    int cardID = 0;                // of a library task
    bool invisible = false;
    int qualification = 0;  // that the player must hold to receive the reward
    int groupID = 0;

    std::string condition;   // what is counted: "battle", "gacha" …
    std::string condition2;  // a refinement, also as "#caption key" or "@{language dictionary}"
    std::vector<int> pArray1, pArray2;
    int param1 = -1, param2 = -1, param3 = -1, param4 = -1, param5 = -1;  // negative: not set
    int amount = 0;
    int retrieveComplete = 0, retrieveIncomplete = 0;

    // Older rows have one reward, which Initialize moves into the first slot.
    int gift_size = 1;
    int gift_id = 0, gift_rare = 0, gift_limit = 0, gift_buildID = 0, gift_buildID_suffix = 0,
        gift_amount = 0;
    int gift_id_1 = 0, gift_rare_1 = 0, gift_limit_1 = 0, gift_buildID_1 = 0, gift_buildID_suffix_1 = 0,
        gift_amount_1 = 0;
    int gift_id_2 = 0, gift_rare_2 = 0, gift_limit_2 = 0, gift_buildID_2 = 0, gift_buildID_suffix_2 = 0,
        gift_amount_2 = 0;
    int gift_id_3 = 0, gift_rare_3 = 0, gift_limit_3 = 0, gift_buildID_3 = 0, gift_buildID_suffix_3 = 0,
        gift_amount_3 = 0;
    int gift_id_4 = 0, gift_rare_4 = 0, gift_limit_4 = 0, gift_buildID_4 = 0, gift_buildID_suffix_4 = 0,
        gift_amount_4 = 0;
    int gift_id_5 = 0, gift_rare_5 = 0, gift_limit_5 = 0, gift_buildID_5 = 0, gift_buildID_suffix_5 = 0,
        gift_amount_5 = 0;
    int gift_id_6 = 0, gift_rare_6 = 0, gift_limit_6 = 0, gift_buildID_6 = 0, gift_buildID_suffix_6 = 0,
        gift_amount_6 = 0;

    const std::string& type() const { return _type; }
    void SetType(std::string value);
    static TaskType GetType(const std::string& type);  // Daily for an unknown text
    static std::string GetType(TaskType type);

    void Initialize();
    std::vector<Stuff> GetGifts() const;
    bool NeedCheckCardType() const;
    // An index of 0 and above asks about a logged period, whose missed reward can be retrieved.
    bool CanReceived(const TaskProgress* data, int countLogIndex = -1) const;
    // The row's own text or one built from captions, its placeholders filled. (TaskDescription.cpp)
    std::string GetInfo() const override;

  private:
    std::string _type;

    FIELDS(TaskInformation, SerialDataInfo, taskType, (type, type, SetType), preTask, combineProgressTask,
           cardID, dateBegin, dateEnd, weekdays, hourBegin, hourEnd, viewDateEnd, invisible, qualification,
           groupID, condition, condition2, pArray1, pArray2, param1, param2, param3, param4, param5, amount,
           retrieveComplete, retrieveIncomplete, gift_size, gift_id, gift_rare, gift_limit, gift_buildID,
           gift_buildID_suffix, gift_amount, gift_id_1, gift_rare_1, gift_limit_1, gift_buildID_1,
           gift_buildID_suffix_1, gift_amount_1, gift_id_2, gift_rare_2, gift_limit_2, gift_buildID_2,
           gift_buildID_suffix_2, gift_amount_2, gift_id_3, gift_rare_3, gift_limit_3, gift_buildID_3,
           gift_buildID_suffix_3, gift_amount_3, gift_id_4, gift_rare_4, gift_limit_4, gift_buildID_4,
           gift_buildID_suffix_4, gift_amount_4, gift_id_5, gift_rare_5, gift_limit_5, gift_buildID_5,
           gift_buildID_suffix_5, gift_amount_5, gift_id_6, gift_rare_6, gift_limit_6, gift_buildID_6,
           gift_buildID_suffix_6, gift_amount_6)
};

class TaskData : public MasterTable<TaskData, TaskInformation> {
  public:
    static constexpr auto fileName = "Task.json";
    static constexpr auto missingRow = "Missing Task Infomation: {0}";

    static void SetDataInfo(const std::optional<std::string>& json);

    static const Rows<TaskInformation>& GetTaskDataInfos() { return GetTable(); }
    static Row<TaskInformation> GetTaskDataInfo(int id) { return GetDataInfo(id); }

    // Only tasks that are on show by their dates; weekdays and hours don't count.
    static Rows<TaskInformation> GetTaskDataInfos(TaskType searchType);
    static Rows<TaskInformation> GetTaskDataInfos(const std::vector<int>& ids);
    static Rows<TaskInformation> GetTaskDataInfosByQualify(int qualifyID);
    static Rows<TaskInformation> GetTaskDataInfosByGroup(int groupID);
    static Rows<TaskInformation> GetLibraryTaskDataInfos(int cardID);

    // The tasks of a card, at any time.
    static Rows<TaskInformation> GetTaskDataInfoByCard(const std::string& condition, int cardID, int limit);
    static Rows<TaskInformation> GetTaskDataInfoByCard(const std::string& condition,
                                                       const std::string& condition2, int cardID);

  private:
    template <class Condition>
    static Rows<TaskInformation> visibleRows(Condition matches);
};
