#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string_view>

#include "game/machine_view/GameViewPart.h"
#include "game/slot/ReelResultInfo.h"

namespace Slots {

class IPostSpinPayoutFeature;
class ResultsTextController;
enum class StringerType;

// The win of a spin: how big it is, that it is booked once, and how the bars count it up.
class GameViewWins : public GameViewPart {
public:
    void OnStarted() override;
    void ForgetLastWin();  // when a spin begins; the panel shows it a moment longer

    // ---- How big it is ----

    std::int64_t PreviousReelsWin() const;  // win of the last spin, or of the last spin within a bonus
    std::int64_t PreviousTotalWin() const;
    bool AllReelsMatch() const;
    ReelsResultType GetReelsResultType() const;
    ReelsResultType GetReelsResultPayoutType(std::optional<std::int64_t> winAmount = {}) const;
    ReelsResultType CurrentReelsResultType = ReelsResultType::None;  // class of the win that is being shown
    // The machine's only feature that pays after the spin; null if it has none.
    IPostSpinPayoutFeature* GetPostSpinPayoutFeature() const;

    // ---- Booking ----

    // Books the win of the reels. Also shows it, unless it is so big that a later step celebrates it.
    void HandlePayout(std::function<void()> finished, bool argAddWinningsToWallet = true);
    void IncreaseTotalPayout(std::int64_t payout, bool useForTheoriticalWin, bool addCoins,
                             std::string_view information = {});
    // What the spin has won so far, with its jackpot and its bonuses.
    std::int64_t WinOfSpin() const { return _winOfSpin; }

    // ---- Counting up ----

    // Counts up the whole win, and lets its coins fly to the top bar.
    void PayoutCoins(std::function<void()> finished);
    void PayoutCoins(std::int64_t payout, bool startAtZero);  // shows the amount only in the win panel
    void CountBonusWin(std::int64_t total);  // of a bonus that plays, on top of what the spin has won before
    void ShowWinOfSpin();                    // in the win panel, which may only show the last part
    void StartResetWinPanel();

private:
    const IPostSpinPayoutFeature* PayingFeature() const;  // once its win is known; null before that

    void BookReelsWin(bool addToWallet);
    void ShowReelsWin(std::function<void()> finished);
    std::int64_t WinToCount() const;
    void CountReelsWin();
    void EventWin(StringerType stingerType, std::function<void()> finished);
    Engine::Routine PayoutCoinsAfterDelay(std::function<void()> finished);
    void AnimateReelsPayout(std::int64_t payout);
    Engine::Routine ResetWinPanelAfterDelay();

    std::int64_t _winOfSpin = 0;

    Engine::OptionalRef<ResultsTextController> ResultsText;
    float ResetWinDelay = 0.25f;  // seconds from the press until the last win disappears
    AUTHORED(GameViewWins, ResultsText, ResetWinDelay)
};

}  // namespace Slots
