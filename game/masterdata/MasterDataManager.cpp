#include "game/masterdata/MasterDataManager.h"

#include <vector>

#include "engine/base/HeapReserve.h"
#include "game/masterdata/BannerData.h"
#include "game/masterdata/BattleAreaData.h"
#include "game/masterdata/BattleMapData.h"
#include "game/masterdata/BuffData.h"
#include "game/masterdata/BuildData.h"
#include "game/masterdata/CampaignListData.h"
#include "game/masterdata/CardData.h"
#include "game/masterdata/CharBaseData.h"
#include "game/masterdata/CharEventData.h"
#include "game/masterdata/CharGossipData.h"
#include "game/masterdata/CharInfoData.h"
#include "game/masterdata/CharLinesData.h"
#include "game/masterdata/ColorSettingData.h"
#include "game/masterdata/ConfigDoubleData.h"
#include "game/masterdata/ConfigIntData.h"
#include "game/masterdata/ConfigStringData.h"
#include "game/masterdata/CurveAbilityData.h"
#include "game/masterdata/CurveData.h"
#include "game/masterdata/DefPointData.h"
#include "game/masterdata/DeviceInformationData.h"
#include "game/masterdata/EquipTypeData.h"
#include "game/masterdata/EquipmentData.h"
#include "game/masterdata/ExpCurveData.h"
#include "game/masterdata/ExpeditionAreaData.h"
#include "game/masterdata/ExpeditionData.h"
#include "game/masterdata/HelperData.h"
#include "game/masterdata/InvisibleButtonData.h"
#include "game/masterdata/ItemData.h"
#include "game/masterdata/KnightFlagData.h"
#include "game/masterdata/KnightJobData.h"
#include "game/masterdata/LanguageLoader.h"
#include "game/masterdata/LocalDatabase.h"
#include "game/masterdata/NextData.h"
#include "game/masterdata/NotificationData.h"
#include "game/masterdata/PvPLineData.h"
#include "game/masterdata/QualificationData.h"
#include "game/masterdata/RefineData.h"
#include "game/masterdata/RewardPointData.h"
#include "game/masterdata/RewardRankData.h"
#include "game/masterdata/SkillData.h"
#include "game/masterdata/SkillEffectData.h"
#include "game/masterdata/TagData.h"
#include "game/masterdata/TaskData.h"
#include "game/masterdata/TaskGroupData.h"
#include "game/masterdata/TipData.h"
#include "game/masterdata/VIPCurveData.h"
#include "game/masterdata/YggdrasillData.h"

namespace MasterDataManager {

namespace {

// Rows are larger than their files, which leave out all that has its default.
constexpr size_t bytesOfRowsPerStoredByte = 4;

bool isSetupFinished = false;

template <class Table>
void Load() {
    Table::SetDataInfo(LocalDatabase::GetTable(Table::fileName));
}

void LoadCaptions() {
    LanguageLoader::InitLanguageFile(true);
}

// What each frame loads. The order counts: later tables look into earlier ones.
const std::vector<std::vector<void (*)()>> frames = {
    {LoadCaptions},
    {Load<DeviceInformationData>, Load<ConfigStringData>, Load<ConfigIntData>, Load<ConfigDoubleData>,
     Load<ExpCurveData>, Load<BannerData>, Load<CardData>},
    {Load<ItemData>, Load<QualificationData>, Load<EquipTypeData>, Load<EquipmentData>},
    {Load<BuildData>, Load<RefineData>, Load<SkillData>, Load<SkillEffectData>},
    {Load<BuffData>},
    {Load<YggdrasillData>,      Load<BattleAreaData>,
     Load<DefPointData>,        Load<CurveData>,
     Load<CurveAbilityData>,    Load<VIPCurveData>,
     Load<TaskGroupData>,       Load<TaskData>,
     Load<ExpeditionData>,      Load<ExpeditionAreaData>,
     Load<KnightFlagData>,      Load<KnightJobData>,
     Load<ColorSettingData>,    Load<CharBaseData>,
     Load<CharEventData>,       Load<CharGossipData>,
     Load<CharInfoData>,        Load<CharLinesData>,
     Load<PvPLineData>,         Load<TipData>,
     Load<RewardPointData>,     Load<RewardRankData>,
     Load<InvisibleButtonData>, Load<HelperData>,
     Load<NotificationData>,    Load<TagData>,
     Load<CampaignListData>,    Load<NextData>,
     BattleMapData::ForgetMaps},
};

}  // namespace

engine::Routine<> Setup() {
    const engine::HeapReserve room(bytesOfRowsPerStoredByte * LocalDatabase::GetSizeOfTables());
    for (size_t i = 0; i < frames.size(); ++i) {
        if (i > 0) co_await engine::nextFrame();
        for (const auto load : frames[i]) load();
    }
    isSetupFinished = true;
}

void SetupAtOnce() {
    for (const auto& frame : frames)
        for (const auto load : frame) load();
    isSetupFinished = true;
}

void SetupMap(const std::string& fileName) {
    BattleMapData::LoadMap(fileName);
}

void ForgetSetup() {
    isSetupFinished = false;
}

bool IsSetup() {
    return isSetupFinished;
}

}  // namespace MasterDataManager
