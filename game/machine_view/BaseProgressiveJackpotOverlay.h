#pragma once

#include <functional>
#include <vector>

#include "game/state/machines/PersonalProgJackpotTier.h"
#include "game/ui/dialogs/BaseOverlay.h"

namespace Engine {
class Button;
}

namespace Slots {

class ButtonDisableHandler;
enum class GameLocation;

// The base of the dialogs that welcome players to a machine with jackpots, and let them choose their bet.
class BaseProgressiveJackpotOverlay : public BaseOverlay {
public:
    virtual void Show(std::function<void(int betIndex)> finished);
    virtual void Initialize(std::vector<PersonalProgJackpotTier> jackpotTiers) = 0;
    virtual void CloseButtonPressed();

    void OnCreated() override;

protected:
    std::function<void(int)> _finished;
    int SelectedBetIndex = -1;

private:
    void BackButtonPressed();

    Engine::Ref<ButtonDisableHandler> OkayButtonDisableHandler;
    Engine::Ref<Engine::Button> _backButton;
    AUTHORED(BaseProgressiveJackpotOverlay, OkayButtonDisableHandler, _backButton)

    GameLocation _startingLocation{};
};

}  // namespace Slots
