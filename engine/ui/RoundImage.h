#pragma once

#include "engine/ui/Image.h"

namespace Engine {

// A picture that is cut to the disc in its rectangle: portraits come from elsewhere, and with corners.
class RoundImage : public Image {
public:
    void OnDraw(Painter& painter) override;
};

}  // namespace Engine
