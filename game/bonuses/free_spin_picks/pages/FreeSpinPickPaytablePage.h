#pragma once

#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

class FreeSpinPickSelection;
class PaytableFreeSpinPickSelection;

// Shows the choices of picked free spins, but not what they hold.
class FreeSpinPickPaytablePage : public BasePaytablePage {
public:
    void Load() override;

protected:
    static const FreeSpinPickSelection* LoadSelection(const char* name);  // the machine's template, or null
    static bool HasSteppingMultiplier();  // if true, single choices have no multiplier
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
