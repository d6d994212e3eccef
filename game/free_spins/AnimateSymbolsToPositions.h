#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

class RendererSorter;

// A symbol in flight, and where and how it has stood on its reel.
struct AnimatingSymbol {
    AnimatingSymbol(Engine::SceneObject& symbol, Slots::RendererSorter* sorter);
    void Reset();  // puts it back

    Engine::Ref<Engine::SceneObject> Symbol;
    Engine::Vector StartingPosition;                    // in the world
    Engine::Vector3 LocalStartingPosition;              // on its reel, with its depth
    Engine::Ref<Slots::RendererSorter> RendererSorter;  // or none
};

// Lets symbols fly from the reels into a dialog or a game, above everything that they pass, and puts them
// back when they are asked to.
class AnimateSymbolsToPositions : public Engine::Component {
public:
    // To be run by the caller. Whoever has no target stays where he is.
    Engine::Routine Animate(std::vector<AnimatingSymbol> symbols);
    void Reset();  // all of them; during the flight, when it ends
    void Reset(std::size_t index);
    std::size_t PositionCount() const { return FinalPositions.size(); }

private:
    std::vector<Engine::Ref<Engine::SceneObject>> FinalPositions;
    float Duration = 0;  // seconds
    Engine::Curve Curve;
    std::int32_t SorteringOrder = -1;  // added to each symbol's own; below 0 that stays
    float PositionZ = -1;              // their depth
    std::string SorteringLayerName;    // without a name the symbols keep theirs
    std::string LayerName;
    AUTHORED(AnimateSymbolsToPositions, FinalPositions, Duration, Curve, SorteringOrder, PositionZ,
             SorteringLayerName, LayerName)

    std::vector<AnimatingSymbol> animatingSymbols;
    bool _isAnimating = false, _resetCalledMidAnimation = false;
};

}  // namespace Slots
