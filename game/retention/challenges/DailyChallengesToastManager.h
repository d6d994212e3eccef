#pragma once

#include <deque>
#include <memory>

#include "game/core/objects/VexelSingleton.h"

namespace Services {
class GSMessage;
}

namespace Slots {

class AnalyticsEvent;
struct DailyChallengesContainer;
struct DailyChallengesDetails;
struct DailyChallengesUpdateData;

enum class DailyChallengesStates { Progress, New, Complete };

struct DailyChallengesQueueElement {
    DailyChallengesStates state;
    std::shared_ptr<DailyChallengesDetails> details;
};

// Tells the player of daily challenges, each in a toast of its own. What the backend pushes waits until the
// machine has shown its spin. A reward is in the account by then; the wallet gets it after its toast.
// Made while the game loads, to hear of all of them.
class DailyChallengesToastManager : public VexelSingleton<DailyChallengesToastManager> {
public:
    void OnReceiveDailyChallengesUpdate(const Services::GSMessage& message);
    void StartDailyChallengesToasts();  // one pass runs at a time, and takes what comes meanwhile
    bool IsShowing() const { return _pass.IsRunning(); }

    void ShowAllDailyChallengesAsToasts(std::shared_ptr<DailyChallengesContainer> challenges);

    static AnalyticsEvent SetCommonDailyChallengesEventParameters(AnalyticsEvent event,
                                                                  const DailyChallengesDetails& details);

    void OnCreated() override;

private:
    void Queue(const DailyChallengesUpdateData& update);
    Engine::Routine ShowDailyChallengesToasts();
    Engine::Routine CascadeDailyChallengeToasts(std::shared_ptr<DailyChallengesContainer> challenges);

    std::deque<DailyChallengesQueueElement> toasts;
    Engine::RoutineHandle _pass;
};

}  // namespace Slots
