#pragma once

namespace Slots {

struct DailyChallengesQueueElement;

// For components that react to the notices of the daily challenges. They are found anywhere in the scene.
class IDailyChallengesListener {
public:
    virtual void OnDailyChallengesBeginShowing() {}
    virtual void OnDailyChallengesFinishShowing() {}
    virtual void OnDailyChallengesPlayerUpdate(const DailyChallengesQueueElement&, float /*counter*/) {}

protected:
    ~IDailyChallengesListener() = default;
};

}  // namespace Slots
