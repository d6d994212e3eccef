#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
class Slider;
}  // namespace Engine

namespace Slots {

// Shows the progress of loading the game. The bar follows the reported progress without jumps: it takes at
// least two seconds from beginning to end.
class LoadingView : public Engine::Component {
public:
    void Setup(int total);             // `total` is the number of steps
    void UpdateProgress(float value);  // adds to the progress; 1 is a whole step
    bool Finished();                   // true if all steps are done and the bar is full

    void OnFrame() override;

private:
    void Show() const;

    Engine::Ref<Engine::Label> LoadingText;
    Engine::Ref<Engine::Slider> LoadingSlider;
    float _currentProgress = 0;        // the displayed progress, from 0 to 1
    float _targetCurrentProgress = 0;  // the reported progress, in steps
    int _totalProgress = 0;

    AUTHORED(LoadingView, LoadingText, LoadingSlider)
};

}  // namespace Slots
