/*
 * Leads one reel through the phases of a spin or a nudge, and exchanges its symbols as rows pass.
 * `SpinStart` begins the hitch; after that, the finish event of each motion starts the next phase,
 * until the bounce ends in `Idle`. `OnFrame` drives spins and nudges, `OnLateFrame` the lift of
 * the hitch and the bounce. The position on the strip decides which symbol the generator makes
 * next, and `Splice` moves it to the result. `_symbols` and `_defaultSymbolPositions` share their
 * index. `Initialize` has to run before a spin, as it stores the motions and the generator.
 */
#include "game/reels/ScrollingReel.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/reels/BufferGenerators.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/IReelManager.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/LinearReelNudgeMotion.h"
#include "game/reels/LinearReelSpinMotion.h"
#include "game/reels/NudgeState.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/TarvoReelMotions.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ScrollingReel, Component);

ScrollingReel::ScrollingReel() = default;
ScrollingReel::~ScrollingReel() = default;

void ScrollingReel::Initialize(IReelManagerOwner& owner, std::uint32_t index,
                               std::vector<std::string> reelStrip,
                               std::shared_ptr<ReelLayoutConfig> layoutConfig,
                               const ReelWindowConfig& reelWindowConfig) {
    const auto& nudges = reelWindowConfig.NudgeConfigs();
    // Built before the call below, whose arguments move `layoutConfig` away. The order in which
    // arguments are evaluated is not fixed.
    auto generator = BuildReelBufferGenerator(owner, reelWindowConfig, *layoutConfig, *this, index);
    // A reel without an entry in the list of nudges gets no nudge motion, which `NudgeStart`
    // checks for.
    Initialize(
        owner, index, std::move(reelStrip), std::move(layoutConfig),
        std::make_unique<LinearReelSpinMotion>(owner, *this), std::move(generator),
        std::make_unique<TarvoReelBounceMotion>(), std::make_unique<TarvoReelHitchMotion>(),
        index < nudges.size() ? std::make_unique<LinearReelNudgeMotion>(*this, nudges[index]) : nullptr);
}

void ScrollingReel::Initialize(
    IReelManagerOwner& owner, std::uint32_t index, std::vector<std::string> reelStrip,
    std::shared_ptr<ReelLayoutConfig> layoutConfig, std::unique_ptr<IReelSpinMotion> spinMotion,
    std::shared_ptr<IReelBufferGenerator> bufferGenerator, std::unique_ptr<IReelBounceMotion> bounceMotion,
    std::unique_ptr<IReelHitchMotion> hitchMotion, std::unique_ptr<IReelNudgeMotion> nudgeMotion) {
    _owner = &owner;
    _index = index;
    owner.ReelManager()->AddReel(this);
    _layoutConfig = std::move(layoutConfig);
    // The generator has to be there before the strip, because `SetReelStrip` passes the strip on
    // to it.
    SetBufferGenerator(std::move(bufferGenerator));
    SetReelStrip(std::move(reelStrip));

    if (!_animator) _animator = &Host().Add<Engine::Animator>();
    _spinMotion = std::move(spinMotion);
    _spinMotion->MotionFinished.Add(this, &ScrollingReel::SpinFinished);
    _spinMotion->SetReelsToIgnoreMinSpinTime(false);
    _bounceMotion = std::move(bounceMotion);
    _bounceMotion->BounceMotionFinished.Add(this, &ScrollingReel::BounceFinished);
    _hitchMotion = std::move(hitchMotion);
    _hitchMotion->HitchMotionFinished.Add(this, &ScrollingReel::HitchFinished);
    _nudgeMotion = std::move(nudgeMotion);
    if (_nudgeMotion) _nudgeMotion->MotionFinished.Add(this, &ScrollingReel::NudgeMotionFinished);

    // Needs the layout, the generator and the strip from above.
    Fill(true);
    _currentMotionPhase = ReelStates::Idle;
    _spinDirection = SpinDirection::Down;
}

Engine::Ref<IReelSpinMotion> ScrollingReel::SpinMotion() const { return _spinMotion.get(); }
std::uint32_t ScrollingReel::SymbolHeight() const { return _layoutConfig->VisibleSymbols(); }
std::uint32_t ScrollingReel::SymbolBuffer() const { return _layoutConfig->BufferSize(); }

// ---- A spin: hitch, scroll, bounce ----

void ScrollingReel::SpinStart() {
    if (_isLocked) return;
    // Zero means that no time has been set for this spin. `ResetReel` returns to it, and a time
    // from `SetCurrentSpinTime` is kept.
    if (_currentSpinTime == 0) _currentSpinTime = _owner->ReelConfig()->SpinTime();
    _addedSpinTime = 0;
    _symbolsAddedDuringSplice = 0;
    // Set before the motion starts, because `HitchFinished` moves the phase on to `Spinning`,
    // which must not be overwritten afterwards.
    _currentMotionPhase = ReelStates::Hitching;
    for (Symbol* symbol : VisibleSymbols()) symbol->InvokeHitching();
    _hitchMotion->ApplyHitch(*this);
    ReelHitching(this);
}

void ScrollingReel::HitchFinished() {
    StandInPlace();
    _currentMotionPhase = ReelStates::Spinning;
    ReelSpinStarted(this);
    OnFrame();  // scrolls in this frame already, so that the reel doesn't halt
}

void ScrollingReel::OnFrame() {
    if (_currentMotionPhase == ReelStates::Nudging) return _nudgeMotion->ApplyMotion();
    if (_currentMotionPhase != ReelStates::Spinning) return;
    // `SpinStop` only leaves a request. It waits here until the result is known and the motion may
    // finish, so an early stop is not lost.
    if (_stopRequested && CanStopSpinning()) _spinMotion->RequestFastStop();
    _spinMotion->ApplyMotion();
}

void ScrollingReel::SpinFinished() {
    // This phase lasts only while `ReelPostSpin` runs.
    _currentMotionPhase = ReelStates::PostSpin;
    ReelPostSpin(this);
    _currentMotionPhase = ReelStates::Bouncing;
    for (Symbol* symbol : VisibleSymbols()) symbol->InvokeBouncing();
    _bounceMotion->ApplyBounce(*this);
    ReelBouncing(this);
}

// The hitch and the bounce are animations of the reel's object, which write `_lift`.
void ScrollingReel::OnLateFrame() {
    const bool isAnimated =
        _currentMotionPhase == ReelStates::Hitching || _currentMotionPhase == ReelStates::Bouncing;
    if (!isAnimated) return;
    // Starts from the rest position in each frame, so that the offsets don't add up. The lift is
    // in rows: 0.5 with a symbol height of 2 and a scale of 1.5 raises the reel by 1.5.
    Engine::Vector place = RestPosition();
    place.y += _lift * _layoutConfig->SymbolHeight() * _layoutConfig->Scale().y;
    Host().place.position = place;
}

// Also clears the lift, so that the next animated phase doesn't start with what the last one left.
void ScrollingReel::StandInPlace() {
    _lift = 0;
    Host().place.position = RestPosition();
}

void ScrollingReel::BounceFinished() {
    for (Symbol* symbol : VisibleSymbols()) symbol->InvokeLanding();
    StandInPlace();
    // `Reset` lasts only while `ReelStopped` runs. A phase that is set during that call is
    // replaced by `Idle`.
    _currentMotionPhase = ReelStates::Reset;
    ReelStopped(this);
    _currentMotionPhase = ReelStates::Idle;
}

// Makes the reel ready for another spin. The last stop index is kept, and so are the symbols and
// the position on the strip.
void ScrollingReel::ResetReel() {
    _currentSpinTime = _addedSpinTime = 0;
    _spinMotion->ResetMotion();
    _hasSpliced = _stopRequested = false;
    _bufferGenerator->CleanUp();
}

void ScrollingReel::ResetMotionModules() {
    _bounceMotion->ResetMotion(*this);
    _hitchMotion->ResetMotion(*this);
}

// ---- Stopping ----

void ScrollingReel::AllowedToFinish(std::int32_t reelResultIndex, float staggerTime, float additionalTime) {
    if (_isLocked) return;
    // `additionalTime` is a lower limit, not an addition. With a configured time of 2, an
    // additional time of 3, a stagger of 0.5 and 1 already added, the reel spins for 4.5.
    const float spinTime = std::max(additionalTime, _owner->ReelConfig()->SpinTime());
    _currentSpinTime = spinTime + staggerTime + _addedSpinTime;
    _upcomingReelStopIndex = reelResultIndex;
    _spinMotion->SetAllowedToFinish(true);
}

void ScrollingReel::IncrementSpinTime(float timeAddition) {
    // Only the largest addition counts, not the sum. Calls with 1, 3 and 2 add 1, then 2, then
    // nothing, which makes 3 in total.
    if (timeAddition <= _addedSpinTime) return;
    _currentSpinTime += timeAddition - _addedSpinTime;
    _addedSpinTime = timeAddition;
}

bool ScrollingReel::CanStopSpinning() const {
    // The stop index alone is not enough, since it still holds the previous result when a new spin
    // begins. The permission of the spin motion tells them apart.
    return _upcomingReelStopIndex && _currentMotionPhase == ReelStates::Spinning &&
           _spinMotion->AllowedToFinish();
}

// ---- Rows enter and leave ----

void ScrollingReel::TakeInRow() {
    // One row leaves for each one that enters, so the number of symbols stays the same.
    _owner->SymbolPool().ReleaseSymbol(_symbols.back());
    _symbols.pop_back();

    const bool goesUp = _spinDirection == SpinDirection::Up;
    // Runs before the new symbol is inserted, so that only the remaining symbols are renumbered.
    for (const auto& symbol : _symbols) {
        symbol->SetReelWindowIndex(symbol->ReelWindowIndex() + (goesUp ? -1 : 1));
        if (!goesUp) symbol->InvokeOnIncrementSymbolsReelWindowIndex();
    }
    // The position moves before the symbol is made. It therefore names the row that entered last,
    // and whoever sets it has to choose the entry one step before the first one wanted.
    if (goesUp)
        _reelStripLocation.MoveIndexForward();
    else
        _reelStripLocation.MoveIndexBackwards();

    Symbol* entered = _bufferGenerator->GenerateBuffer();
    _symbols.emplace(_symbols.begin(), entered);
    entered->InvokedSymbolPlacedInReel();
}

// Moves the position on the strip, so that the symbols from here on are those of the result. The symbol of
// the stop itself is the last one that becomes visible.
void ScrollingReel::Splice() {
    // Runs first, while `HasSpliced` is still false and the position is the old one.
    ReelHasSpliced(this);
    // Needs a stop from `AllowedToFinish`; the optional is read without a check.
    std::int64_t index = *_upcomingReelStopIndex;
    if (_spinDirection == SpinDirection::Up) {
        // `TakeInRow` steps forward first, so the stop itself is the next symbol.
        index -= 1;
    } else {
        // One past the lowest visible row. With stop 5 and 3 rows this is 8, and the next rows
        // take 7, 6 and 5.
        index += SymbolHeight();
        if (_bufferGenerator->MakesLargeSymbols() || _layoutConfig->SpliceForLargeSymbols()) {
            // The rows of the run enter before the result. If the run is 2 in the example above,
            // the index becomes 10, and 9 and 8 come in ahead of 7. The index moves in either
            // case, but the rows are only counted in `_symbolsAddedDuringSplice` if large symbols
            // may land partially.
            const std::int32_t run = RowsOfRunAt(index);
            if (_layoutConfig->CanLargeSymbolsPartiallyLand()) _symbolsAddedDuringSplice += run;
            index += run;
        }
    }
    // Wraps around the strip: stop 29 with 3 rows on a strip of 30 gives 32, which becomes 2.
    _reelStripLocation.SetIndex(index);
    _hasSpliced = true;
}

// A run of equal symbols just below the result becomes a large symbol, which must not be cut. A run that is
// as high as the window needs no additional rows.
std::int32_t ScrollingReel::RowsOfRunAt(std::int64_t spliceIndex) const {
    Slots::ReelStripLocation location(spliceIndex, std::uint32_t(_reelStrip.size()));
    const std::string& name = _reelStrip[location.CurrentIndex()];
    const auto& large = _layoutConfig->GaurenteedLargeSymbolNames();
    // An empty list means that every name can form a large symbol.
    if (!large.empty() && std::ranges::find(large, name) == large.end()) return 0;

    const auto rows = std::int32_t(SymbolHeight());
    // Counts from the splice index downwards, across the end of the strip if necessary. The limit
    // also ends the loop on a strip of equal symbols. With 3 rows, A A B gives 2, and A A A
    // reaches the limit and gives 0.
    std::int32_t run = 1;
    while (run < rows && _reelStrip[location.MoveIndexForward()] == name) ++run;
    return run < rows ? run : 0;
}

// ---- After a spin ----

void ScrollingReel::NudgeStart(const NudgeState& nudgeState) {
    // Without a motion of its own, the reel leaves the nudge to the base class.
    if (!_nudgeMotion) return IReel::NudgeStart(nudgeState);
    _currentMotionPhase = ReelStates::Nudging;
    _nudgeMotion->StartMotion(nudgeState);
}

void ScrollingReel::NudgeMotionFinished() {
    _nudgeMotion->ResetMotion();
    // Set before the event, with nothing after it, so a nudge that is started from `NudgeFinished`
    // keeps its phase.
    _currentMotionPhase = ReelStates::Reset;
    NudgeFinished(this);
}

// ---- Strip ----

void ScrollingReel::SetReelStrip(std::vector<std::string> reelStrip) {
    _reelStrip = std::move(reelStrip);
    _bufferGenerator->ReelStripChanged(_reelStrip);
}

void ScrollingReel::SetBufferGenerator(std::shared_ptr<IReelBufferGenerator> generator) {
    _bufferGenerator = std::move(generator);
    // A new generator has not seen the strip yet, so it is told about the current one.
    _bufferGenerator->ReelStripChanged(_reelStrip);
}

void ScrollingReel::ResetReelStripLocation(std::uint32_t reelStripLength) {
    _reelStripLocation = {0, reelStripLength};
}

void ScrollingReel::ApplyReelStripWithReset(std::vector<std::string> reelStripData, bool isRandomLocation) {
    SetReelStrip(std::move(reelStripData));
    Fill(isRandomLocation);
}

// ---- Symbols ----

void ScrollingReel::Fill(bool isRandomLocation) {
    const auto length = std::uint32_t(_reelStrip.size());
    // Set before the window is built, since the first symbols are made from this position on.
    _reelStripLocation =
        isRandomLocation ? ReelStripLocation::AtRandom(length) : ReelStripLocation::AtEnd(length);
    // `BuildInitialWindow` adds to `_symbols`, so the old ones have to leave first.
    ReleaseSymbols();
    BuildInitialWindow();
}

std::vector<Symbol*> ScrollingReel::VisibleSymbols() const {
    std::vector<Symbol*> visible;
    for (const auto& symbol : _symbols)
        if (symbol->IsVisible()) visible.push_back(symbol);
    return visible;
}

void ScrollingReel::EnableReelSymbols(bool argEnabled) {
    for (const auto& symbol : _symbols)
        if (const auto presentation = symbol->SymbolPresentation()) presentation->EnableRenderers(argEnabled);
}

void ScrollingReel::ReleaseCachedSymols() {
    // The list is emptied before the first symbol goes back to the pool, so it holds none that are
    // already released.
    for (Symbol* symbol : std::exchange(_symbolsToRelease, {})) _owner->SymbolPool().ReleaseSymbol(symbol);
}

void ScrollingReel::ReleaseSymbols() {
    for (Symbol* symbol : std::exchange(_symbols, {})) _owner->SymbolPool().ReleaseSymbol(symbol);
}

void ScrollingReel::SetReelWindow(const std::vector<std::string>& reelWindow,
                                  std::uint32_t argReelstripLocation) {
    // Checked before anything changes, so a window that is too short leaves the reel as it was.
    // The names cover the waiting rows too, and surplus ones are ignored.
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

void ScrollingReel::ReplaceSymbol(std::int32_t position, Symbol* newSymbol) {
    // An index into `_symbols`, counted from the first waiting row. `at` throws if it is out of
    // range, also for negative values, which become huge in the conversion.
    Engine::Ref<Symbol>& place = _symbols.at(std::size_t(position));
    // Read before the old symbol goes back to the pool, which owns it from then on.
    const std::uint32_t row = place->ReelWindowIndex();
    _owner->SymbolPool().ReleaseSymbol(place);
    // The new symbol doesn't come from the generator, so its parent, place, row and activity are
    // all set here. The local place is assigned after the change of parent, because it is relative
    // to the reel.
    newSymbol->Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
    newSymbol->Host().place.position = _defaultSymbolPositions[std::size_t(position)];
    newSymbol->SetParentReel(this);
    newSymbol->Host().SetActive(true);
    newSymbol->SetReelWindowIndex(row);
    place = newSymbol;
}

}  // namespace Slots
