/*
 * Fills a tooltip when the keys are tapped: it looks up the next level that gives a key, switches
 * the container off and on, and then sets the text.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/KeyConfig.h"

namespace Slots {

using Engine::Component;

// Shows at which level the next key comes, when the player touches the keys.
class KeyUnlockTooltip : public Component {
public:
    void OnKeyButtonTapped();

private:
    Engine::Ref<Engine::Label> _keyUnlockText;
    Engine::Ref<Engine::SceneObject> _keyUnlockContainer;
    AUTHORED(KeyUnlockTooltip, _keyUnlockText, _keyUnlockContainer, OnKeyButtonTapped)
};
DESCRIBED(KeyUnlockTooltip, Component);

void KeyUnlockTooltip::OnKeyButtonTapped() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto keys = GlobalData::Instance()->GetData<KeyConfig>(GlobalData::s_KeyConfig);
    // A missing player or configuration gives 0, which ends in the same text as a level at or
    // above `MAX_LEVEL`. If the next key comes at level 12, and that is below the maximum, the
    // text names level 12.
    const int next = player && keys ? keys->GetNextLevelForKeys(player->Level) : 0;
    _keyUnlockContainer->SetActive(false);  // restarts the animation
    _keyUnlockContainer->SetActive(true);
    _keyUnlockText->SetText(next > 0 && next < GameState::MAX_LEVEL
                                ? Format("Next key will be awarded at level {0}", next)
                                : "More levels coming soon.");
}

}  // namespace Slots
