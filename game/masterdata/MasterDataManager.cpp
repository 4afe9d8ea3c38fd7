/*
 * Loads the tables of master data by walking one ordered list of steps. Setup spreads the list
 * over several frames as a routine, SetupAtOnce goes through it in a single call, and both raise
 * the flag behind IsSetup only after the last step. The same list tells GetTypeOfRows which row
 * type belongs to a file. Battle maps stay outside it and are loaded one by one through SetupMap.
 */
#include "game/masterdata/MasterDataManager.h"

#include <vector>

#include "engine/base/HeapReserve.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/cards/CharGossipData.h"
#include "game/masterdata/cards/CharInfoData.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/cards/PvPLineData.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/config/ColorSettingData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/config/CurveAbilityData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/config/DeviceInformationData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/config/VIPCurveData.h"
#include "game/masterdata/features/BannerData.h"
#include "game/masterdata/features/CampaignListData.h"
#include "game/masterdata/features/HelperData.h"
#include "game/masterdata/features/InvisibleButtonData.h"
#include "game/masterdata/features/KnightFlagData.h"
#include "game/masterdata/features/KnightJobData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/features/NotificationData.h"
#include "game/masterdata/features/RewardPointData.h"
#include "game/masterdata/features/RewardRankData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/features/TaskGroupData.h"
#include "game/masterdata/features/TipData.h"
#include "game/masterdata/features/YggdrasillData.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/quests/ExpeditionAreaData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/skills/SkillEffectData.h"
#include "game/masterdata/things/BuildData.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/masterdata/things/EquipTypeData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/QualificationData.h"
#include "game/masterdata/things/RefineData.h"

namespace MasterDataManager {

namespace {

// Rows are larger than their files, which leave out all that has its default.
constexpr size_t bytesOfRowsPerStoredByte = 4;

// Neither loader lowers this at its start, so during a repeated setup it still reads true unless
// ForgetSetup was called before.
bool isSetupFinished = false;

// One piece of the loading. Steps that fill no table, such as the captions, keep the empty file
// name and the null row type.
struct Step {
    void (*run)();
    std::string_view fileName = {};
    const engine::Type* row = nullptr;
};

// Makes a table's step from the fileName and Information that its class declares. The lambda must
// capture nothing, or it would not convert to the plain function pointer in Step. Listing a table
// in the frames below is enough to have it both loaded and known to GetTypeOfRows.
template <class Table>
constexpr Step Load{[] { Table::SetDataInfo(LocalDatabase::GetTable(Table::fileName)); }, Table::fileName,
                    &engine::typeOf<typename Table::Information>};

void LoadCaptions() {
    LanguageLoader::InitLanguageFile(true);
}

// What each frame loads. The order counts: later tables look into earlier ones.
const std::vector<std::vector<Step>> frames = {
    {{LoadCaptions}},
    {Load<DeviceInformationData>, Load<ConfigStringData>, Load<ConfigIntData>, Load<ConfigDoubleData>,
     Load<ExpCurveData>, Load<BannerData>, Load<CardData>},
    {Load<ItemData>, Load<QualificationData>, Load<EquipTypeData>, Load<EquipmentData>},
    {Load<BuildData>, Load<RefineData>, Load<SkillData>, Load<SkillEffectData>},
    {Load<BuffData>},
    {Load<YggdrasillData>,       Load<BattleAreaData>,
     Load<DefPointData>,         Load<CurveData>,
     Load<CurveAbilityData>,     Load<VIPCurveData>,
     Load<TaskGroupData>,        Load<TaskData>,
     Load<ExpeditionData>,       Load<ExpeditionAreaData>,
     Load<KnightFlagData>,       Load<KnightJobData>,
     Load<ColorSettingData>,     Load<CharBaseData>,
     Load<CharEventData>,        Load<CharGossipData>,
     Load<CharInfoData>,         Load<CharLinesData>,
     Load<PvPLineData>,          Load<TipData>,
     Load<RewardPointData>,      Load<RewardRankData>,
     Load<InvisibleButtonData>,  Load<HelperData>,
     Load<NotificationData>,     Load<TagData>,
     Load<CampaignListData>,     Load<NextData>,
     {BattleMapData::ForgetMaps}},
};

}  // namespace

engine::Routine<> Setup() {
    // Sized by the stored tables, so 10 MB of them ask for 40 MB. As a local of the routine it
    // lives on across the waits between frames, until the loading is over.
    const engine::HeapReserve room(bytesOfRowsPerStoredByte * LocalDatabase::GetSizeOfTables());
    for (size_t i = 0; i < frames.size(); ++i) {
        // Waits between the groups but not before the first, so the six groups take five waits.
        // Within a group the steps run without a pause, which makes the longest group the longest
        // stall.
        if (i > 0) co_await engine::nextFrame();
        for (const Step& step : frames[i]) step.run();
    }
    // Set last, so that a first setup still under way, or dropped midway, does not count as done.
    isSetupFinished = true;
}

// Runs the same steps in the same order but blocks until all are through, and makes no heap
// reserve.
void SetupAtOnce() {
    for (const auto& frame : frames)
        for (const Step& step : frame) step.run();
    isSetupFinished = true;
}

// No step loads a map, so a finished setup does not mean that a given map is there.
void SetupMap(const std::string& fileName) {
    BattleMapData::LoadMap(fileName);
}

// Searches the steps in order and compares whole names. An empty name meets the step of the
// captions first and so gives null, just as an unknown one does.
const engine::Type* GetTypeOfRows(std::string_view fileName) {
    for (const auto& frame : frames)
        for (const Step& step : frame)
            if (step.fileName == fileName) return step.row;
    // Maps have no step of their own, so the folder in the name decides: every name below "Map/"
    // gets the map's row type, whether or not such a file exists.
    return fileName.starts_with("Map/") ? &engine::typeOf<BattleMapInformation> : nullptr;
}

// Lowers only the flag. The rows already loaded stay in place, and a new setup has to be started
// separately.
void ForgetSetup() {
    isSetupFinished = false;
}

bool IsSetup() {
    return isSetupFinished;
}

}  // namespace MasterDataManager
