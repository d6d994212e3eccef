#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Engine {
class Picture;
}

namespace Slots {

// A dot of a page indicator. The image on its object shows the dot unlit.
class PageIndicatorController : public Engine::Component {
public:
    bool IsOn() const { return isOn; }
    void SetIsOn(bool on);

private:
    std::shared_ptr<Engine::Picture> OnIndicator;
    AUTHORED(PageIndicatorController, OnIndicator)

    bool isOn = false;
};

}  // namespace Slots
