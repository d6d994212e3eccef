#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

// The steps after a spin that belong to the machine's view. Content defines their order.
namespace Slots {

class RetrievalIdentifier;

// Books what the reels have won, and shows it unless another step celebrates it. Skipped if the total of a
// bonus includes this win; see `BonusFrame`.
class ReelResultProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
};

// Shows a cascade to its end.
class CascadingReelProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
};

// Starts the bonus that the spin has won.
class BonusSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
    void BonusFinished() { ExecutionCompleted(this); }  // content calls this when all bonuses are over

private:
    AUTHORED(BonusSpinProcess, BonusFinished)
};

// Celebrates a new level, and shows its rewards.
class LevelUpSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;

private:
    void ShowPrompt();
    void Finish();

    // Identifies the buttons for the spin speed.
    std::shared_ptr<RetrievalIdentifier> _levelUpRetrievalIdentifier;
    AUTHORED(LevelUpSpinProcess, _levelUpRetrievalIdentifier)
};

// Holds back the next auto-spin until `AutoSpinResumeProcess` runs.
class AutoSpinPauseProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
    bool ReportsCompletion() const override { return false; }
};

// Allows the next auto-spin.
class AutoSpinResumeProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return true; }
    void Execute() override;
    bool ReportsCompletion() const override { return false; }
};

// Explains the real-world rewards when the player makes the first progress towards them.
class RUrorFTUETriggerSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
};

}  // namespace Slots
