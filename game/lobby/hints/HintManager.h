#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/net/apidata/HintType.h"

class IHintStrategy;

// Works out the red dots' counters that the server does not send. They lie in ClientData::myHints.
class HintManager {
  public:
    static HintManager& GetInstance();
    ~HintManager();

    void UpdateHint(const std::vector<HintType>& updateList);
    void ModifyHint(const std::string& key, int value);
    // Clears a counter of the server, and tells it so.
    void RemoveNotifyHint(const std::string& key);

  private:
    HintManager();

    std::vector<std::unique_ptr<IHintStrategy>> m_hintStrategies;
};
