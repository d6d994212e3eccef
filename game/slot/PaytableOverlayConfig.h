#pragma once

#include <memory>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Engine {
class Picture;
class SceneObject;
}  // namespace Engine

namespace Slots {

class PaytableOverlay;

// The pages that explain what a machine pays, and the panel that shows them. The class is registered for
// content in game/wins/paytable/PaytableOverlayConfig.cpp, beside that panel.
class PaytableOverlayConfig : public BaseMachineConfig {
public:
    const Engine::Ref<Slots::PaytableOverlay>& PaytableOverlay() const { return _paytableOverlayObject; }
    const std::vector<Engine::Ref<Engine::SceneObject>>& PaytablePages() const { return _paytablePages; }
    const std::shared_ptr<Engine::Picture>& MachineTitle() const { return _machineTitle; }
    void SetMachineTitle(std::shared_ptr<Engine::Picture> title) { _machineTitle = std::move(title); }
    const std::shared_ptr<Engine::Picture>& MachineBackground() const { return _machineBackground; }
    Engine::Ref<Engine::SceneObject> MachineBackgroundObject() const { return _machinebackgroundObject; }

private:
    Engine::Ref<Slots::PaytableOverlay> _paytableOverlayObject;
    std::vector<Engine::Ref<Engine::SceneObject>> _paytablePages;
    std::shared_ptr<Engine::Picture> _machineTitle, _machineBackground;
    Engine::OptionalRef<Engine::SceneObject> _machinebackgroundObject;

    AUTHORED(PaytableOverlayConfig, _paytableOverlayObject, _paytablePages, _machineTitle, _machineBackground,
             _machinebackgroundObject)
};

}  // namespace Slots
