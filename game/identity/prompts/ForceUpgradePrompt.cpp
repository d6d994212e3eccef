#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/device/DeviceManager.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/AnswerPrompt.h"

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
