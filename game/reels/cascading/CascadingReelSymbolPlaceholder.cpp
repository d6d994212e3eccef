/*
 * Moves the symbol of one cell by running a single routine at a time, which sets parameters of the
 * cell's animator and polls its state. Motions that need a symbol go through Begin, which tells
 * the reel that the cell is busy, and they end by telling it that the cell is done. Falling out
 * and destruction both finish in LetGo, which returns the symbol to the pool. Initialize must run
 * before any motion.
 */
#include "game/reels/cascading/CascadingReelSymbolPlaceholder.h"

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/reels/CascadingReelWindowConfig.h"
#include "game/reels/cascading/CascadingReel.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/cascading/CascadingSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(CascadingReelSymbolPlaceholder, Engine::Component);

void CascadingReelSymbolPlaceholder::Initialize(
    CascadingReelManager& reelManager, CascadingReel& reel,
    std::shared_ptr<CascadingReelSymbolPlaceholderConfig> config) {
    _reelManager = &reelManager;
    _reel = &reel;
    _config = std::move(config);
}

void CascadingReelSymbolPlaceholder::CheckContent() {
    if (!Animator || !Animator->HasState("idle") || !Animator->HasState("fell_out"))
        throw std::runtime_error("its animator needs the states idle and fell_out");
}

// ---- Symbol ----

Symbol* CascadingReelSymbolPlaceholder::Symbol() const { return _symbol; }
std::string CascadingReelSymbolPlaceholder::SymbolName() const {
    return _symbol ? _symbol->ReelStripName() : "";
}

// Replaces the cell's reference without releasing the former symbol, so that one must be detached
// or released first. With parent false the symbol is only recorded and stays where it is in the
// scene.
void CascadingReelSymbolPlaceholder::AttachSymbol(Slots::Symbol* symbol, bool parent) {
    _symbol = symbol;
    if (parent) symbol->Host().SetParent(SymbolPos, Engine::Reparent::KeepLocalPlace);
}

void CascadingReelSymbolPlaceholder::AttachAndTransformSymbol(Slots::Symbol* symbol) {
    AttachSymbol(symbol, true);
    symbol->Host().SetPosition({});
    symbol->Host().SetScale({1, 1});
}

void CascadingReelSymbolPlaceholder::ResetSymbol(Slots::Symbol* symbol) {
    AttachAndTransformSymbol(symbol);
    symbol->Host().SetActive(true);
}

Symbol* CascadingReelSymbolPlaceholder::DetachSymbol() { return std::exchange(_symbol, nullptr); }

// ---- Motions ----

void CascadingReelSymbolPlaceholder::NewSymbol(Slots::Symbol* symbol) {
    AttachAndTransformSymbol(symbol);
    // Hidden during the delay, as it already sits in the cell; SeqFallIn shows it when the fall
    // begins.
    symbol->Host().SetActive(false);
    Begin(SeqFallIn(int(_reel->SymbolHeight()), false));
}

void CascadingReelSymbolPlaceholder::ShiftSymbol(Slots::Symbol* symbol, int offset) {
    AttachAndTransformSymbol(symbol);
    Begin(SeqFallIn(offset, true));
}

// An empty cell only reports its end, so that its reel does not wait for an earlier motion.
void CascadingReelSymbolPlaceholder::DropSymbol() {
    if (_symbol) return Begin(SeqFallOut());
    StopRoutines();
    _reel->OnChildAnimationCompleted(*this);
}

// An empty cell begins nothing and so has no end to report.
void CascadingReelSymbolPlaceholder::DestroySymbol() {
    if (_symbol) Begin(SeqDestroySymbol());
}

// A replaced motion is stopped before it can report its end, so the report of the new motion
// stands for both.
void CascadingReelSymbolPlaceholder::Begin(Engine::Routine motion) {
    StopRoutines();
    _reel->OnChildAnimationBegun(*this);
    StartRoutine(std::move(motion));
}

Engine::Routine CascadingReelSymbolPlaceholder::SeqFallIn(int offset, bool ignorePause) {
    // Forgets a Slam from an earlier motion, which would otherwise cut this one short.
    _slam = false;
    const float speed = _reelManager->FallSpeedMultiplier();
    if (!ignorePause) {
        // The delay shrinks as the speed grows: 0.6 s at speed 2 becomes 0.3 s. Slam ends it early
        // and stays set, so the loop below also speeds up the fall.
        const double end = Engine::Time().game + double(_config->FallInDelay() / speed);
        do co_await Engine::NextFrame();
        while (Engine::Time().game < end && !_slam);
    }
    _symbol->Host().SetActive(true);
    Animator->SetFloat("fall_speed", speed);
    Animator->SetInteger("offset", offset);
    Animator->SetTrigger("fall_in");
    // The state can still be "idle" from before the fall, so the trigger is tested too: while it
    // is set, the animator has not yet taken it up.
    do {
        if (std::exchange(_slam, false))
            Animator->SetFloat("fall_speed", _config->FallInSkipSpeedMultiplier());
        co_await Engine::NextFrame();
    } while (Animator->GetBool("fall_in") || !Animator->CurrentState().IsName("idle"));
    // Undoes the skip speed, which replaces the normal speed rather than multiplying it.
    Animator->SetFloat("fall_speed", speed);
    _reel->OnChildAnimationCompleted(*this);
}

void CascadingReelSymbolPlaceholder::Land() {
    if (!_symbol) return;
    _symbol->InvokeBouncing();
    _reelManager->PlaySymbolFallAudio();
}

Engine::Routine CascadingReelSymbolPlaceholder::SeqFallOut() {
    const float speed = _reelManager->FallSpeedMultiplier();
    co_await Engine::Seconds(_config->FallOutDelay() / speed);
    Animator->SetFloat("fall_speed", speed);
    Animator->SetTrigger("fall_out");
    while (!Animator->CurrentState().IsName("fell_out")) co_await Engine::NextFrame();
    LetGo();
}

Engine::Routine CascadingReelSymbolPlaceholder::SeqDestroySymbol() {
    co_await Engine::Seconds(
        Engine::RandomNumber(_config->MinDestructionDelay(), _config->MaxDestructionDelay()));
    // The symbol is looked up after the delay, since it may have been detached meanwhile. One
    // without this presentation is let go without an animation.
    const Engine::Ref<CascadingSymbolPresentation> shown =
        _symbol ? _symbol->Get<CascadingSymbolPresentation>() : nullptr;
    // The loop below relies on Destroy to clear the completion flag, which is true while nothing
    // plays.
    if (shown) shown->Destroy();
    while (shown && !shown->IsAnimationComplete()) co_await Engine::NextFrame();
    LetGo();
}

// The report comes last, so the cell is already empty when the reel hears of it.
void CascadingReelSymbolPlaceholder::LetGo() {
    _reelManager->ReleaseSymbolInstance(DetachSymbol());
    Animator->Rebind();
    _reel->OnChildAnimationCompleted(*this);
}

}  // namespace Slots
