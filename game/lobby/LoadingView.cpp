/*
 * Moves a loading bar and its percentage towards the reported steps at a limited speed.
 * UpdateProgress only raises the target, and OnFrame moves the display after it, so Setup has to
 * come first to set the number of steps.
 */
#include "game/lobby/LoadingView.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/state/GameState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LoadingView, Component);

constexpr float kBarsPerSecond = 0.5f;

void LoadingView::Setup(int total) {
    _currentProgress = _targetCurrentProgress = 0;
    _totalProgress = total;
    Show();
}

void LoadingView::UpdateProgress(float value) { _targetCurrentProgress += value; }

bool LoadingView::Finished() {
    TheGameState().FirstLoad = true;
    // Asking also counts all steps as done, so call this only when loading is over, and then again
    // until it returns true.
    _targetCurrentProgress = float(_totalProgress);
    return _currentProgress >= 1;
}

void LoadingView::OnFrame() {
    // Without any steps there is nothing to wait for.
    const float reported = _totalProgress > 0 ? _targetCurrentProgress / float(_totalProgress) : 1;
    // A frame of 0.1 seconds adds 0.05. With 3 of 4 steps reported the bar stops at 0.75 until the
    // next report.
    _currentProgress = std::clamp(_currentProgress + Engine::Time().delta * kBarsPerSecond, 0.f, reported);
    Show();
}

void LoadingView::Show() const {
    LoadingSlider->SetValue(_currentProgress);
    LoadingText->SetText("Loading: " + std::to_string(int(_currentProgress * 100)) + "%");
}

}  // namespace Slots
