// The description of a task.
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/things/EquipTypeData.h"

namespace {

// Most caption keys of this file begin with this, so changing it means renaming the captions too.
const std::string captionHead = "2_lobby_task_condi_";

bool hasCondition(const TaskInformation& task, std::initializer_list<std::string_view> conditions) {
    return isAmong(task.condition, conditions);
}

// The endings of a caption key that tell which parameters the task sets.
std::string parameterEndings(const TaskInformation& task) {
    // The order of the steps is part of the key. A "cardenhance" task with param2 3 and param5 10,
    // the rest unset, gives "_param2_param5", and a caption must exist under exactly that ending.
    std::string endings;
    if (hasCondition(task, {"changestuff", "cardlimitbreak", "cardenhance", "skillrefine", "skillawaken",
                            "equipenhance", "equipconsume", "ability"})) {
        // The arrays count only for expedition collections; other tasks may fill them without
        // changing the key.
        const bool isCollection = task.condition2 == "expeditionCollection";
        if (isCollection && !task.pArray1.empty()) endings += "_pArray1";
        if (isCollection && !task.pArray2.empty()) endings += "_pArray2";
        if (task.param1 >= 0) endings += "_param1";
        if (task.param2 >= 0) endings += "_param2";
        if (task.param3 >= 0) endings += "_param3";
        if (task.param4 >= 0) endings += "_param4";
    }
    // Has its own list of conditions: "gacha" can get this ending only, while "cardlimitbreak"
    // never gets it.
    if (task.param5 >= 0 &&
        hasCondition(task, {"cardenhance", "skillrefine", "equipenhance", "gacha", "ability"}))
        endings += "_param5";
    return endings;
}

// A refinement that is itself a text can't be part of a key, so the word "condition2" takes its
// place: "battle" with "#abc" ends in "battle_condition2", while "battle" with "abc" ends in
// "battle_abc".
std::string conditionKey(const TaskInformation& task) {
    const std::string key = captionHead + task.condition;
    if (task.condition2.empty()) return key;
    const bool isText = task.condition2.starts_with('#') || task.condition2.starts_with('@');
    return key + "_" + (isText ? "condition2" : task.condition2);
}

// Joins an optional prefix of the task's kind and the caption of its condition. A daily gacha task
// uses "2_lobby_task_condi_daily_overwrite_gacha" if that has a caption, and the general key
// otherwise. The overwriting key is tested without the parameter endings, but they are added to
// whichever key is chosen.
std::string textFromCaptions(const TaskInformation& task) {
    const std::string kindHead = captionHead + TaskInformation::GetType(task.taskType);
    const std::string prefixKey = kindHead + "_prefix";
    const std::string overwriteKey = kindHead + "_overwrite_" + task.condition;
    const std::string prefix = LanguageLoader::IsEmptyCaption(prefixKey) ? "" : Caption::Get(prefixKey);
    const std::string key = LanguageLoader::IsEmptyCaption(overwriteKey) ? conditionKey(task) : overwriteKey;
    return prefix + Caption::Get(key + parameterEndings(task));
}

// Fills the placeholders of a task's text. Other tables are asked only for placeholders that the text has.
class Description {
  public:
    // Keeps a reference to the task, which must outlive this object; the text is its own and is
    // changed in place.
    Description(const TaskInformation& task, std::string text) : task(task), text(std::move(text)) {}

    // The order matters, because inserted text can bring placeholders of its own. The deploy
    // caption goes in early so that a {tag#param3} or {param4} in it is still filled, and the same
    // holds for {condition2} and the parameters after it. An {amount} brought in by either would
    // stay, as that step is over.
    std::string filled() {
        put("{amount}", task.amount);
        // Arguments are evaluated before the call, so put's own test would come too late to spare
        // the caption lookup.
        if (has("{deploy}")) put("{deploy}", deploy());
        putThing();
        if (has("{tag#param3}")) putName("{tag#param3}", TagData::GetDataInfo(task.param3));
        if (has("{usage#param3}")) putUsage();
        if (has("{equiptype#param4}")) putName("{equiptype#param4}", EquipTypeData::GetDataInfo(task.param4));
        if (has("{expedition")) putExpeditions();
        if (has("{condition2}")) put("{condition2}", refinement());
        put("{param2}", task.param2);
        put("{param4}", task.param4);
        // Levels of skills and equipment are stored from 0 and shown from 1.
        put("{param5}", task.param5 + (hasCondition(task, {"skillrefine", "equipenhance"}) ? 1 : 0));
        if (has("{hourBegin}")) put("{hourBegin}", task.time().GetTC_HourBegin());
        if (has("{hourEnd}")) put("{hourEnd}", task.time().GetTC_HourEnd());
        if (has("{battle}")) put("{battle}", battle());
        // The same parameter as {param5}, but never raised by 1.
        put("{star}", task.param5);
        putCaption("{cardType}", "2_lobby_filter_CARDTYPE_", task.param4);
        putCaption("{rareType}", "rare_", task.param2);
        putCaption("{skillType}", "2_lobby_filter_SKILLTYPE_", task.param4);
        if (has("{cardKizuna}")) put("{cardKizuna}", CardData::GetKizunaNameByCardType(task.param4));
        return text;
    }

  private:
    bool has(std::string_view placeholder) const { return text.find(placeholder) != std::string::npos; }

    void put(std::string_view placeholder, const engine::Value& value) {
        if (has(placeholder)) text = engine::replaceAll(text, placeholder, engine::plainText(value));
    }

    // The number completes the key: "rare_" with 5 asks for "rare_5".
    void putCaption(std::string_view placeholder, const std::string& head, int number) {
        if (has(placeholder)) put(placeholder, Caption::Get(head + std::to_string(number)));
    }

    // Without a row the placeholder stays visible in the text.
    void putName(std::string_view placeholder, const auto& row) {
        if (row) put(placeholder, row->GetName());
    }

    // Fills the name of a card, item or other thing by its id. If the text has both placeholders,
    // param1 is the one used.
    void putThing() {
        const bool isFirst = has("{id#param1}");
        if (!isFirst && !has("{id#param5}")) return;
        // The shared tail makes {id#param1} go with {title#param1}, and likewise for param5.
        const std::string tag = isFirst ? "#param1}" : "#param5}";
        const Row<SerialDataInfo> thing =
            SerialDataInfo::GetDataInfoByID(isFirst ? task.param1 : task.param5);
        putName("{id" + tag, thing);
        // Only cards have a title. The cast gives null for other things and for a missing row, so
        // both are skipped.
        if (const auto* card = dynamic_cast<const CardInformation*>(thing.get()))
            put("{title" + tag, card->GetTitle());
    }

    void putUsage() {
        const std::string usage = Caption::Get("2_item_usage_" + std::to_string(task.param3));
        // An empty caption leaves the placeholder in the text.
        if (!usage.empty()) put("{usage#param3}", usage);
    }

    void putExpeditions() {
        std::string placeholder = "{expedition";
        std::vector<int> ids;
        if (has("{expedition#param1}")) {
            placeholder = "{expedition#param1}";
            ids.push_back(task.param1);
        }
        if (has("{expedition#pArray1}")) {
            placeholder = "{expedition#pArray1}";
            ids.insert(ids.end(), task.pArray1.begin(), task.pArray1.end());
        }
        // Ids without an expedition are left out, so the list has no empty entries: two names
        // found among three ids are joined as "A, B".
        std::vector<std::string> names;
        for (const int id : ids)
            if (const auto expedition = ExpeditionData::GetDataInfo(id))
                names.push_back(expedition->GetName());
        put(placeholder, engine::join(names, ", "));
    }

    // Needs param4 and at least one of param2 and param3, otherwise the placeholder becomes empty.
    // With both set the key ends in "deploy_param2param3", without an underscore between them.
    std::string deploy() const {
        if ((task.param2 < 0 && task.param3 < 0) || task.param4 < 0) return "";
        return Caption::Get(captionHead + "deploy_" + (task.param2 >= 0 ? "param2" : "") +
                            (task.param3 >= 0 ? "param3" : ""));
    }

    // Reads condition2 by its first character: "#" is followed by a caption key, "@" by a language
    // dictionary in JSON, and anything else is shown as it stands.
    std::string refinement() const {
        const std::string& raw = task.condition2;
        if (raw.starts_with('#')) return Caption::Get(raw.substr(1));
        if (!raw.starts_with('@')) return raw;
        LanguageDictionary texts;
        if (engine::readJson(raw.substr(1), texts).hasValue()) return LanguageLoader::GetCaption(texts);
        engine::logWarning("Invalid condition2 format");
        // The unreadable text is shown whole, with its "@".
        return raw;
    }

    // Goes from the widest place to the narrowest, each step relying on those before it. A param1
    // of 0 or more names an area category and ends the search. Without it, areas {3} and maps {7}
    // name area 3 and its quest 7; areas {3} with no map or several use the "_-1" caption; areas
    // {3, 4} use the "pArray1" caption, which is given only the name of area 3.
    std::string battle() const {
        // The names are optional, so captions without places, such as "x", can use the same path.
        auto caption = [](const char* ending, const std::string& first = "", const std::string& second = "") {
            return engine::compose(Caption::Get(captionHead + "battle_" + ending), first, second);
        };
        if (task.param1 >= 0) return caption("param1", Caption::GetAreaCategory(task.param1));
        if (task.pArray1.empty()) return caption("x");
        // Valid only after the test for an empty array above.
        const int areaID = task.pArray1.front();
        const std::string area = BattleAreaData::GetAreaName(areaID);
        if (task.pArray1.size() > 1) return caption("pArray1", area);
        if (task.pArray2.size() != 1) return caption("pArray1_-1", area);
        return caption("pArray1_pArray2", area, BattleMapData::GetQuestName(areaID, task.pArray2.front()));
    }

    const TaskInformation& task;
    std::string text;
};

}  // namespace

std::string TaskInformation::GetInfo() const {
    // The class name is needed here: a plain GetInfo() would call this method again without end.
    const std::string own = SerialDataInfo::GetInfo();
    // A text of the row's own comes before the captions, but its placeholders are filled in the
    // same way. The Description lives only within this statement, so its reference to the task
    // stays valid.
    return Description(*this, own.empty() ? textFromCaptions(*this) : own).filled();
}
