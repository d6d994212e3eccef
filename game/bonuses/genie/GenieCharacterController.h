#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class SortingGroup;
}  // namespace Engine

namespace Slots {

// The genie himself. His object is switched on only while he does something, or waits beside a dialog.
class GenieCharacterController : public Engine::Component {
public:
    // Called for each `CharacterEvent` of the sequence that is played.
    using Callback = std::function<void()>;
    void PlayGenieWilds(Callback onEvent) { Play("Default", "GenieWilde", kInvisible, std::move(onEvent)); }
    void PlayFreeSpinsGenieWilds(Callback onEvent) {
        Play("Default", "SpinBonus", kInvisible, std::move(onEvent));
    }
    void PlayChooserIntro(Callback onEvent) { Play("Overlay", "GenieBonus", kWaiting, std::move(onEvent)); }
    void PlayImmediateBonus();  // he congratulates the player, and stays
    void Hide();
    bool IsPlaying() const { return _sequence.IsRunning(); }

    void CharacterEvent();  // called by his animator
    void ChangeLayer(const std::string& layerName);

    void CheckContent() override;

private:
    static constexpr const char *kInvisible = "Invisible", *kWaiting = "Genie_Idle_1";

    void Play(const char* layerName, const char* trigger, const char* endState, Callback onEvent);
    void Start(const char* trigger, const char* endState);
    Engine::Routine WaitForState(std::string state);

    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::SortingGroup> characterMeshRenderer;
    AUTHORED(GenieCharacterController, animator, characterMeshRenderer, CharacterEvent)

    Callback callback;
    Engine::RoutineHandle _sequence;
};

}  // namespace Slots
