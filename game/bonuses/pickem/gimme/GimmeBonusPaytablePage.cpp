/*
 * Fills a paytable page with the scatter symbol and one line of prizes for each number of
 * scatters. The figures shown come from a table in the code, and each row is compared with the
 * machine's own weight tables. A difference is logged, but the page still shows the figures of the
 * table.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/wins/paytable/BasePaytablePage.h"
#include "game/wins/paytable/PaytableFigures.h"

namespace Slots {

// Shows what five, four and three scatters can win.
class GimmeBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbol("Scatter", _scatterSymbol, 1);
        // The shorter of the two lists sets the end: surplus labels keep their text, and missing
        // labels drop the last rows.
        for (std::size_t row = 0; row < std::min(_payText.size(), std::size(_multipliers)); ++row) {
            const auto [scatters, lowest, highest] = _multipliers[row];
            _payText[row]->SetText(Format(PayCopy, lowest, highest));
            // For five scatters the path is "Base.GimmeEvaluation.weightTables.5.*.payout", and
            // its minimum and maximum must come out as "20 100".
            const std::string prizes = Format("Base.GimmeEvaluation.weightTables.{0}.*.payout", scatters);
            if (PaytableFigures(Machine()).FillIn("{" + prizes + ":min} {" + prizes + ":max}") !=
                Format("{0} {1}", lowest, highest))
                Engine::LogError(
                    Format("The page of the gimme promises other prizes than {0} scatters pay", scatters));
        }
    }

private:
    struct Range {
        int scatters, lowest, highest;  // multiples of the bet
    };
    static constexpr const char* PayCopy = "{0}x - {1}x of TOTAL BET";
    // The order must match that of the labels in `_payText`, since rows are paired by index.
    static constexpr Range _multipliers[] = {{5, 20, 100}, {4, 8, 50}, {3, 3, 20}};

    Engine::Ref<Engine::SceneObject> _scatterSymbol;
    Labels _payText;
    AUTHORED(GimmeBonusPaytablePage, _scatterSymbol, _payText)
};
DESCRIBED(GimmeBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
