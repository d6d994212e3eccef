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

// One gift: a touch opens it, and the backend says what is in it.
class GiftingCollectTile : public Engine::Component {
public:
    void Setup(CollectGiftingPage& page, std::shared_ptr<FriendGiftData> gift);  // none: it is hidden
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

// The daily gift on the house.
class VavurGiftingCollectTile : public GiftingCollectTile {
public:
    bool IsVavur() const override { return true; }
};

}  // namespace Slots
