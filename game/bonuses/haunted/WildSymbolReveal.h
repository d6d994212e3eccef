#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Image;
}  // namespace Engine

namespace Slots {

// A card that lies face down, until its animator turns it over to show a wild symbol.
class WildSymbolReveal : public Engine::Component {
public:
    const Engine::Ref<Engine::Image>& SymbolImage() const { return _symbolImage; }
    void PlayReveal(std::function<void()> revealFinished);
    void CleanUp();

    void OnEnabled() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::Image> _symbolImage, _symbolCover;
    AUTHORED(WildSymbolReveal, _animator, _symbolImage, _symbolCover)

    std::function<void()> _revealFinishedAction;
};

}  // namespace Slots
