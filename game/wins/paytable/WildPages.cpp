#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/MathModel.h"
#include "game/ui/SlotsUtils.h"
#include "game/wins/paytable/BasePaytablePage.h"

// Pages that show the wild symbol with its winning animation.
namespace Slots {

class WildGenericPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto wild = FindSymbolDetail("WILD");
        if (!wild) return Engine::Log(Engine::LogLevel::Info, "Paytable", "NO WILDS on this Machine");
        symbol = CreateSymbol("WILD", SymbolContainer, SymbolScale);
        FillIn(DescriptionText, {BuildSymbolExceptionPhrase()});
        if (MultiplierText && wild->Multiplier.value_or(0) <= 1) MultiplierText->SetEnabled(false);
        ShowParticlesAndRenderers(false);
    }
    void OnPageChange(bool showing) override { AnimateWhileShowing(showing, {symbol}); }

private:
    Engine::Ref<Engine::SceneObject> SymbolContainer;
    Engine::OptionalRef<Engine::Label> DescriptionText, MultiplierText;
    float SymbolScale = 1;
    AUTHORED(WildGenericPaytablePage, SymbolContainer, DescriptionText, SymbolScale, MultiplierText)

    Engine::Ref<Symbol> symbol;
};
DESCRIBED(WildGenericPaytablePage, BasePaytablePage);

// For wilds that multiply every win to which they contribute.
class WildMultiplierPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto wild = FindSymbolDetail("WILD");
        if (!wild) return Engine::Log(Engine::LogLevel::Info, "Paytable", "NO WILDS on this Machine");
        if (MultiplierText && wild->Multiplier)
            MultiplierText->SetText(SlotsUtils::MultiplierText(float(*wild->Multiplier)));
        FillIn(_headerText, {BuildSymbolExceptionPhrase()});
        symbol = CreateSymbol("WILD", SymbolContainer, SymbolScale);
        ShowParticlesAndRenderers(false);
    }
    void OnPageChange(bool showing) override { AnimateWhileShowing(showing, {symbol}); }

private:
    Engine::Ref<Engine::SceneObject> SymbolContainer;
    Engine::OptionalRef<Engine::Label> _headerText, MultiplierText;
    float SymbolScale = 1;
    AUTHORED(WildMultiplierPaytablePage, SymbolContainer, _headerText, SymbolScale, MultiplierText)

    Engine::Ref<Symbol> symbol;
};
DESCRIBED(WildMultiplierPaytablePage, BasePaytablePage);

}  // namespace Slots
