#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Lets controls be touched. While a scene has one and it is switched off, no control hears of a finger.
class EventSystem : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    static bool BlocksTouches();  // also true while a scene is leaving
};

}  // namespace Engine
