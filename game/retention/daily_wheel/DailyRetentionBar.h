#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "game/retention/daily_wheel/DailySpinManager.h"

namespace Engine {
class Animator;
class Label;
struct StateInfo;
}  // namespace Engine

// The player's run of days, beside the daily wheel.
namespace Slots {

class DailySpinSliderEventHandler;

class DailyRetentionCell : public Engine::Component {
public:
    void Load(std::int64_t value);
    void SetHighlighted();  // at once
    void HideHighlight();
    void Highlight();

private:
    Engine::Ref<Engine::Label> ValueText;
    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(DailyRetentionCell, ValueText, Animator)
};

// A cell for each day, and a light that moves on from the last visit's to today's: back to the first after a
// gap.
class DailyRetentionBar : public Engine::Component {
public:
    void Load(DailySpinManager& manager, const NormalDailySpinData& data, int currentDay, int previousDay);

    void CheckContent() override;

private:
    Engine::Routine Show(int previous, int current);
    Engine::Routine Slide(float start, float end);
    int CellIndex(int day) const;
    float SlideValue(int index) const;
    void SetHighlight(float value);  // 0 at the first cell, 1 at the last

    std::vector<Engine::Ref<DailyRetentionCell>> Cells;
    float DelayShow = 1, SlideDuration = 0.6f;    // seconds
    Engine::Ref<Engine::Animator> SlideAnimator;  // of the light, which stands among the cells
    Engine::Curve SlideCurve = Engine::Curve::Linear();
    Engine::OptionalRef<DailySpinSliderEventHandler> eventHandler;
    AUTHORED(DailyRetentionBar, Cells, DelayShow, SlideDuration, SlideAnimator, SlideCurve, eventHandler)

    Engine::Ref<DailySpinManager> _manager;
};

// Explains the bar at a player's first wheel.
class DailyRetentionPrompt : public Engine::Component {
public:
    void Hide();

    void OnCreated() override;

private:
    void OnState(const Engine::StateInfo& state);

    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(DailyRetentionPrompt, Animator)
};

}  // namespace Slots
