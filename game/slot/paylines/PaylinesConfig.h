#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/render/Color.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class BasePaylineAudioController;
class PaylineIndicator;
class PaylineStroke;
class PaylineSymbolAudioMap;

// How a machine shows its winning lines.
class PaylinesConfig : public BaseMachineConfig {
public:
    float PaylineXOffset() const { return _paylineXOffset; }  // how far a line extends beyond its outer cells
    const std::shared_ptr<Slots::PaylineStroke>& PaylineStroke() const { return _paylineStroke; }
    const std::vector<Engine::Color>& Colors() const { return _colors; }
    Engine::Color ColorOf(int paylineIndex) const;  // the last colour counts for all further lines
    Slots::PaylineIndicator* PaylineIndicator() const { return _paylineIndicator; }

    float DefaultPaylineCycleTime() const { return _defaultPaylineCycleTime; }  // seconds for each line
    // Seconds for which all lines are shown together.
    float ShowAllPaylinesTime() const { return _showAllPaylinesTime; }

    const std::shared_ptr<BasePaylineAudioController>& PaylineAudioController() const {  // may be null
        return _paylineAudioController;
    }
    void PlaySymbolAudio(std::string_view symbol) const;

private:
    float _paylineXOffset = 0;
    std::shared_ptr<Slots::PaylineStroke> _paylineStroke;
    std::vector<Engine::Color> _colors;  // one for each line
    int _paylineCount = 0;
    bool _realTimeUpdate = false;
    float _hueOffset = 0, _saturation = 0, _value = 0;
    Engine::OptionalRef<Slots::PaylineIndicator> _paylineIndicator;
    float _defaultPaylineCycleTime = 0, _showAllPaylinesTime = 0;
    std::shared_ptr<BasePaylineAudioController> _paylineAudioController;
    std::shared_ptr<PaylineSymbolAudioMap> _symbolAudioMap;

    AUTHORED(PaylinesConfig, _paylineXOffset, _paylineStroke, _colors, _paylineCount, _realTimeUpdate,
             _hueOffset, _saturation, _value, _paylineIndicator, _defaultPaylineCycleTime,
             _showAllPaylinesTime, _paylineAudioController, _symbolAudioMap)
};

}  // namespace Slots
