#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/render/RendererComponent.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/visuals/GridArray2D.h"

namespace Slots {

// A symbol that is sorted by depth. Each cell of the window has a depth of its own. The symbol moves forward
// while a line with it is shown, and behind its whole row while another line is.
class PaylineSymbol3dPresentation : public PaylineSymbolPresentation {
public:
    void HandleActiveAwarding() override;
    void HandleInactiveAwarding() override;
    void HandleExpandingTransition();  // called when a tall wild begins to grow

    float WinningPaylinePosition() const { return _winningZPosition; }
    float LosingPaylinePosition() const { return _losingZPosition; }
    float ActiveAwardingZDepth() const { return _activeAwardingZDepth; }
    float InActiveAwardingZDepth() const { return _inActiveAwardingZDepth; }

    void OnStarted() override;

private:
    void OnIncrementReelWindowIndex();
    std::optional<float> DepthOfCell(std::int64_t row, const Symbol& onReel) const;
    PaylineSymbol3dPresentation* LargeSymbolOverIt() const;

    std::shared_ptr<GridArray2D> _zSortingData;  // by row, then by reel
    float _activeAwardingZDepth = -1, _inActiveAwardingZDepth = 2;
    AUTHORED(PaylineSymbol3dPresentation, _zSortingData, _activeAwardingZDepth, _inActiveAwardingZDepth)

    float _winningZPosition = 0, _losingZPosition = 0;
    std::vector<std::pair<Engine::Ref<Engine::RendererComponent>, int>>
        _renderers;  // with their original sorting orders
};

}  // namespace Slots
