#pragma once

#include <array>

#include "engine/render/RendererComponent.h"

namespace Engine {

// Fills its object's rectangle with a colour at each corner, over a picture if there is one.
class MeshRenderer : public RendererComponent {
public:
    using Corners = std::array<Color, 4>;  // clockwise from the lower left one

    Corners Colors() const { return {_lowerLeft, _upperLeft, _upperRight, _lowerRight}; }
    void SetColors(const Corners& colors);

    Vector NaturalSize() const override { return _picture ? _picture->Size() : Vector(); }

protected:
    void Render(const Painter& painter) override;

private:
    std::shared_ptr<Picture> _picture;
    Color _lowerLeft, _upperLeft, _upperRight, _lowerRight;

    AUTHORED(MeshRenderer, _picture, _lowerLeft, _upperLeft, _upperRight, _lowerRight)
};

}  // namespace Engine
