#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Value.h"
#include "engine/render/Color.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class PaylineIndicator;
class PaylineSymbolAudioMap;

// How a machine shows wins that need no lines.
class AllWaysConfig : public BaseEvaluationConfig {
public:
    Engine::Color InidicatorColor() const { return _indicatorColor; }
    Slots::PaylineIndicator* PaylineIndicator() const { return _paylineIndicator; }

    // Wilds: they are shown with the symbol that they stand in for.
    const std::vector<std::string>& SymbolsToAnimateEachPayline() const {
        return _symbolsToAnimateEachPayline;
    }
    // Shown on their own, beside every other.
    const std::vector<std::string>& IndependentAnimatingPaylineSymbols() const {
        return _independentAnimatingPaylineSymbols;
    }

    void PlaySymbolAudio(std::string_view symbol) const;

private:
    Engine::Color _indicatorColor;
    std::vector<std::string> _symbolsToAnimateEachPayline, _independentAnimatingPaylineSymbols;
    Engine::OptionalRef<Slots::PaylineIndicator> _paylineIndicator;
    std::shared_ptr<PaylineSymbolAudioMap> _symbolAudioMap;

    AUTHORED(AllWaysConfig, _indicatorColor, _symbolsToAnimateEachPayline,
             _independentAnimatingPaylineSymbols, _paylineIndicator, _symbolAudioMap)
};

}  // namespace Slots
