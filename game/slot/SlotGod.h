#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/reels/MachineConfigMessage.h"

namespace Slots {

class SlotGame;
struct DebugConfig;

// Makes the machines of a machine's scene, and knows the one that is played.
class SlotGod : public Engine::Component {
public:
    static SlotGod* Instance() { return nullptr; }  // none outside of a machine's scene
    static bool HasInitialized() { return Instance(); }
    static inline Engine::Event<> SlotMachineExitedCallback;

    SlotGame* CurrentSlotGame() const { return nullptr; }

    const std::shared_ptr<Slots::MachineConfigMessage>& MachineConfigMessage() const {
        return _machineConfigMessage;
    }
    void SetMachineConfigMessage(std::shared_ptr<Slots::MachineConfigMessage> message) {
        _machineConfigMessage = std::move(message);
    }

    // None unless a developer has set it.
    const std::shared_ptr<Slots::DebugConfig>& DebugConfig() const { return _debugConfig; }

    void Reset() {}  // the player's information no longer follows the spins

private:
    std::shared_ptr<Slots::MachineConfigMessage> _machineConfigMessage;
    std::shared_ptr<Slots::DebugConfig> _debugConfig;
};

}  // namespace Slots
