#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Hears what the device tells the game, for as long as it runs.
class DeviceManagerObject : public Engine::Component {
public:
    // Called by name, from outside of the game.
    void OnFocusChanged(const std::string& text);         // "0": lost
    void OnHeadphonesConnected(const std::string& text);  // "true"
    void OnReceivedMemoryWarning();
    void OnWillRotate(const std::string& text);
    void OnEndRotate(const std::string& text);

    void OnCreated() override;
    void OnFrame() override;  // how the device is held

private:
    AUTHORED(DeviceManagerObject, OnFocusChanged, OnHeadphonesConnected, OnReceivedMemoryWarning,
             OnWillRotate, OnEndRotate)
};

}  // namespace Slots
