#include <map>

#include "engine/object/Class.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/free_spins/FreeSpinBonus.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/slot/BonusController.h"
#include "game/slot/IFeature.h"
#include "game/startup/state/GameState.h"

// A bonus begins held back. The view makes room for it, lets it go on, and books its win in the end.
namespace Slots {
namespace {

std::map<std::type_index, BonusFrame>& Frames() {
    static std::map<std::type_index, BonusFrame> frames;
    return frames;
}

}  // namespace

void AddBonusFrame(const std::type_info& bonusClass, BonusFrame frame) {
    Frames().emplace(bonusClass, std::move(frame));
}

const BonusFrame& BonusFrame::Of(const IBonus& bonus) {
    static const BonusFrame none;
    for (const auto* type = Engine::FindClass(typeid(bonus)); type; type = Engine::FindClass(type->base))
        if (const auto found = Frames().find(type->type); found != Frames().end()) return found->second;
    return none;
}

// ---- The beginning ----

void GameViewUIController::BonusTriggered(IBonus* bonus) {
    spinTriggeredBonus = true;
    currentBonus = bonus;
    ++bonusesPerformed;
    bonus->Ended.Add(this, &GameViewUIController::BonusFinished);

    AudioManager& audio = *AudioManager::Instance();
    if (dynamic_cast<Slots::FreeSpinBonus*>(bonus)) {
        audio.FadeMusicOut(
            1.5f, {}, AudioManager::GetThemedEventName("Music", TheGameState().GetCurrentTheme(), ""), true);
    } else {
        audio.MusicPause();
        _musicPaused = true;
    }
    if (const auto& work = BonusFrame::Of(*bonus).atTrigger) work(*this, *bonus);

    bonus->Pause();
    bonusSequence = BonusSequence::Starting;
    // The first one of a visit waits for the steps after the spin.
    if (_bonusMayStart || bonusesPerformed > 1) StartRoutine(BonusStarted());
}

void GameViewUIController::StartBonus(std::function<void()> finished) {
    _finishedAllBonusesEvent = std::move(finished);
    _bonusMayStart = true;
    if (bonusSequence == BonusSequence::Starting) StartRoutine(BonusStarted());
}

Engine::Routine GameViewUIController::BonusStarted() {
    _bonusMayStart = false;
    co_await Engine::NextFrame();
    if (bonusSequence != BonusSequence::Starting || !currentBonus) co_return;
    bonusSequence = BonusSequence::Evaluating;
    IBonus& bonus = *currentBonus;
    if (CrashlyticsBonusStarted) CrashlyticsBonusStarted(Engine::NameOf(typeid(bonus)));
    TheGameState().SetFastPaylineAnimations(false);
    SlotsEngineStopPaylineCycle();

    const auto& setUp = BonusFrame::Of(bonus).atSetUp;
    if (!setUp || setUp(*this, bonus)) bonus.Resume();
}

// ---- Between its spins ----

void GameViewUIController::FinishUpdatingBonus(std::function<void()> finished) {
    _finishedAllBonusesEvent = std::move(finished);
    if (!freeSpinBonus) {
        if (currentBonus) currentBonus->Resume();
        return;
    }
    ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
    TheGameState().NumberOfSpins += 1;
    TheGameState().SaveState(false, false);
    // What a feature still shows goes on with the bonus when it is over.
    const auto* const feature = GetPostSpinPayoutFeature();
    if (freeSpinBonus->IsPaused() && !(feature && feature->IsPlayingPresentation())) freeSpinBonus->Resume();
}

// ---- The end ----

void GameViewUIController::BonusFinished(std::uint64_t payout) {
    const std::int64_t amount = GameUtils::Convert(payout);
    const auto& bonuses = SlotsEngineGetCurrentGame()->BonusController();
    const bool isLast = bonuses.TriggeredBonuses().empty() && bonuses.PausedStack().empty();
    AudioManager& audio = *AudioManager::Instance();
    if (isLast) audio.MusicStop();
    audio.StopSound("scatter_pay_coin_loop_event");

    if (currentBonus) {
        currentBonus->Ended.Remove(this, &GameViewUIController::BonusFinished);
        if (const auto& work = BonusFrame::Of(*currentBonus).atEnd) work(*this, *currentBonus);
        if (_playsFreeSpins == currentBonus) EndFreeSpins();
    }
    _bottomBarController->OverrideSpinButtonAction({});
    TheGameState().SetFastPaylineAnimations(TheGameState().IsAutoSpinMode);

    IncreaseTotalPayout(amount, true, true);
    if (CrashlyticsBonusStarted) CrashlyticsBonusStarted("");
    if (!isLast) {
        if (amount > 0) GetCoinsBarController()->AnimateCoinsWithPayout();
        if (!bonuses.PausedStack().empty()) currentBonus = bonuses.PausedStack().back();
        return;
    }
    bonusSequence = BonusSequence::Finished;
    freeSpinBonusState = nullptr;
    logSpinBeforeBonus = false;
    HasCascadingReelResult = false;
    SendTo(_bonusFinished);
    const auto finished = std::exchange(_finishedAllBonusesEvent, nullptr);
    if (amount > 0)
        GetCoinsBarController()->AnimateCoinsWithPayout(finished);
    else if (finished)
        finished();
}

void GameViewUIController::PlayedAllBonuses(std::uint64_t) { currentBonus = nullptr; }

// ---- Questions ----

bool GameViewUIController::HasBonus() const { return SlotsEngineCurrentGameNextOrActiveBonus(); }
bool GameViewUIController::SpinTriggeredBonus() const { return spinTriggeredBonus || HasBonus(); }
Engine::Ref<FreeSpinBonus> GameViewUIController::FreeSpinBonus() const { return freeSpinBonus; }

}  // namespace Slots
