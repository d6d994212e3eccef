/*
 * Fills in a label and tints images from the current bet tier. The tier is read only when the
 * component is enabled, so a later change of the bet shows once it is enabled again.
 */
#include <boost/algorithm/string/case_conv.hpp>

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/text/Parse.h"
#include "game/state/GameState.h"

namespace Slots {

using Engine::Component;

// Shows the name of the boost that the current bet gives, in the boost's colour.
class BoostedXPIcon : public Component {
public:
    void OnEnabled() override;

private:
    Engine::Ref<Engine::Label> BoostString;
    std::vector<Engine::Ref<Engine::Image>> ColorChangeImages;
    AUTHORED(BoostedXPIcon, BoostString, ColorChangeImages)
};
DESCRIBED(BoostedXPIcon, Component);

void BoostedXPIcon::OnEnabled() {
    const BetTier* tier = TheGameState().GetCurrentBetTier();
    // Without a tier, the label and the images stay as they are.
    if (!tier) return;
    BoostString->SetText(boost::algorithm::to_upper_copy(tier->boostName));
    Engine::Color color;
    // A colour that can't be parsed leaves the images as they are, but the name has already been
    // set.
    if (!GameUtils::ParseColor(tier->boostColor, color, {})) return;
    for (const auto& image : ColorChangeImages) image->SetColor(color);
}

}  // namespace Slots
