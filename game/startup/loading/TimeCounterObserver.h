#pragma once

#include <map>
#include <string>

#include "game/startup/loading/AbstractObserver.h"

namespace Slots {

// Reports how long each step of loading the game has taken.
class TimeCounterObserver : public AbstractObserver {
public:
    void OnNotify(const ObserverPayloads* payloads) override;

private:
    void SendDeltaEvent() const;

    std::map<std::string, float> startupTimeDictionary;  // in seconds, by the analytics ids of the steps
};

}  // namespace Slots
