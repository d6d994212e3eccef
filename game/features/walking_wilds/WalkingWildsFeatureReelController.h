#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

class SlotGame;

// The presentation of a wild that walks: it appears ("IN"), moves ("Move") and leaves ("OUT").
class WalkingWildsPaylineSymbolPresentation : public PaylineSymbolPresentation {
public:
    void Show() { PaylineSymbolPresentation::Show("IN", 1); }
    void Move() { PaylineSymbolPresentation::Show("Move", 1); }
    void Hide() { PaylineSymbolPresentation::Show("OUT", 1); }
    bool IsAnimating() const;

    void HandleReset() override;
};

// Shows a column of wilds above one reel, until the reel has stopped and takes them over. Its animator moves
// the column in from the right ("Move") or shows it at once ("Moved"), and makes it leave ("OUT") or fade
// away ("OUT_Static").
class WalkingWildsFeatureReelController : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame);

    Engine::RoutineHandle Create() { return StartRoutine(SeqCreate()); }
    Engine::RoutineHandle Shift() { return StartRoutine(SeqShift()); }
    Engine::RoutineHandle MoveOut() { return StartRoutine(SeqMoveOut()); }
    bool IsAnimating() const { return _isAnimating; }

    std::vector<Symbol*> TakeSymbols();  // from top to bottom; the caller owns them afterwards

    void CheckContent() override;

private:
    using Wild = WalkingWildsPaylineSymbolPresentation;

    Engine::Routine SeqCreate();
    Engine::Routine SeqShift();
    Engine::Routine SeqMoveOut();
    void SetupSymbols(void (Wild::*animate)());
    Engine::Routine SeqPlayAndWait(const char* state);
    bool IsAnySymbolAnimating() const;

    Engine::Ref<Engine::Animator> Animator;
    std::vector<Engine::Ref<Engine::SceneObject>> SymbolPlaceholders;  // one for each row, from top to bottom
    AUTHORED(WalkingWildsFeatureReelController, Animator, SymbolPlaceholders)

    bool _isAnimating = false;
    Engine::Ref<SlotGame> _slotGame;
    std::vector<Engine::Ref<Symbol>> _listSymbols;
};

}  // namespace Slots
