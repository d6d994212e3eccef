/*
 * Notes the wallet's coins in the preferences while a bonus is open, and later reports the gain to
 * the player. Remember writes the note, Resume drops it when the player is back in the bonus, and
 * TellOfWin uses it up. Key() reads CurPlayerState, so the player state has to be there before a
 * note is touched.
 */
#include "game/machine_view/UnfinishedBonus.h"

#include "engine/object/Described.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/AnswerPrompt.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {
namespace {

class UnfinishedBonusPrompt : public AnswerPrompt {
public:
    void OverlayAwake() override { CloseBy(CollectButton, RightOrCenter); }
    void Show(std::int64_t coins) {
        AnswerPrompt::Show();
        ValueText->SetText(ToText(coins, "n0"));
    }

private:
    Engine::Ref<Engine::Button> CollectButton;
    Engine::Ref<Engine::Label> ValueText;
    AUTHORED(UnfinishedBonusPrompt, CollectButton, ValueText, Show)
};
DESCRIBED(UnfinishedBonusPrompt, AnswerPrompt);

// Without a game view no bonus counts as open, so Remember and Resume then leave the note alone.
bool IsABonusOpen() {
    const auto view = GameViewUIController::Instance();
    return view && view->Bonuses()->HasBonus();
}

// Holds the balance that the player has last seen. Another account on this device has a key of its own.
std::string Key() {
    return GameState::PadKey("COINS_BEFORE_BONUS_" + SlotsGSPlayerState::CurPlayerState->userId);
}

}  // namespace

void UnfinishedBonus::Remember() {
    if (IsABonusOpen()) Engine::Preferences::SetInteger(Key(), TheGameState().w->GetCoins());
}

void UnfinishedBonus::Resume() {
    if (!IsABonusOpen()) return;
    Engine::Preferences::Delete(Key());
    Engine::Preferences::Flush();
}

void UnfinishedBonus::TellOfWin() {
    if (!Engine::Preferences::Has(Key())) return;
    // With 5,000 coins noted and 12,000 in the wallet now, the player is told of 7,000.
    const std::int64_t won = TheGameState().w->GetCoins() - Engine::Preferences::GetInteger(Key());
    // Deleted whatever the difference is, so that one note is never told twice.
    Engine::Preferences::Delete(Key());
    Engine::Preferences::Flush();
    if (won > 0) LobbyNews::Instance()->Tell([won] { Overlays::ShowUnfinishedBonusPrompt(won); });
}

}  // namespace Slots
