#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/spin_service/model/VuzezezoDaVav.h"

namespace Engine {
class Animator;
class Image;
class VirtualCamera;
}  // namespace Engine

namespace Slots {

class ImageCounter;
class VuzezezoDaVavFeatureConfig;

// A tier of the tracker, with the number of watermarks that it needs and the symbol that it turns. The second
// layer of its animator shows the symbol after that.
class VuzezezoDaVavWatermarkTrackerItem : public Engine::Component {
public:
    void Initialize(const SpinModel::VuzezezoDaVavBonus& tier);
    void SetWatermarkCount(int argCount);
    void TransformWatermarkCounterSymbol();
    void Reset();
    Engine::Routine WaitAFrame(std::function<void()> argCallback);  // until the end of the current frame

private:
    Engine::Ref<ImageCounter> _imageCounter;
    Engine::Ref<Engine::Animator> _symbolAniamtor;
    AUTHORED(VuzezezoDaVavWatermarkTrackerItem, _imageCounter, _symbolAniamtor)
};

// Shows how many watermarks the free spins have collected so far, and puts a frame around the next tier.
class VuzezezoDaVavWatermarkTracker : public Engine::Component {
public:
    void Initialize(const SpinModel::VuzezezoDaVavEvaluation& evalation,
                    std::shared_ptr<VuzezezoDaVavFeatureConfig> argconfig);
    void Show();
    void Hide();
    void SetWatermarkCount(int argWatermarkCount, bool playQualifyAudio);  // the total so far

    ImageCounter& WatermarkCounter() const;
    int CurrentWatermarkTier() const { return _currentWatermarkTier; }  // -1 while the tracker is hidden

    void CheckContent() override;

private:
    int TierAfter(int total) const;  // -1 if all tiers are reached
    void TurnItem(int tier);
    Engine::Routine MoveHighlight(Engine::Vector targetPosition);

    Engine::Ref<Engine::VirtualCamera> _virtualCamera;
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<ImageCounter> _watermarkCounter;
    Engine::Ref<Engine::SceneObject> _watermarkCounterContent;
    std::vector<Engine::Ref<VuzezezoDaVavWatermarkTrackerItem>> _watermarkTrackerItems;
    Engine::Ref<Engine::Image> _highlightImage;
    std::string _updateTriggerName = "TotalUpdate";
    AUTHORED(VuzezezoDaVavWatermarkTracker, _virtualCamera, _animator, _watermarkCounter,
             _watermarkCounterContent, _watermarkTrackerItems, _highlightImage, _updateTriggerName)

    int _currentWatermarkTier = -1;
    bool _hasCompletedLastCounter = false;
    std::vector<std::shared_ptr<SpinModel::VuzezezoDaVavBonus>> _vuzezezoDaVavBonuses;
    std::shared_ptr<VuzezezoDaVavFeatureConfig> _featureConfig;
    Engine::RoutineHandle _move;
};

}  // namespace Slots
