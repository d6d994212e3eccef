#pragma once

#include "engine/ui/Graphic.h"

namespace Slots {

// An invisible area that can be touched.
class HitBox : public Engine::Graphic {
public:
    void OnDraw(Engine::Painter&) override {}
};

}  // namespace Slots
