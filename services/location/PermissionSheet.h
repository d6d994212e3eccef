#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace Services {

// The device's question whether the game may know the location. Shown above everything else.
class PermissionSheet : public Engine::Component {
public:
    // If the sheet is already open, only this caller is answered.
    static void Show(std::function<void(bool allows)> answered);
    static bool IsOpen();

    void OnAllowPressed() { Answer(true); }
    void OnDenyPressed() { Answer(false); }

    void OnFrame() override;

private:
    void Answer(bool allows);

    AUTHORED(PermissionSheet, OnAllowPressed, OnDenyPressed)

    std::function<void(bool)> _answered;
};

}  // namespace Services
