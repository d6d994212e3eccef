/*
 * Runs the level-up dialog from its opening to the callback at its end. `ShowLevelUp` fills the
 * reward rows, starts the prompt and the delayed fireworks, and then tells the listeners, who can
 * still add to the dialog. `Close` ends the sounds and effects and hides the prompt. When that is
 * done, `DidFinishHidingPrompt` opens a tutorial or calls `_finished`. That callback is handed to
 * one receiver only: the top bar, a tutorial, or nobody, in which case it is called here.
 */
#include "game/machine_view/LevelUpScript.h"

#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/text/Format.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/LevelInfo.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(LevelUpScript, Overlay);

constexpr const char *CHEER_LOOP = "level_up_crowd_cheering_loop_event",
                     *kExplosion = "level_up_firework_explosion_random_event";
constexpr float FIREWORKS_DELAY = 0.783f;  // in seconds, until the first bang in the opening sound

// Indices in `Rewards`.
enum Reward {
    // The order has to match the authored list, so a value inserted in between would shift all
    // rows after it.
    VIP_REWARD_INDEX,
    COINS_REWARD_INDEX,
    MAX_BET_REWARD_INDEX,
    KEY_REWARD_INDEX,
    PLAYER_PROFILE_REWARD_INDEX,
    KEY_FTUE_REWARD_INDEX,
    LEAGUES_UNLOCKED_REWARD_INDEX,
    kMachineReward,
    // The number of rows that `CheckContent` asks for, so it has to stay last.
    kRewards
};

void LevelUpScript::CheckContent() {
    if (Rewards.size() < kRewards) throw std::runtime_error("it needs a row for each kind of reward");
}

void LevelUpScript::OverlayAwake() {
    // The shine stays off until the prompt has finished opening.
    m_Shine->SetEnabled(false);
    CloseButton->OnClick().Add(this, &LevelUpScript::Close);
}

// ---- Opening ----

void LevelUpScript::ShowLevelUp(int level, std::shared_ptr<LevelInfo> levelInfo,
                                std::function<void()> finished) {
    AudioManager::Instance()->TriggerOneShot("level_up_event");
    // Set before the listeners are told, because `CallActionOnPromptDismissed` wraps the function
    // that is stored here.
    _finished = std::move(finished);
    StartRoutine(ShowFireworksAfterDelay());
    AddOverlayAnimation(nullptr, DarkBackdrop);
    LevelNumberText->SetText(std::to_string(level));
    ShowRewards(level, *levelInfo);
    ShowPrompt();
    // Has to come after `ShowRewards`, which hides all rows first and would hide the profile row
    // again that a listener has just shown.
    SendTo(_playerLeveledUpEventIdentifier, &Host());
}

// The lobby doesn't know it yet, and will scroll there. If there are several, the last one in its row is the
// newest.
static void NoteNewMachine() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (!player) return;
    std::shared_ptr<IMachineInformation> newest;
    for (const auto& [name, state] : player->Machines) {
        const auto known = ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(name);
        // What remains is unlocked for the player but still locked in the lobby's data, which
        // marks it as new. Machines that the lobby doesn't know are skipped.
        if (state->unlocked.empty() || !known || known->Unlocked()) continue;
        // With new machines of priority 12 and 15, the one with 15 is kept. Among equals the first
        // one stays.
        if (!newest || known->Priority() > newest->Priority()) newest = known;
    }
    if (!newest) return;
    TheGameState().NewMachine = std::make_shared<MachineProfile>();
    TheGameState().NewMachine->name = newest->MachineId();
}

void LevelUpScript::ShowRewards(int level, const LevelInfo& info) {
    const bool higherBets = info.maxBetIncreased || TheGameState().DebugState.ForceFakeMaxBetIncrease;
    const auto* challenges = TheGameState().GetDailyChallengesConfig();
    const bool opensLeagues = challenges && level == challenges->unlockLevel;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // The key tutorial is for beginners: they got a key with this level, hold one or two in total,
    // and have a single unlocked machine.
    showKeyFTUEOnClose = info.keysEarned > 0 && player && (player->Keys == 1 || player->Keys == 2) &&
                         player->CountUnlockedMachines() == 1;

    // Rows that aren't passed to `show` below, such as the one for the player profile, stay
    // hidden.
    for (const auto& row : Rewards) row->SetActive(false);
    const auto show = [this](Reward reward, bool isShown, std::int64_t amount = 0) {
        Engine::SceneObject& row = *Rewards[reward];
        row.SetActive(isShown);
        // Without an amount the label keeps its text.
        if (amount > 0) row.GetInChildren<Engine::Label>()->SetText(ToText(amount, "n0"));
    };
    show(COINS_REWARD_INDEX, info.coinsEarned > 0, info.coinsEarned);
    show(MAX_BET_REWARD_INDEX, higherBets);
    show(KEY_REWARD_INDEX, info.keysEarned > 0, info.keysEarned);
    show(KEY_FTUE_REWARD_INDEX, showKeyFTUEOnClose);
    show(LEAGUES_UNLOCKED_REWARD_INDEX, opensLeagues);
    show(kMachineReward, info.machineUnlocked);
    if (info.machineUnlocked) NoteNewMachine();
    KeyBetGroupContainer->SetActive(info.maxBetIncreased || info.keysEarned > 0);
    if (opensLeagues)
        AnalyticsDispatcher::Dispatch(
            AnalyticsDispatcher::CreateFTUEEvent("Appear", "League", "SpeedTab", "1"));
}

void LevelUpScript::PlayerProfileUnlocked() { Rewards[PLAYER_PROFILE_REWARD_INDEX]->SetActive(true); }

// ---- The celebration ----

Engine::Routine LevelUpScript::ShowFireworksAfterDelay() {
    co_await Engine::Seconds(FIREWORKS_DELAY);
    Overlays::ShowFireworks();
    // From here on `OverlayUpdate` plays the bangs. The first one belongs to the opening sound,
    // hence the delay.
    fireworksShowing = true;
}

void LevelUpScript::DidFinishShowingPrompt() {
    m_Shine->SetEnabled(true);
    for (const auto& effect : {ConfettiLaunch, StarLaunch, ConfettiFall, StarFall}) effect->Play();
    AudioManager::Instance()->TriggerLoopedSFX(CHEER_LOOP);
}

void LevelUpScript::OverlayUpdate() {
    AudioManager& audio = *AudioManager::Instance();
    // Starts the next bang as soon as the last one has ended, so they follow each other without
    // overlapping.
    if (fireworksShowing && !audio.IsOneShotPlaying(kExplosion)) audio.TriggerOneShot(kExplosion);
}

// ---- Closing ----

bool LevelUpScript::blockSoftBackButton() const { return !CloseButton->Interactable(); }

void LevelUpScript::CallActionOnPromptDismissed(std::function<void()> _action) {
    // The old function moves into the new one, so calls can be chained: adding A and then B to F
    // runs F, A, B. Each of them may be empty.
    _finished = [before = std::move(_finished), after = std::move(_action)] {
        if (before) before();
        if (after) after();
    };
}

void LevelUpScript::Close() {
    // If there is no top bar, or it doesn't take the key animation, `_finished` stays here for
    // `DidFinishHidingPrompt`.
    auto* topBar = Engine::TheWorld().FindComponent<TopBarController>();
    // The top bar calls `_finished` when the key has arrived there.
    if (showKeyFTUEOnClose && topBar && topBar->ShowKeyFTUEAnimation(KeyIcon, _finished)) _finished = nullptr;
    // This also makes `blockSoftBackButton` return true while the dialog closes.
    CloseButton->SetInteractable(false);
    fireworksShowing = false;
    AudioManager& audio = *AudioManager::Instance();
    audio.StopSound(CHEER_LOOP);
    audio.TriggerOneShot("level_up_crowd_cheering_loop_fadeout_event");
    audio.TriggerOneShot("slots_shared_scatter_window_button_close_event");
    HidePrompt(OverlayResultButtonType::Close, true, true);
    for (const auto& effect : {ConfettiLaunch, StarLaunch, ConfettiFall, StarFall})
        OverlayManager::Instance()->FadeAway(effect->Host());
    Overlays::HideFireworks();
    if (topBar) topBar->CheckDailyChallenges();
}

void LevelUpScript::DidFinishHidingPrompt() {
    Overlay::DidFinishHidingPrompt();
    Overlays::HideFireworks();  // if they came while it closed
    // At most one tutorial follows, and the one for the profile goes first if both are requested.
    // The tutorial receives `_finished` instead of having it called here. It is empty if the top
    // bar took it in `Close`.
    if (showPlayerProfileFTUEOnClose)
        Overlays::ShowPlayerProfileOverlayTutorial(SlotsGSPlayerState::CurPlayerState, _finished);
    else if (showRewardsLeagueFTUEOnClose)
        Overlays::ShowRewardsLeagueFTUEPrompt(_finished);
    else if (_finished)
        _finished();
}

// The sound also has to stop if the scene is unloaded.
void LevelUpScript::OnDisabled() {
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopSound(CHEER_LOOP);
}

}  // namespace Slots
