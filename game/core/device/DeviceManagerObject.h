#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

// Receives the device's messages to the game, for as long as the game runs.
class DeviceManagerObject : public Engine::Component {
public:
    // The platform calls these by their names.
    void OnFocusChanged(const std::string& text);         // "0" if the focus is lost
    void OnHeadphonesConnected(const std::string& text);  // "true" if they are connected
    void OnReceivedMemoryWarning();
    void OnWillRotate(const std::string& text);
    void OnEndRotate(const std::string& text);

    void OnCreated() override;
    void OnFrame() override;  // checks how the device is held

private:
    AUTHORED(DeviceManagerObject, OnFocusChanged, OnHeadphonesConnected, OnReceivedMemoryWarning,
             OnWillRotate, OnEndRotate)
};

}  // namespace Slots
