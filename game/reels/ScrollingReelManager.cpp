/*
 * Runs a spin of scrolling reels as a coroutine that starts them, polls them once per frame and
 * raises events when they can stop, when one has stopped and when all have. The result comes in
 * separately through `AllowedToFinish`, which gives each reel its stop and a staggered delay; the
 * coroutine notices this through the state of the reels. `_spinning` admits one spin at a time,
 * and the stagger passed to `SpinReels` is kept until the result arrives. Reel sets are swapped
 * here too, and the end of a spin restores the first one.
 */
#include "game/reels/ScrollingReelManager.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/reels/IMachine.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/symbols/BaseSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/MathModel.h"
#include "game/state/GameState.h"
#include "game/state/machines/GSAutoSpinConfig.h"
#include "game/state/machines/MachineProfile.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ScrollingReelManager, Component);

void ScrollingReelManager::Initialize(IReelManagerOwner&, std::shared_ptr<SpinModel::WeightedReelSet>,
                                      std::shared_ptr<Slots::ReelConfig> reelConfig,
                                      std::shared_ptr<Slots::ReelWindowConfig>) {
    _reelConfig = std::move(reelConfig);
}

void ScrollingReelManager::AddChild(IReel* child) {
    BaseManager::AddChild(child);
    // Passes the reels' events on as the manager's own. Registering under `this` is what lets
    // `RemoveChild` find these listeners again.
    child->ReelSpinStarted.Add(this, [this](IReel* reel) { ReelSpinStarted(reel); });
    child->ReelPostSpin.Add(this, [this](IReel* reel) { ReelPostSpin(reel); });
    child->ReelBouncing.Add(this, [this](IReel* reel) { ReelBounce(reel); });
}

void ScrollingReelManager::RemoveChild(IReel* child) {
    BaseManager::RemoveChild(child);
    for (Engine::Event<IReel*>* event : {&child->ReelSpinStarted, &child->ReelPostSpin, &child->ReelBouncing})
        event->RemoveListenersOf(this);
}

// ---- A spin ----

void ScrollingReelManager::SpinReels(float startDelay, float staggerDelay) {
    if (_spinning) return;
    _spinning = true;
    _staggerDelay = staggerDelay;
    StartRoutine(Spin(startDelay));
}

Engine::Routine ScrollingReelManager::Spin(float startDelay) {
    for (const auto& reel : Children()) reel->SpinInit();
    ReelsStarted();
    for (const auto& reel : Children()) {
        reel->SpinStart();
        // The wait also follows the last reel: with 5 reels and a delay of 0.1, they start at 0 to
        // 0.4 seconds, and the polling below begins after 0.5.
        if (startDelay > 0) co_await Engine::Seconds(startDelay);
    }
    for (const auto& reel : Children()) reel->SpinMotion()->ResetMotionTime();

    // This has to wait until all reels have started, because a reel at rest counts as stopped. A locked reel
    // is at rest all the time.
    std::vector<bool> haveStopped(Children().size());
    // Makes `ReelsReadyToStop` fire once per spin, on the first frame in which all reels can stop.
    bool couldStop = false;
    while (std::ranges::count(haveStopped, false) > 0) {
        co_await Engine::NextFrame();
        if (!couldStop &&
            std::ranges::all_of(Children(), &IReel::CanStopSpinning, &Engine::Ref<IReel>::Get)) {
            couldStop = true;
            ReelsReadyToStop();
        }
        // The flags are sized once and share their indexes with `Children()`, so the number of
        // reels must not change during a spin.
        for (std::size_t i = 0; i < haveStopped.size(); ++i) {
            if (haveStopped[i] || Children()[i]->CurrentMotionPhase() != ReelStates::Idle) continue;
            haveStopped[i] = true;
            ReelStopped(Children()[i]);
        }
    }
    FinishSpin();
}

void ScrollingReelManager::FinishSpin() {
    // Cleared before `ReelsStopped`, so that its listeners already see the spin as over.
    _spinning = false;
    // A fast stop that is still pending would otherwise hit the next spin.
    _earlyStop.Stop();
    for (const auto& reel : Children()) reel->ResetReel();
    ReelsStopped(GetReelWindow());
    ApplyReelSet(_initialReelSet, false);
}

void ScrollingReelManager::StopReels() {
    for (const auto& reel : Children()) reel->SpinStop();
}

// ---- The result ----

void ScrollingReelManager::AllowedToFinish(const std::vector<std::int32_t>& reelStops, float serverCallTime) {
    GameState& state = TheGameState();
    const auto* autoSpin = state.IsAutoSpinMode ? state.AutoSpinConfig() : nullptr;
    const bool stopsEarly = autoSpin && autoSpin->enableAutoSpinStops;
    const float added = stopsEarly ? AutoSpinStopTime() : 0;  // so that no reel lands before `StopEarly`
    // With a stagger of 0.2 and 1.5 added, reels 0, 1 and 2 get delays of 1.5, 1.7 and 1.9
    // seconds. `at` throws if there are fewer stops than reels.
    for (std::size_t i = 0; i < Children().size(); ++i)
        Children()[i]->AllowedToFinish(reelStops.at(i), _staggerDelay * float(i) + added, serverCallTime);
    if (stopsEarly) _earlyStop = StartRoutine(StopEarly());
    ReelsAllowedToStop();
}

Engine::Routine ScrollingReelManager::StopEarly() {
    co_await Engine::RealSeconds(AutoSpinStopTime());
    for (const auto& reel : Children()) reel->SpinMotion()->RequestFastStop();
}

float ScrollingReelManager::AutoSpinStopTime() const {
    // The timing of the machine's profile goes before that of the reel configuration, and a timing
    // of 0 counts as given.
    const auto& profile = TheGameState().CurrentMachineProfile;
    return profile && profile->autoSpinStopTiming ? *profile->autoSpinStopTiming
                                                  : _reelConfig->AutoSpinSpinTime();
}

bool ScrollingReelManager::AllReelsMatch() const {
    // One result whose count reaches the number of reels is enough: on 5 reels a count of 5
    // matches and 4 does not. Without results the answer is false.
    const auto& results = _owner->Machine().PaylineResults();
    return results && std::ranges::any_of(*results, [&](const auto& result) {
               return result->SymbolCount && *result->SymbolCount >= ReelCount();
           });
}

// ---- Symbols ----

void ScrollingReelManager::ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSetData,
                                        bool applyRandomLocation) {
    if (!reelSetData || !SpinModel::HasAny(reelSetData->ReelStrips)) return;
    // Compares the contents as well as the pointers, so applying an equal set again leaves strips
    // and positions as they are.
    if (reelSetData == _currentReelSet || (_currentReelSet && *reelSetData == *_currentReelSet)) return;
    const auto& strips = *reelSetData->ReelStrips;
    // A mismatch is only logged. Surplus strips are skipped below, and surplus reels keep the
    // strip they have.
    if (strips.size() != Children().size())
        Engine::LogWarning("Mismatching reels and reelstrip count. " + std::to_string(Children().size()) +
                           "/" + std::to_string(strips.size()));

    for (std::uint32_t i = 0; i < strips.size(); ++i) {
        IReel* reel = GetReelByIndex(i);
        if (!reel || strips[i].empty()) continue;
        const std::uint32_t lengthBefore = reel->ReelStripLocation().ReelStripLength();
        reel->SetReelStrip(strips[i]);
        reel->ResetReelStripLocation(std::uint32_t(strips[i].size()));
        if (applyRandomLocation)
            reel->ReelStripLocation().SetIndex(Engine::RandomInteger(0, int(lengthBefore)));
    }
    // Remembers the first set for `FinishSpin`, so a set applied later lasts until the end of a
    // spin.
    if (!_initialReelSet) _initialReelSet = reelSetData;
    _currentReelSet = std::move(reelSetData);
}

void ScrollingReelManager::ResetSymbolPresentation() {
    for (const auto& reel : Children())
        for (const auto& symbol : reel->Symbols())
            for (auto* presentation : symbol->Host().GetAll<BaseSymbolPresentation>())
                presentation->HandleReset();
}

}  // namespace Slots
