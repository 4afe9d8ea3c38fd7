#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Queue.h"

// Stands for the SDKs of the two outside services that hear of the player's milestones. Nothing leaves the
// device: what they would get is kept in one list.
class AnalyticsServices {
  public:
    enum class Service { Attribution, Analytics };
    struct Revenue {
        float amount = 0;
        std::string currency;
    };
    struct Event {
        Service service;
        std::string name;  // for the attribution service, the event's token
        std::optional<Revenue> revenue;
    };
    static constexpr const char* Available = "Available";

    static AnalyticsServices& current();

    void StartAttribution(const std::string& appToken) { attributionApp = appToken; }
    void CheckAndFixDependencies(const std::function<void(const std::string& status)>& answer) const {
        engine::runOnMainThread([answer, status = dependencyStatus] { answer(status); });
    }
    void Send(Event event) { sent.push_back(std::move(event)); }

    std::optional<std::string> attributionApp;  // none until that service is started
    std::string dependencyStatus = Available;
    std::vector<Event> sent;
};
