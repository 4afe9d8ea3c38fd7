#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/EnumNames.h"
#include "game/net/apidata/CashierData.h"

// The milestones of a player's journey. The services know them by these names.
enum class TrackLogType {
    Install,
    sdkregist,
    pointstart,
    character,
    battle01,
    battle02,
    battle03,
    firstgacha,
    newguidance,
    purchase,
    revenue,
    login,
    none
};
ENUM_NAMES(TrackLogType, Install, sdkregist, pointstart, character, battle01, battle02, battle03, firstgacha,
           newguidance, purchase, revenue, login, none)

struct TrackLogEvent {
    TrackLogType logType = TrackLogType::none;
    std::optional<CashierData::Price> price = std::nullopt;  // of a revenue event
};

// Puts events into the form of one service.
class ITrackLogStrategy {
  public:
    using Callback = std::function<void(const std::string& error)>;  // "" for success

    virtual ~ITrackLogStrategy() = default;
    virtual void Initialize(const Callback& callback) = 0;
    virtual void LogEvent(const TrackLogEvent& data) = 0;
};

// Its tokens are the settings "attribution.appToken" and "attribution.<column>.<event>".
class AttributionStrategy : public ITrackLogStrategy {
  public:
    void Initialize(const Callback& callback) override;
    void LogEvent(const TrackLogEvent& data) override;
};

class AnalyticsStrategy : public ITrackLogStrategy {
  public:
    void Initialize(const Callback& callback) override;  // never fails: it only logs what is missing
    void LogEvent(const TrackLogEvent& data) override;
};
