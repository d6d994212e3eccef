/*
 * Plays the location service of a device, with the permission kept as a file and the position set
 * by the program. Start settles the outcome at once, but CurrentStatus tells it only when game
 * time has reached the due moment.
 */
#include "services/location/LocalLocation.h"

#include <cmath>
#include <fstream>

#include "engine/object/Clock.h"
#include "services/device/DeviceSheet.h"

namespace Services {

LocalLocation& LocalLocation::OnThisDevice() {
    static LocalLocation location;
    return location;
}

void LocalLocation::KeepPermissionIn(const std::filesystem::path& file) {
    // Another file resets everything, even the position and a fault that is still waiting.
    if (file != _permission) *this = {};
    _permission = file;
    _hasPermission = std::filesystem::exists(file);
}

void LocalLocation::RequestPermission(std::function<void(bool)> answered) {
    DeviceSheet::Show("PermissionSheet", [this, answered = std::move(answered)](bool allows) {
        if (allows) Grant();
        answered(allows);
    });
}

void LocalLocation::Grant() {
    _hasPermission = true;
    std::ofstream(_permission) << "android.permission.ACCESS_COARSE_LOCATION\n";
}

void LocalLocation::Start(float) {
    // Taking the fault clears it, so it affects one start only.
    const auto fault = std::exchange(_nextFault, std::nullopt);
    const auto is = [&](Fault::Kind kind) { return fault && fault->kind == kind; };
    _fixDue = Engine::Time().game + (is(Fault::kSilent) ? INFINITY : is(Fault::kLate) ? fault->seconds : 0);
    _fails = is(Fault::kRefuse) || !IsEnabledByUser();
    // Without a failure IsEnabledByUser has found a position, so there is one to read.
    if (!_fails) _lastFix = is(Fault::kBroken) ? Fix{999, 999} : *_position;
}

LocalLocation::Status LocalLocation::CurrentStatus() const {
    if (!_fixDue) return Status::Stopped;
    if (Engine::Time().game < *_fixDue) return Status::Initializing;
    return _fails ? Status::Failed : Status::Running;
}

}  // namespace Services
