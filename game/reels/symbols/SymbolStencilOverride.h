#pragma once

#include <vector>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class RendererComponent;
}

namespace Slots {

// Lets its symbol be seen through the masks of its own machine, where several machines stand side by side.
class SymbolStencilOverride : public BaseSymbolPresentation {
public:
    void RefreshStencilRefValues();

    void OnStarted() override { RefreshStencilRefValues(); }

private:
    std::vector<Engine::Ref<Engine::RendererComponent>> _renderers;
};

}  // namespace Slots
