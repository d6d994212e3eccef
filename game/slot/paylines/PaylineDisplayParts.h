#pragma once

#include <vector>

#include "engine/render/SpriteRenderer.h"

// The components from which the display of winning lines is built.
namespace Slots {

class PaylineCellBoxPrefab : public Engine::Component {
public:
    Engine::Ref<Engine::SpriteRenderer> BackgroundBox;

private:
    AUTHORED(PaylineCellBoxPrefab, BackgroundBox)
};

class PaylineRowHandler : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> Paylines;

private:
    AUTHORED(PaylineRowHandler, Paylines)
};

}  // namespace Slots
