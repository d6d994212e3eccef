#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class AudioEvent;
namespace SpinModel {
struct FreeSpinBonus;
struct FreeSpinPickBonus;
struct FreeSpinSymbolReplacementChoice;
}  // namespace SpinModel

// One choice in a dialog where free spins are picked. It knows nothing of the bonus: it shows the data that
// it is given, and reports when it is pressed and when its "picked" animation is over.
class FreeSpinPickSelection : public Engine::Component {
public:
    static constexpr const char* DIALOG_SELECTED_TRIGGER = "TriggerSelected";
    static constexpr const char* DIALOG_REVEAL_TRIGGER = "TriggerReveal";
    static constexpr const char* DIALOG_UNSELECTED_TRIGGER = "TriggerUnselected";
    static constexpr const char* DIALOG_SELECTED_EXIT_TRIGGER = "TriggerSelectedExit";

    void Initialize(std::int32_t index);  // called once
    void Init(std::int32_t index);        // closes the choice, and shows the icon with this index
    std::int32_t SelectionIndex() const { return _selectionIndex; }

    void SetData(std::shared_ptr<SpinModel::FreeSpinPickBonus> data, bool showMultiplier);
    void SetData(const SpinModel::FreeSpinBonus& data);
    void SetData(std::shared_ptr<SpinModel::FreeSpinSymbolReplacementChoice> data);
    std::shared_ptr<SpinModel::FreeSpinPickBonus> FreeSpinsPickData;  // the data shown last
    std::shared_ptr<SpinModel::FreeSpinSymbolReplacementChoice> FreeSpinsChoiceData;

    Engine::Event<FreeSpinPickSelection*> beginPicking;
    Engine::Event<> finishedPicking;

    void Reveal();
    void TriggerUnselected();
    void TriggerSelectedExit();
    void PlaySelectionShowAudioEvent();  // called by animation clips

    Engine::Button& Button() const;
    Engine::Animator& Animator() const;
    std::vector<Engine::Ref<Engine::SceneObject>> Icons;
    Engine::Ref<Engine::SceneObject> InformationContainer;  // holds both labels

    void CheckContent() override;

private:
    void OnPressed();
    void AnimationFinished();

    std::int32_t _selectionIndex = 0;

    std::shared_ptr<AudioEvent> _selectionShowAudioEvent;
    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::Label> FreeSpinMultiplierText, FreeSpinAmountText;
    AUTHORED(FreeSpinPickSelection, _selectionShowAudioEvent, _button, _animator, Icons, InformationContainer,
             FreeSpinMultiplierText, FreeSpinAmountText, PlaySelectionShowAudioEvent)
};

}  // namespace Slots
