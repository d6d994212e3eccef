/*
 * Builds the paytable page of the jackpots: it loads a display for each symbol that wins a single
 * jackpot, writes the starting amount on it, and then fills the placeholders with the symbols
 * themselves.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/features/symbol_jackpots/SymbolTriggeredJackpotView.h"
#include "game/reels/IAssetLoader.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows the jackpots with their starting amounts for the current bet, and the symbols that win them.
class SymbolTriggeredJackpotPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        // Calculated once, because all the jackpots start with the same amount.
        const std::string value = ToText(SymbolTriggeredJackpotView::StartValue(Machine()), "N0");
        // The symbol name completes the path of the prefab, as in "Display_PIC4". A display that
        // is not created, or has no label, is skipped.
        for (const char* symbol : {"PIC4", "PIC3", "PIC2"})
            if (const auto* display = GenerateGameobject(
                    std::string("/Features/SymbolTriggeredJackpot/Prefabs/Paytable/Display_") + symbol,
                    *Machine().AssetLoader(), _displaysParent, 1))
                if (auto* label = display->GetInChildren<Engine::Label>(true)) label->SetText(value);
        // Counts down from PIC4 like the displays above: index 0 gives PIC4 and index 2 gives
        // PIC2. The placeholders have to be authored in this order.
        for (int i = 0; i < std::ssize(_singleTriggerSymbols); ++i)
            CreateSymbol("PIC" + std::to_string(4 - i), _singleTriggerSymbols[i], _symbolScaleModifier);
        CreateSymbol("PIC1", _triggerAllSymbol, _symbolScaleModifier);
    }

private:
    Engine::Ref<Engine::SceneObject> _displaysParent, _triggerAllSymbol;
    Placeholders _singleTriggerSymbols;
    float _symbolScaleModifier = 1;
    AUTHORED(SymbolTriggeredJackpotPaytablePage, _displaysParent, _singleTriggerSymbols, _triggerAllSymbol,
             _symbolScaleModifier)
};
DESCRIBED(SymbolTriggeredJackpotPaytablePage, BasePaytablePage);

}  // namespace Slots
