#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
class Image;
class Label;
}  // namespace Engine

namespace Slots {

class CollectGiftingPage;
struct FriendGiftData;

// A gift that the player opens with a touch. The backend then credits its coins.
class GiftingCollectTile : public Engine::Component {
public:
    void Setup(CollectGiftingPage& page, std::shared_ptr<FriendGiftData> gift);  // a null gift hides the tile
    void UpdateState();
    void Collect();
    virtual bool IsVavur() const { return false; }

    void OnEnabled() override { SetAnimationState(); }

private:
    void SetAnimationState();
    bool CanBeDisabled() const;
    void PlayCollectionAnimation();
    static void FinishedCollectingGift(Engine::Ref<CollectGiftingPage> page, FriendGiftData& gift,
                                       std::optional<std::int64_t> payout);

    Engine::Ref<Engine::Animator> Animator;
    Engine::Ref<Engine::Label> CoinsText;
    Engine::OptionalRef<Engine::Label> NameText;
    Engine::OptionalRef<Engine::Image> PlayerPortrait;
    Engine::Ref<Engine::Button> Button;
    AUTHORED(GiftingCollectTile, Animator, CoinsText, NameText, PlayerPortrait, Button, Collect)

    Engine::Ref<CollectGiftingPage> collectGiftingPage;
    std::shared_ptr<FriendGiftData> _gift;
};

// The daily free gift of the game itself.
class VavurGiftingCollectTile : public GiftingCollectTile {
public:
    bool IsVavur() const override { return true; }
};

}  // namespace Slots
