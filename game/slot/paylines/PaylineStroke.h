#pragma once

#include <optional>
#include <vector>

#include "engine/object/Value.h"
#include "engine/render/Color.h"

namespace Slots {

// Draws the lines through the winning cells.
class PaylineStroke : public Engine::Asset {
public:
    // Through these places in the world, and so far beyond the first and the last of them. The ends may have
    // a height of their own.
    void AddPayline(int paylineIndex, Engine::Color paylineColor, std::vector<Engine::Vector> symbolPositions,
                    float paylineXOffset, std::optional<float> leftYOffset = {},
                    std::optional<float> rightYOffset = {}, bool isRightToLeftEval = false);
    void RemoveAllPaylines();

private:
    Engine::OptionalRef<Engine::SceneObject> _lineTemplate;
    std::vector<Engine::Ref<Engine::SceneObject>> _vectorLines;  // those that are seen

    AUTHORED(PaylineStroke, _lineTemplate)
};

}  // namespace Slots
