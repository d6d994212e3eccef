#pragma once

#include <vector>

#include "engine/render/RendererComponent.h"

namespace Engine {

// A line through several points, whose colour changes from one end to the other. Each piece may show a
// picture.
class LineRenderer : public RendererComponent {
public:
    const std::vector<Vector>& Positions() const { return _positions; }
    void SetPositions(std::vector<Vector> positions) { _positions = std::move(positions); }

    float WidthMultiplier() const { return _widthMultiplier; }  // in units
    void SetWidthMultiplier(float width) { _widthMultiplier = width; }

    Color StartColor() const { return _startColor; }
    void SetColors(Color start, Color end) { _startColor = start, _endColor = end; }

protected:
    void Render(const Painter& painter) override;

private:
    std::vector<Vector> _positions;
    float _widthMultiplier = 1;
    float _taper = 0;  // how much thinner it is at its end, as a share of its width
    Color _startColor, _endColor;
    std::shared_ptr<Picture> _picture;
    bool _useWorldSpace = true;  // if false, the points are in the object's own coordinates

    AUTHORED(LineRenderer, _positions, _widthMultiplier, _taper, _startColor, _endColor, _picture,
             _useWorldSpace, SetWidthMultiplier)
};

}  // namespace Engine
