#pragma once

#include "engine/ui/Graphic.h"

namespace Slots {

// An area that can be touched and is not seen.
class HitBox : public Engine::Graphic {
public:
    void OnDraw(Engine::Painter&) override {}
};

}  // namespace Slots
