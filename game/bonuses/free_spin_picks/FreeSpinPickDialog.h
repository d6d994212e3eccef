#pragma once

#include <functional>
#include <memory>

#include "game/bonuses/free_spin_picks/FreeSpinChoicesDialog.h"

namespace Slots {

class FreeSpinBonusContainer;
class FreeSpinPickBonusConfig;
namespace SpinModel {
struct FreeSpinPickBonus;
}

// A dialog of closed choices. Whichever one the player picks shows the award that was won; then the others
// show decoys.
class FreeSpinPickDialog : public FreeSpinChoicesDialog {
public:
    using Award = std::shared_ptr<SpinModel::FreeSpinPickBonus>;

    using FreeSpinChoicesDialog::Initialize;
    void Initialize(SlotGame* slotGame, std::shared_ptr<FreeSpinPickBonusConfig> config);

    using BaseDialog::Show;
    void Show(std::vector<Award> nonWinningData, Award winningData, std::function<void()> completedCallback);

    void OnDestroyed() override;

protected:
    void HidingFinished() override;

    Engine::Ref<FreeSpinBonusContainer> freeSpinBonusContainer;  // may be null

private:
    void BeginPicking(FreeSpinPickSelection* selection) override;
    void FinishedPicking() override;
    Engine::Routine AnimateAllPicks();

    std::shared_ptr<FreeSpinPickBonusConfig> _config;
    Award _winningData;
    std::vector<Award> _nonWinningData;
    std::vector<Engine::Ref<FreeSpinPickSelection>> _decoys;
    std::function<void()> finished;
};

}  // namespace Slots
