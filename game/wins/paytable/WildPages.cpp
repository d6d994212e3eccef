/*
 * Builds two paytable pages for the wild symbol, a general one and one for wilds that multiply
 * wins. They share a base whose `Load` finds the math data of "WILD", creates the symbol and then
 * hands the data to `Describe`, where each page fills in its own texts. The base keeps the symbol,
 * so that `OnPageChange` can animate it while the page shows.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/MathModel.h"
#include "game/ui/SlotsUtils.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// The base of the pages that show the wild symbol with its winning animation.
class WildPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto wild = FindSymbolDetail("WILD");
        // Without a wild nothing is created: `_symbol` stays empty and `Describe` is not called.
        if (!wild) return Engine::Log(Engine::LogLevel::Info, "Paytable", "NO WILDS on this Machine");
        _symbol = CreateSymbol("WILD", SymbolContainer, SymbolScale);
        Describe(*wild);
        ShowParticlesAndRenderers(false);
    }
    void OnPageChange(bool showing) override { AnimateWhileShowing(showing, {_symbol}); }

protected:
    virtual void Describe(const SpinModel::SymbolDetail& wild) = 0;

    // Optional, so each `Describe` must test it before use.
    Engine::OptionalRef<Engine::Label> MultiplierText;

private:
    Engine::Ref<Engine::SceneObject> SymbolContainer;
    float SymbolScale = 1;
    AUTHORED(WildPaytablePage, SymbolContainer, SymbolScale, MultiplierText)

    Engine::Ref<Symbol> _symbol;
};
DESCRIBED(WildPaytablePage, BasePaytablePage);

class WildGenericPaytablePage : public WildPaytablePage {
    void Describe(const SpinModel::SymbolDetail& wild) override {
        FillIn(DescriptionText, {BuildSymbolExceptionPhrase()});
        // A missing multiplier counts as 0, so with none, 0 or 1 the label is hidden, while 2
        // leaves it as it is.
        if (MultiplierText && wild.Multiplier.value_or(0) <= 1) MultiplierText->SetEnabled(false);
    }

    Engine::OptionalRef<Engine::Label> DescriptionText;
    AUTHORED(WildGenericPaytablePage, DescriptionText)
};
DESCRIBED(WildGenericPaytablePage, WildPaytablePage);

// For wilds that multiply every win to which they contribute.
class WildMultiplierPaytablePage : public WildPaytablePage {
    void Describe(const SpinModel::SymbolDetail& wild) override {
        FillIn(_headerText, {BuildSymbolExceptionPhrase()});
        // Here the number itself is written, even a 1; without a multiplier the label keeps its
        // text.
        if (MultiplierText && wild.Multiplier)
            MultiplierText->SetText(SlotsUtils::MultiplierText(float(*wild.Multiplier)));
    }

    Engine::OptionalRef<Engine::Label> _headerText;
    AUTHORED(WildMultiplierPaytablePage, _headerText)
};
DESCRIBED(WildMultiplierPaytablePage, WildPaytablePage);

}  // namespace Slots
