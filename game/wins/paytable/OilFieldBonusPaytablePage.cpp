#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows the bonus symbols that start a bonus from any position, and their payouts if they pay by themselves.
class OilFieldBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbols("BONUS", _scatterSymbols, 1);
        ShowPays("BONUS", _scatterPayText);
    }

private:
    Placeholders _scatterSymbols;
    Labels _scatterPayText;
    AUTHORED(OilFieldBonusPaytablePage, _scatterSymbols, _scatterPayText)
};
DESCRIBED(OilFieldBonusPaytablePage, BasePaytablePage);

}  // namespace Slots
