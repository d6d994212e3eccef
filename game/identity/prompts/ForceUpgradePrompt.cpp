#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/device/DeviceManager.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/AnswerPrompt.h"

namespace Slots {
namespace {

// Shown if the backend does not support this version any more. The player can only go to the app store.
class ForceUpgradePrompt : public AnswerPrompt {
public:
    void OverlayAwake() override {
        DownloadButton->OnClick().Add(this, [] { DeviceManager::LaunchApp(SlotsUtils::StoreURL()); });
    }
    bool blockSoftBackButton() const override { return true; }

private:
    Engine::Ref<Engine::Button> DownloadButton;
    Engine::Ref<Engine::Label> OkayButtonText, TitleText, DescriptionText;
    AUTHORED(ForceUpgradePrompt, DownloadButton, OkayButtonText, TitleText, DescriptionText)
};
DESCRIBED(ForceUpgradePrompt, AnswerPrompt);

}  // namespace
}  // namespace Slots
