/*
 * Counts the machine's LastWin up in a dialog, with sounds chosen by BigWinType. StartBurst
 * schedules the count after a delay, and SkipCelebration cancels whatever part of it is still
 * ahead and shows the final sum. Both take the sum from LastWinOfMachine, so they end on the same
 * number, which is 0 without a machine.
 */
#include "game/machine_view/big_win/BigWinScript.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/machine_view/BottomBarController.h"
#include "game/state/GameState.h"
#include "game/ui/widgets/AnimateTextCounting.h"
#include "game/ui/widgets/DetectTouch.h"

namespace Slots {

DESCRIBED(BigWinScript, Overlay);

static std::int64_t LastWinOfMachine() {
    const MachineState* machine = TheGameState().CurrentMachineState();
    return machine ? machine->LastWin : 0;
}

void BigWinScript::OverlayAwake() { PayoutText->SetInitialValue(0); }

void BigWinScript::OverlayStart() {
    if (auto* touch = Get<DetectTouch>()) touch->Touched.Add(this, &BigWinScript::SkipCelebration);
    CoinContainer->SetActive(true);
    if (const auto bar = BottomBarController::Instance()) bar->SetSpinButtonEnabled(false);
}

// ---- The count ----

void BigWinScript::StartBurst(float stateTime) {
    // The delay is taken off the count, so both together fill the state: 5 seconds with a delay of
    // 0.35 leave 4.65 for counting.
    _countingStart = StartRoutine(CountLater(stateTime - CountingDelay));
}

Engine::Routine BigWinScript::CountLater(float seconds) {
    co_await Engine::Seconds(CountingDelay);
    const auto protocol = std::make_shared<AnimateTextCountingProtocol>();
    protocol->onAnimateTextFinished = [](Engine::Label&) {
        AudioManager::Instance()->StopSound("payout_loop_count_event");
    };
    PayoutText->StartAnimating(0, LastWinOfMachine(), seconds, protocol);
}

void BigWinScript::SkipCelebration() {
    if (auto* animator = Get<Engine::Animator>()) animator->SetBool("Skip", true);
    // Covers a tap during the delay, when the count has not begun; otherwise it would still start
    // from 0 later.
    _countingStart.Stop();
    PayoutText->StopAnimating();
    // Only after the animation has been stopped, or its next step could overwrite the final sum.
    PayoutText->SetInitialValue(LastWinOfMachine());
    // One tap is enough; later ones have nothing left to skip.
    if (auto* touch = Get<DetectTouch>()) touch->Touched.RemoveListenersOf(this);
}

// ---- Sounds ----

void BigWinScript::TriggerIntroAudio() {
    if (const std::string intro = SoundOfClass("a_intro"); !intro.empty())
        AudioManager::Instance()->TriggerOneShot(intro);
}

void BigWinScript::TriggerTailAudio() {
    const std::string tail = SoundOfClass("b_tail_end");
    if (tail.empty()) return;
    // The intro may still be playing when the tail begins.
    AudioManager::Instance()->StopSound(SoundOfClass("a_intro"));
    AudioManager::Instance()->TriggerOneShot(tail);
}

std::string BigWinScript::SoundOfClass(const char* part) const {
    const std::string name = boost::describe::enum_to_string(BigWinType, "");
    // Checked before the number is chosen, because the last case below would take any other class
    // for a plain big win.
    if (!IsBigWin(BigWinType)) {
        Engine::LogError("Invalid big win type: " + name + ", no audio will be triggered");
        return {};
    }
    const char* number = BigWinType == ReelsResultType::EpicWin   ? "03_"
                         : BigWinType == ReelsResultType::MegaWin ? "02_"
                                                                  : "01_";
    // MegaWin with the part "a_intro" gives "02_MegaWin_a_intro_event". The enumerator's name is
    // part of the event's name, so renaming it changes which sound is asked for.
    return number + name + "_" + part + "_event";
}

}  // namespace Slots
