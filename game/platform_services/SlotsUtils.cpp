/*
 * Small helpers that connect the game with the device: music, win sounds, long presses and mail to
 * the support. They keep no state apart from the press timer in CheckLongPress.
 */
#include "game/platform_services/SlotsUtils.h"

#include "engine/app/Device.h"
#include "engine/http/HttpExchange.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/platform_services/WebAddresses.h"
#include "game/startup/device/DeviceManager.h"
#include "game/startup/state/GameState.h"

namespace Slots::SlotsUtils {

void HandleBackgroundMusic() {
    // Does nothing unless other music is playing on the device; otherwise the game's music is both
    // stopped and disabled, so it does not start again by itself.
    if (!DeviceManager::IsMusicPlaying()) return;
    DeviceManager::MixWithBackgroundMusic(true);
    AudioManager::Instance()->MusicStop();
    AudioManager::Instance()->SetMusicEnabled(false);
}

void PlayStingerSound(StringerType type) {
    // Indexed by the enumerator's value, so the order must match StringerType: Small gives "a",
    // Large gives "c".
    static constexpr const char* kSuffixes[] = {"a", "b", "c"};
    AudioManager::Instance()->TriggerThemedOneShot("tkrn_mx_stingers", TheGameState().GetCurrentTheme(),
                                                   kSuffixes[int(type)]);
}

bool SkipIAP() { return false; }

std::string FacebookURL() { return WebAddresses::Find()->facebookPage; }

// One timer serves all callers and each call adds the frame's time, so more than one call a frame
// would make it run too fast.
bool CheckLongPress(float longPressTime) {
    static float pressTime = 0;
    static bool pressInProgress = false;

    const auto& touches = Engine::TheInput().Touches();
    // No touch counts as ended, which resets the timer when the finger has gone.
    const Engine::TouchPhase phase = touches.empty() ? Engine::TouchPhase::Ended : touches.front().phase;
    if (phase == Engine::TouchPhase::Began) pressInProgress = true;
    if (phase >= Engine::TouchPhase::Ended) pressInProgress = false;
    pressTime = pressInProgress ? pressTime + Engine::Time().delta : 0;
    // The frame in which the press begins already counts: with frames of 0.25 seconds and a limit
    // of 0.5, the second call returns true.
    if (pressTime < longPressTime || !pressInProgress) return false;
    pressInProgress = false;
    return true;
}

// ---- The support ----

void OpenEmailToSupport(EmailType type) {
    struct Topic {
        const char *subject, *prompt;
    };
    static const std::map<EmailType, Topic> topics = {
        {EmailType::Settings, {"General", "Let us know how we can make the game more enjoyable:"}},
        {EmailType::DisabledAccount, {"Disabled Account", "I need help restoring my account because:"}},
        {EmailType::Debug, {"Debug", ""}},
        {EmailType::LowRating, {"Rating", "My problem/comment is:"}},
    };
    // Throws for a type that is missing from the table, so a new EmailType needs an entry.
    const auto& [subject, prompt] = topics.at(type);
    Engine::TheDevice().OpenAddress("mailto:" + WebAddresses::Find()->supportMail + "?subject=" +
                                    Engine::EscapeUrl(std::string("Slots Support - ") + subject) +
                                    "&body=" + Engine::EscapeUrl(prompt));
}

Engine::Routine LoadHelpshift() {
    OpenEmailToSupport(EmailType::Settings);
    co_return;
}

}  // namespace Slots::SlotsUtils
