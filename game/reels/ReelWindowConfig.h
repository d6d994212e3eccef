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

// The position of one reel, and the size of its symbols.
class ReelLayoutConfig : public BaseMachineConfig {
public:
    float SymbolHeight() const { return _symbolHeight; }  // the distance between two rows
    float SymbolWidth() const { return _symbolWidth; }
    std::uint32_t VisibleSymbols() const { return _visibleSymbols; }
    // The number of rows that wait above the window. As many wait below.
    std::uint32_t BufferSize() const { return _bufferSize; }
    // The position of the uppermost row, relative to the reel manager.
    Engine::Vector3 Position() const { return _position; }
    Engine::Vector3 Scale() const { return _scale; }

    // The class that chooses the symbols. If the name is empty, they follow the strip.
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

// A part of the reel window. Symbols are only visible inside of these parts.
class MaskLayoutConfig : public BaseMachineConfig {
public:
    const std::string& CullingLayer() const { return _cullingLayer; }
    std::int32_t StencilRef() const { return _stencilRef; }  // has to match the value of the symbols
    Engine::Vector3 Position() const { return _position; }
    Engine::Vector3 Scale() const { return _scale; }  // width and height

private:
    std::string _cullingLayer = "Default";
    std::int32_t _stencilRef = 0;
    Engine::Vector3 _position;
    Engine::Vector3 _scale{1, 1, 1};

    AUTHORED(MaskLayoutConfig, _cullingLayer, _stencilRef, _position, _scale)
};

// How a feature moves a reel by some rows after it has landed.
class ReelNudgeConfig : public BaseMachineConfig {
public:
    float NudgeTime() const { return _nudgeTime; }  // in seconds
    // Maps the part of the time that has passed to the part of the distance.
    const Engine::Curve& ParametricPositionCurve() const { return _parametricPositionCurve; }

private:
    float _nudgeTime = 0;
    Engine::Curve _parametricPositionCurve;

    AUTHORED(ReelNudgeConfig, _nudgeTime, _parametricPositionCurve)
};

// The reels of a machine, from left to right, and the window through which they are seen.
class ReelWindowConfig : public BaseMachineConfig {
public:
    const std::vector<std::shared_ptr<ReelLayoutConfig>>& ReelLayouts() const { return _reelLayouts; }
    const std::vector<std::shared_ptr<MaskLayoutConfig>>& MaskLayouts() const { return _maskLayouts; }
    // By the index of the reel; the lists may be shorter.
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
