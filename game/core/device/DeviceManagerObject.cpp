/*
 * Passes what the platform reports about the device on to DeviceManager, whose static members hold
 * the result. OnCreated subscribes to the application's focus and memory signals, OnFrame polls
 * the orientation, and the other operations forward a text or decode it first.
 */
#include "game/core/device/DeviceManagerObject.h"

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/object/Described.h"
#include "game/core/device/DeviceManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DeviceManagerObject, Component);

void DeviceManagerObject::OnCreated() {
    // The bool becomes a text only to share OnFocusChanged with the callers that send texts.
    Engine::TheApplication().FocusChanged.Add(this,
                                              [this](bool focused) { OnFocusChanged(focused ? "1" : "0"); });
    Engine::TheApplication().MemoryIsLow.Add(this, &DeviceManagerObject::OnReceivedMemoryWarning);
}

void DeviceManagerObject::OnFrame() {
    using enum Engine::DeviceOrientation;
    const auto orientation = Engine::TheDevice().Orientation();
    // Any orientation outside these four matches neither test, so the last known value stays.
    if (orientation == kPortrait || orientation == kPortraitUpsideDown) DeviceManager::mIsPortrait = true;
    if (orientation == kLandscapeLeft || orientation == kLandscapeRight) DeviceManager::mIsPortrait = false;
}

void DeviceManagerObject::OnFocusChanged(const std::string& text) {
    DeviceManager::OnFocusChanged(text != "0");
}
void DeviceManagerObject::OnHeadphonesConnected(const std::string& text) {
    // Only the exact text "true" counts; "1" would mean not connected.
    DeviceManager::OnHeadphonesConnected(text == "true");
}
void DeviceManagerObject::OnReceivedMemoryWarning() { DeviceManager::MemoryWarningReceived = true; }
void DeviceManagerObject::OnWillRotate(const std::string& text) { DeviceManager::OnWillRotate(text); }
void DeviceManagerObject::OnEndRotate(const std::string& text) { DeviceManager::OnEndRotate(text); }

}  // namespace Slots
