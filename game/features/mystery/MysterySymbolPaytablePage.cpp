/*
 * Builds a paytable page around a single "MYSTERY" symbol and the text about its exceptions. Load
 * creates the symbol and keeps it, and OnPageChange animates it while the page is showing.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/reels/symbols/Symbol.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows the mystery symbol, and which symbols it never becomes.
class MysterySymbolPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        // On a machine without a mystery symbol the page stops here with a log entry, and the
        // symbol that OnPageChange passes on stays null.
        if (!FindSymbolDetail("MYSTERY"))
            return Engine::Log(Engine::LogLevel::Info, "Paytable", "NO symbol on this Machine");
        symbol = CreateSymbol("MYSTERY", SymbolContainer, SymbolScale);
        FillIn(DescriptionText, {BuildSymbolExceptionPhrase()});
        ShowParticlesAndRenderers(false);
    }
    void OnPageChange(bool showing) override { AnimateWhileShowing(showing, {symbol}); }

private:
    Engine::Ref<Engine::SceneObject> SymbolContainer;
    Engine::OptionalRef<Engine::Label> DescriptionText;
    float SymbolScale = 1;
    AUTHORED(MysterySymbolPaytablePage, SymbolContainer, DescriptionText, SymbolScale)

    Engine::Ref<Symbol> symbol;
};
DESCRIBED(MysterySymbolPaytablePage, BasePaytablePage);

}  // namespace Slots
