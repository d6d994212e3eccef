#pragma once

#include "engine/ui/Image.h"

namespace Engine {

// A picture that is cut to a circle. Portraits that are downloaded have corners.
class RoundImage : public Image {
public:
    void OnDraw(Painter& painter) override;
};

}  // namespace Engine
