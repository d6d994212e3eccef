#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Color.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class PaylineIndicator;
class PaylineSymbolAudioMap;

// How a machine shows wins that pay on all ways, without lines.
class AllWaysConfig : public BaseEvaluationConfig {
public:
    Engine::Color InidicatorColor() const { return _indicatorColor; }
    Slots::PaylineIndicator* PaylineIndicator() const { return _paylineIndicator; }

    // Wild symbols: each is shown together with the symbol that it replaces.
    const std::vector<std::string>& SymbolsToAnimateEachPayline() const {
        return _symbolsToAnimateEachPayline;
    }
    // Symbols that are shown alone at first, and then together with every other win.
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
