// The functions that the animations of the daily wheel call at their key frames. Used by content only.
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/retention/daily_wheel/DailySpinEventHandlers.h"
#include "game/retention/daily_wheel/SlotsDailySpinManager.h"

namespace Slots {

DESCRIBED(DailySpinSliderEventHandler, Engine::Component);
DESCRIBED(DailySpinWheelEventHandler, Engine::Component);

static void PlayWheelSound(const std::string& sound) { AudioManager::Instance()->TriggerOneShot(sound); }

// The music stops when the wheel nearly does, and comes back when the jingle of the sum has died away.
static void HoldBreath(const char* music) {
    // With sound effects off the music plays on, as there would be no gasp to make room for.
    if (AudioManager::Instance()->GetSFXEnabled()) AudioManager::Instance()->StopSound(music);
    PlayWheelSound("slots_dailyspin_06b_crowd_gasp_01");
}
static void PlaySum(const char* jingle, const char* music) {
    constexpr float kJingle = 2;  // in seconds
    PlayWheelSound(jingle);
    // Brings back the loop that `HoldBreath` stopped, so `music` must be the loop of the same
    // wheel.
    AudioManager::Instance()->FadeMusicIn(music, kJingle);
}

// ---- The lines of a rewards bar ----

class DailySpinNormalRewardsSensor : public Engine::Component {
    // These do nothing here; a subclass overrides them to give the lines a sound. They are
    // authored under this class, so a subclass need not list them again.
    virtual void FirstRewardDisplayed() {}
    virtual void SecondRewardDisplayed() {}
    virtual void ThirdRewardDisplayed() {}
    AUTHORED(DailySpinNormalRewardsSensor, FirstRewardDisplayed, SecondRewardDisplayed, ThirdRewardDisplayed)
};
DESCRIBED(DailySpinNormalRewardsSensor, Engine::Component);

class SlotsDailySpinNormalRewardsSensor : public DailySpinNormalRewardsSensor {
    void FirstRewardDisplayed() override { PlayWheelSound("slots_dailyspin_09_bonus_won_stage01_event"); }
    void SecondRewardDisplayed() override { PlayWheelSound("slots_dailyspin_09_bonus_won_stage02_event"); }
    void ThirdRewardDisplayed() override { PlayWheelSound("slots_dailyspin_09_bonus_won_stage03_event"); }
    // The daily bar has up to three lines before the sum, so the sum has a function of its own.
    void FinalRewardDisplayed() {
        PlaySum("slots_dailyspin_10_final_amount_event", SlotsDailySpinManager::s_DailyAudioMainLoop);
    }
    void PremiumFirstRewardDisplayed() { PlayWheelSound("slots_paywheel_09_bonus_appear01_event"); }
    void PremiumSecondRewardDisplayed() { PlayWheelSound("slots_paywheel_09_bonus_appear02_event"); }
    // The premium bar has two lines, the win and the multiplier, so its third line is already the
    // sum and brings the music back.
    void PremiumThirdRewardDisplayed() {
        PlaySum("slots_paywheel_10_final_amount_event", SlotsDailySpinManager::s_PremiumAudioMainLoop);
    }
    // Lists just the additions; the three overridden functions are in the list of the base class.
    AUTHORED(SlotsDailySpinNormalRewardsSensor, FinalRewardDisplayed, PremiumFirstRewardDisplayed,
             PremiumSecondRewardDisplayed, PremiumThirdRewardDisplayed)
};
DESCRIBED(SlotsDailySpinNormalRewardsSensor, DailySpinNormalRewardsSensor);

// ---- The pegs of a wheel ----

class TickerAudioSensor : public Engine::Component {
    // Empty hooks for the sounds of the pegs; without an override the sensor stays silent.
    virtual void WheelLoopingStart() {}
    virtual void WheelLoopingStop() {}
    virtual void PlayWheelEdgingEvent() {}  // the wheel nearly stops between two wedges
    virtual void PlayWheelStopAudioEvent(int /*tick*/) {}
    AUTHORED(TickerAudioSensor, WheelLoopingStart, WheelLoopingStop, PlayWheelEdgingEvent,
             PlayWheelStopAudioEvent)
};
DESCRIBED(TickerAudioSensor, Engine::Component);

class SlotsTickerAudioSensor : public TickerAudioSensor {
    // Start and stop have to name the same loop, so both use these constants. A different name in
    // the stop would leave the loop playing.
    static constexpr const char *kDailyLoop = "slots_dailyspin_05_wheel_loop_event",
                                *kPremiumLoop = "slots_paywheel_05_wheel_loop_event";

    void WheelLoopingStart() override { AudioManager::Instance()->TriggerLoopedSFX(kDailyLoop); }
    void WheelLoopingStop() override { AudioManager::Instance()->StopSound(kDailyLoop); }
    void PlayWheelEdgingEvent() override { HoldBreath(SlotsDailySpinManager::s_DailyAudioMainLoop); }
    void PlayWheelStopAudioEvent(int tick) override {
        // Tick 3 plays `slots_dailyspin_06_last_tick_03_event`. The 0 is part of the pattern, so
        // `tick` should have one digit: 10 would give `010`.
        PlayWheelSound(Format("slots_dailyspin_06_last_tick_0{0}_event", tick));
    }

    // The premium wheel has functions of its own instead of another subclass, so one sensor serves
    // both wheels and the key frame decides which sounds are heard.
    void PremiumWheelLoopingStart() { AudioManager::Instance()->TriggerLoopedSFX(kPremiumLoop); }
    void PremiumWheelLoopingStop() { AudioManager::Instance()->StopSound(kPremiumLoop); }
    void PremiumPlayWheelEdgingEvent() { HoldBreath(SlotsDailySpinManager::s_PremiumAudioMainLoop); }
    void PremiumPlayWheelStopAudioEvent(int tick) {
        // Built like the daily name, with the same rule of one digit: tick 2 ends in
        // `last_tick_02_event`.
        PlayWheelSound(Format("slots_paywheel_06_last_tick_0{0}_event", tick));
    }

    AUTHORED(SlotsTickerAudioSensor, PremiumWheelLoopingStart, PremiumWheelLoopingStop,
             PremiumPlayWheelEdgingEvent, PremiumPlayWheelStopAudioEvent)
};
DESCRIBED(SlotsTickerAudioSensor, TickerAudioSensor);

}  // namespace Slots
