#include "game/machine_view/UnfinishedWin.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/AnswerPrompt.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "services/backend/client/GSData.h"

namespace Slots {
namespace {

class UnfinishedWinPrompt : public AnswerPrompt {
public:
    void OverlayAwake() override { CloseBy(CollectButton, RightOrCenter); }
    void Show(std::int64_t coins) {
        AnswerPrompt::Show();
        ValueText->SetText(ToText(coins, "n0"));
    }

private:
    Engine::Ref<Engine::Button> CollectButton;
    Engine::Ref<Engine::Label> ValueText;
    AUTHORED(UnfinishedWinPrompt, CollectButton, ValueText, Show)
};
DESCRIBED(UnfinishedWinPrompt, AnswerPrompt);
DESCRIBED(UnfinishedWin, Engine::Component);

// A small win is not worth a dialog, but a bonus may still be won that the account does not have yet.
bool IsAWinOpen(const GameViewUIController& view) {
    const std::int64_t unseen = SlotsGSPlayerState::CurPlayerState->Coins - TheGameState().w->GetCoins();
    const std::int64_t bet = SlotsEngineCurrentGameGetTotalbetAmount();
    return view.Bonuses()->HasBonus() ||
           (view.IsSpinning() && unseen >= ReelResultInfo::BigWinThreshold(bet));
}

bool IsWaitingForAnswer(const GameViewUIController& view) {
    return view.IsSpinning() && SlotsEngineCurrentGameState() == SlotGame::SlotStates::Spinning;
}

// As far as the backend has answered.
std::int64_t BookedSpins() {
    std::int64_t spins = 0;
    for (const auto& [name, machine] : SlotsGSPlayerState::CurPlayerState->Machines)
        spins += machine->spinCount;
    return spins;
}

// Holds how many spins were booked before the one that is open. Another account on this device has a key of
// its own.
std::string Key() { return GameState::PadKey("SPINS_BEFORE_OPEN_WIN_" + OwnPlayerId()); }

void Forget(const std::string& key) {
    Engine::Preferences::Delete(key);
    Engine::Preferences::Flush();
}

}  // namespace

// The process may be killed at any moment, so the note is written as soon as a win begins. It is also written
// if the backend is slow to answer, for that is when players lose patience. While no machine is there, the
// last win stays as it was left.
void UnfinishedWin::OnFrame() {
    constexpr float kUsualWait = 1.5f;  // in seconds
    const auto view = GameViewUIController::Instance();
    if (!view || !SlotsGSPlayerState::CurPlayerState || !TheGameState().w) return;
    _waited = IsWaitingForAnswer(*view) ? _waited + Engine::Time().delta : 0;
    const bool isLate = _waited > kUsualWait;
    const bool wasOpen = std::exchange(_isOpen, isLate || IsAWinOpen(*view));
    if (_isOpen == wasOpen) return;
    if (!_isOpen) return Forget(Key());
    Engine::Preferences::SetInteger(Key(), BookedSpins() - (isLate ? 0 : 1));
    Engine::Preferences::Flush();
}

// The backend is asked for the sum, because the account may also have changed by something else since.
void UnfinishedWin::TellWhatWasLeft() {
    if (!Engine::Preferences::Has(Key())) return;
    const bool isBooked = BookedSpins() > Engine::Preferences::GetInteger(Key());
    if (!isBooked) return Forget(Key());
    AskBackend(LogEventRequest_GetLastWin(), std::function([key = Key()](std::int64_t won) {
                   LobbyNews::Instance()->Tell({.coins = won});
                   Forget(key);
               }),
               [](const Services::GSData& win) { return win.GetLong("coins").value_or(0); });
}

}  // namespace Slots
