#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Engine {
class Picture;
}

namespace Slots {

class CascadingReelManager;
class CascadingReelSymbolPlaceholder;
class MaskLayoutConfig;

// The timing of one cell, in seconds. If cells have different delays, their symbols fall one after another.
class CascadingReelSymbolPlaceholderConfig : public BaseMachineConfig {
public:
    float FallInDelay() const { return _fallInDelay; }
    // How much faster symbols fall after the player has pressed stop.
    float FallInSkipSpeedMultiplier() const { return _fallInSkipSpeedMultiplier; }
    float FallOutDelay() const { return _fallOutDelay; }
    float MinDestructionDelay() const { return _minDestructionDelay; }
    float MaxDestructionDelay() const { return _maxDestructionDelay; }
    CascadingReelSymbolPlaceholder& SymbolPlaceholderPrefab() const;

private:
    float _fallInDelay = 0, _fallInSkipSpeedMultiplier = 2, _fallOutDelay = 0;
    float _minDestructionDelay = 0, _maxDestructionDelay = 0;
    Engine::Ref<CascadingReelSymbolPlaceholder> _symbolPlaceholderPrefab;

    AUTHORED(CascadingReelSymbolPlaceholderConfig, _fallInDelay, _fallInSkipSpeedMultiplier, _fallOutDelay,
             _minDestructionDelay, _maxDestructionDelay, _symbolPlaceholderPrefab)
};

// The cells of one reel, from top to bottom.
class CascadingReelLayoutConfig : public BaseMachineConfig {
public:
    const auto& SymbolPlaceholders() const { return _symbolPlaceholders; }
    std::uint32_t VisibleSymbols() const { return std::uint32_t(_symbolPlaceholders.size()); }

private:
    std::vector<std::shared_ptr<CascadingReelSymbolPlaceholderConfig>> _symbolPlaceholders;

    AUTHORED(CascadingReelLayoutConfig, _symbolPlaceholders)
};

// The reels of a machine whose winning symbols are replaced by new ones.
class CascadingReelWindowConfig : public BaseMachineConfig {
public:
    CascadingReelManager& CascadingReelWindowManagerPrefab() const;
    const auto& ReelLayouts() const { return _reelLayouts; }
    const auto& MaskLayouts() const { return _maskLayouts; }
    float MinimumSpinTime() const { return _minimumSpinTime; }          // seconds before new symbols may fall
    float FallSpeedMultiplier() const { return _fallSpeedMultiplier; }  // for all falls and their delays
    const auto& PaytableSlideShowSprites() const { return _paytableSlideShowSprites; }
    float AutoSpinStopTiming() const { return _autoSpinStopTiming; }  // seconds from the start

private:
    Engine::Ref<CascadingReelManager> _cascadingReelManagerPrefab;
    std::vector<std::shared_ptr<CascadingReelLayoutConfig>> _reelLayouts;
    std::vector<std::shared_ptr<MaskLayoutConfig>> _maskLayouts;
    float _minimumSpinTime = 0, _fallSpeedMultiplier = 1;
    std::vector<std::shared_ptr<Engine::Picture>> _paytableSlideShowSprites;
    float _autoSpinStopTiming = 0;

    AUTHORED(CascadingReelWindowConfig, _cascadingReelManagerPrefab, _reelLayouts, _maskLayouts,
             _minimumSpinTime, _fallSpeedMultiplier, _paytableSlideShowSprites, _autoSpinStopTiming)
};

}  // namespace Slots
