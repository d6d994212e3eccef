// Let the animations of single machines change other parts of their scene, such as cameras, backgrounds and
// frames. Clips and dialogs call these operations, and receivers act on what is sent.
#include "engine/animation/Curve.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/core/events/EventChannels.h"

namespace Slots {

using Engine::Component;
using Engine::NextFrame;
using Engine::Routine;
using Engine::SceneObject;
using PlainChannel = std::shared_ptr<EventIdentifier>;
using BoolChannel = std::shared_ptr<BoolEventIdentifier>;
using FloatChannel = std::shared_ptr<FloatEventIdentifier>;
using StringChannel = std::shared_ptr<StringEventIdentifier>;

// ---- Cameras ----

class ReelCameraEventHandler : public Component {
public:
    // SendTo calls the receivers directly, so they have all run when this returns. The handler
    // does not remember what it sent: a second call sends true again.
    void ReelCameraOn() { SendTo(ReelCameraBoolEvent, true); }
    void ReelCameraOff() { SendTo(ReelCameraBoolEvent, false); }

private:
    BoolChannel ReelCameraBoolEvent;
    AUTHORED(ReelCameraEventHandler, ReelCameraBoolEvent, ReelCameraOn, ReelCameraOff)
};
// These four add no fields and no operations; they differ from their base class only in the type
// name that content can use. A change in ReelCameraEventHandler reaches them all, and the Tale and
// Pearls handlers below as well.
class ZaviruQueenCameraEventHandler : public ReelCameraEventHandler {};
class GoldClaimCameraEventHandler : public ReelCameraEventHandler {};
class VuvorazeveCameraEventHandler : public ReelCameraEventHandler {};
class NileCameraEventHandler : public ReelCameraEventHandler {};
DESCRIBED(ReelCameraEventHandler, Component);
DESCRIBED(ZaviruQueenCameraEventHandler, ReelCameraEventHandler);
DESCRIBED(GoldClaimCameraEventHandler, ReelCameraEventHandler);
DESCRIBED(VuvorazeveCameraEventHandler, ReelCameraEventHandler);
DESCRIBED(NileCameraEventHandler, ReelCameraEventHandler);

// Adds a second camera switch on a channel of its own, so the reel and background cameras can be
// switched independently of each other.
class TaleCameraEventHandler : public ReelCameraEventHandler {
public:
    void BackgroundCameraOn() { SendTo(BackgroundCameraBoolEvent, true); }
    void BackgroundCameraOff() { SendTo(BackgroundCameraBoolEvent, false); }

private:
    BoolChannel BackgroundCameraBoolEvent;
    AUTHORED(TaleCameraEventHandler, BackgroundCameraBoolEvent, BackgroundCameraOn, BackgroundCameraOff)
};
DESCRIBED(TaleCameraEventHandler, ReelCameraEventHandler);

// Adds a fade of the foreground to the two camera switches. The foreground gets two kinds of
// message: one bool when a fade is started, and a float for each frame while it runs.
class PearlsCameraEventHandler : public TaleCameraEventHandler {
public:
    // The bool goes out before the fade is started, so the foreground stops being interactable at
    // once and not only when it has faded.
    void FadeOutForeground() {
        SendTo(ForegroundCanvasInteractable, false);
        StartRoutine(Fade(1, 0));
    }
    // Here too the bool comes first: the foreground is interactable again from the start of the
    // fade, not from its end.
    void FadeInForeground() {
        SendTo(ForegroundCanvasInteractable, true);
        StartRoutine(Fade(0, 1));
    }

private:
    // Moves `level` to `end` in about FadeDuration seconds and sends its value on the curve once a
    // frame. With a duration of 0.5 and frames of 0.1 seconds, a fade out steps through 0.8, 0.6,
    // 0.4 and so on. The step comes before the send, so the starting level itself is not sent.
    Routine Fade(float level, float end) {
        // This is -1 for a fade out and 1 for a fade in. It is computed before `level` moves, so
        // it keeps its sign even when a step goes past `end`.
        const float direction = end - level;
        // The product is positive as long as `level` has not reached `end`, whichever way it
        // moves. In a fade out it is 0.2 at level 0.2, and -0.1 once a long frame has taken the
        // level to -0.1, which ends the loop. A test for equality could miss the end.
        while ((end - level) * direction > 0) {
            // A FadeDuration of 0, the default, would divide by zero; instead the whole way is
            // done in one step.
            level += direction * (FadeDuration > 0 ? Engine::Time().delta / FadeDuration : 1);
            // The last step may overshoot, so the curve can be asked for a level slightly below 0
            // or above 1.
            SendTo(ForegroundCanvasFade, FadeCurve.Evaluate(level));
            // Without this wait the whole fade would run within a single frame.
            co_await NextFrame();
        }
        // Goes past the curve on purpose of exactness: whatever the last step gave, the receivers
        // end up with exactly 0 or 1.
        SendTo(ForegroundCanvasFade, end);
    }

    BoolChannel ForegroundCanvasInteractable;
    FloatChannel ForegroundCanvasFade;
    Engine::Curve FadeCurve;
    float FadeDuration = 0;
    AUTHORED(PearlsCameraEventHandler, ForegroundCanvasInteractable, ForegroundCanvasFade, FadeCurve,
             FadeDuration, FadeOutForeground, FadeInForeground)
};
DESCRIBED(PearlsCameraEventHandler, TaleCameraEventHandler);

// ---- Pirates ----

class PirateFreeSpinsEventHandler : public Component {
public:
    // Entering and leaving the bonus use two plain channels, while each camera has one bool
    // channel. A receiver for a camera thus gets both cases and must look at the value.
    void BackgroundBonusEnter() { SendTo(backgroundBonusEnterEvent); }
    void BackgroundBonusExit() { SendTo(backgroundBonusExitEvent); }
    void BackgroundCameraOn() { SendTo(backgroundCameraBoolEvent, true); }
    void BackgroundCameraOff() { SendTo(backgroundCameraBoolEvent, false); }
    void ReelsCameraOn() { SendTo(reelsCameraBoolEvent, true); }
    void ReelsCameraOff() { SendTo(reelsCameraBoolEvent, false); }

    // The pirates differ only in the container and channels that they hand to Select and Unselect.
    // Another pirate would need two such operations, a container, a trigger channel, a fade
    // channel, and their entries in AUTHORED.
    void BluePirateSelectedAnimation() { Select(bluePirateContainer, bluePirateTriggerStringEvent); }
    void BluePirateUnselectedAnimation() {
        Unselect(bluePirateContainer, bluePirateTriggerStringEvent, bluePirateFadeEvent);
    }
    void PurplePirateSelectedAnimation() { Select(purplePirateContainer, purplePirateTriggerStringEvent); }
    void PurplePirateUnselectedAnimation() {
        Unselect(purplePirateContainer, purplePirateTriggerStringEvent, purplePirateFadeEvent);
    }
    void RedPirateSelectedAnimation() { Select(redPirateContainer, redPirateTriggerStringEvent); }
    void RedPirateUnselectedAnimation() {
        Unselect(redPirateContainer, redPirateTriggerStringEvent, redPirateFadeEvent);
    }

private:
    // The container's state decides: for a pirate whose container is inactive, nothing is sent.
    void Select(const Engine::Ref<SceneObject>& pirate, const StringChannel& trigger) const {
        if (pirate->IsActive()) SendTo(trigger, characterSelectedTrigger);
    }
    void Unselect(const Engine::Ref<SceneObject>& pirate, const StringChannel& trigger,
                  const PlainChannel& fade) const {
        if (!pirate->IsActive()) return;
        // The order matters to receivers: those of the trigger have run before the first one of
        // the fade is called. Select has no such second message.
        SendTo(trigger, characterUnselectedTrigger);
        SendTo(fade);
    }

    PlainChannel backgroundBonusEnterEvent, backgroundBonusExitEvent;
    BoolChannel backgroundCameraBoolEvent, reelsCameraBoolEvent;
    StringChannel bluePirateTriggerStringEvent, purplePirateTriggerStringEvent, redPirateTriggerStringEvent;
    PlainChannel bluePirateFadeEvent, purplePirateFadeEvent, redPirateFadeEvent;
    // One pair of texts serves all three pirates, since the channel already tells which one is
    // meant. Content can replace the defaults, but the texts must be ones that the receivers know.
    std::string characterSelectedTrigger = "TriggerSelected",
                characterUnselectedTrigger = "TriggerUnselected";
    Engine::Ref<SceneObject> bluePirateContainer, purplePirateContainer, redPirateContainer;
    AUTHORED(PirateFreeSpinsEventHandler, backgroundBonusEnterEvent, backgroundBonusExitEvent,
             backgroundCameraBoolEvent, reelsCameraBoolEvent, bluePirateTriggerStringEvent,
             purplePirateTriggerStringEvent, redPirateTriggerStringEvent, bluePirateFadeEvent,
             purplePirateFadeEvent, redPirateFadeEvent, characterSelectedTrigger, characterUnselectedTrigger,
             bluePirateContainer, purplePirateContainer, redPirateContainer, BackgroundBonusEnter,
             BackgroundBonusExit, BackgroundCameraOn, BackgroundCameraOff, ReelsCameraOn, ReelsCameraOff,
             BluePirateSelectedAnimation, BluePirateUnselectedAnimation, PurplePirateSelectedAnimation,
             PurplePirateUnselectedAnimation, RedPirateSelectedAnimation, RedPirateUnselectedAnimation)
};
DESCRIBED(PirateFreeSpinsEventHandler, Component);

// Only sends, and never learns when a fade has ended, so the timing between the background, the
// camera and the pickem lies with whatever calls these operations.
class PiratePickemEventHandler : public Component {
public:
    void BackgroundFadeOut() { SendTo(backgroundFadeOutEvent); }
    void BackgroundFadeIn() { SendTo(backgroundFadeInEvent); }
    void BackgroundCameraOn() { SendTo(backgroundCameraBoolEvent, true); }
    void BackgroundCameraOff() { SendTo(backgroundCameraBoolEvent, false); }
    void PickemShow() { SendTo(pickemBoolEvent, true); }
    void PickemHide() { SendTo(pickemBoolEvent, false); }

private:
    PlainChannel backgroundFadeOutEvent, backgroundFadeInEvent;
    BoolChannel backgroundCameraBoolEvent, pickemBoolEvent;
    AUTHORED(PiratePickemEventHandler, backgroundFadeOutEvent, backgroundFadeInEvent,
             backgroundCameraBoolEvent, pickemBoolEvent, BackgroundFadeOut, BackgroundFadeIn,
             BackgroundCameraOn, BackgroundCameraOff, PickemShow, PickemHide)
};
DESCRIBED(PiratePickemEventHandler, Component);

// ---- Frames, chests and dialogs ----

class VorazevaDialogEventHandler : public Component {
public:
    // Both texts go to the same channel and have no default here, so content has to supply them
    // along with the channel.
    void TriggerFrameOn() { SendTo(triggerFrameStringEvent, triggerFrameOn); }
    void TriggerFrameOff() { SendTo(triggerFrameStringEvent, triggerFrameOff); }

private:
    std::string triggerFrameOn, triggerFrameOff;
    StringChannel triggerFrameStringEvent;
    AUTHORED(VorazevaDialogEventHandler, triggerFrameOn, triggerFrameOff, triggerFrameStringEvent,
             TriggerFrameOn, TriggerFrameOff)
};
DESCRIBED(VorazevaDialogEventHandler, Component);

class TaleFrameEventHandler : public Component {
public:
    void EnterBonus() { SendTo(BonusTriggerEvent, BonusEnterTtriggerName); }
    void ExitBonus() { SendTo(BonusTriggerEvent, BonusExitTtriggerName); }

private:
    // The doubled "t" belongs to the names that AUTHORED lists, so content must spell them the
    // same way.
    std::string BonusEnterTtriggerName, BonusExitTtriggerName;
    StringChannel BonusTriggerEvent;
    AUTHORED(TaleFrameEventHandler, BonusEnterTtriggerName, BonusExitTtriggerName, BonusTriggerEvent,
             EnterBonus, ExitBonus)
};
DESCRIBED(TaleFrameEventHandler, Component);

// Both operations do the same: content decides whether the frame is hidden or shown.
class VerozezizIzozoFrameEventHandler : public Component {
public:
    enum class Behaviours { Hide, Show };

    void HideFrame() { StartRoutine(ChangeFrame()); }
    void ShowFrame() { StartRoutine(ChangeFrame()); }

private:
    // Waits first and looks at `behaviour` afterwards, so the value at the end of the delay
    // counts. With Hide and a delay of 0.5, hideFrameEvent is sent half a second after the call,
    // even if that call was ShowFrame. Each call starts a routine of its own, so two calls send
    // twice.
    Routine ChangeFrame() {
        co_await Engine::Seconds(delay);
        SendTo(behaviour == Behaviours::Hide ? hideFrameEvent : showFrameEvent);
    }

    Behaviours behaviour = Behaviours::Hide;
    float delay = 0;
    PlainChannel hideFrameEvent, showFrameEvent;

    // Boost.Describe knows only the values listed here, so a new one must be added to this list as
    // well as to the enum.
    BOOST_DESCRIBE_NESTED_ENUM(Behaviours, Hide, Show)
    AUTHORED(VerozezizIzozoFrameEventHandler, behaviour, delay, hideFrameEvent, showFrameEvent, HideFrame,
             ShowFrame)
};
DESCRIBED(VerozezizIzozoFrameEventHandler, Component);

// Gives each stage of a chest its own channel. The stages are not checked for order or repeats;
// the caller's sequence is passed on as it comes.
class RewardChestEventHandler : public Component {
public:
    void OnOpen() { SendTo(OnOpenEvent); }
    void OnAnticipation() { SendTo(ChestAnticipationEvent); }
    void OnReveal() { SendTo(ChestRevealEvent); }
    void OnClose() { SendTo(OnCloseEvent); }

private:
    PlainChannel OnOpenEvent, ChestAnticipationEvent, ChestRevealEvent, OnCloseEvent;
    AUTHORED(RewardChestEventHandler, OnOpenEvent, ChestAnticipationEvent, ChestRevealEvent, OnCloseEvent,
             OnOpen, OnAnticipation, OnReveal, OnClose)
};
DESCRIBED(RewardChestEventHandler, Component);

// Switches a scene between base game, bonus and extra spins by sending to its camera, backgrounds,
// diamonds and frame. No current mode is stored, so the caller must pair each start with its stop.
class GlitterGemsDialogEventHandler : public Component {
public:
    void Intro() { SendTo(TriggerDiamondStringEvent, TriggerDiamondsOn); }
    void Outro() { SendTo(TriggerDiamondStringEvent, TriggerDiamondsOff); }

    // Each send is finished before the next begins, so receivers act in this order, starting with
    // the camera. BonusStop sends the counterpart of every line, so a part added here needs a line
    // there too.
    void BonusStart() {
        SendTo(BonusCameraActiveState, true);
        SendTo(BaseBackgroundOffEvent);
        SendTo(BonusBackgroundOnEvent);
        SendTo(BonusReelBackgroundOnEvent);
        SendTo(BaseReelBackgroundOffEvent);
    }
    // For both backgrounds the base one is switched on before the bonus one goes off. Nothing is
    // sent on the extra spins channels, so a scene that has had ExtraSpinsStart needs
    // ExtraSpinsStop as well.
    void BonusStop() {
        SendTo(BonusCameraActiveState, false);
        SendTo(BaseBackgroundOnEvent);
        SendTo(BonusBackgroundOffEvent);
        SendTo(BaseReelBackgroundOnEvent);
        SendTo(BonusReelBackgroundOffEvent);
    }
    // Replaces only the bonus background, and switches the new one on first. The camera and the
    // reel background stay as BonusStart left them.
    void ExtraSpinsStart() {
        SendTo(ExtraSpinsBackgroundOnEvent);
        SendTo(BonusBackgroundOffEvent);
    }
    // Sends nothing about the other backgrounds; the base one comes back with BonusStop.
    void ExtraSpinsStop() { SendTo(ExtraSpinsBackgroundOffEvent); }

    // The four frame operations share one channel and differ only in the text, so a single
    // receiver can serve them all.
    void FrameShowMultiplier() { SendTo(TriggerFrameStringEvent, TriggerShowFrameMultiplier); }
    void FrameHiliteMultiplier() { SendTo(TriggerFrameStringEvent, TriggerHiliteFrameMultiplier); }
    void FrameHideMultiplier() { SendTo(TriggerFrameStringEvent, TriggerHideFrameMultiplier); }
    void FrameHideCharacter() { SendTo(TriggerFrameStringEvent, TriggerHideCharacter); }

private:
    // These defaults hold unless content gives other texts. The first two go out on the diamond
    // channel, the four below on the frame channel.
    std::string TriggerDiamondsOn = "TriggerEnterBonus", TriggerDiamondsOff = "TriggerExitBonus";
    std::string TriggerShowFrameMultiplier = "TriggerShowMultiplier",
                TriggerHiliteFrameMultiplier = "TriggerHiliteMultiplier",
                TriggerHideFrameMultiplier = "TriggerHideMultiplier",
                TriggerHideCharacter = "TriggerHideCharacter";
    StringChannel TriggerDiamondStringEvent, TriggerFrameStringEvent;
    BoolChannel BonusCameraActiveState;
    // Each background has separate channels for on and off, so its receivers need no value. In
    // return, a swap takes two sends, one for each background.
    PlainChannel BaseBackgroundOnEvent, BaseBackgroundOffEvent, BonusBackgroundOnEvent,
        BonusBackgroundOffEvent, ExtraSpinsBackgroundOnEvent, ExtraSpinsBackgroundOffEvent,
        BaseReelBackgroundOnEvent, BaseReelBackgroundOffEvent, BonusReelBackgroundOnEvent,
        BonusReelBackgroundOffEvent;
    AUTHORED(GlitterGemsDialogEventHandler, TriggerDiamondsOn, TriggerDiamondsOff, TriggerShowFrameMultiplier,
             TriggerHiliteFrameMultiplier, TriggerHideFrameMultiplier, TriggerHideCharacter,
             TriggerDiamondStringEvent, TriggerFrameStringEvent, BonusCameraActiveState,
             BaseBackgroundOnEvent, BaseBackgroundOffEvent, BonusBackgroundOnEvent, BonusBackgroundOffEvent,
             ExtraSpinsBackgroundOnEvent, ExtraSpinsBackgroundOffEvent, BaseReelBackgroundOnEvent,
             BaseReelBackgroundOffEvent, BonusReelBackgroundOnEvent, BonusReelBackgroundOffEvent, Intro,
             Outro, BonusStart, BonusStop, ExtraSpinsStart, ExtraSpinsStop, FrameShowMultiplier,
             FrameHiliteMultiplier, FrameHideMultiplier, FrameHideCharacter)
};
DESCRIBED(GlitterGemsDialogEventHandler, Component);

}  // namespace Slots
