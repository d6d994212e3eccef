#pragma once

#include <vector>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class RendererComponent;
}

namespace Slots {

// Makes a symbol visible only through the masks of its own machine, if several machines are shown side by
// side.
class SymbolStencilOverride : public BaseSymbolPresentation {
public:
    void RefreshStencilRefValues();

    void OnStarted() override { RefreshStencilRefValues(); }

private:
    std::vector<Engine::Ref<Engine::RendererComponent>> _renderers;
};

}  // namespace Slots
