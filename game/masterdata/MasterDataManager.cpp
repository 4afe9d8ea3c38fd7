#include "game/masterdata/MasterDataManager.h"

#include <vector>

#include "game/masterdata/BuffData.h"
#include "game/masterdata/BuildData.h"
#include "game/masterdata/CardData.h"
#include "game/masterdata/CharBaseData.h"
#include "game/masterdata/CharInfoData.h"
#include "game/masterdata/ConfigDoubleData.h"
#include "game/masterdata/ConfigIntData.h"
#include "game/masterdata/ConfigStringData.h"
#include "game/masterdata/CurveAbilityData.h"
#include "game/masterdata/CurveData.h"
#include "game/masterdata/EquipTypeData.h"
#include "game/masterdata/EquipmentData.h"
#include "game/masterdata/ExpCurveData.h"
#include "game/masterdata/InvisibleButtonData.h"
#include "game/masterdata/ItemData.h"
#include "game/masterdata/LanguageLoader.h"
#include "game/masterdata/LocalDatabase.h"
#include "game/masterdata/QualificationData.h"
#include "game/masterdata/RefineData.h"
#include "game/masterdata/SkillData.h"
#include "game/masterdata/SkillEffectData.h"
#include "game/masterdata/VIPCurveData.h"

namespace MasterDataManager {

namespace {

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
    {Load<ConfigStringData>, Load<ConfigIntData>, Load<ConfigDoubleData>, Load<ExpCurveData>, Load<CardData>},
    {Load<ItemData>, Load<QualificationData>, Load<EquipTypeData>, Load<EquipmentData>},
    {Load<BuildData>, Load<RefineData>, Load<SkillData>, Load<SkillEffectData>},
    {Load<BuffData>},
    {Load<CurveData>, Load<CurveAbilityData>, Load<VIPCurveData>, Load<CharBaseData>, Load<CharInfoData>,
     Load<InvisibleButtonData>},
};

}  // namespace

engine::Routine<> Setup() {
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

bool IsSetup() {
    return isSetupFinished;
}

}  // namespace MasterDataManager
