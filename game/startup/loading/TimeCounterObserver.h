#pragma once

#include <map>
#include <string>

#include "game/startup/loading/AbstractObserver.h"

namespace Slots {

// Reports how long the game has taken to load, step by step.
class TimeCounterObserver : public AbstractObserver {
public:
    void OnNotify(const ObserverPayloads* payloads) override;

private:
    void SendDeltaEvent() const;

    std::map<std::string, float> startupTimeDictionary;  // seconds, by the steps' analytics ids
};

}  // namespace Slots
