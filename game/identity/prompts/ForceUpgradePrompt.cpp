#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/identity/prompts/AnswerPrompt.h"
#include "game/platform_services/SlotsUtils.h"
#include "game/startup/device/DeviceManager.h"

namespace Slots {
namespace {

// The backend has no place for this version any more. The way on leads through the app store alone.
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
