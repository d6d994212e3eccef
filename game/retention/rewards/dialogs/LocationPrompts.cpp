// The prompts that ask for the player's location before the rewards store opens. The store reacts to the
// answers.
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/dialogs/RewardDialog.h"

namespace Slots {
namespace {

// Explains why the device is about to ask for permission to use its location.
class GeoLocationRequestPrompt : public RewardDialog {
public:
    static constexpr const char* POPUP_TYPE = "Location Permission";

    void Show() { Open("rwr_geo_permission_window_appear_event"); }

    void AllowButtonPressed() {
        RewardTools::TellAnswer(POPUP_TYPE, "Accept");
        Leave(Left, "rwr_geo_allow_button_event");
    }
    void CloseButtonPressed() override {
        RewardTools::TellAnswer(POPUP_TYPE, "Decline");
        Leave(Close, "rwr_geo_deny_button_event");
    }

private:
    AUTHORED(GeoLocationRequestPrompt, Show, AllowButtonPressed)
};
DESCRIBED(GeoLocationRequestPrompt, RewardDialog);

// Shown if no location is available. The player can try again or leave the store.
class GeoLocationUnavilablePrompt : public RewardDialog {
public:
    void Show(bool GPSDisabled) {
        if (GPSDisabled)
            ErrorText->SetText(
                "Error Retrieving Location please check you have GPS enabled in High Accuracy or Battery "
                "Saving mode");
        Open("rwr_geo_window_bad_news_event");
    }

    void RetryButtonPressed() { Leave(RightOrCenter, "rwr_geo_continue_button_event"); }

private:
    Engine::Ref<Engine::Label> ErrorText;
    AUTHORED(GeoLocationUnavilablePrompt, ErrorText, Show, RetryButtonPressed)
};
DESCRIBED(GeoLocationUnavilablePrompt, RewardDialog);

}  // namespace
}  // namespace Slots
