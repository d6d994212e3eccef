#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
class Slider;
}  // namespace Engine

namespace Slots {

// Shows how far the game has loaded. The bar follows what the steps report, but never in jumps: from its
// beginning to its end it takes two seconds at least.
class LoadingView : public Engine::Component {
public:
    void Setup(int total);             // so many steps
    void UpdateProgress(float value);  // so much of a step has been done since the last report
    bool Finished();                   // all are done: asked until the bar is full

    void OnFrame() override;

private:
    void Show() const;

    Engine::Ref<Engine::Label> LoadingText;
    Engine::Ref<Engine::Slider> LoadingSlider;
    float _currentProgress = 0;        // as it is shown: from 0 to 1
    float _targetCurrentProgress = 0;  // as reported, in steps
    int _totalProgress = 0;

    AUTHORED(LoadingView, LoadingText, LoadingSlider)
};

}  // namespace Slots
