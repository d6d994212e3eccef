/*
 * Runs the ice cube of one cell as a state machine, from idle through two thaws to the reveal of
 * its prize. The public calls test the current state and move it on; EnterState then does the work
 * of the new state, at once or in a routine that plays the animation and changes the state when it
 * is over. The owner can poll IsAnimating() to learn when a thaw or the reveal has ended.
 */
#include "game/bonuses/flames/FlameGameAwardController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/bonuses/flames/FlamePresentations.h"
#include "game/core/text/ShortTexts.h"

namespace Slots {

DESCRIBED(FlameGameAwardController, Engine::Component);

constexpr const char *kCubeStage = "int_MainState", *kCubeAward = "trg_Award";
// IsCubeAnimating() takes the cube to be at rest in these states alone, so a resting state that is
// not listed here would keep the waits below from ending.
constexpr const char* kCubeRests[] = {"0", "1", "Hidden"};

void FlameGameAwardController::Initialize() {
    _iceCubeInst = &Engine::Content::Copy(*_iceCubePrefab, &Host());
    // The state is Reset from the start, so ChangeState would skip the work of entering it.
    EnterState(State::Reset);
}

void FlameGameAwardController::CheckContent() {
    if (!_iceCubePrefab) return;
    const bool canRest = std::ranges::all_of(
        kCubeRests, [this](const char* state) { return _iceCubePrefab->HasState(state); });
    if (!canRest || !_iceCubePrefab->HasParameter(kCubeStage) || !_iceCubePrefab->HasParameter(kCubeAward))
        throw std::runtime_error("its cube needs the states 0, 1 and Hidden, int_MainState and trg_Award");
}

// ---- A game ----

void FlameGameAwardController::StartGame(std::uint64_t award, bool isLit) {
    constexpr std::uint64_t kShortenedFrom = 10'000;
    // The text is set now, but the label stays hidden until the first thaw.
    _winValue->SetText(GameUtils::AbbreviateValue(award, kShortenedFrom));
    _iceCubeInst->Host().SetActive(true);
    _iceCubeInst->SetInteger(kCubeStage, 0);
    _iceCubeInst->Play(kCubeRests[0]);
    ChangeState(isLit ? State::Stage0_Lit : State::Stage0_Idle);
}

void FlameGameAwardController::Spin(bool isThaw) {
    _isThaw = isThaw;
    // A spin state is left again within this call: with isThaw, Stage0_Idle passes through
    // Stage0_Spin to Stage0_Lit, so the second test no longer matches.
    if (_currentState == State::Stage0_Idle) ChangeState(State::Stage0_Spin);
    if (_currentState == State::Stage1_Idle) ChangeState(State::Stage1_Spin);
}

void FlameGameAwardController::Thaw(FlameFeatureSymbolPresentation* flamePresentation) {
    _flamePresentation = flamePresentation;
    if (_currentState == State::Stage0_Lit) ChangeState(State::Stage0_Thaw);
    if (_currentState == State::Stage1_Lit) ChangeState(State::Stage1_Thaw);
}

void FlameGameAwardController::FinalPresentation() {
    if (_currentState == State::Stage2_Idle) ChangeState(State::Stage2_FinalPresentation);
}

// ---- The states ----

void FlameGameAwardController::ChangeState(State newState) {
    // The new state is stored before it is entered, so EnterState may call ChangeState again, as
    // the spin states do.
    if (std::exchange(_currentState, newState) != newState) EnterState(newState);
}

void FlameGameAwardController::EnterState(State state) {
    switch (state) {
        case State::Reset:
            _iceCubeInst->Host().SetActive(false);
            _winValue->Host().SetActive(false);
            break;
        case State::Stage0_Spin: ChangeState(_isThaw ? State::Stage0_Lit : State::Stage0_Idle); break;
        case State::Stage1_Spin: ChangeState(_isThaw ? State::Stage1_Lit : State::Stage1_Idle); break;
        case State::Stage0_Thaw: StartRoutine(ThawTo(1, State::Stage1_Idle)); break;
        case State::Stage1_Thaw: StartRoutine(ThawTo(2, State::Stage2_Idle)); break;
        case State::Stage2_FinalPresentation: StartRoutine(Reveal()); break;
        default: break;
    }
}

Engine::Routine FlameGameAwardController::ThawTo(int stage, State next) {
    if (_flamePresentation) _flamePresentation->Hide();
    _iceCubeInst->SetInteger(kCubeStage, stage);
    _winValue->Host().SetActive(true);
    // At least one frame passes before the first test, so that the animator can react to the new
    // stage.
    do co_await Engine::NextFrame();
    while (IsCubeAnimating() || (_flamePresentation && _flamePresentation->IsAnimating()));
    ChangeState(next);
}

Engine::Routine FlameGameAwardController::Reveal() {
    _iceCubeInst->SetTrigger(kCubeAward);
    do co_await Engine::NextFrame();
    while (IsCubeAnimating());
    ChangeState(State::Stage2_Revealed);
}

// ---- Questions ----

bool FlameGameAwardController::IsAnimating() const {
    return _currentState == State::Stage0_Thaw || _currentState == State::Stage1_Thaw ||
           _currentState == State::Stage2_FinalPresentation;
}

bool FlameGameAwardController::IsMelted() const {
    // This relies on the order of the enum. A cell counts as melted as soon as its second thaw
    // begins, but no longer once it is in Stage2_Revealed.
    return _currentState >= State::Stage1_Thaw && _currentState <= State::Stage2_FinalPresentation;
}

bool FlameGameAwardController::IsCubeAnimating() const {
    return _iceCubeInst->IsInTransition() || std::ranges::count(kCubeRests, _iceCubeInst->StateName()) == 0;
}

}  // namespace Slots
