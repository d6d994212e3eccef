/*
 * Fills two paytable pages with pictures that come from the configuration of the bonus. One page
 * sets a single image when it loads, while the other only supplies a list of pictures and leaves
 * showing them to its slideshow base class.
 */
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "game/features/walking_wilds/WalkingWildsBonuses.h"
#include "game/wins/paytable/SlideshowPaytablePage.h"

namespace Slots {

// Shows the walk, with the picture of the bonus's configuration.
class WalkingWildsBonusPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        // Without a configuration the image keeps the picture it already has.
        if (const auto config = GetBonusConfig<WalkingWildsSpinBonusConfig>())
            Image->SetPicture(config->PaytableImageSprite());
    }

private:
    Engine::Ref<Engine::Image> Image;
    AUTHORED(WalkingWildsBonusPaytablePage, Image)
};
DESCRIBED(WalkingWildsBonusPaytablePage, BasePaytablePage);

class WalkingWildsFreeSpinsBonusPaytablePage : public SlideshowPaytablePage {
    Sprites GetSprites(SlotGame&) const override {
        const auto config = GetBonusConfig<WalkingWildsFreeSpinBonusConfig>();
        // A missing configuration gives an empty list instead of an error.
        return config ? config->PaytableSlideShowSprites() : Sprites();
    }
};
DESCRIBED(WalkingWildsFreeSpinsBonusPaytablePage, SlideshowPaytablePage);

}  // namespace Slots
