#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/object/Value.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

enum class DevicePerformance { Slow, Average, Fast };
BOOST_DESCRIBE_ENUM(DevicePerformance, Slow, Average, Fast)

// How fast this device is, so that the game can show less on a slow one.
class PerformanceDetection : public VexelSingleton<PerformanceDetection> {
public:
    DevicePerformance GetDevicePerformance() const {
        return OverrideDevicePerformance.value_or(DevicePerformance::Average);
    }
    std::optional<DevicePerformance> OverrideDevicePerformance;

    // `GetFPS` is the average of all profiled frames; 0 before the first.
    void StartProfiling() { _canProfile = true; }
    void StopProfiling() { _canProfile = false; }
    float GetFPS() const { return _frames < 1 ? 0 : _time / float(_frames); }

    static std::vector<std::string> AllSlowIOSDevices();
    static std::vector<std::string> AllAverageIOSDevices();
    // Whether this device is of one of these models: "iPad2" stands for "iPad2,1" to "iPad2,20".
    static bool ContainsDeviceName(const std::vector<std::string>& allDeviceNames);

    void OnFrame() override;

private:
    bool _canProfile = false;
    float _time = 0;
    int _frames = 0;

    AUTHORED(PerformanceDetection, OverrideDevicePerformance)
};

// Switches off objects that are too much for this device.
class PerformanceConfigGameObject : public Engine::Component {
public:
    void OnStarted() override;

private:
    using Objects = std::vector<Engine::Ref<Engine::SceneObject>>;
    void Disable(const Objects& objects) const;

    Objects DisableAverageGameObjects, DisableSlowGameObjects;  // a slow device disables both lists

    AUTHORED(PerformanceConfigGameObject, DisableAverageGameObjects, DisableSlowGameObjects)
};

}  // namespace Slots
