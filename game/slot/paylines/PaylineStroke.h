#pragma once

#include <optional>
#include <vector>

#include "engine/object/Value.h"
#include "engine/render/Color.h"

namespace Slots {

// Draws the lines through the winning cells.
class PaylineStroke : public Engine::Asset {
public:
    // Draws a line through these points (in world coordinates), and extends it by `paylineXOffset` at both
    // ends. The ends may have different heights.
    void AddPayline(int paylineIndex, Engine::Color paylineColor, std::vector<Engine::Vector> symbolPositions,
                    float paylineXOffset, std::optional<float> leftYOffset = {},
                    std::optional<float> rightYOffset = {}, bool isRightToLeftEval = false);
    void RemoveAllPaylines();

private:
    Engine::OptionalRef<Engine::SceneObject> _lineTemplate;
    std::vector<Engine::Ref<Engine::SceneObject>> _vectorLines;  // lines on show

    AUTHORED(PaylineStroke, _lineTemplate)
};

}  // namespace Slots
