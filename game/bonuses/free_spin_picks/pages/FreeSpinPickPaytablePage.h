#pragma once

#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

class FreeSpinPickSelection;
class PaytableFreeSpinPickSelection;

// Shows the choices of picked free spins. What they hold stays hidden.
class FreeSpinPickPaytablePage : public BasePaytablePage {
public:
    void Load() override;

protected:
    static const FreeSpinPickSelection* LoadSelection(const char* name);  // the machine's template, or none
    static bool HasSteppingMultiplier();                                  // then a choice has none of its own
    void LoadTexts();
    PaytableFreeSpinPickSelection& AddSelectionView();

    Placeholders FreeSpinPickSymbols;  // one for each choice
    float SymbolScale = 1;

private:
    Engine::Ref<Engine::Label> DescriptionText;
    Engine::Ref<Engine::SceneObject> PaytableFreeSpinPickSelectionContainer;
    Engine::Ref<PaytableFreeSpinPickSelection> PaytableFreeSpinPickSelectionPrefab;
    AUTHORED(FreeSpinPickPaytablePage, DescriptionText, FreeSpinPickSymbols, SymbolScale,
             PaytableFreeSpinPickSelectionContainer, PaytableFreeSpinPickSelectionPrefab)
};

}  // namespace Slots
