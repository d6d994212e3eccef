/*
 * Declares the two components behind the store's content: one holds the answer of the last
 * request, the other copies authored tiles and fills them from it.
 */
#pragma once

#include "game/lobby/tiles/TileFactories.h"
#include "game/retention/rewards/RewardRequests.h"
#include "game/retention/rewards/store/RewardTile.h"

namespace Slots {

// Fetches the offers of the rewards store for a location, and keeps them until the next request.
class RealWorldRewardsStoreTileRetrieval : public Engine::Component {
public:
    void RetrieveRewardTiles(float latitude, float longitude);

    // Empty while a request runs and after one that failed. Read it once TilesRetrieved is true.
    RewardCategories RetrievedCategoryTiles;
    // The first flag means that the request has ended, not that it succeeded. The second has a
    // meaning only after the first is set.
    bool TilesRetrieved = false, TilesNetworkError = false;

private:
    Engine::Routine Retrieve(float latitude, float longitude);

    // Kept so that a new request can stop the one before it.
    Engine::RoutineHandle _retrieving;
};

// One entry of the authored picture list. Its members are described below so that they can be
// reached by reflection.
struct NamedImage {
    std::string tag;
    std::shared_ptr<Engine::Picture> sprite;
};
BOOST_DESCRIBE_STRUCT(NamedImage, (), (tag, sprite))

// Creates the tiles of the rewards store.
class RealWorldRewardsStoreTileFactory : public UnlockedTileFactory {
public:
    void StartFactory(float latitude, float longitude);
    // Completes at once if the last request has already ended. Before the first StartFactory it
    // keeps waiting.
    Engine::Routine WaitForTilesRetrieved();
    bool TilesRetrieved() const { return _rewardTileRetrieval->TilesRetrieved; }
    bool TilesNetworkError() const { return _rewardTileRetrieval->TilesNetworkError; }

    void BuildCategoryTiles(bool transitionIn);
    void BuildOfferTiles(const std::string& categoryName, bool transitionIn);
    void ShowOfferDialog(const std::string& rewardId);

    void OnEnabled() override;

private:
    Engine::Ref<Engine::SceneObject> _contentTransform;
    Engine::Ref<RealWorldRewardsStoreTileRetrieval> _rewardTileRetrieval;
    // Handed to each category tile, which reports its clicks there.
    Engine::Ref<RealWorldRewardsStoreContainer> _container;
    // This tile and the next are patterns: they are copied for each category or offer, and the
    // copy is set up.
    Engine::Ref<RealWorldRewardsCategoryTile> _categoryTile;
    Engine::Ref<RealWorldRewardsTile> _offerTile;
    std::vector<NamedImage> _categoryImages;
    AUTHORED(RealWorldRewardsStoreTileFactory, _contentTransform, _rewardTileRetrieval, _container,
             _categoryTile, _offerTile, _categoryImages)

    RealWorldRewardsCategoryTile::Pictures CategoryImages;
};

}  // namespace Slots
