#pragma once

#include <optional>
#include <string>

#include "game/foundation/TransformOffset.h"
#include "game/masterdata/DisplayRule.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/quests/LockReasons.h"
#include "game/masterdata/records/QuestProgress.h"

// What areas of quests and areas of expeditions have in common: what opens them and how maps show them.
class AreaInformation : public SerialDataInfo, public TimeWindow {
  public:
    PreBattle preBattle;
    int level = 0;  // of the player
    DisplayRule displayRule = DisplayRule::DEFAULT;
    std::string bgTexture, logoTexture;
    std::optional<TransformOffset> bgOffset, logoOffset;

    // Whether the last of the prerequisite quests that the player has entered is passed: unlike a quest, an
    // area doesn't ask for all of them. Without `progress`, by the player's.
    bool CanOpenArea(const QuestProgress* progress = nullptr) const;
    // One line for each of time, level and prerequisite quests that keeps it locked.
    void GetLockStatus(std::string& lockReason, bool& isLock) const;

    FIELDS(AreaInformation, SerialDataInfo, preBattle, level, displayRule, dateBegin, dateEnd, weekdays,
           hourBegin, hourEnd, bgTexture, logoTexture, bgOffset, logoOffset)

  protected:
    virtual bool isWaived(int /*areaID*/, int /*questID*/) const { return false; }
    // The first prerequisite whose quest has a row; failing that, the last area found and no quest.
    virtual QuestNames prerequisiteNames() const;
};

// What the two tables of areas have in common.
template <class Data, class Area>
class AreaTable : public MasterTable<Data, Area> {
  public:
    static constexpr auto reportUnreadable = engine::logWarning;

    // Whether there was a text and it could be read.
    static bool SetDataInfo(const std::optional<std::string>& json) {
        std::optional<Rows<Area>> rows = AreaTable::readRows(json);
        if (!rows) return false;
        AreaTable::setRows(std::move(*rows));
        return json && !json->empty();
    }

    static std::string GetAreaName(int areaID) {
        const Row<Area> area = AreaTable::findRow(areaID);
        return area ? area->GetName() : "";
    }

    // An area may have several rows with different windows: the first whose time it is decides.
    static bool IsAvailableArea(int areaID) {
        const Row<Area> area =
            AreaTable::firstRow([&](const Area& row) { return row.id == areaID && row.IsInTime(); });
        return area && area->CanOpenArea();
    }
};
