/*
 * Fills two paytable pages, one with pictures from the feature's configuration, the other with a
 * text that names the number of scatters needed.
 */
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/features/expanding_symbol/ZevoderIvUroDuzeFeature.h"
#include "game/free_spins/pages/FreeSpinsPaytablePage.h"

namespace Slots {

// Shows the pictures of the feature's configuration side by side.
class ZevoderIvUroDuzeFeaturePaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto config = GetFeatureConfig<ZevoderIvUroDuzeFeatureConfig>();
        if (!config) return;
        // The shorter list decides: with four images and three pictures the fourth image stays as
        // it was authored.
        for (std::size_t i = 0; i < std::min(Images.size(), config->PaytableSprites.size()); ++i)
            Images[i]->SetPicture(config->PaytableSprites[i]);
    }

private:
    std::vector<Engine::Ref<Engine::Image>> Images;
    AUTHORED(ZevoderIvUroDuzeFeaturePaytablePage, Images)
};
DESCRIBED(ZevoderIvUroDuzeFeaturePaytablePage, BasePaytablePage);

// The usual page of free spins, with a description of its own.
class ZevoderIvUroDuzeFreeSpinsPaytablePage : public FreeSpinsPaytablePage {
public:
    void Load() override {
        // The base page loads first, so that the text set below is the one that remains.
        FreeSpinsPaytablePage::Load();
        const FreeSpinAwards awards = FreeSpinAwardsOf(Machine());
        // Only the first award is quoted. If it has no count, the usual description stays.
        if (awards.empty() || !awards[0]->SymbolCount) return;
        DescriptionText->SetText(Format("Get {0} Scatter symbols to win FREE spins! A symbol blooms in each.",
                                        *awards[0]->SymbolCount));
    }
};
DESCRIBED(ZevoderIvUroDuzeFreeSpinsPaytablePage, FreeSpinsPaytablePage);

}  // namespace Slots
