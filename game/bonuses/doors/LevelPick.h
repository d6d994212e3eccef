#pragma once

#include "engine/object/Event.h"
#include "game/bonuses/doors/PickemBoardRecords.h"

namespace Engine {
class Animator;
class Button;
}  // namespace Engine

namespace Slots {

// The base of the closed picks on a board with several levels. Whenever its object is switched on, a pick
// starts disabled and takes one of its looks.
class LevelPick : public Engine::Component {
public:
    enum class State { None, Disabled, Enabled, Selected, Revealed };
    enum class VisualVariantSelectionType { Random, ByRowIndex, ByGlobalIndex };
    BOOST_DESCRIBE_NESTED_ENUM(VisualVariantSelectionType, Random, ByRowIndex, ByGlobalIndex)

    void Initialize(int index, int indexGlobal);  // the index within its level, and on the whole board
    void Enable(bool enable);                     // does nothing to a pick that is already open
    State CurrentState() const { return _state; }

    Engine::Event<int> beginPicking;

    void OnEnabled() override;

protected:
    virtual void Enter(State state);
    static void PlaySound(const char* suffix);

    Engine::Ref<Engine::Button> Button;
    Engine::Ref<Engine::Animator> Animator;
    Engine::Ref<Engine::SceneObject> IconRootStop, IconRootCollect;

private:
    VisualVariantSelectionType VisualVariantSelection = VisualVariantSelectionType::Random;
    std::vector<MysteryDoorPickemSelectionVariantDesc> VisualVariants;
    AUTHORED(LevelPick, Button, Animator, IconRootStop, IconRootCollect, VisualVariantSelection,
             VisualVariants)

    int selectionIndex = 0, globalIndex = 0;
    State _state = State::None;
};

}  // namespace Slots
