/*
 * Fills two paytable pages that explain how scatters start a wheel. Each `Load` places the scatter
 * symbol at its authored position and scale; the page for the wheel of prizes also composes a
 * description that depends on the machine's jackpots.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/wins/jackpots/JackpotsPaytablePage.h"

namespace Slots {

// Shows the scatters that start the wheel of prizes, and what is on the wheel.
class BonusWheelTriggerPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbols("SCATTER", _triggeringSymbols, _triggeringSymbolScale);
        // The tiers are asked for only if the machine needs a jackpot page; otherwise the text is
        // the one without jackpots.
        const std::size_t jackpots =
            JackpotsPaytablePage::IsNeeded() ? JackpotsPaytablePage::TiersOf(Machine()).size() : 0;
        // The ending depends on the number of tiers: none leaves jackpots out, one speaks of "the
        // JACKPOT", and four give "one of the 4 JACKPOTS".
        _descriptionText->SetText(
            "Earn 3 Scatter symbols to trigger the BONUS WHEEL! Win up to 100 FREE SPINS with MEGA SYMBOLS" +
            (jackpots == 0   ? " or up to 100x your bet!"
             : jackpots == 1 ? ", up to 100x your bet, or the JACKPOT!"
                             : Format(", up to 100x your bet, or one of the {0} JACKPOTS!", jackpots)));
    }

private:
    Placeholders _triggeringSymbols;
    float _triggeringSymbolScale = 1;
    Engine::Ref<Engine::Label> _descriptionText;
    AUTHORED(BonusWheelTriggerPaytablePage, _triggeringSymbols, _triggeringSymbolScale, _descriptionText)
};
DESCRIBED(BonusWheelTriggerPaytablePage, BasePaytablePage);

// Shows the scatter that starts the wheel above the reels.
class VedozOvAzazovPaytablePage : public BasePaytablePage {
public:
    void Load() override { CreateSymbol("SCATTER", _triggeringSymbol, _triggeringSymbolScale); }

private:
    Engine::Ref<Engine::SceneObject> _triggeringSymbol;
    float _triggeringSymbolScale = 1;
    AUTHORED(VedozOvAzazovPaytablePage, _triggeringSymbol, _triggeringSymbolScale)
};
DESCRIBED(VedozOvAzazovPaytablePage, BasePaytablePage);

}  // namespace Slots
