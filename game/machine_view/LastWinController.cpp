/*
 * Keeps the title, the amount and the sound of the win bar in step. `_prevValue` is the amount
 * last set, and a count runs to its new value either from there or from 0. The label may show the
 * text for no win while `_prevValue` still holds an amount, so `ShownWin` looks at both. `Count`
 * silences any earlier roll-up, which is why the callers start theirs after it.
 */
#include "game/machine_view/LastWinController.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/ui/widgets/AnimateTextCounting.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LastWinController, Component);

// ---- The title ----

void LastWinController::OnStarted() { ShowFreeSpinMode(_freeSpinning); }

void LastWinController::OnEnabled() {
    if (const auto view = GameViewUIController::Instance())
        view->BonusSpins()->ShowFreeSpinUI.Add(this, &LastWinController::ShowFreeSpinMode);
}
void LastWinController::OnDisabled() {
    StopRollUps();
    if (const auto view = GameViewUIController::Instance())
        view->BonusSpins()->ShowFreeSpinUI.RemoveListenersOf(this);
}

void LastWinController::ShowFreeSpinMode(bool freeSpinning) {
    _freeSpinning = freeSpinning;
    _titleText->SetText(freeSpinning ? _totalWinString : _lastWinString);
}

// ---- The amount ----

void LastWinController::UpdateLastWin(std::int64_t value) {
    // Stored before the test for 0, so a 0 also clears the total here. If `IncrementTotalWin(50)`
    // follows, it counts from 0 to 50.
    _prevValue = value;
    if (value == 0) return ShowNoWin();
    _lastWinText->StopAnimating();
    _lastWinText->SetInitialValue(value);
}

// A value of 0 does not change the total.
void LastWinController::CountLastWin(std::int64_t value) {
    if (value == 0) return ShowNoWin();
    _prevValue = value;
    Count(0, value);
    PlayRollUp(value);
}

// Several steps after a free spin may call this with the same total. The count continues undisturbed.
void LastWinController::CountTotalWin(std::int64_t value) {
    if (value != 0 && value == ShownWin()) return;
    Count(std::exchange(_prevValue, value), value);
    if (value != 0) PlayRollUp(value);
}

void LastWinController::IncrementTotalWin(std::int64_t value) {
    const std::int64_t total = GameUtils::AddValue(_prevValue, value);
    // Adding 0 to a total that is already on display neither restarts the count nor its sound.
    if (total != 0 && total == ShownWin()) return;
    Count(std::exchange(_prevValue, total), total);
    // The sound depends on the added amount, not on the total: adding 50 to 100 counts from 100 to
    // 150 but plays the roll-up for 50.
    if (total != 0) PlayRollUp(value);
}

// Starts no roll-up of its own. A total of 200 with a multiplier of 3 counts from 200 to 600 in
// silence.
void LastWinController::MultiplyTotalWin(int multiplier) {
    const std::int64_t total = _prevValue * multiplier;
    Count(std::exchange(_prevValue, total), total);
}

std::int64_t LastWinController::ShownWin() const {
    return IsCounting() || _lastWinText->Get<Engine::Label>()->Text() != _noWinText ? _prevValue : 0;
}

bool LastWinController::IsCounting() const { return _lastWinText->IsAnimating(); }

void LastWinController::Count(std::int64_t from, std::int64_t to) {
    constexpr float kSeconds = 2;
    if (to == 0) return ShowNoWin();
    StopRollUps();
    auto protocol = std::make_shared<AnimateTextCountingProtocol>();
    // The roll-up is a looped sound, so it has to be stopped when the numbers arrive.
    protocol->onAnimateTextFinished = Tied(this, [this](auto&) { StopRollUps(); });
    _lastWinText->StartAnimating(from, to, kSeconds, std::move(protocol));
}

void LastWinController::ShowNoWin() {
    StopRollUps();
    _lastWinText->StopAnimating();
    _lastWinText->Get<Engine::Label>()->SetText(_noWinText);
}

// ---- The sound of the count ----

static std::string RollUp(const char* size) {
    return AudioManager::GetThemedEventName("tkrn_mx_stingers", TheGameState().GetCurrentTheme(),
                                            std::string(size) + "_rollup");
}

// A machine without the sound for medium wins has none for bigger wins either.
void LastWinController::PlayRollUp(std::int64_t win) const {
    const auto machine = SlotsEngineGetCurrentGame();
    if (!machine) return;
    AudioManager& audio = *AudioManager::Instance();
    // Both amounts must be in the same unit to be compared, so the bet is converted first.
    const auto type =
        ReelResultInfo::GetReelsResultPayoutType(win, GameUtils::Convert(machine->CurrentBetAmount()));
    if (type == ReelsResultType::SmallWin) {
        if (audio.AudioEventIdExists(RollUp("a"))) audio.TriggerLoopedSFX(RollUp("a"));
    } else if (type != ReelsResultType::None && audio.AudioEventIdExists(RollUp("b"))) {
        audio.TriggerLoopedSFX(RollUp(IsBigWin(type) ? "c" : "b"));
    }
}

void LastWinController::StopRollUps() const {
    if (AudioManager::InstanceIsNull()) return;
    // Nothing records which size was started, so all three are stopped.
    for (const char* size : {"a", "b", "c"}) AudioManager::Instance()->StopSound(RollUp(size));
}

}  // namespace Slots
