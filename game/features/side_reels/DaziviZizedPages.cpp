/*
 * Fills two paytable pages with symbols when they load. Both pages share a base that puts the five
 * pictures on their parents, and each Load calls it first with the page's own scale and then adds
 * its special symbols. The page for the free spins also reads the awards of the machine to write a
 * number of spins into its label.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/free_spins/pages/FreeSpinsPaytablePage.h"

namespace Slots {

// A page with the five picture symbols that the side reels can show.
class FivePicturesPaytablePage : public BasePaytablePage {
protected:
    void CreatePictures(float scale) const {
        int number = 0;
        // The order of this list decides the names: the counter is raised before use, so the first
        // parent gets PIC1 and the fifth PIC5.
        for (const auto& parent : {Parent_PIC1, Parent_PIC2, Parent_PIC3, Parent_PIC4, Parent_PIC5})
            CreateSymbol(Format("PIC{0}", ++number), parent, scale);
    }

private:
    Engine::Ref<Engine::SceneObject> Parent_PIC1, Parent_PIC2, Parent_PIC3, Parent_PIC4, Parent_PIC5;
    AUTHORED(FivePicturesPaytablePage, Parent_PIC1, Parent_PIC2, Parent_PIC3, Parent_PIC4, Parent_PIC5)
};
DESCRIBED(FivePicturesPaytablePage, BasePaytablePage);

class DaziviZizedFeaturePaytablePage : public FivePicturesPaytablePage {
public:
    void Load() override {
        CreatePictures(SymbolBaseScale);
        CreateSymbol("Wild", Parent_Wild, WildScale);
    }

private:
    Engine::Ref<Engine::SceneObject> Parent_Wild;
    float SymbolBaseScale = 1, WildScale = 1;
    AUTHORED(DaziviZizedFeaturePaytablePage, Parent_Wild, SymbolBaseScale, WildScale)
};
DESCRIBED(DaziviZizedFeaturePaytablePage, FivePicturesPaytablePage);

// Shows the scatters that win the free spins, and the symbols that appear in them.
class DaziviZizedFreeSpinBonusPaytablePage : public FivePicturesPaytablePage {
public:
    void Load() override {
        CreatePictures(SymbolScale);
        CreateSymbol("Scatter", Parent_Scatter, SymbolScale);
        CreateSymbols("Scatter", Parents_TriggerScatter, TriggerScatterScale);
        // The first award supplies the number. Without awards the label is not touched and keeps
        // the text it had.
        if (const FreeSpinAwards awards = FreeSpinAwardsOf(Machine()); !awards.empty())
            FreeSpinValue->SetText(Decimal(awards[0]->SpinsAwarded));
    }

private:
    Engine::Ref<Engine::SceneObject> Parent_Scatter;
    Placeholders Parents_TriggerScatter;
    float SymbolScale = 1, TriggerScatterScale = 1;
    Engine::Ref<Engine::Label> FreeSpinValue;
    AUTHORED(DaziviZizedFreeSpinBonusPaytablePage, Parent_Scatter, SymbolScale, Parents_TriggerScatter,
             TriggerScatterScale, FreeSpinValue)
};
DESCRIBED(DaziviZizedFreeSpinBonusPaytablePage, FivePicturesPaytablePage);

}  // namespace Slots
