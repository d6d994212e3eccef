/*
 * Declares the tiles of the rewards store: a shared base with the content, the picture and the
 * loading indicator, and two kinds built on it, one for a category and one for a single offer. A
 * tile is filled through its `SetupTile`, which also takes whether it should transition in. Each
 * kind has a shared pointer for the information it shows, so that data can outlive the list it
 * came from.
 */
#pragma once

#include <map>

#include "game/lobby/tiles/LobbyTile.h"
#include "game/state/rewards/RewardTiles.h"

namespace Engine {
class CanvasGroup;
class Image;
class Label;
class Picture;
}  // namespace Engine

namespace Slots {

class ButtonDisableHandler;
class RealWorldRewardsStoreContainer;
class TransitionEventHelper;

// A tile of the rewards store. Content animates how it appears and disappears; the last animation calls
// `Remove`.
class RewardTile : public LobbyTile {
public:
    void TransitionIn();
    void TransitionOut();
    void Remove();

protected:
    void Appear(bool transitionIn);

    Engine::Ref<Engine::SceneObject> _content, _loadingIndicator;
    Engine::Ref<Engine::Image> _image;

private:
    Engine::Routine ShowContentSoon();

    Engine::Ref<TransitionEventHelper> _transitionHelper;
    AUTHORED(RewardTile, _transitionHelper, _content, _image, _loadingIndicator, Remove)
};

// Opens the offers of a category.
class RealWorldRewardsCategoryTile : public RewardTile {
public:
    using Pictures = std::map<std::string, std::shared_ptr<Engine::Picture>>;  // keyed by tag

    void SetupTile(std::shared_ptr<RewardTileCategoryInformation> info,
                   RealWorldRewardsStoreContainer* container, bool transitionIn, const Pictures& pictures);
    void OnClick();

    // Dereferences `_info` without a check, so it may be called only once the tile has its
    // information.
    const RewardTileCategoryInformation& Info() const { return *_info; }
    // Has the same precondition as `Info`. It refers to the list inside the shared information, so
    // the result must not be kept longer than that information lives.
    const auto& OfferTiles() const { return _info->Items; }

private:
    Engine::Ref<Engine::Label> _text;
    AUTHORED(RealWorldRewardsCategoryTile, _text, OnClick)

    std::shared_ptr<RewardTileCategoryInformation> _info;
    Engine::Ref<RealWorldRewardsStoreContainer> _container;
};

// An offer with its price and the remaining stock.
class RealWorldRewardsTile : public RewardTile {
public:
    void SetupTile(std::shared_ptr<RewardTileOfferInformation> offer, bool transitionIn);
    void HandleClick();

private:
    Engine::Ref<Engine::Label> _titleText, _descriptionText, _priceText, _stockText;
    Engine::Ref<ButtonDisableHandler> _buyButton;
    AUTHORED(RealWorldRewardsTile, _titleText, _descriptionText, _priceText, _stockText, _buyButton,
             HandleClick)

    std::shared_ptr<RewardTileOfferInformation> rewardTileOfferInformation;
};

}  // namespace Slots
