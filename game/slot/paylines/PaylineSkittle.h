#pragma once

#include <boost/describe/enum.hpp>

#include <vector>

#include "engine/render/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Image;
class RendererComponent;
class SpriteRenderer;
}  // namespace Engine

namespace Slots {

class SlotGame;

// The marker of a line at the edge of the reels. It lights up when its line is shown, and the line is drawn
// up to it.
class PaylineSkittle : public Engine::Component {
public:
    enum class SkittleLocations { None, Left, Right };
    BOOST_DESCRIBE_NESTED_ENUM(SkittleLocations, None, Left, Right)

    int Index() const { return _paylineIndex; }  // index of the line
    SkittleLocations SkittleLocation() const { return _skittleLocation; }
    // The points between the reels and the marker, from left to right.
    std::vector<Engine::Vector> GetPaylineCorrdinates() const;

    void SetColor(Engine::Color color);
    void Enable();
    void Disable();

    void OnStarted() override;

private:
    Engine::Routine JoinMachine();

    int _paylineIndex = 0;
    SkittleLocations _skittleLocation = SkittleLocations::None;
    Engine::OptionalRef<Engine::Animator> _animator;
    // These get the colour of the line.
    std::vector<Engine::Ref<Engine::Image>> _uiPaylineColorRenderers;
    std::vector<Engine::Ref<Engine::SpriteRenderer>> _spriteRenderers;
    std::vector<Engine::Ref<Engine::RendererComponent>> _renderers;
    Engine::Ref<SlotGame> _slotGame;

    AUTHORED(PaylineSkittle, _paylineIndex, _skittleLocation, _animator, _uiPaylineColorRenderers,
             _spriteRenderers, _renderers, Enable, Disable)
};

}  // namespace Slots
