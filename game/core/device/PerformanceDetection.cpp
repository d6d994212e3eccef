/*
 * Measures the frame rate, compares the device's model with lists of names, and switches scene
 * objects off by a rating. The rating is the override, or Average without one; the measured rate
 * does not enter it. PerformanceConfigGameObject asks for it once, in OnStarted, so a later
 * override has no effect on its objects.
 */
#include "game/core/device/PerformanceDetection.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/core/device/DeviceManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PerformanceDetection, Component);
DESCRIBED(PerformanceConfigGameObject, Component);

void PerformanceDetection::OnFrame() {
    if (!_canProfile) return;
    const Engine::FrameTime& frame = Engine::Time();
    // Sums the rates of single frames: at scale 1, frames of 0.02 and 0.05 seconds add 50 and 20,
    // and GetFPS gives 35. A frame with delta 0 adds nothing but is counted.
    if (frame.delta > 0) _time += frame.scale / frame.delta;
    ++_frames;
}

std::vector<std::string> PerformanceDetection::AllSlowIOSDevices() {
    return {"iPod1", "iPod2",   "iPod3",   "iPod4",   "iPod5",  "iPad1",
            "iPad2", "iPhone1", "iPhone2", "iPhone3", "iPhone4"};
}

std::vector<std::string> PerformanceDetection::AllAverageIOSDevices() {
    return {"iPad3", "iPad4", "iPhone5"};
}

bool PerformanceDetection::ContainsDeviceName(const std::vector<std::string>& allDeviceNames) {
    constexpr int CHECK_DEVICE_AMOUNT = 20;
    const std::string model = DeviceManager::DeviceModel();
    // The comma keeps "iPhone1" from matching "iPhone10,1".
    for (const std::string& name : allDeviceNames)
        for (int variant = 1; variant <= CHECK_DEVICE_AMOUNT; ++variant)
            if (model == name + "," + std::to_string(variant)) return true;
    return false;
}

void PerformanceConfigGameObject::OnStarted() {
    const DevicePerformance device = PerformanceDetection::Instance()->GetDevicePerformance();
    if (device != DevicePerformance::Fast) Disable(DisableAverageGameObjects);
    if (device == DevicePerformance::Slow) Disable(DisableSlowGameObjects);
}

void PerformanceConfigGameObject::Disable(const Objects& objects) const {
    // An empty entry is logged and the rest are still handled.
    for (const auto& object : objects)
        if (object)
            object->SetActive(false);
        else
            Engine::LogError("Couldn't disable2 GO: " + Host().Name());
}

}  // namespace Slots
