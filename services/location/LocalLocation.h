#pragma once

#include <filesystem>
#include <functional>
#include <optional>

#include "services/backend/Fault.h"

namespace Services {

// The device's location service, with the permission that it takes. The position is made up: the real one is
// never read. Main thread only.
class LocalLocation {
public:
    struct Fix {
        float latitude = 0, longitude = 0;
    };
    enum class Status { Stopped, Initializing, Running, Failed };

    static LocalLocation& OnThisDevice();

    LocalLocation() = default;
    explicit LocalLocation(std::filesystem::path permission);  // the file that is there once it is granted

    bool HasPermission() const { return _hasPermission; }
    void RequestPermission(std::function<void(bool isGranted)> answered);  // asks the player
    bool IsEnabledByUser() const { return _hasPermission && _position; }   // for this application

    void Start(float desiredAccuracyInMetres);
    Status CurrentStatus() const;
    Fix LastFix() const { return _lastFix; }
    void Stop() { _fixDue.reset(); }

    // ---- For tests and scripts ----

    void SetPosition(std::optional<Fix> position) { _position = position; }  // none: the service is off
    // Of the next start: it fails, is late, never ends, or finds a place that is not on the earth.
    void SetFault(Fault fault) { _nextFault = fault; }

private:
    void Grant();

    std::filesystem::path _permission;
    bool _hasPermission = false;
    std::optional<Fix> _position = Fix{50.15f, -5.07f};
    std::optional<Fault> _nextFault;

    std::optional<double> _fixDue;  // in game time, while it is started
    bool _fails = false;
    Fix _lastFix;
};

}  // namespace Services
