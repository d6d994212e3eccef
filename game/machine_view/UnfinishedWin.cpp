#include "game/machine_view/UnfinishedWin.h"

#include "engine/object/Described.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewProgress.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/LastWinController.h"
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
    void OverlayAwake() override { CloseBy(OkayButton, RightOrCenter); }
    void DidFinishShowingPrompt() override { LobbyNews::Instance()->Seen(); }
    void Show(std::int64_t coins) {
        AnswerPrompt::Show();
        ValueText->SetText(ToText(coins, "n0"));
    }

private:
    Engine::Ref<Engine::Button> OkayButton;
    Engine::Ref<Engine::Label> ValueText;
    AUTHORED(UnfinishedWinPrompt, OkayButton, ValueText, Show)
};
DESCRIBED(UnfinishedWinPrompt, AnswerPrompt);
DESCRIBED(UnfinishedWin, Engine::Component);

// Nobody wonders at a win that is smaller than its bet. But a new level's reward is always told, and a bonus
// may still be won that the account does not have yet. The wallet gets a win before it is celebrated, and the
// panel has counted it when it has been seen.
bool IsAWinOpen(const GameViewUIController& view) {
    if (view.Bonuses()->HasBonus()) return true;
    if (!view.IsSpinning()) return false;
    const std::int64_t unpaid = SlotsGSPlayerState::CurPlayerState->Coins - TheGameState().w->GetCoins();
    const std::int64_t won = view.Wins()->WinOfSpin() + unpaid;
    const LastWinController& panel = *view.BottomBarController()->LastWinController;
    const bool isCounted = panel.ShownWin() == won && !panel.IsCounting();
    return view.Progress()->LevelingUp() || (won > SlotsEngineCurrentGameGetTotalbetAmount() && !isCounted);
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

// The spin whose win the player has not seen yet; 0 if there is none. The backend may already have booked one
// that it has not answered.
std::int64_t OpenSpin(const GameViewUIController& view) {
    if (IsWaitingForAnswer(view)) return BookedSpins() + 1;
    return IsAWinOpen(view) ? BookedSpins() : 0;
}

// Holds which spin of the player is open. Another account on this device has a key of its own.
std::string Key() { return GameState::PadKey("SPIN_WITH_OPEN_WIN_" + OwnPlayerId()); }

}  // namespace

// The process may be killed at any moment, so the note is written as soon as a win begins. While no machine
// is there, the last win stays as it was left.
void UnfinishedWin::OnFrame() {
    const auto view = GameViewUIController::Instance();
    if (!view || !SlotsGSPlayerState::CurPlayerState || !TheGameState().w) return;
    const std::int64_t open = OpenSpin(*view);
    if (std::exchange(_openSpin, open) == open) return;
    open ? Engine::Preferences::SetInteger(Key(), open) : Engine::Preferences::Delete(Key());
    Engine::Preferences::Flush();
}

// The backend is asked for the sum, because the account may also have changed by something else since.
void UnfinishedWin::TellWhatWasLeft() {
    const std::int64_t left = Engine::Preferences::GetInteger(Key());
    if (left == 0 || left != BookedSpins()) return;
    AskBackend(LogEventRequest_GetLastWin(), std::function([key = Key()](std::optional<std::int64_t> won) {
                   if (!won) return;
                   Engine::Preferences::Delete(key);  // written together with the news
                   LobbyNews::Instance()->Tell({.coins = *won});
               }),
               [](const Services::GSData& win) { return win.GetLong("coins"); });
}

}  // namespace Slots
