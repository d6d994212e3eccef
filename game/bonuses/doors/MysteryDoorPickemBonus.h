/*
 * Gives a bonus of picked doors its authored settings and the names of its prize types. The board
 * copies its picks from the pick prefabs and takes its waits from the times, while the paytable
 * page reads the title, names and pictures from the same configuration. The board and its picks
 * compare each prize's type with the `PickType_` texts, so these decide the way through the levels
 * as well as the icon and sound.
 */
#pragma once

#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/doors/MysteryDoorPickemGame.h"
#include "game/bonuses/doors/MysteryDoorPickemIntroDialog.h"
#include "game/bonuses/doors/MysteryDoorPickemOutroDialog.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class MysteryDoorPickemBonusConfig : public BaseMachineConfig {
public:
    Engine::Ref<MysteryDoorPickemGame> PickemGamePrefab;
    Engine::Ref<MysteryDoorPickemIntroDialog> IntroDialogPrefab;
    Engine::Ref<MysteryDoorPickemOutroDialog> OutroDialogPrefab;
    // The last level of the board is made of copies of `FinalPickPrefab`, the levels before it of
    // `RegularPickPrefab`.
    Engine::Ref<MysteryDoorPickemPick> RegularPickPrefab, FinalPickPrefab;

    // Times in seconds.
    float TimeToWaitAfterPicksEnabled = 0, TimeToWaitAfterPickSelected = 0;
    float TimeToWaitBeforeReveal = 0, TimeToWaitAfterReveal = 0;
    float TimeTransitionToGameOver = 0, TimeTransitionToFinalLevel = 0;

    std::string PaytableTitle, PaytablePickNameSingular, PaytablePickNamePlural;
    Engine::Ref<Engine::SceneObject> PaytablePrefabPick, PaytablePrefabRewardCredits,
        PaytablePrefabRewardNextLevel, PaytablePrefabRewardStop;

    AUTHORED(MysteryDoorPickemBonusConfig, PickemGamePrefab, IntroDialogPrefab, OutroDialogPrefab,
             RegularPickPrefab, FinalPickPrefab, TimeToWaitAfterPicksEnabled, TimeToWaitAfterPickSelected,
             TimeToWaitBeforeReveal, TimeToWaitAfterReveal, TimeTransitionToGameOver,
             TimeTransitionToFinalLevel, PaytableTitle, PaytablePickNameSingular, PaytablePickNamePlural,
             PaytablePrefabPick, PaytablePrefabRewardCredits, PaytablePrefabRewardNextLevel,
             PaytablePrefabRewardStop)
};

// Plays a `MysteryDoorPickemGame`, and ends with all that its spin has won.
class MysteryDoorPickemBonus : public SimpleBonus {
public:
    enum class States { None, Intro, Outro };
    // After a PRIZE the level goes on, a COLLECT leads to the next level, a STOP ends the game,
    // and a WIN ends it with just its own level revealed.
    static constexpr const char *PickType_Prize = "PRIZE", *PickType_Collect = "COLLECT",
                                *PickType_Stop = "STOP", *PickType_Win = "WIN";

    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    std::shared_ptr<SpinModel::MysteryDoorPickResult> Result;

    void BonusStart() override;
    void BonusEnd() override;
    Engine::Event<States> StateChanged;

private:
    std::shared_ptr<SpinModel::SpinResult> _baseSpinResult;
    Engine::Ref<MysteryDoorPickemGame> pickemGame;
};

}  // namespace Slots
