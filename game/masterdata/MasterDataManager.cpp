#include "game/masterdata/MasterDataManager.h"

#include <vector>

#include "game/masterdata/ConfigDoubleData.h"
#include "game/masterdata/ConfigIntData.h"
#include "game/masterdata/ConfigStringData.h"
#include "game/masterdata/InvisibleButtonData.h"
#include "game/masterdata/LanguageLoader.h"
#include "game/masterdata/LocalDatabase.h"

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
    {Load<ConfigStringData>, Load<ConfigIntData>, Load<ConfigDoubleData>},
    {},
    {},
    {},
    {Load<InvisibleButtonData>},
};

}  // namespace

engine::Routine<> Setup() {
    for (size_t i = 0; i < frames.size(); ++i) {
        if (i > 0) co_await engine::nextFrame();
        for (const auto load : frames[i]) load();
    }
    isSetupFinished = true;
}

bool IsSetup() {
    return isSetupFinished;
}

}  // namespace MasterDataManager
