/*
 * Runs a spin and the steps of a cascade as routines that give orders to the reels and then wait
 * until none of them is moving. They wait on the set `animatingChildren`, which reels enter and
 * leave through OnChildAnimationBegun and OnChildAnimationCompleted. A spin passes through the
 * fall out of the window, the arrival of the reel stops, the minimum spin time and the fall into
 * the window. Initialize must come first, since the routines, the symbol pool calls and the fall
 * sound use the owner or the configuration that it stores.
 */
#include "game/reels/cascading/CascadingReelManager.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/reels/CascadingReelWindowConfig.h"
#include "game/reels/IMachine.h"
#include "game/reels/cascading/CascadingReel.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/spin_service/model/MathModel.h"
#include "game/state/GameState.h"
#include "game/state/machines/GSAutoSpinConfig.h"
#include "game/state/machines/MachineProfile.h"

namespace Slots {

DESCRIBED(CascadingReelManager, Engine::Component);

// ---- Building ----

void CascadingReelManager::Initialize(IReelManagerOwner& owner,
                                      std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                                      std::shared_ptr<CascadingReelWindowConfig> config,
                                      const std::vector<CascadingReel*>& reels) {
    // Owner and configuration are stored before the loop, because each reel receives this manager
    // in its own Initialize and may ask it for symbols or the fall speed.
    _owner = &owner;
    reelWindowConfig = std::move(config);
    for (std::uint32_t i = 0; i < reels.size(); ++i) {
        AddReel(reels[i]);
        reels[i]->Initialize(*this, i, reelSet->ReelStrips.value().at(i),
                             *reelWindowConfig->ReelLayouts()[i]);
    }
    // The set is moved away only after the loop has read its strips. While no set is current, it
    // passes the check in ApplyReelSet and reaches the reels.
    ApplyReelSet(std::move(reelSet), false);
}

// Reads only the authored list, so it works before Initialize. An index outside the list throws
// std::out_of_range.
Engine::SceneObject& CascadingReelManager::GetReelPlaceholder(std::size_t idxReel) const {
    return *ReelPlaceholderList.at(idxReel).ReelPlaceholder;
}
Engine::SceneObject& CascadingReelManager::GetSymbolPlaceholder(std::size_t idxReel,
                                                                std::size_t idxRow) const {
    return *ReelPlaceholderList.at(idxReel).SymbolPlaceholderPositionList.at(idxRow);
}

void CascadingReelManager::RemoveChild(IReel*) {
    // A reel's index also selects its strip, layout, stop and symbols to remove, so the list must
    // not shrink.
    throw std::logic_error("Cascading reels cannot be removed");
}

// AddReel accepts any IReel, but the cast here throws std::bad_cast for one that is not a
// CascadingReel.
CascadingReel& CascadingReelManager::Reel(std::size_t index) const {
    return dynamic_cast<CascadingReel&>(*_children.at(index));
}

// ---- A spin ----

void CascadingReelManager::SpinReels(float, float) {
    if (_spinning) return;
    // Drops the stops of the previous spin, so AllowedToFinish has an effect only when it is
    // called after SpinReels.
    _reelStops.reset();
    StartRoutine(SeqSpin());
}

Engine::Routine CascadingReelManager::SeqSpin() {
    _readyToStop = false;
    _spinning = true;
    ResetSymbalFallAudio();
    ReelsStarted();
    // The minimum time starts here and includes the waits below. With a minimum of 2 s and stops
    // that arrive after 1.5 s, the reels are held for another 0.5 s.
    const double earliestStop = Engine::Time().game + double(reelWindowConfig->MinimumSpinTime());
    co_await AllAtRest();

    const double timeStartedSpinning = Engine::Time().real;
    for (const auto& reel : _children) reel->SpinStart();
    co_await AllAtRest();
    while (!_reelStops) co_await Engine::NextFrame();
    ReelsAllowedToStop();
    while (Engine::Time().game < earliestStop) co_await Engine::NextFrame();
    _readyToStop = true;
    ReelsReadyToStop();

    const auto* autoSpin = TheGameState().IsAutoSpinMode ? TheGameState().AutoSpinConfig() : nullptr;
    const bool stopsEarly = autoSpin && autoSpin->enableAutoSpinStops;
    if (stopsEarly) co_await Engine::RealSeconds(AutoSpinWait(Engine::Time().real - timeStartedSpinning));
    // Needs a stop for each reel; a shorter list throws std::out_of_range.
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->AllowedToFinish(_reelStops->at(i), 0, 0);
    if (stopsEarly) StopReels();
    co_await AllAtRest();

    // Cleared before ReelsStopped, because SpinReels ignores calls while it is true and a listener
    // could not start the next spin.
    _spinning = false;
    for (const auto& reel : _children) reel->ResetReel();
    ReelsStopped(GetReelWindow());
}

// A timing in the machine profile is used unchanged. The configured one is reduced by the full
// seconds already spent: with 3 s configured and 2.7 s elapsed, 3 - 2 leaves a wait of 1 s.
float CascadingReelManager::AutoSpinWait(double secondsSinceStart) const {
    const auto& profile = TheGameState().CurrentMachineProfile;
    if (profile && profile->autoSpinStopTiming) return *profile->autoSpinStopTiming;
    return reelWindowConfig->AutoSpinStopTiming() - float(std::floor(secondsSinceStart));
}

void CascadingReelManager::StopReels() {
    for (const auto& reel : _children) reel->SpinStop();
}

// ---- A cascade ----

Engine::Routine CascadingReelManager::SeqCascadeDestroy(Cells symbolsToRemove) {
    _isCascading = true;
    // The list needs an entry for each reel, even if it is empty, or at() throws.
    for (std::size_t i = 0; i < _children.size(); ++i) Reel(i).DestroySymbols(symbolsToRemove.at(i));
    co_await AllAtRest();
    _isCascading = false;
}

Engine::Routine CascadingReelManager::SeqCascadeShift() {
    _isCascading = true;
    ResetSymbalFallAudio();
    for (std::size_t i = 0; i < _children.size(); ++i) Reel(i).CascadeSymbols();
    co_await AllAtRest();
    _isCascading = false;
}

Engine::Routine CascadingReelManager::AllAtRest() {
    while (IsChildrenAnimationInProgess()) co_await Engine::NextFrame();
}

// A reel is in the set at most once, however many motions it has begun, so one call removes it.
// The hook also runs if the set was empty before.
void CascadingReelManager::OnChildAnimationCompleted(const CascadingReel& reel) {
    animatingChildren.erase(&reel);
    if (!IsChildrenAnimationInProgess()) OnChildrenAnimationCompleted();
}

// ---- Symbols ----

void CascadingReelManager::ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSetData,
                                        bool applyRandomLocation) {
    // Sets are compared by content, not by pointer. An equal set leaves the strips as they are,
    // and applyRandomLocation then has no effect.
    if (!reelSetData || (_currentReelSet && *reelSetData == *_currentReelSet)) return;
    _currentReelSet = std::move(reelSetData);
    for (std::size_t i = 0; i < _children.size(); ++i)
        Reel(i).ApplyReelSet(_currentReelSet->ReelStrips.value().at(i), applyRandomLocation);
}

// The window names a large symbol in every cell that it covers, but the symbol is created only once.
void CascadingReelManager::ApplyReelWindow(const ReelWindow& reelWindow,
                                           const std::vector<std::uint32_t>& argReelstripLocations) {
    for (std::size_t i = 0; i < _children.size(); ++i)
        Reel(i).SetReelWindow(reelWindow.at(i), argReelstripLocations.at(i));
    // Only the top symbol of a reel is examined, and its width decides which reel comes next. With
    // five reels and a symbol two reels wide on reel 1, the loop visits 0, 1, 3 and 4, so reel 2
    // does not create the symbol again.
    for (std::int32_t i = 0; i < ReelCount();) {
        const Symbol* top = GetReel(i)->Symbols().front();
        const std::int32_t width = top ? top->RepresentedSymbolsWide() : 1;
        if (top && top->RepresentedSymbolsTall() > 1) PlaceBigSymbol(i, GetSymbolInstance(top->PoolName()));
        i += width;
    }
    ReelWindowApplied();
}

// The reels share one instance, and only the leftmost gets true. For reel 1 and a width of 3,
// reels 1, 2 and 3 receive it; a symbol that reaches past the last reel throws std::out_of_range.
void CascadingReelManager::PlaceBigSymbol(std::int32_t reelIdx, Symbol* symbol) {
    for (std::int32_t covered = 0; covered < symbol->RepresentedSymbolsWide(); ++covered)
        Reel(std::size_t(reelIdx + covered)).PlaceBigSymbol(symbol, covered == 0);
}

void CascadingReelManager::ResetSymbolPresentation() {
    for (std::size_t i = 0; i < _children.size(); ++i) Reel(i).ResetSymbolPresentation();
}

// ---- For reels and cells ----

Symbol* CascadingReelManager::GetSymbolInstance(const std::string& nameSymbol) const {
    return _owner->SymbolPool().GetSymbol(nameSymbol);
}
void CascadingReelManager::ReleaseSymbolInstance(Symbol* instSymbol) const {
    _owner->SymbolPool().ReleaseSymbol(instSymbol);
}
float CascadingReelManager::FallSpeedMultiplier() const { return reelWindowConfig->FallSpeedMultiplier(); }

std::string CascadingReelManager::FallSound() const {
    return AudioManager::GetThemedEventName("spin_Bounce", _owner->Machine().MachineName(), "");
}
// Uses the same event name as PlaySymbolFallAudio, so the reset reaches the sequence that the
// landings play.
void CascadingReelManager::ResetSymbalFallAudio() const {
    AudioManager::Instance()->ResetAudioEventSequence(FallSound());
}

// Symbols that land at almost the same time share one sound.
void CascadingReelManager::PlaySymbolFallAudio() {
    constexpr double kSecondsApart = 0.07;
    // After a sound at 10.00 s, a landing at 10.05 s is silent and one at 10.08 s sounds. Silent
    // landings do not extend the pause.
    if (Engine::Time().game < _nextFallSound) return;
    _nextFallSound = Engine::Time().game + kSecondsApart;
    AudioManager::Instance()->TriggerOneShot(FallSound());
}

}  // namespace Slots
