/*
 * Fills a paytable page with the scatter symbol and its pays, which come from the symbol details
 * of the math model. Labels are filled in the order in which `SymbolCountValues` lists its
 * entries, and the count itself is not written.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/spin_service/model/MathModel.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows the scatter, and what each number of scatters pays.
class HauntedBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbol("Scatter", _triggeringSymbol, _triggeringSymbolScale);
        // All labels are hidden first, so those without a pay stay hidden, as do all of them if
        // the scatter has no details.
        for (const auto& label : _triggeringSymbolAwardValues) ShowLabel(label, false);
        const auto scatter = FindSymbolDetail("SCATTER");
        if (!scatter || !scatter->SymbolCountValues) return;
        auto label = _triggeringSymbolAwardValues.begin();
        for (const auto& [count, pay] : *scatter->SymbolCountValues) {
            // Extra pays are dropped: with 3 pays and 2 labels, only the first two appear.
            if (label == _triggeringSymbolAwardValues.end()) return;
            (*label)->SetText(Decimal(pay));
            ShowLabel(*label++, true);
        }
    }

private:
    Engine::Ref<Engine::SceneObject> _triggeringSymbol;
    float _triggeringSymbolScale = 1;
    Labels _triggeringSymbolAwardValues;
    AUTHORED(HauntedBonusPaytablePage, _triggeringSymbol, _triggeringSymbolScale,
             _triggeringSymbolAwardValues)
};
DESCRIBED(HauntedBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
