/*
 * Fills a row of cells with the values of consecutive days and moves a light from the cell of the
 * previous visit to the current one. Load writes the values and starts the Show routine, which
 * waits, switches the highlights and then slides the light along the line between the first and
 * last cell. The prompt is separate: it plays its hiding animation and deactivates itself when
 * that has finished.
 */
#include "game/retention/daily_wheel/DailyRetentionBar.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/core/events/AnimatorStates.h"
#include "game/core/text/Format.h"
#include "game/retention/daily_wheel/DailySpinEventHandlers.h"

namespace Slots {

DESCRIBED(DailyRetentionCell, Engine::Component);
DESCRIBED(DailyRetentionBar, Engine::Component);
DESCRIBED(DailyRetentionPrompt, Engine::Component);

// ---- A cell ----

void DailyRetentionCell::Load(std::int64_t value) { ValueText->SetText(ToText(value, "n0")); }
void DailyRetentionCell::SetHighlighted() { Animator->Play("SetHighlight"); }
void DailyRetentionCell::HideHighlight() { Animator->Play("HideHighlight"); }
void DailyRetentionCell::Highlight() { Animator->Play("ShowHighlight"); }

// ---- The bar ----

void DailyRetentionBar::CheckContent() {
    // SlideValue divides by the number of cells less one, which a single cell would make zero.
    if (Cells.size() < 2) throw std::runtime_error("it needs two cells at least");
}

void DailyRetentionBar::Load(DailySpinManager& manager, const NormalDailySpinData& data, int currentDay,
                             int previousDay) {
    _manager = &manager;
    const auto& values = data.consecutiveDayValues;
    if (values.size() != Cells.size())
        Engine::LogError(Format("Mismatch of UI cells and data: {0}/{1}", Cells.size(), values.size()));
    // If the sizes differ, only the days that both sides have are filled.
    for (std::size_t day = 0; day < std::min(Cells.size(), values.size()); ++day)
        Cells[day]->Load(values[day]);
    StartRoutine(Show(CellIndex(previousDay), CellIndex(currentDay)));
}

Engine::Routine DailyRetentionBar::Show(int previous, int current) {
    constexpr double kDelayWithoutSlide = 0.25;
    SetHighlight(SlideValue(previous));
    Cells[previous]->SetHighlighted();
    co_await Engine::Seconds(previous == current ? kDelayWithoutSlide : DelayShow);
    if (previous != current) {
        _manager->EventOccurred(DailySpinEvent::CellHighlight);
        Cells[previous]->HideHighlight();
        Cells[current]->Highlight();
        const float start = SlideValue(previous);
        co_await Slide(start, SlideValue(current));
    }
    if (current > 0) SlideAnimator->Play("Glow");
}

Engine::Routine DailyRetentionBar::Slide(float start, float end) {
    // The curve's value is clamped, so the light stays between its two cells. The last step can
    // pass the duration, and a duration of zero skips the loop; in both cases the final call puts
    // the light exactly at the end.
    for (float elapsed = 0; elapsed < SlideDuration; co_await Engine::NextFrame()) {
        elapsed += Engine::Time().delta;
        SetHighlight(
            std::lerp(start, end, std::clamp(SlideCurve.Evaluate(elapsed / SlideDuration), 0.f, 1.f)));
    }
    SetHighlight(end);
}

// Days count from zero, and later ones stay on the last cell: with seven cells day 9 gives index
// 6.
int DailyRetentionBar::CellIndex(int day) const { return std::min(day, int(Cells.size()) - 1); }

float DailyRetentionBar::SlideValue(int index) const {
    if (eventHandler) eventHandler->OnDay(index);
    // With seven cells index 3 gives 3 / 6, the middle of the bar.
    return float(index) / float(Cells.size() - 1);
}

void DailyRetentionBar::SetHighlight(float value) {
    SlideAnimator->Host().SetPosition(
        Lerp(Cells.front()->Host().place.position, Cells.back()->Host().place.position, value));
}

// ---- The explanation for new players ----

void DailyRetentionPrompt::OnCreated() { HearStateEntries(*Animator, this, &DailyRetentionPrompt::OnState); }
void DailyRetentionPrompt::Hide() { Animator->Play("Hide"); }

void DailyRetentionPrompt::OnState(const Engine::StateInfo& state) {
    if (state.IsName("HideFinished")) Host().SetActive(false);
}

}  // namespace Slots
