/*
 * Writes the start colour of the line renderer on the same object into a named property of its
 * material.
 */
#include "game/slot/paylines/PaylineMaterialHandler.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PaylineMaterialHandler, Component);

void PaylineMaterialHandler::OnCreated() { _lineRenderer = Get<Engine::LineRenderer>(); }

// The renderer must have its colours by now, which is why PaylineStroke::AddPayline calls this
// after SetColors. A missing renderer or material ends in the log message too.
void PaylineMaterialHandler::SetColorProperty() {
    const auto material = _lineRenderer ? _lineRenderer->SharedMaterial() : nullptr;
    if (material && material->HasProperty(_shaderColorPropery))
        _lineRenderer->OwnMaterial().SetColor(_shaderColorPropery, _lineRenderer->StartColor());
    else
        Engine::Log(
            Engine::LogLevel::Info, "PaylineMaterialHandler",
            " Material assigned to payline line renderer has no property named: " + _shaderColorPropery);
}

}  // namespace Slots
