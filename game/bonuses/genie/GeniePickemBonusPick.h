#pragma once

#include "engine/object/Event.h"
#include "game/bonuses/doors/PickemBoardRecords.h"

namespace Engine {
class Animator;
class Button;
}  // namespace Engine

namespace Slots {

// A tile of the genie's board: beneath it the ladder goes on, or stops.
class GeniePickemBonusPick : public Engine::Component {
public:
    enum class State { None, Disabled, Enabled, Selected, Revealed };
    enum class VisualVariantSelectionType { Random, ByRowIndex, ByGlobalIndex };
    BOOST_DESCRIBE_NESTED_ENUM(VisualVariantSelectionType, Random, ByRowIndex, ByGlobalIndex)

    void Initialize(int index, int indexGlobal);  // in its level, and in all of them
    void Enable(bool enable);                     // an open one stays deaf
    void Select(bool isStop);
    void PlaySelectSound(bool isStop);
    void Reveal(bool isStop);  // one that was not picked
    State CurrentState() const { return _state; }

    Engine::Event<int> beginPicking;

    void OnEnabled() override;

private:
    void Open(State state, bool isStop, const char* trigger);
    void Enter(State state);

    Engine::Ref<Engine::Button> Button;
    Engine::Ref<Engine::Animator> Animator;
    Engine::Ref<Engine::SceneObject> IconRootStop, IconRootCollect;
    VisualVariantSelectionType VisualVariantSelection = VisualVariantSelectionType::Random;
    std::vector<MysteryDoorPickemSelectionVariantDesc> VisualVariants;
    AUTHORED(GeniePickemBonusPick, Button, Animator, IconRootStop, IconRootCollect, VisualVariantSelection,
             VisualVariants)

    int selectionIndex = 0, globalIndex = 0;
    State _state = State::None;
};

}  // namespace Slots
