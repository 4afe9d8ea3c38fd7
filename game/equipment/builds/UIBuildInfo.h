#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Label.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/things/BuildData.h"

class BaseUITable;
class UIBuffInfoList;

// A build, prefix and suffix together: its name, its buffs and stats, and whether enough worn pieces share
// it.
class UIBuildInfo : public engine::Component {
  public:
    static constexpr int ONE_PIECE = -1;  // as a state: nothing is counted

    int buildAbilityCounter = 0;  // how much there is to tell

    // `state` is the number of worn pieces that bear it, `hashKey` the asset id from which its stats are
    // rolled.
    void Setup_byID(int buildID, int buildID_suffix, int state, const std::string& hashKey);
    void Setup_byInfo(Row<BuildInformation> info, Row<BuildInformation> info_suffix, int state,
                      const std::string& hashKey);
    void RestUI();
    void RefreshUI();
    std::vector<int> MergeBuffIDs() const;
    void ShowDetail();

  private:
    Rows<BuildInformation> Builds() const;  // those of the two that there are
    bool IsReached() const;
    std::string Name() const;
    void ShowBuffs();
    void ShowExtraAbilities();

    engine::Ref<engine::Label> buildName, buffList, stateHint, matchNumber, conditionHint;
    engine::Ref<engine::Object> build_none, build_have, reachHint;
    engine::Ref<UIBuffInfoList> uiBuffList;
    engine::Ref<BaseUITable> extraInfo_uiTable;
    bool isSimpleUI = false;  // the name also tells the count

    std::string hashKey;
    int buildState = ONE_PIECE;
    Row<BuildInformation> buildInfo_prefix, buildInfo_suffix;
    Rows<BuffInformation> buffInfos;

    FIELDS(UIBuildInfo, engine::Component, buildName, build_none, build_have, buffList, uiBuffList,
           extraInfo_uiTable, stateHint, matchNumber, conditionHint, reachHint, isSimpleUI)
    ACTIONS(ShowDetail)
};
