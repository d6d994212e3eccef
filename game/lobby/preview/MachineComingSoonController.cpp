#include "game/lobby/preview/MachineComingSoonController.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(MachineComingSoonController, Component);

void MachineComingSoonController::OnStarted() {
    AudioManager::Instance()->TriggerOneShot("perk_machine_coming_window_event");
}

void MachineComingSoonController::OnFrame() {
    if (Engine::TheInput().WentDown(Engine::Key::Back)) CloseWindow();
}

void MachineComingSoonController::CloseWindow() {
    AudioManager::Instance()->TriggerOneShot("perk_machine_coming_window_close_event");
    Engine::Destroy(&Host());
}

}  // namespace Slots
