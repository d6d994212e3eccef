/*
 * Drives a column of wilds, borrowed from the slot game's symbol pool, through appearing, shifting
 * and leaving. Each of these routines raises the animating flag, refills the column through
 * `SetupSymbols`, starts the column's animator and then checks once per frame until the movement
 * is over. `Initialize` has to come first, because the pool is reached through the slot game. The
 * borrowed symbols go back to the pool when the column is refilled or has moved out, unless
 * `TakeSymbols` hands them to the caller before.
 */
#include "game/features/walking_wilds/WalkingWildsFeatureReelController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(WalkingWildsPaylineSymbolPresentation, PaylineSymbolPresentation);
DESCRIBED(WalkingWildsFeatureReelController, Component);

// ---- One wild ----

bool WalkingWildsPaylineSymbolPresentation::IsAnimating() const {
    if (!_animator) return false;
    const Engine::StateInfo state = _animator->CurrentState();
    // A transition counts as well, so the wild is still busy while the current state is none of
    // these three.
    return _animator->IsInTransition() || state.IsName("IN") || state.IsName("Move") || state.IsName("OUT");
}

void WalkingWildsPaylineSymbolPresentation::HandleReset() {
    EnableRenderers(true);
    PaylineSymbolPresentation::HandleReset();
}

// ---- The column ----

void WalkingWildsFeatureReelController::Initialize(SlotGame& slotGame) { _slotGame = &slotGame; }

void WalkingWildsFeatureReelController::CheckContent() {
    for (const std::string state : {"Move", "Moved", "OUT_Static", "OUT"})
        if (!Animator || !Animator->HasState(state))
            throw std::runtime_error("its animator needs the state " + state);
}

Engine::Routine WalkingWildsFeatureReelController::SeqCreate() {
    _isAnimating = true;
    SetupSymbols(&Wild::Show);
    Animator->Play("Moved");
    // Only the wilds are waited for, since "Moved" shows the column at once. The first check comes
    // after a frame has ended, not in the frame in which the animations were requested.
    do co_await Engine::EndOfFrame();
    while (IsAnySymbolAnimating());
    _isAnimating = false;
}

Engine::Routine WalkingWildsFeatureReelController::SeqShift() {
    _isAnimating = true;
    SetupSymbols(&Wild::Move);
    co_await SeqPlayAndWait("Move");
    _isAnimating = false;
}

// No caller waits for this routine, so a second column may start to leave before this one has gone.
Engine::Routine WalkingWildsFeatureReelController::SeqMoveOut() {
    _isAnimating = true;
    SetupSymbols(&Wild::Hide);
    co_await SeqPlayAndWait("OUT");
    // The list is emptied before the symbols are released, so the next `SetupSymbols` cannot
    // release them a second time.
    for (Symbol* symbol : std::exchange(_listSymbols, {})) _slotGame->SymbolPool().ReleaseSymbol(symbol);
    _isAnimating = false;
}

void WalkingWildsFeatureReelController::SetupSymbols(void (Wild::*animate)()) {
    SymbolPool& pool = _slotGame->SymbolPool();
    for (Symbol* symbol : std::exchange(_listSymbols, {})) pool.ReleaseSymbol(symbol);
    for (const auto& placeholder : SymbolPlaceholders) {
        Symbol* symbol = _listSymbols.emplace_back(pool.GetSymbol("WILD"));
        symbol->Host().SetParent(placeholder, Engine::Reparent::KeepLocalPlace);
        symbol->Host().SetPosition({});
        symbol->Host().SetActive(true);
        // A symbol without this presentation still fills its row, but `IsAnySymbolAnimating` never
        // waits for it.
        if (Wild* wild = symbol->Get<Wild>()) (wild->*animate)();
    }
}

Engine::Routine WalkingWildsFeatureReelController::SeqPlayAndWait(const char* state) {
    Animator->Play(state);
    do co_await Engine::EndOfFrame();
    while (Animator->CurrentState().IsName(state) || IsAnySymbolAnimating());
}

bool WalkingWildsFeatureReelController::IsAnySymbolAnimating() const {
    return std::ranges::any_of(_listSymbols, [](const Symbol* symbol) {
        const Wild* wild = symbol->Get<Wild>();
        return wild && wild->IsAnimating();
    });
}

std::vector<Symbol*> WalkingWildsFeatureReelController::TakeSymbols() {
    Animator->Play("OUT_Static");
    // Emptying the list ends this column's claim: a later refill or move out no longer releases
    // the symbols that the caller now owns.
    const auto taken = std::exchange(_listSymbols, {});
    return {taken.begin(), taken.end()};
}

}  // namespace Slots
