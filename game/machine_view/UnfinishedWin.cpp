#include "game/machine_view/UnfinishedWin.h"

#include "engine/object/Described.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/AnswerPrompt.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/Overlays.h"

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

// A small win is not worth a dialog, but a bonus may still be won that the account does not have yet.
bool IsAWinOpen() {
    const auto view = GameViewUIController::Instance();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (!view || !player || !TheGameState().w) return false;
    const std::int64_t unseen = player->Coins - TheGameState().w->GetCoins();
    const std::int64_t bet = SlotsEngineCurrentGameGetTotalbetAmount();
    return view->Bonuses()->HasBonus() ||
           (view->IsSpinning() && unseen >= ReelResultInfo::BigWinThreshold(bet));
}

// Holds the balance that the player has last seen. Another account on this device has a key of its own.
std::string Key() {
    return GameState::PadKey("COINS_BEFORE_WIN_" + SlotsGSPlayerState::CurPlayerState->userId);
}

}  // namespace

void UnfinishedWin::Remember() {
    if (IsAWinOpen()) Engine::Preferences::SetInteger(Key(), TheGameState().w->GetCoins());
}

void UnfinishedWin::Resume() {
    if (!IsAWinOpen()) return;
    Engine::Preferences::Delete(Key());
    Engine::Preferences::Flush();
}

void UnfinishedWin::TellOfWin() {
    if (!Engine::Preferences::Has(Key())) return;
    const std::int64_t won = TheGameState().w->GetCoins() - Engine::Preferences::GetInteger(Key());
    Engine::Preferences::Delete(Key());
    Engine::Preferences::Flush();
    if (won > 0) LobbyNews::Instance()->Tell([won] { Overlays::ShowUnfinishedWinPrompt(won); });
}

}  // namespace Slots
