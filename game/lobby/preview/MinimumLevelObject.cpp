/*
 * Compares the player's level with an authored minimum and raises one of two events, with that
 * minimum as the argument. A routine waits for the player state, subscribes to its updates only if
 * the level is still too low, and evaluates once right away. Each update then evaluates again,
 * until the level is reached and the listener is removed.
 */
#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots {

using Engine::Component;

// Raises events that tell content whether the player has reached a level, now or later.
class MinimumLevelObject : public Component {
public:
    void Evaluate() {
        HasReached() ? _minimumLevelReached(_minimumLevel) : _minimumLevelNotReached(_minimumLevel);
    }

    void OnStarted() override {
        // With a minimum of 0 or less nothing is watched, so an event comes only from a direct
        // call of Evaluate.
        if (_minimumLevel > 0) StartRoutine(Watch());
    }

private:
    static const SlotsGSPlayerState* Player() { return SlotsGSPlayerState::CurPlayerState.get(); }
    bool HasReached() const { return Player() && Player()->Level >= _minimumLevel; }

    Engine::Routine Watch() {
        co_await Engine::Until([] { return Player() != nullptr; });
        if (!HasReached())
            SlotsGSPlayerState::GameStateUpdatedDelegate.Add(this, &MinimumLevelObject::OnPlayerUpdated);
        Evaluate();
    }
    void OnPlayerUpdated() {
        if (!Player()) return;
        // Ends the watch, so later updates do not raise the reached event again.
        if (HasReached()) SlotsGSPlayerState::GameStateUpdatedDelegate.RemoveListenersOf(this);
        Evaluate();
    }

    int _minimumLevel = 0;
    Engine::Event<int> _minimumLevelNotReached, _minimumLevelReached;
    AUTHORED(MinimumLevelObject, _minimumLevel, _minimumLevelNotReached, _minimumLevelReached, Evaluate)
};
DESCRIBED(MinimumLevelObject, Component);

}  // namespace Slots
