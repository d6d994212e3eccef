/*
 * Runs a step's `Work` once its dependencies are done, and sends the resulting payload to the
 * subject through `OnComplete`.
 */
#include "game/startup/loading/LoadingStep.h"

#include "engine/object/Described.h"
#include "game/startup/loading/AbstractSubject.h"

namespace Slots {

DESCRIBED(LoadingStep, AbstractObserver);

// A step that waits for others starts in `OnNotify`, which may be called before `OnStarted`.
void LoadingStep::OnStarted() {
    if (_contract.after.empty()) Begin();
}

void LoadingStep::OnNotify(const ObserverPayloads* payloads) {
    // `_payload` also marks that the work has begun, so later notifications cannot start it twice.
    // A null `payloads` is the signal for the time counter and starts nothing here.
    if (_contract.after.empty() || _payload || !payloads) return;
    const auto isDone = [&](States state) { return payloads->contains(state) || !subject->Expects(state); };
    if (std::ranges::all_of(_contract.after, isDone)) Begin();
}

void LoadingStep::Begin() {
    // Must exist before `Work` runs, because the steps write to it.
    _payload = std::make_shared<ObserverPayload>(ObserverPayload{.StartTime = timer,
                                                                 .AnalyticsId = _contract.analyticsId,
                                                                 .ObserverState = {State(), false},
                                                                 .ObserverId = Host().Name()});
    StartRoutine(Work());
}

void LoadingStep::Succeed() {
    _payload->ObserverState.Status = true;
    OnComplete(*this, _payload);
}

void LoadingStep::Fail(ServerErrors error) {
    _payload->ObserverState.Status = false;
    _payload->errorCode = error;
    OnComplete(*this, _payload);
}

}  // namespace Slots
