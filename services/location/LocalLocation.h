#pragma once

#include <filesystem>
#include <functional>
#include <optional>

#include "services/backend/Fault.h"

namespace Services {

// The location service of the device, with its permission. The position is made up; the real one is never
// read. For the main thread only.
class LocalLocation {
public:
    struct Fix {
        float latitude = 0, longitude = 0;
    };
    enum class Status { Stopped, Initializing, Running, Failed };

    static LocalLocation& OnThisDevice();

    // This file exists once the permission is granted. With another file it is another device; on the same
    // one the position stays.
    void KeepPermissionIn(const std::filesystem::path& file);

    bool HasPermission() const { return _hasPermission; }
    void RequestPermission(std::function<void(bool isGranted)> answered);  // asks the player
    bool IsEnabledByUser() const { return _hasPermission && _position; }   // for this application

    void Start(float desiredAccuracyInMetres);
    Status CurrentStatus() const;
    Fix LastFix() const { return _lastFix; }
    void Stop() { _fixDue.reset(); }

    // ---- For tests and scripts ----

    // No value switches the service off.
    void SetPosition(std::optional<Fix> position) { _position = position; }
    // What goes wrong with the next start: it fails, is late, never ends, or finds an impossible place.
    void SetFault(Fault fault) { _nextFault = fault; }

private:
    void Grant();

    std::filesystem::path _permission;
    bool _hasPermission = false;
    std::optional<Fix> _position = Fix{50.15f, -5.07f};
    std::optional<Fault> _nextFault;

    std::optional<double> _fixDue;  // in game time; set while the service is starting
    bool _fails = false;
    Fix _lastFix;
};

}  // namespace Services
