#pragma once

#include "engine/animation/Curve.h"
#include "game/reels/BaseMachineConfig.h"

namespace Engine {
class Picture;
}

namespace Slots {

class FlameGameAwardController;
class FlameGameController;
class FreeSpinsBeginDialog;
class FreeSpinsEndDialog;
class ReelConfig;
class ReelWindowConfig;
class SymbolDisplayOrder;

// The parts and the timing of a machine's flame game. Times are in seconds.
class FlameGameConfig : public BaseMachineConfig {
public:
    Engine::Ref<FreeSpinsBeginDialog> DialogBegin;
    Engine::Ref<FreeSpinsEndDialog> DialogEnd;
    Engine::Ref<FlameGameController> FlameGameControllerPrefab;
    Engine::Ref<FlameGameAwardController> FlameGameAwardControllerPrefab;

    // ---- A reel for each cell, with one row ----
    std::shared_ptr<ReelConfig> FlameReelConfig;
    std::shared_ptr<ReelWindowConfig> FlameReelWindowConfig;
    std::shared_ptr<SymbolDisplayOrder> FlameSymbolDisplayOrder;
    float ReelSpinTime = 0;                     // before the reels may stop
    Engine::Curve FlameReelSpeedModifierCurve;  // by the seconds since the reels have started
    float MinimumFinalPresentationTime = 0;     // how long the prizes are shown at least

    std::int32_t PaytableSpinCount = 0;
    std::shared_ptr<Engine::Picture> PaytablePrefabSprite;

    AUTHORED(FlameGameConfig, DialogBegin, DialogEnd, FlameGameControllerPrefab,
             FlameGameAwardControllerPrefab, FlameReelConfig, FlameReelWindowConfig, FlameSymbolDisplayOrder,
             ReelSpinTime, FlameReelSpeedModifierCurve, MinimumFinalPresentationTime, PaytableSpinCount,
             PaytablePrefabSprite)
};

class FlameFeatureConfig : public BaseMachineConfig {
public:
    const std::shared_ptr<Slots::FlameGameConfig>& FlameGameConfig() const { return _flameGameConfig; }

private:
    std::shared_ptr<Slots::FlameGameConfig> _flameGameConfig;
    AUTHORED(FlameFeatureConfig, _flameGameConfig)
};

}  // namespace Slots
