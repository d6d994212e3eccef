#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

class RendererSorter;

// A symbol that flies, with its original place on the reel and its original sorting.
struct AnimatingSymbol {
    AnimatingSymbol(Engine::SceneObject& symbol, Slots::RendererSorter* sorter);
    void Reset();  // puts it back

    Engine::Ref<Engine::SceneObject> Symbol;
    Engine::Vector StartingPosition;                    // in the world
    Engine::Vector3 LocalStartingPosition;              // on the reel, including the depth
    Engine::Ref<Slots::RendererSorter> RendererSorter;  // may be null
};

// Moves symbols from the reels to fixed positions, for example in a dialog, above everything on their way.
// They stay there until `Reset` puts them back.
class AnimateSymbolsToPositions : public Engine::Component {
public:
    // The caller has to run this routine. Symbols beyond the number of positions do not move.
    Engine::Routine Animate(std::vector<AnimatingSymbol> symbols);
    void Reset();  // resets all symbols; if they are still flying, this is done when they arrive
    void Reset(std::size_t index);
    std::size_t PositionCount() const { return FinalPositions.size(); }

private:
    std::vector<Engine::Ref<Engine::SceneObject>> FinalPositions;
    float Duration = 0;  // seconds
    Engine::Curve Curve;
    std::int32_t SorteringOrder = -1;  // added to the order of each symbol; a negative value changes nothing
    float PositionZ = -1;              // the depth of the flying symbols
    std::string SorteringLayerName;    // if empty, the symbols keep their layer
    std::string LayerName;
    AUTHORED(AnimateSymbolsToPositions, FinalPositions, Duration, Curve, SorteringOrder, PositionZ,
             SorteringLayerName, LayerName)

    std::vector<AnimatingSymbol> animatingSymbols;
    bool _isAnimating = false, _resetCalledMidAnimation = false;
};

}  // namespace Slots
