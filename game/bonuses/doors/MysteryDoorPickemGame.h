#pragma once

#include <functional>

#include "game/bonuses/doors/MysteryDoorPickemPick.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

class AudioEvent;
class MysteryDoorPickemBonusConfig;
class MysteryDoorPickemIntroDialog;
class MysteryDoorPickemOutroDialog;

// A board of picks in several levels. The spin's result already says what the player opens, and in which
// order. The board fills its places from the math model, and puts the next real prize under each place that
// the player picks.
class MysteryDoorPickemGame : public BaseDialog {
public:
    enum class State { Idle, Intro, Picking, Outro };
    using Prize = SpinModel::MysteryDoorPickResultPrize;

    using BaseDialog::Initialize;
    void Initialize(SlotGame* slotGame, std::shared_ptr<MysteryDoorPickemBonusConfig> config,
                    MysteryDoorPickemIntroDialog& intro, MysteryDoorPickemOutroDialog& outro);
    using BaseDialog::Show;
    void Show(std::shared_ptr<SpinModel::MysteryDoorPickResult> result, std::function<void()> finished);

    State CurrentState() const { return _state; }
    std::vector<std::vector<Prize>> LocalPickPrizePopulation;  // by level and place

private:
    void GenerateLocalPickPrizePopulation();
    void SwapLocalPrizeWithRealPrize(int idxLevel, int idxPick, const Prize& realPrize);
    std::vector<Prize> RealPrizes(int idxLevel) const;

    Engine::Routine Play();
    Engine::Routine SeqPicking();
    Engine::Routine SeqPicks_Enable(int idxLevel, bool isEnable);
    void Picks_EnableInput(int idxLevel, bool isEnable);
    Engine::Routine SeqPick_Select(int idxLevel, Prize realPrize);
    Engine::Routine SeqPick_Show(Engine::Ref<MysteryDoorPickemPick> pick, Prize prize);
    Engine::Routine SeqReveal_BeforeFinalLevel(int finalLevel);
    Engine::Routine SeqReveal_Stop(int idxLevel);
    Engine::Routine SeqReveal_Win(int idxLevel);
    Engine::Routine SeqReveal(int fromLevel, int beyondLevel);
    void PlaySound(const char* suffix) const;
    void HidingFinished() override;

    Engine::Ref<Engine::Animator> Animator;  // plays the changes between levels
    std::vector<MysteryDoorPickemGameLevel> PickLevels;
    std::vector<std::shared_ptr<AudioEvent>> RevealNextRowAudioEvent;  // by level; entries may be null
    std::shared_ptr<AudioEvent> RevealTopAwardAudioEvent, TopAwardPickedAudioEvent;
    AUTHORED(MysteryDoorPickemGame, Animator, PickLevels, RevealNextRowAudioEvent, RevealTopAwardAudioEvent,
             TopAwardPickedAudioEvent)

    std::shared_ptr<MysteryDoorPickemBonusConfig> bonusConfig;
    Engine::Ref<MysteryDoorPickemIntroDialog> introDialog;
    Engine::Ref<MysteryDoorPickemOutroDialog> outroDialog;
    std::vector<std::vector<Engine::Ref<MysteryDoorPickemPick>>> pickInstList;

    State _state = State::Idle;
    std::shared_ptr<SpinModel::MysteryDoorPickResult> Result;
    std::function<void()> actionFinished;
    int selectedPickIdx = -1;  // -1 until the player has picked
};

}  // namespace Slots
