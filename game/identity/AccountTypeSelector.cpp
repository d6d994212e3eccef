/*
 * Plays a sound when either login button is pressed, and switches both buttons on or off together
 * through their ButtonDisableHandler.
 */
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {
namespace {

// The two buttons of the login screen. The screen itself handles their presses.
class AccountTypeSelector : public Engine::Component {
public:
    void OnCreated() override {
        // Both buttons must be assigned by now, because they are used without a check.
        for (const auto& button : {_guestButton, _facebookButton})
            button->OnClick().Add(this,
                                  [] { AudioManager::Instance()->TriggerOneShot("button_press_event"); });
    }

private:
    void SetButtonsEnabled(bool enabled) {
        // Goes through the handler, so each button needs a ButtonDisableHandler that Get can find.
        for (const auto& button : {_guestButton, _facebookButton})
            button->Get<ButtonDisableHandler>()->SetButtonEnabled(enabled);
    }

    Engine::Ref<Engine::Button> _guestButton, _facebookButton;
    AUTHORED(AccountTypeSelector, _guestButton, _facebookButton, SetButtonsEnabled)
};
DESCRIBED(AccountTypeSelector, Engine::Component);

}  // namespace
}  // namespace Slots
