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

// Shows the player news of the daily challenges, each in a toast of its own. Messages from the backend wait
// until the machine has shown its spin. The backend has credited a reward by then, but the wallet shows it
// only after the toast. The manager is created while the game loads, so that it misses no message.
class DailyChallengesToastManager : public VexelSingleton<DailyChallengesToastManager> {
public:
    void OnReceiveDailyChallengesUpdate(const Services::GSMessage& message);
    void StartDailyChallengesToasts();  // if toasts are being shown already, new ones join them
    // A toast must not reveal a result that the reels have not shown yet, nor lie behind a celebration.
    static bool IsMomentForToasts();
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
