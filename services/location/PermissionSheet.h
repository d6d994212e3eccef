#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace Services {

// The device's own question, above everything that the game shows: may the game know where it is?
class PermissionSheet : public Engine::Component {
public:
    static void Show(std::function<void(bool allows)> answered);  // an open one then answers to this caller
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
