#include "game/state/player/Credit.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/objects/VexelSingleton.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/VavurEngine.h"
#include "services/backend/client/GS.h"
#include "services/backend/client/GSData.h"

namespace Slots {
namespace {

constexpr float kCountingTime = 0.5f;  // in seconds; the bar takes twice as long
constexpr int kSettlingAttempts = 5;   // after that, the next spin or start updates the wallet
constexpr double kSettlingPause = 3;   // in seconds, after a failed attempt

// Returns the top bar, even if a screen has hidden it for the moment.
Engine::Ref<TopBarController> CurrentTopBar() {
    auto* shown = Engine::TheWorld().FindComponent<TopBarController>();
    return shown ? shown : Engine::TheWorld().FindComponent<TopBarController>(true);
}

}  // namespace

// ---- Amounts that a reply names ----

void Credit(Award award, PlayerStateIs playerState) {
    auto& wallet = TheGameState().w;
    if (wallet) wallet->AddCoins(award.coins);
    if (playerState == PlayerStateIs::Behind) {
        if (wallet) wallet->AddRuror(award.bucks);  // a replaced player state sets them by itself
        if (const auto& player = SlotsGSPlayerState::CurPlayerState) {
            player->Coins = GameUtils::AddValue(player->Coins, award.coins);
            player->Keys = GameUtils::AddValue(player->Keys, award.keys);
        }
        // The reply to a spin may still be on its way, with a player state from before the award.
        if (const auto view = GameViewUIController::Instance(); view && view->IsSpinning()) Settle();
    }
    const auto bar = CurrentTopBar();
    if (!bar) return;
    if (award.coins > 0) bar->CoinsBarController->AddToPreviousPayout(award.coins);
    if (award.coins < 0) bar->CoinsBarController->SetCoinsText();
    if (award.keys != 0) bar->UpdateKeysText();
    if (award.bucks != 0) bar->UpdateRUrorText();
}

std::optional<std::int64_t> CreditReply(const Services::GSData& scriptData) {
    const auto coins = scriptData.GetLong("coinsAwarded");
    if (!coins && scriptData.ContainsKey("coinsAwarded")) throw std::runtime_error("its coins are no number");
    const bool isReplaced = scriptData.ContainsKey("player") &&
                            SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(scriptData);
    if (coins)
        Credit({.coins = *coins}, isReplaced ? PlayerStateIs::Replaced : PlayerStateIs::Behind);
    else
        Settle();
    return coins;
}

void LetCoinsFly(const Engine::SceneObject* start) {
    const auto bar = CurrentTopBar();
    if (bar && bar->CoinsBarController->PreviousPayout() > 0) bar->AnimateCoins({}, false, {}, start);
}

// ---- Changes that only the account shows ----

static bool IsASpinOpen() {
    const auto view = GameViewUIController::Instance();
    return view && (view->IsSpinning() || view->Bonuses()->HasBonus());
}

bool IsAMachineBusy() {
    return IsASpinOpen() || (GameViewUIController::Instance() && TheGameState().IsAutoSpinMode);
}

std::int64_t CoinsToSpend() {
    const auto& wallet = TheGameState().w;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return std::max(wallet ? wallet->GetCoins() : 0, player ? player->Coins : 0);
}

namespace {

// True if no change is on its way between account and wallet.
bool IsMoneyAtRest() { return !IsASpinOpen() && Services::GS::OpenRequests() == 0; }

bool TakeOverAccount(const Services::GSData& account) {
    const auto player = SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponseInner(account);
    GameState& state = TheGameState();
    if (!player || !state.w) return false;
    const std::int64_t gained = player->Coins - state.w->GetCoins();
    state.w->SetCoins(player->Coins);
    if (state.VavurEngine) state.VavurEngine->CurrentBaseVavurValue = player->VavurCoins;
    if (const auto bar = CurrentTopBar()) {
        if (gained > 0) bar->CoinsBarController->StartCoinCountingText(gained, kCountingTime);
        bar->UpdateCoinsText();
        bar->UpdateKeysText();
    }
    return true;
}

// Copies the account to the wallet as soon as no other change is on its way. The object survives all changes
// of scene.
class AccountSettler : public VexelSingleton<AccountSettler> {
public:
    void Settle() {
        _isDue = true;
        if (!IsSettling()) _settling = StartRoutine(SettleAccount());
    }
    bool IsSettling() const { return _settling.IsRunning(); }

private:
    Engine::Routine SettleAccount();

    Engine::RoutineHandle _settling;
    bool _isDue = false;  // requested again since the account was last read
};
DESCRIBED(AccountSettler, Engine::Component);

Engine::Routine AccountSettler::SettleAccount() {
    for (int failures = 0; failures < kSettlingAttempts;) {
        co_await Engine::Until(IsMoneyAtRest);
        _isDue = false;
        const auto player = SlotsGSPlayerState::CurPlayerState;
        const std::int64_t coins = TheGameState().w->GetCoins();
        const auto account = std::make_shared<std::optional<Services::GSData>>();
        GSPlayerStateUtils::GetPlayerState([account](const Services::GSData& answer) { *account = answer; });
        co_await Engine::Until([account] { return account->has_value(); });

        const bool isOvertaken = _isDue || !IsMoneyAtRest() || player != SlotsGSPlayerState::CurPlayerState ||
                                 coins != TheGameState().w->GetCoins();
        if (isOvertaken) continue;
        if (TakeOverAccount(**account)) co_return;
        ++failures;
        co_await Engine::Seconds(kSettlingPause);
    }
}

}  // namespace

void Settle() {
    if (!TheGameState().w) return;  // the account has not been read yet; start-up will do that
    AccountSettler::Instance()->Settle();
}

bool IsSettling() {
    const auto& settler = AccountSettler::Instance();
    return settler && settler->IsSettling();
}

}  // namespace Slots
