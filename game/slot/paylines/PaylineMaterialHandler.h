#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class LineRenderer;
}

namespace Slots {

// Gives the material of a line the colour of the line, for one that doesn't take it by itself.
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
