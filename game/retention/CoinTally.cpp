#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/ui/widgets/AnimateLabelCounting.h"

namespace Slots {

// Shows a sum of coins, and then counts up to the total with the league's bonus. Used by content only.
class CoinTally : public Engine::Component {
    void ShowSubtotal(std::int64_t coins) {
        _subtotal = coins;
        _total->SetInitialText(ToText(coins, "n0"));
    }

    void ShowTotal(std::int64_t coins) {
        if (coins <= _subtotal) return;
        _bonusText->SetText(Format("+{0:n0}", coins - _subtotal));
        _bonusAdded();
        _total->StartAnimating(_subtotal, coins, _seconds);
    }

    Engine::Ref<AnimateLabelCounting> _total;
    Engine::Ref<Engine::Label> _bonusText;
    Engine::Event<> _bonusAdded;
    float _seconds = 0.8f;
    AUTHORED(CoinTally, _total, _bonusText, _bonusAdded, _seconds, ShowSubtotal, ShowTotal)

    std::int64_t _subtotal = 0;
};

DESCRIBED(CoinTally, Engine::Component);

}  // namespace Slots
