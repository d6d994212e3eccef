#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/object/Vector.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class SymbolMapCollection;

// Where one reel stands, and how large its symbols are.
class ReelLayoutConfig : public BaseMachineConfig {
public:
    float SymbolHeight() const { return _symbolHeight; }  // from one row to the next
    float SymbolWidth() const { return _symbolWidth; }
    std::uint32_t VisibleSymbols() const { return _visibleSymbols; }
    std::uint32_t BufferSize() const { return _bufferSize; }  // rows that wait above, and as many below
    Engine::Vector3 Position() const { return _position; }    // of its uppermost row, in the reel manager
    Engine::Vector3 Scale() const { return _scale; }

    // Which class brings its symbols; without a name they come as the strip has them.
    const std::string& BufferGeneratorName() const { return _bufferGeneratorName; }

    // ---- Large symbols, which cover a run of equal ones ----
    const std::vector<std::string>& GaurenteedLargeSymbolNames() const { return _gaurenteedLargeSymbolNames; }
    bool CanLargeSymbolsPartiallyLand() const { return _canLargeSymbolsPartiallyLand; }
    bool SpliceForLargeSymbols() const { return _spliceForLargeSymbols; }

private:
    float _symbolHeight = 0;
    float _symbolWidth = 0;
    std::uint32_t _visibleSymbols = 0;
    std::uint32_t _bufferSize = 1;
    Engine::Vector3 _position;
    Engine::Vector3 _scale{1, 1, 1};
    std::string _bufferGeneratorName;
    std::vector<std::string> _gaurenteedLargeSymbolNames;
    bool _canLargeSymbolsPartiallyLand = false;
    bool _spliceForLargeSymbols = false;

    AUTHORED(ReelLayoutConfig, _symbolHeight, _symbolWidth, _visibleSymbols, _bufferSize, _position, _scale,
             _bufferGeneratorName, _gaurenteedLargeSymbolNames, _canLargeSymbolsPartiallyLand,
             _spliceForLargeSymbols)
};

// A part of the reel window: outside of all of them no symbol is seen.
class MaskLayoutConfig : public BaseMachineConfig {
public:
    const std::string& CullingLayer() const { return _cullingLayer; }
    std::int32_t StencilRef() const { return _stencilRef; }  // of the symbols that are seen through it
    Engine::Vector3 Position() const { return _position; }
    Engine::Vector3 Scale() const { return _scale; }  // its width and height

private:
    std::string _cullingLayer = "Default";
    std::int32_t _stencilRef = 0;
    Engine::Vector3 _position;
    Engine::Vector3 _scale{1, 1, 1};

    AUTHORED(MaskLayoutConfig, _cullingLayer, _stencilRef, _position, _scale)
};

// How a reel is moved by some rows after it has landed.
class ReelNudgeConfig : public BaseMachineConfig {
public:
    float NudgeTime() const { return _nudgeTime; }                                             // seconds
    const Engine::Curve& ParametricPositionCurve() const { return _parametricPositionCurve; }  // both 0 to 1

private:
    float _nudgeTime = 0;
    Engine::Curve _parametricPositionCurve;

    AUTHORED(ReelNudgeConfig, _nudgeTime, _parametricPositionCurve)
};

// The reels of a machine, from the left, and the window through which they are seen.
class ReelWindowConfig : public BaseMachineConfig {
public:
    const std::vector<std::shared_ptr<ReelLayoutConfig>>& ReelLayouts() const { return _reelLayouts; }
    const std::vector<std::shared_ptr<MaskLayoutConfig>>& MaskLayouts() const { return _maskLayouts; }
    // By reel, each as far as it has one.
    const std::vector<std::shared_ptr<SymbolMapCollection>>& SymbolMaps() const { return _symbolMaps; }
    const std::vector<std::shared_ptr<ReelNudgeConfig>>& NudgeConfigs() const { return _nudgeConfigs; }

private:
    std::vector<std::shared_ptr<ReelLayoutConfig>> _reelLayouts;
    std::vector<std::shared_ptr<MaskLayoutConfig>> _maskLayouts;
    std::vector<std::shared_ptr<SymbolMapCollection>> _symbolMaps;
    std::vector<std::shared_ptr<ReelNudgeConfig>> _nudgeConfigs;

    AUTHORED(ReelWindowConfig, _reelLayouts, _maskLayouts, _symbolMaps, _nudgeConfigs)
};

}  // namespace Slots
