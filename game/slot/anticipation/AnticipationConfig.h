#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// Anticipation: when so many symbols of a kind have landed that the next reels may bring a bonus, these reels
// spin longer to keep the player in suspense. This class describes it for one kind of symbol.
class AnticipationConfigData : public Engine::Asset {
public:
    // The math models to which this applies, by the first two parts of their ids: "HarbourLights.Base".
    const std::vector<std::string>& MathModelNames() const { return _mathModelNames; }
    const std::string& SymbolReelStripName() const { return _symbolReelStripName; }
    // When this many symbols have landed, the next reels anticipate. One more symbol wins the bonus.
    std::uint32_t SymbolThreshold() const { return _symbolThreshold; }
    // Only symbols on a common line count.
    bool UsePaylineAnticipation() const { return _usePaylineAnticipation; }

    // How many seconds longer the `argCount`th anticipating reel spins.
    float GetSpinTime(std::uint32_t argCount) const;
    float SpinTime() const { return _spinTime; }
    const std::optional<std::vector<float>>& ScatterSpinTime() const { return _scatterSpinTime; }
    float SpinSpeed() const { return _spinSpeed; }                 // factor on the usual speed
    const std::string& PrefabPath() const { return _prefabPath; }  // template of the effect over the reel
    bool SkipScatterTriggerWinSfx() const { return _skipScatterTriggerWinSfx; }

private:
    std::vector<std::string> _mathModelNames;
    float _spinTime = 0;
    std::uint32_t _symbolThreshold = 0;
    float _spinSpeed = 1;
    std::string _symbolReelStripName;
    std::string _prefabPath;
    bool _usePaylineAnticipation = false;
    bool _skipScatterTriggerWinSfx = false;
    std::optional<std::vector<float>> _scatterSpinTime;

    AUTHORED(AnticipationConfigData, _mathModelNames, _spinTime, _symbolThreshold, _spinSpeed,
             _symbolReelStripName, _prefabPath, _usePaylineAnticipation, _skipScatterTriggerWinSfx,
             _scatterSpinTime)
};

class AnticipationConfig : public BaseMachineConfig {
public:
    const std::vector<std::shared_ptr<AnticipationConfigData>>& AnticipationConfigDatas() const {
        return _anticipationConfigData;
    }

private:
    std::vector<std::shared_ptr<AnticipationConfigData>> _anticipationConfigData;

    AUTHORED(AnticipationConfig, _anticipationConfigData)
};

// Describes a reel that begins to anticipate.
struct AnticipationState {
    std::shared_ptr<AnticipationConfigData> ConfigData;
    std::uint32_t ReelIndex = 0;
    bool IsAudioOverriden = false;  // the machine or the effect over the reel plays a sound of its own
};

}  // namespace Slots
