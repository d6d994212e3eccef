/*
 * Keeps the payline settings of one machine and answers the calls for playback without showing
 * lines: the play methods for cycles do nothing, the questions answer no, and the routines go
 * straight to their callback. A caller that waits for a callback therefore moves on without a
 * delay. Attach comes first, since it sets the machine, and Initialize then brings the evaluation
 * and the default time.
 */
#include "game/wins/PaylineManager.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(PaylineManager, Engine::Component);

PaylineManager* PaylineManager::Attach(Engine::SceneObject& go, SlotGame* slotGame) {
    auto& manager = go.Add<PaylineManager>();
    manager._slotGame = slotGame;
    return &manager;
}

void PaylineManager::Initialize(const std::vector<std::shared_ptr<ReelLayoutConfig>>&,
                                std::shared_ptr<SpinModel::PaylineEvaluation> paylineEvaluation,
                                float defaultCycleTime) {
    _paylineEvaluation = std::move(paylineEvaluation);
    // Only the default is stored; it takes effect once ResetCycleTime copies it into _cycleTime.
    _defaultCycleTime = defaultCycleTime;
}

void PaylineManager::SetCycleTime(float seconds) { _cycleTime = seconds; }
void PaylineManager::ResetCycleTime() { SetCycleTime(_defaultCycleTime); }
void PaylineManager::SetShowAllPaylinesTime(float seconds) { _showAllPaylinesTime = seconds; }

// Nothing is shown before the reels are there.
void PaylineManager::PlayPaylineCycle(const PaylineResultList&) {}
void PaylineManager::PlayCascadingPaylineCycle(const CascadingPaylineResultList&) {}
bool PaylineManager::ShouldShowAllPayline(const PaylineResultList&) const { return false; }
bool PaylineManager::ShouldCyclePaylines(const PaylineResultList&) const { return false; }
bool PaylineManager::ShouldShowCascadePayline(const CascadingPaylineResultList&) const { return false; }
void PaylineManager::PrepareActiveSymbols() {}
// The co_return is what makes this a coroutine, since it waits for nothing; the callback is
// optional.
Engine::Routine PaylineManager::PlayAllPaylinesNormalCo(PaylineResultList, Callback callback) {
    if (callback) callback();
    co_return;
}
Engine::Routine PaylineManager::CycleAllPaylinesNormal(PaylineResultList, Callback callback) {
    if (callback) callback();
    co_return;
}
Engine::Routine PaylineManager::PlayCascadePaylines(CascadingPaylineResultList, Callback callback) {
    if (callback) callback();
    co_return;
}
void PaylineManager::PlayAllPaylinesNormal(const PaylineResultList& paylineResults, Callback argCallback) {
    // The routine takes the results by value, so it keeps its own copy after the caller's list is
    // gone.
    StartRoutine(PlayAllPaylinesNormalCo(paylineResults, std::move(argCallback)));
}
void PaylineManager::Skip() {}
void PaylineManager::StopPaylineCycle() {}

}  // namespace Slots
