#pragma once

#include <string>

namespace Slots {

struct DailyChallengesQueueElement;

// Hears when the toasts of the daily challenges begin and end.
class IDailyChallengesListener {
public:
    virtual void OnDailyChallengesBeginShowing() {}
    virtual void OnDailyChallengesFinishShowing() {}
    virtual void OnDailyChallengesPlayerUpdate(const DailyChallengesQueueElement&, float /*counter*/) {}
    virtual std::string ListenerId() const = 0;

protected:
    ~IDailyChallengesListener() = default;
};

}  // namespace Slots
