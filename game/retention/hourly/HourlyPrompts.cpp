#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/text/Format.h"
#include "game/lobby/LobbyScreen.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/AnswerPrompt.h"
#include "game/ui/dialogs/BaseOverlay.h"

// The dialogs around the hourly coins. `Overlays` opens them by the names of their classes.
namespace Slots {

// Offers a video that multiplies the coins that have just been collected.
class HourlyBonusV4VCPrompt : public BaseOverlay {
public:
    void Show(float multiplier, std::int64_t coins, std::function<void()> finished) {
        _coins = coins;
        _finished = std::move(finished);
        MultiplierText->SetText(Format("{0:0.##}x", multiplier));
        DescriptionText2->SetText(Format("+{0:n0}", coins));
        ShowOverlay(true);
    }

    void CloseClicked() { HideOverlay(Close, true); }
    void OnFrame() override {
        if (TakeBackKey()) CloseClicked();
    }
    void WatchClicked() {
        const auto& lobby = LobbyScreen::Instance();
        if (leaving || !lobby) return;
        lobby->WatchVideo(V4VCSource::HourlyBonus, V4VCSource::HourlyBonus, _coins,
                          std::exchange(_finished, {}));
        HideOverlay(RightOrCenter, true);
    }

    void DidFinishHidingPrompt() override {
        if (_finished) _finished();
    }

private:
    Engine::Ref<Engine::Label> MultiplierText, DescriptionText2;
    AUTHORED(HourlyBonusV4VCPrompt, MultiplierText, DescriptionText2, Show, CloseClicked, WatchClicked)

    std::int64_t _coins = 0;
    std::function<void()> _finished;
};
DESCRIBED(HourlyBonusV4VCPrompt, BaseOverlay);

// Asks players for permission to notify them when the coins are ready, unless they have given it already.
class BonusTimerReminderPrompt : public AnswerPrompt {
public:
    void OverlayAwake() override {
        CloseBy(OkayButton, RightOrCenter);
        ToggleContainer->SetActive(!TheGameState().CanSendNotifications && DeviceManager::ShowsReminders());
        toggle->OnValueChanged().Add(
            this, [](bool) { AudioManager::Instance()->TriggerOneShot("button_press_event"); });
    }

    void DidFinishHidingPrompt() override {
        if (ToggleContainer->IsActive() && toggle->IsOn()) TheGameState().SetCanSendNotifications(true);
        AnswerPrompt::DidFinishHidingPrompt();
    }

private:
    Engine::Ref<Engine::Button> OkayButton;
    Engine::Ref<Engine::SceneObject> ToggleContainer;
    Engine::Ref<Engine::Toggle> toggle;
    AUTHORED(BonusTimerReminderPrompt, OkayButton, ToggleContainer, toggle)
};
DESCRIBED(BonusTimerReminderPrompt, AnswerPrompt);

// The same question for a player who has come too early. It also shows the remaining time.
class BonusTimerErrorPrompt : public BonusTimerReminderPrompt {
public:
    void OverlayStart() override { OverlayUpdate(); }
    void OverlayUpdate() override { TimeText->SetText(TheGameState().GetCollectionTimerTimeString()); }

private:
    Engine::Ref<Engine::Label> TimeText;
    AUTHORED(BonusTimerErrorPrompt, TimeText)
};
DESCRIBED(BonusTimerErrorPrompt, BonusTimerReminderPrompt);

}  // namespace Slots
