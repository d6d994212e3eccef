#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

class FlameFeatureSymbolPresentation;

// The prize of one cell of the flame game, in its cube of ice: whole in stage 0, thawed in 1, melted in 2.
// The cube's animator rests in the states "0", "1" and "Hidden".
class FlameGameAwardController : public Engine::Component {
public:
    enum class State {
        Reset,
        Stage0_Idle,
        Stage0_Spin,
        Stage0_Lit,
        Stage0_Thaw,
        Stage1_Idle,
        Stage1_Spin,
        Stage1_Lit,
        Stage1_Thaw,
        Stage2_Idle,
        Stage2_FinalPresentation,
        Stage2_Revealed
    };

    void Initialize();

    // ---- Called in the order of a game; a call that does not fit the current state does nothing ----
    void StartGame(std::uint64_t award, bool isLit);
    void Spin(bool isThaw);
    // `flamePresentation` is the flame that goes out over the cube. It may be null.
    void Thaw(FlameFeatureSymbolPresentation* flamePresentation);
    void FinalPresentation();
    void EndGame() { ChangeState(State::Reset); }

    State CurrentState() const { return _currentState; }
    bool IsAnimating() const;
    bool IsMelted() const;
    bool IsCubeAnimating() const;

    void CheckContent() override;

private:
    void ChangeState(State newState);
    void EnterState(State state);
    Engine::Routine ThawTo(int stage, State next);
    Engine::Routine Reveal();

    Engine::Ref<Engine::Animator> _iceCubePrefab;
    Engine::Ref<Engine::Label> _winValue;
    AUTHORED(FlameGameAwardController, _iceCubePrefab, _winValue)

    Engine::Ref<Engine::Animator> _iceCubeInst;
    Engine::Ref<FlameFeatureSymbolPresentation> _flamePresentation;
    State _currentState = State::Reset;
    bool _isThaw = false;
};

}  // namespace Slots
