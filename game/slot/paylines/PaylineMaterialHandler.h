#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class LineRenderer;
}

namespace Slots {

// Copies the colour of a line to the line's material, for materials that do not take it over by themselves.
class PaylineMaterialHandler : public Engine::Component {
public:
    void SetColorProperty();

    void OnCreated() override;

private:
    std::string _shaderColorPropery = "_Color";
    Engine::Ref<Engine::LineRenderer> _lineRenderer;

    AUTHORED(PaylineMaterialHandler, _shaderColorPropery)
};

}  // namespace Slots
