#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots {

using Engine::Component;

// Shows how much experience the player needs for the next level, when the level is touched.
class LevelXpTooltip : public Component {
public:
    void OnButtonTapped();

private:
    Engine::Ref<Engine::Label> _levelXpText;
    AUTHORED(LevelXpTooltip, _levelXpText, OnButtonTapped)
};
DESCRIBED(LevelXpTooltip, Component);

void LevelXpTooltip::OnButtonTapped() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const int level = player ? player->Level : TheGameState().Level();
    _levelXpText->SetText(
        level >= GameState::MAX_LEVEL
            ? "More levels coming soon."
            : Format("{0:n0} XP to reach Level {1}", TheGameState().XPForCurrentLevel(), level + 1));
}

}  // namespace Slots
