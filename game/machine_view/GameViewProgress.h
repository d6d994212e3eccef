#pragma once

#include <cstdint>
#include <memory>

#include "game/machine_view/GameViewPart.h"

namespace Slots {

struct LevelInfo;
namespace SpinModel {
struct SpinResult;
}

// What a spin does for the player's level, vault and week of wins.
class GameViewProgress : public GameViewPart {
public:
    void InitializeLevelExperienceUIController();  // once, when the machine is ready
    void AddWelcomeBonusProgressBar();
    void ShowVavurNotification();      // of a vault that the player has not seen yet
    void UpdateSpinRelatedCurrency();  // when a spin begins: part of the bet goes to the vault

    bool LevelingUp() const;  // the last spin has reached a new level that has not been shown yet
    std::shared_ptr<LevelInfo> GetLevelInfo() const;
    std::int64_t XPFromSpin() const;
    void LogLevelUp();

private:
    void LevelExperienceSpinResponseReceived(std::shared_ptr<SpinModel::SpinResult> result);
    void EarnSpinXP();
    void BetChanged(std::int32_t betIndex);
    void LogKeyCollect();

    Engine::OptionalRef<Engine::SceneObject> sceneContainer;  // parent of what is placed into the scene
    AUTHORED(GameViewProgress, sceneContainer)
};

}  // namespace Slots
