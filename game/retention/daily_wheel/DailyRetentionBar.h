#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "game/retention/daily_wheel/DailySpinManager.h"

namespace Engine {
class Animator;
class Label;
struct StateInfo;
}  // namespace Engine

// Shows beside the daily wheel for how many days in a row the player has come.
namespace Slots {

class DailySpinSliderEventHandler;

class DailyRetentionCell : public Engine::Component {
public:
    void Load(std::int64_t value);
    void SetHighlighted();  // without an animation
    void HideHighlight();
    void Highlight();

private:
    Engine::Ref<Engine::Label> ValueText;
    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(DailyRetentionCell, ValueText, Animator)
};

// Has a cell for each day, and a light that moves from the day of the last visit to today's. After a missed
// day it moves back to the first.
class DailyRetentionBar : public Engine::Component {
public:
    void Load(DailySpinManager& manager, const NormalDailySpinData& data, int currentDay, int previousDay);

    void CheckContent() override;

private:
    Engine::Routine Show(int previous, int current);
    Engine::Routine Slide(float start, float end);
    int CellIndex(int day) const;
    float SlideValue(int index) const;
    void SetHighlight(float value);  // `value` is 0 at the first cell and 1 at the last

    std::vector<Engine::Ref<DailyRetentionCell>> Cells;
    float DelayShow = 1, SlideDuration = 0.6f;  // seconds
    // The animator of the light, which is placed among the cells.
    Engine::Ref<Engine::Animator> SlideAnimator;
    Engine::Curve SlideCurve = Engine::Curve::Linear();
    Engine::OptionalRef<DailySpinSliderEventHandler> eventHandler;
    AUTHORED(DailyRetentionBar, Cells, DelayShow, SlideDuration, SlideAnimator, SlideCurve, eventHandler)

    Engine::Ref<DailySpinManager> _manager;
};

// Explains the bar when a player sees the first daily wheel.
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
