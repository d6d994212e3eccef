#pragma once

namespace Slots {

struct DailyChallengesQueueElement;

// A component that hears when the toasts of the daily challenges begin and end, wherever it stands.
class IDailyChallengesListener {
public:
    virtual void OnDailyChallengesBeginShowing() {}
    virtual void OnDailyChallengesFinishShowing() {}
    virtual void OnDailyChallengesPlayerUpdate(const DailyChallengesQueueElement&, float /*counter*/) {}

protected:
    ~IDailyChallengesListener() = default;
};

}  // namespace Slots
