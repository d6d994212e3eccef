/*
 * Lets the player step through the game speeds that their league perks have unlocked.
 * `_spinSpeeds` is the list behind the buttons: the position of a speed is the index of its
 * button, so the order of the entries matters. `Initialize` puts in the normal speed first, and
 * `CheckForUnlocks` appends the perks and selects the speed in use. A tap then applies the next
 * entry to the sound, the cached time scale and the engine.
 */
#include "game/machine_view/SpinSpeedCycleButtonGroup.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/effects/TimeScaleSwitcher.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(SpinSpeedCycleButtonGroup, CycleButtonGroup);

void SpinSpeedCycleButtonGroup::Initialize() {
    CycleButtonGroup::Initialize();
    // Assigning the whole list drops earlier unlocks, so `CheckForUnlocks` has to follow and add
    // them again.
    _spinSpeeds = {{1, "perk_spin_speed_change_01regular_event"}};
    CheckForUnlocks();
    if (const auto view = GameViewUIController::Instance())
        view->SetButtonStatesAction.Add(this, &SpinSpeedCycleButtonGroup::AllButtonsEnabled);
}

void SpinSpeedCycleButtonGroup::CheckForUnlocks() {
    static constexpr std::pair<std::string_view, const char*> sounds[] = {
        {LeaguePerk::LEAGUE_PERK_SUPER_SPIN, "perk_spin_speed_change_02super_event"},
        {LeaguePerk::LEAGUE_PERK_TURBO_SPIN, "perk_spin_speed_change_03turbo_event"}};
    // Without an unlocked league there is no config, and no speed is added.
    const auto leagues = LeaguesSettings::Instance();
    const auto* const config =
        leagues && leagues->LeagueEnabledAndUnlocked() ? LeagueConfig::Instance() : nullptr;
    if (config)
        for (const LeaguePerk& perk : config->GetLeaguePerksUnlocked())
            for (const auto& [name, sound] : sounds) {
                // Speeds less than 0.1 apart count as the same one, so repeated calls add no
                // duplicates. With 1 in the list, a perk of 1.05 is ignored and one of 1.5 is
                // added.
                const bool isListed = std::ranges::any_of(_spinSpeeds, [&](const SpinSpeedData& speed) {
                    return std::abs(speed._spinSpeed - perk.Value) < 0.1f;
                });
                if (perk.Name == name && !isListed) _spinSpeeds.push_back({perk.Value, sound});
            }
    _buttonGroup->SetActive(_spinSpeeds.size() > 1);
    // Selects the button of the speed chosen earlier. If no entry has that speed, the index stays
    // as it is.
    for (std::size_t i = 0; i < _spinSpeeds.size(); ++i)
        if (_spinSpeeds[i]._spinSpeed == TimeScaleSwitcher::GetCachedTimeScale())
            SetCurrentButtonIndex(int(i));
}

bool SpinSpeedCycleButtonGroup::ShouldCycleButton() {
    return currentCycleIndex + 1 < int(_spinSpeeds.size());
}

void SpinSpeedCycleButtonGroup::OnButtonTapped() {
    // `currentCycleIndex` is still the speed before the tap. With three speeds, index 0 leads to
    // 1, and index 2 wraps round to 0.
    const SpinSpeedData& next = _spinSpeeds[ShouldCycleButton() ? std::size_t(currentCycleIndex) + 1 : 0];
    AudioManager::Instance()->TriggerOneShot(next._audioName);
    TimeScaleSwitcher::SetCachedTimeScale(next._spinSpeed);
    Engine::SetTimeScale(next._spinSpeed);
}

void SpinSpeedCycleButtonGroup::AllButtonsEnabled(bool enabled) {
    if (auto* button = GetCurrentButton().Get<ButtonDisableHandler>()) button->SetButtonEnabled(enabled);
}

}  // namespace Slots
