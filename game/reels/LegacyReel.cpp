#include "game/reels/LegacyReel.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/features/NudgeState.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/IReelManager.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/reels/symbols/SymbolPool.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LegacyReel, Component);

LegacyReel::LegacyReel() = default;
LegacyReel::~LegacyReel() = default;

void LegacyReel::Initialize(IReelManagerOwner& owner, std::uint32_t index, std::vector<std::string> reelStrip,
                            std::shared_ptr<ReelLayoutConfig> layoutConfig,
                            std::unique_ptr<IReelSpinMotion> spinMotion,
                            std::shared_ptr<IReelBufferGenerator> bufferGenerator,
                            std::unique_ptr<IReelBounceMotion> bounceMotion,
                            std::unique_ptr<IReelHitchMotion> hitchMotion,
                            std::unique_ptr<IReelNudgeMotion> nudgeMotion) {
    _owner = &owner;
    _index = index;
    owner.ReelManager()->AddReel(this);
    _layoutConfig = std::move(layoutConfig);
    SetBufferGenerator(std::move(bufferGenerator));
    SetReelStrip(std::move(reelStrip));

    _animator = &Host().Add<Engine::Animator>();
    _spinMotion = std::move(spinMotion);
    _spinMotion->MotionFinished.Add(this, &LegacyReel::SpinFinished);
    _spinMotion->SetReelsToIgnoreMinSpinTime(false);
    _bounceMotion = std::move(bounceMotion);
    _bounceMotion->BounceMotionFinished.Add(this, &LegacyReel::BounceFinished);
    _hitchMotion = std::move(hitchMotion);
    _hitchMotion->HitchMotionFinished.Add(this, &LegacyReel::HitchFinished);
    _nudgeMotion = std::move(nudgeMotion);
    if (_nudgeMotion) _nudgeMotion->MotionFinished.Add(this, &LegacyReel::NudgeMotionFinished);

    BuildInitialWindow(true);
    _currentMotionPhase = ReelStates::Idle;
    _spinDirection = SpinDirection::Down;
}

std::uint32_t LegacyReel::SymbolHeight() const { return _layoutConfig->VisibleSymbols(); }
std::uint32_t LegacyReel::SymbolBuffer() const { return _layoutConfig->BufferSize(); }

// ---- A spin: hitch, scroll, bounce ----

void LegacyReel::SpinStart() {
    if (_isLocked) return;
    if (_currentSpinTime == 0) _currentSpinTime = _owner->ReelConfig()->SpinTime();
    _addedSpinTime = 0;
    _symbolsAddedDuringSplice = 0;
    _currentMotionPhase = ReelStates::Hitching;
    _hitchMotion->ApplyHitch(*this);
    ReelHitching(this);
}

void LegacyReel::HitchFinished() {
    StandInPlace();
    _currentMotionPhase = ReelStates::Spinning;
    ReelSpinStarted(this);
}

void LegacyReel::OnFrame() {
    if (_currentMotionPhase == ReelStates::Nudging) return _nudgeMotion->ApplyMotion();
    if (_currentMotionPhase != ReelStates::Spinning) return;
    if (_stopRequested && CanStopSpinning()) _spinMotion->RequestFastStop();
    _spinMotion->ApplyMotion();
}

void LegacyReel::SpinFinished() {
    _currentMotionPhase = ReelStates::PostSpin;
    ReelPostSpin(this);
    _currentMotionPhase = ReelStates::Bouncing;
    for (Symbol* symbol : VisibleSymbols()) symbol->InvokeBouncing();
    _bounceMotion->ApplyBounce(*this);
    ReelBouncing(this);
}

// The hitch and the bounce are animations of the reel's own object.
void LegacyReel::OnLateFrame() {
    const bool isAnimated =
        _currentMotionPhase == ReelStates::Hitching || _currentMotionPhase == ReelStates::Bouncing;
    if (!isAnimated) return;
    Engine::Vector place = _layoutConfig->Position();
    place.y += _lift * _layoutConfig->SymbolHeight() * _layoutConfig->Scale().y;
    Host().place.position = place;
}

void LegacyReel::StandInPlace() {
    _lift = 0;
    Host().place.position = _layoutConfig->Position();
}

void LegacyReel::BounceFinished() {
    for (Symbol* symbol : VisibleSymbols()) symbol->InvokeLanding();
    StandInPlace();
    _currentMotionPhase = ReelStates::Reset;
    ReelStopped(this);
    _currentMotionPhase = ReelStates::Idle;
}

void LegacyReel::ResetReel() {
    _currentSpinTime = _addedSpinTime = 0;
    _spinMotion->ResetMotion();
    _hasSpliced = _stopRequested = false;
    _bufferGenerator->CleanUp();
}

void LegacyReel::ResetMotionModules() {
    _bounceMotion->ResetMotion(*this);
    _hitchMotion->ResetMotion(*this);
}

// ---- When it stops ----

void LegacyReel::AllowedToFinish(std::int32_t reelResultIndex, float staggerTime, float additionalTime) {
    if (_isLocked) return;
    const float spinTime = std::max(additionalTime, _owner->ReelConfig()->SpinTime());
    _currentSpinTime = spinTime + staggerTime + _addedSpinTime;
    _upcomingReelStopIndex = reelResultIndex;
    _spinMotion->SetAllowedToFinish(true);
}

void LegacyReel::IncrementSpinTime(float timeAddition) {
    if (timeAddition <= _addedSpinTime) return;
    _currentSpinTime += timeAddition - _addedSpinTime;
    _addedSpinTime = timeAddition;
}

bool LegacyReel::CanStopSpinning() const {
    return _upcomingReelStopIndex && _currentMotionPhase == ReelStates::Spinning &&
           _spinMotion->AllowedToFinish();
}

// ---- Rows come in and leave ----

void LegacyReel::TakeInRow() {
    _owner->SymbolPool().ReleaseSymbol(_symbols.back());
    _symbols.pop_back();

    const bool goesUp = _spinDirection == SpinDirection::Up;
    for (const auto& symbol : _symbols) {
        symbol->SetReelWindowIndex(symbol->ReelWindowIndex() + (goesUp ? -1 : 1));
        if (!goesUp) symbol->InvokeOnIncrementSymbolsReelWindowIndex();
    }
    if (goesUp)
        _reelStripLocation.MoveIndexForward();
    else
        _reelStripLocation.MoveIndexBackwards();

    Symbol* entered = _bufferGenerator->GenerateBuffer();
    _symbols.emplace(_symbols.begin(), entered);
    entered->InvokedSymbolPlacedInReel();
}

// The entries next to this place come in one after another, until the stop's own is the last to become
// visible.
void LegacyReel::Splice() {
    ReelHasSpliced(this);
    std::int64_t index = *_upcomingReelStopIndex;
    if (_spinDirection == SpinDirection::Up) {
        index -= 1;
    } else {
        index += SymbolHeight();
        if (_bufferGenerator->MakesLargeSymbols() || _layoutConfig->SpliceForLargeSymbols()) {
            const std::int32_t run = RowsOfRunAt(index);
            if (_layoutConfig->CanLargeSymbolsPartiallyLand()) _symbolsAddedDuringSplice += run;
            index += run;
        }
    }
    _reelStripLocation.SetIndex(index);
    _hasSpliced = true;
}

// A run of equal symbols below the result becomes a large one, and must come in whole. One that fills the
// window does so anyway.
std::int32_t LegacyReel::RowsOfRunAt(std::int64_t spliceIndex) const {
    Slots::ReelStripLocation location(spliceIndex, std::uint32_t(_reelStrip.size()));
    const std::string& name = _reelStrip[location.CurrentIndex()];
    const auto& large = _layoutConfig->GaurenteedLargeSymbolNames();
    if (!large.empty() && std::ranges::find(large, name) == large.end()) return 0;

    const auto rows = std::int32_t(SymbolHeight());
    std::int32_t run = 1;
    while (run < rows && _reelStrip[location.MoveIndexForward()] == name) ++run;
    return run < rows ? run : 0;
}

// ---- After a spin ----

void LegacyReel::NudgeStart(const NudgeState& nudgeState) {
    _currentMotionPhase = ReelStates::Nudging;
    _nudgeMotion->StartMotion(nudgeState);
}

void LegacyReel::NudgeMotionFinished() {
    _nudgeMotion->ResetMotion();
    _currentMotionPhase = ReelStates::Reset;
    NudgeFinished(this);
}

// ---- Its strip ----

void LegacyReel::SetReelStrip(std::vector<std::string> reelStrip) {
    _reelStrip = std::move(reelStrip);
    _bufferGenerator->ReelStripChanged(_reelStrip);
}

void LegacyReel::SetBufferGenerator(std::shared_ptr<IReelBufferGenerator> generator) {
    _bufferGenerator = std::move(generator);
    _bufferGenerator->ReelStripChanged(_reelStrip);
}

void LegacyReel::ResetReelStripLocation(std::uint32_t reelStripLength) {
    _reelStripLocation = {0, reelStripLength};
}

void LegacyReel::ApplyReelStripWithReset(std::vector<std::string> reelStripData, bool isRandomLocation) {
    SetReelStrip(std::move(reelStripData));
    BuildInitialWindow(isRandomLocation);
}

// ---- Its symbols ----

void LegacyReel::BuildInitialWindow(bool isRandomLocation) {
    const auto length = std::uint32_t(_reelStrip.size());
    const std::uint32_t rows = TotalSymbolCount();
    _reelStripLocation =
        isRandomLocation ? ReelStripLocation::AtRandom(length) : ReelStripLocation::AtEnd(length);
    while (_defaultSymbolPositions.size() < rows)
        _defaultSymbolPositions.emplace_back(
            0, -float(_defaultSymbolPositions.size()) * _layoutConfig->SymbolHeight());

    ReleaseSymbols();
    const bool isFilledFromBelow =
        _spinDirection == SpinDirection::Up || _bufferGenerator->MakesLargeSymbols();
    for (std::uint32_t i = 0; i < rows; ++i) {
        Symbol* symbol = _bufferGenerator->GenerateBuffer();
        symbol->Host().place.position = _defaultSymbolPositions[isFilledFromBelow ? rows - 1 - i : i];
        symbol->SetReelWindowIndex(i);
        _symbols.emplace_back(symbol);
        if (isFilledFromBelow)
            _reelStripLocation.MoveIndexBackwards();
        else
            _reelStripLocation.MoveIndexForward();
    }
    _reelStripLocation.SetIndex(std::int64_t(_symbols.front()->ReelStripStopIndex()) - 1);
    WarmPool();
}

// So that no symbol has to be loaded while the reel spins.
void LegacyReel::WarmPool() {
    ReleaseCachedSymols();
    if (!_owner->SymbolDisplayOrder()) return;
    for (const std::string& name : _owner->SymbolDisplayOrder()->DisplayOrder())
        for (std::uint32_t i = 0; i < SymbolHeight(); ++i) {
            Symbol* symbol = _owner->SymbolPool().GetSymbol(name);
            symbol->Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
            _symbolsToRelease.emplace_back(symbol);
        }
}

void LegacyReel::ReleaseCachedSymols() {
    for (Symbol* symbol : std::exchange(_symbolsToRelease, {})) _owner->SymbolPool().ReleaseSymbol(symbol);
}

void LegacyReel::ReleaseSymbols() {
    for (Symbol* symbol : std::exchange(_symbols, {})) _owner->SymbolPool().ReleaseSymbol(symbol);
}

void LegacyReel::SetReelWindow(const std::vector<std::string>& reelWindow,
                               std::uint32_t argReelstripLocation) {
    if (reelWindow.size() < _symbols.size())
        return Engine::LogError("A window of " + std::to_string(reelWindow.size()) +
                                " symbols does not fill the reel " + Host().Path());
    _reelStripLocation.SetIndex(argReelstripLocation);
    for (std::size_t i = _symbols.size(); i-- > 0;) {
        _owner->SymbolPool().ReleaseSymbol(_symbols[i]);
        Symbol* symbol = _bufferGenerator->GenerateSymbolForReel(reelWindow[i], std::uint32_t(i));
        symbol->Host().place.position = _defaultSymbolPositions[i];
        symbol->SetReelWindowIndex(std::uint32_t(i));
        symbol->SetReelStripStopIndex(0);
        symbol->SetParentReel(this);
        _symbols[i] = symbol;
    }
}

void LegacyReel::ReplaceSymbol(std::int32_t position, Symbol* newSymbol) {
    Engine::Ref<Symbol>& place = _symbols.at(std::size_t(position));
    const std::uint32_t row = place->ReelWindowIndex();
    _owner->SymbolPool().ReleaseSymbol(place);
    newSymbol->Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
    newSymbol->Host().place.position = _defaultSymbolPositions[std::size_t(position)];
    newSymbol->SetParentReel(this);
    newSymbol->Host().SetActive(true);
    newSymbol->SetReelWindowIndex(row);
    place = newSymbol;
}

}  // namespace Slots
