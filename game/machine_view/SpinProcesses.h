#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

// The steps after a spin that belong to the machine's view. Content says in which order they come.
namespace Slots {

class RetrievalIdentifier;

// Books what the reels have won, and shows it unless it is celebrated. It leaves that to a bonus of this
// spin whose total includes it; see `BonusFrame`.
class ReelResultProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
};

// A cascade goes on to its end.
class CascadingReelProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
};

// The bonus that the spin has won begins. Content tells it when the last one is over.
class BonusSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
    void BonusFinished() { ExecutionCompleted(this); }  // content calls it when all bonuses are over

private:
    AUTHORED(BonusSpinProcess, BonusFinished)
};

// Celebrates a new level, with all that it brings.
class LevelUpSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;

private:
    void ShowPrompt();
    void Finish();

    std::shared_ptr<RetrievalIdentifier> _levelUpRetrievalIdentifier;  // of the spin speeds
    AUTHORED(LevelUpSpinProcess, _levelUpRetrievalIdentifier)
};

// While auto-spin runs, the next spin waits for what follows.
class AutoSpinPauseProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
    bool ReportsCompletion() const override { return false; }
};

// The next auto-spin may come.
class AutoSpinResumeProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return true; }
    void Execute() override;
    bool ReportsCompletion() const override { return false; }
};

// Explains the real-world rewards when their first progress comes.
class RUrorFTUETriggerSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
};

}  // namespace Slots
