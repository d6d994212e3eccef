#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
class Canvas;
class Image;
class Label;
class Picture;
class RendererComponent;
}  // namespace Engine

namespace Slots {

// One covered pick of a board. Its value is set when it is pressed: a prize, or the 0 that ends the picking.
class PickemSelection : public Engine::Component {
public:
    enum class StaticState { BigWin, Normal, Collect, Unselected };

    void Initialize();
    void SetStatic(StaticState state);  // a still picture, for dialogs

    std::size_t IconCount() const { return IconSprites.size(); }
    void SetIdle(std::size_t index);  // covered, and with the icon of this index
    void ShowIntro();
    void SetInteractable(bool interactable);
    void SetData(std::uint64_t value, bool isBigWin);
    void Reveal(bool wasSelected = false);
    void ResetState();

    Engine::Event<PickemSelection*> SelectionStarted, SelectionFinished;
    std::uint64_t Value = 0;
    bool IsBigWin = false, Revealed = false, WasSelected = false;

    // One of these is shown when the pick is uncovered.
    Engine::Ref<Engine::SceneObject> Collect, BigWin, NormalWin;

    void CheckContent() override;

private:
    void SetWin();
    void RevealSelectedFinished();
    void ChangeSortingOrder(bool increase);

    bool _isLifted = false;

    std::vector<std::shared_ptr<Engine::Picture>> IconSprites;
    Engine::Ref<Engine::Button> IconButton;
    std::vector<Engine::Ref<Engine::Image>> IconImages;
    Engine::Ref<Engine::SceneObject> RewardContainer;
    std::int32_t SortingOrderDelta = 10;  // lifts a pressed pick above its neighbours
    Engine::Ref<Engine::Animator> RevealAnimator;
    std::vector<Engine::Ref<Engine::Canvas>> Canvases;
    std::vector<Engine::Ref<Engine::RendererComponent>> Renderers;
    Engine::Ref<Engine::Label> ValueText;
    AUTHORED(PickemSelection, IconSprites, IconButton, IconImages, RewardContainer, Collect, BigWin,
             NormalWin, SortingOrderDelta, RevealAnimator, Canvases, Renderers, ValueText)
};

}  // namespace Slots
