/*
 * Declares the level-up dialog, whose life runs from `ShowLevelUp` through `Close` to
 * `DidFinishHidingPrompt`. In between, listeners can show another row, request a tutorial or
 * append a callback, and the private flags and `_finished` carry these requests to the end.
 */
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/core/events/EventChannels.h"
#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Image;
class Label;
class ParticleSystem;
}  // namespace Engine

namespace Slots {

struct LevelInfo;

// Celebrates a new level, and shows its rewards.
class LevelUpScript : public Overlay {
public:
    // `levelInfo` must not be null, as it is dereferenced without a test. `finished` may be empty.
    void ShowLevelUp(int level, std::shared_ptr<LevelInfo> levelInfo, std::function<void()> finished);
    // Called after the functions that were added before.
    void CallActionOnPromptDismissed(std::function<void()> _action);
    void Close();

    // ---- For listeners that are told about the new level while the dialog opens ----

    void PlayerProfileUnlocked();
    // These two only set a flag that is read once the prompt is hidden, so they work at any time
    // before that.
    void ShowPlayerProfileFTUEOnClose() { showPlayerProfileFTUEOnClose = true; }
    void ShowRewardsLeagueFTUEOnClose() { showRewardsLeagueFTUEOnClose = true; }

    bool blockSoftBackButton() const override;
    void OnBackKey() override { Close(); }
    void OverlayAwake() override;
    void OverlayUpdate() override;
    void DidFinishShowingPrompt() override;
    void DidFinishHidingPrompt() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    void ShowRewards(int level, const LevelInfo& info);
    Engine::Routine ShowFireworksAfterDelay();

    // Indexed by the `Reward` values, so the authored order matters.
    std::vector<Engine::Ref<Engine::SceneObject>> Rewards;
    Engine::Ref<Engine::SceneObject> KeyBetGroupContainer, DarkBackdrop;
    Engine::Ref<Engine::Label> LevelNumberText;
    Engine::Ref<Engine::Image> m_Shine, KeyIcon;
    Engine::Ref<Engine::ParticleSystem> ConfettiLaunch, StarLaunch, ConfettiFall, StarFall;
    Engine::Ref<Engine::Button> CloseButton;
    std::shared_ptr<SceneObjectEventIdentifier> _playerLeveledUpEventIdentifier;
    AUTHORED(LevelUpScript, Rewards, KeyBetGroupContainer, DarkBackdrop, LevelNumberText, m_Shine, KeyIcon,
             ConfettiLaunch, StarLaunch, ConfettiFall, StarFall, CloseButton, _playerLeveledUpEventIdentifier,
             ShowLevelUp, PlayerProfileUnlocked, ShowPlayerProfileFTUEOnClose, ShowRewardsLeagueFTUEOnClose)

    bool fireworksShowing = false;
    // The first flag is set anew by `ShowRewards`; the other two are set by listeners and not
    // reset.
    bool showKeyFTUEOnClose = false, showPlayerProfileFTUEOnClose = false,
         showRewardsLeagueFTUEOnClose = false;
    // Empty once the top bar has taken it over.
    std::function<void()> _finished;
};

}  // namespace Slots
