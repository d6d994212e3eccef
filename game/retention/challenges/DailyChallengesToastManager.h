#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "game/core/objects/VexelSingleton.h"
#include "game/machine_view/IDailyChallengesListener.h"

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
class DailyChallengesToastManager : public VexelSingleton<DailyChallengesToastManager> {
public:
    void SetDailyChallengesListener(IDailyChallengesListener& listener);  // the first of an id stays
    void RemoveDailyChallengesListener(const IDailyChallengesListener& listener);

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
    void TellListeners(void (IDailyChallengesListener::*operation)());

    std::deque<DailyChallengesQueueElement> toasts;
    std::map<std::string, Engine::Ref<IDailyChallengesListener>> _dailyChallengesListeners;
    Engine::RoutineHandle _pass;
};

}  // namespace Slots
