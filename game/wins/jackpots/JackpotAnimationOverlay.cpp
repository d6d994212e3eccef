/*
 * Plays a jackpot celebration whose end is up to the player. Show stores the action for later and
 * starts the counting, the coin loop and the delayed fanfare. The collect button stops the
 * counting, runs the action and sets Skip on the animator; the overlay closes when the animator
 * calls OnJackpotZoomOutFinish.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/widgets/AnimateLabelCounting.h"
#include "game/wins/jackpots/JackpotFanfare.h"

namespace Slots {

// Celebrates a jackpot until the player collects it. Each tier has its own template.
class JackpotAnimationOverlay : public Overlay {
public:
    // The order has to match kTiers in Show, which uses the value as an index: Major is 1 and
    // gives "Major".
    enum class Tier { Grand, Major, Minor };
    BOOST_DESCRIBE_NESTED_ENUM(Tier, Grand, Major, Minor)

    void Show(std::uint64_t reward, std::function<void()> finished);
    void OnJackpotZoomOutFinish() { Dismiss(); }  // called by the animator

    // Turns false as soon as the player collects, while the overlay is still on its way out.
    bool IsShowing() const override { return _collectButton->IsInteractable(); }
    bool blockSoftBackButton() const override { return true; }

private:
    void OnCollectButton();

    static constexpr float _jackpotAudioDelay = 1.3f;  // seconds
    static constexpr const char* kCoinLoop = "jackpot_coin_loop_event";

    Engine::Ref<AnimatedCountingLabel> _jackpotTextCounting;
    Tier _jackpotTier = Tier::Grand;
    Engine::Ref<Engine::Button> _collectButton;
    AUTHORED(JackpotAnimationOverlay, _jackpotTextCounting, _jackpotTier, _collectButton, Show,
             OnJackpotZoomOutFinish)

    std::function<void()> _finishedAction;
};
DESCRIBED(JackpotAnimationOverlay, Overlay);

void JackpotAnimationOverlay::Show(std::uint64_t reward, std::function<void()> finished) {
    _finishedAction = std::move(finished);
    _collectButton->OnClick().Add(this, &JackpotAnimationOverlay::OnCollectButton);
    _jackpotTextCounting->StartAnimating(0, GameUtils::Convert(reward));
    AudioManager::Instance()->TriggerLoopedSFX(kCoinLoop);
    constexpr std::string_view kTiers[] = {"Grand", "Major", "Minor"};
    PlayJackpotFanfare(kTiers[int(_jackpotTier)], _jackpotAudioDelay);
}

void JackpotAnimationOverlay::OnCollectButton() {
    // Comes first, so that a second tap cannot collect again while the overlay leaves.
    _collectButton->SetInteractable(false);
    _jackpotTextCounting->StopAnimating();
    // Emptied before the call, so the action runs at most once for each Show and is released after
    // it.
    if (const auto finished = std::exchange(_finishedAction, nullptr)) finished();
    AudioManager::Instance()->TriggerOneShot("jackpot_collect_button_event");
    if (AudioManager::Instance()->IsLoopedSFXPlaying(kCoinLoop))
        AudioManager::Instance()->FadeLoopedSFX(kCoinLoop);
    Get<Engine::Animator>()->SetBool("Skip", true);
}

}  // namespace Slots
