/*
 * Fills two paytable pages when they load, one for the award of free spins and one for the symbols
 * that change. Both put copies of the machine's symbols at authored places, and the first also
 * reads a number from the math model.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/MathModelExtensions.h"
#include "game/spin_service/model/VuzezezoDaVav.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows the scatters that start free spins with watermarks, and how many spins they award.
class VuzezezoDaVavFreeSpins : public BasePaytablePage {
public:
    void Load() override {
        // The fallback is decided for each placeholder: where no "Scatter" symbol can be created,
        // a "Bonus" symbol is tried in the same place.
        for (const auto& placeholder : FreeSpinSymbols)
            if (!CreateSymbol("Scatter", placeholder, SymbolScale))
                CreateSymbol("Bonus", placeholder, SymbolScale);
        const auto evaluation =
            MathModelExtensions::GetEvaluation<SpinModel::VuzezezoDaVavEvaluation>(*Machine().MathModel());
        // Only the first label is filled. Without an evaluation or a label the page still shows
        // its symbols.
        if (evaluation && !_freeSpinValues.empty())
            FillIn(_freeSpinValues[0], {Decimal(evaluation->FreeSpinsAwarded)});
    }

private:
    Placeholders FreeSpinSymbols;
    float SymbolScale = 1;
    Labels _freeSpinValues;
    AUTHORED(VuzezezoDaVavFreeSpins, FreeSpinSymbols, SymbolScale, _freeSpinValues)
};
DESCRIBED(VuzezezoDaVavFreeSpins, BasePaytablePage);

// Shows the watermark, the four symbols that change, and the one that they become.
class VuzezezoDaVavFeaturePaytablePage : public BasePaytablePage {
public:
    void Load() override {
        // The path begins with the machine's name, so a machine called M loads
        // M/Symbols/Prefabs/Paytable/Watermark.
        GenerateGameobject(Machine().MachineName() + "/Symbols/Prefabs/Paytable/Watermark",
                           *Machine().AssetLoader(), _watermarkParent, _watermarkScale);
        // With the default scales, 1.5 against 0.75, this symbol is twice as large as the other
        // four.
        CreateSymbol("PIC1", _parentPic1, _largeSymbolScale);
        CreateSymbol("PIC2", _parentPic2, _smallSymbolScale);
        CreateSymbol("PIC3", _parentPic3, _smallSymbolScale);
        CreateSymbol("PIC4", _parentPic4, _smallSymbolScale);
        CreateSymbol("PIC5", _parentPic5, _smallSymbolScale);
    }

private:
    Engine::Ref<Engine::SceneObject> _watermarkParent, _parentPic1, _parentPic2, _parentPic3, _parentPic4,
        _parentPic5;
    float _watermarkScale = 1, _smallSymbolScale = 0.75f, _largeSymbolScale = 1.5f;
    AUTHORED(VuzezezoDaVavFeaturePaytablePage, _watermarkParent, _watermarkScale, _parentPic1, _parentPic2,
             _parentPic3, _parentPic4, _parentPic5, _smallSymbolScale, _largeSymbolScale)
};
DESCRIBED(VuzezezoDaVavFeaturePaytablePage, BasePaytablePage);

}  // namespace Slots
