/*
 * Requests the store's categories for a position and makes tiles from the answer. A caller uses
 * StartFactory, then waits with WaitForTilesRetrieved, and then builds categories or offers. Both
 * kinds of tile come from the one list that the retrieval component keeps, so moving between
 * categories needs no new request.
 */
#include "game/retention/rewards/store/RealWorldRewardsStoreTileFactory.h"

#include <ranges>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "engine/scene/Content.h"
#include "game/retention/rewards/store/RealWorldRewardsStoreContainer.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(RealWorldRewardsStoreTileRetrieval, Engine::Component);
DESCRIBED(RealWorldRewardsStoreTileFactory, UnlockedTileFactory);

void RealWorldRewardsStoreTileRetrieval::RetrieveRewardTiles(float latitude, float longitude) {
    // An old request must not deliver its answer into the list that is cleared below.
    _retrieving.Stop();
    RetrievedCategoryTiles.clear();
    // Reset before the new routine starts, so that a waiting caller cannot see the end of the
    // previous request.
    TilesRetrieved = TilesNetworkError = false;
    _retrieving = StartRoutine(Retrieve(latitude, longitude));
}

Engine::Routine RealWorldRewardsStoreTileRetrieval::Retrieve(float latitude, float longitude) {
    // On an error the list stays empty, as RetrieveRewardTiles left it. The loops below then do
    // nothing.
    co_await RealWorldRewardUtils::GetStoreItems(
        latitude, longitude,
        [this](const StoreReponseEnvelope& store) { RetrievedCategoryTiles = *store.StoreCategories; },
        [this](const std::string& message, bool isNetworkError) {
            Engine::LogWarning("Error getting store tiles " + message);
            TilesNetworkError = isNetworkError;
        });
    // Reports contain the position of the tile on the screen.
    for (int column = 0; const auto& category : RetrievedCategoryTiles) {
        // Both counters start at 1, and places start again in each category: the third offer of
        // the second category gets column 2 and place 3.
        category->placement = ++column;
        for (int place = 0; const auto& offer : category->Items) {
            offer->placement = ++place;
            // Lets code that has only the offer find its category.
            offer->category = category;
        }
    }
    // Comes last, so that whoever waits finds the numbering complete. It is set after an error
    // too, or WaitForTilesRetrieved would not end.
    TilesRetrieved = true;
}

void RealWorldRewardsStoreTileFactory::OnEnabled() {
    // Turns the authored list into a map for lookup by tag. If a tag occurs twice, the later
    // picture wins.
    for (const auto& [tag, sprite] : _categoryImages) CategoryImages[tag] = sprite;
}

void RealWorldRewardsStoreTileFactory::StartFactory(float latitude, float longitude) {
    _rewardTileRetrieval->RetrieveRewardTiles(latitude, longitude);
}

Engine::Routine RealWorldRewardsStoreTileFactory::WaitForTilesRetrieved() {
    co_await Engine::Until([this] { return TilesRetrieved(); });
}

void RealWorldRewardsStoreTileFactory::BuildCategoryTiles(bool transitionIn) {
    for (const auto& category : _rewardTileRetrieval->RetrievedCategoryTiles)
        Engine::Content::Copy(*_categoryTile, _contentTransform)
            .SetupTile(category, _container, transitionIn, CategoryImages);
}

void RealWorldRewardsStoreTileFactory::BuildOfferTiles(const std::string& categoryName, bool transitionIn) {
    // Searches from the end and stops at the first match, so of two categories with the same name
    // the last is shown. An unknown name creates no tiles.
    for (const auto& category : _rewardTileRetrieval->RetrievedCategoryTiles | std::views::reverse) {
        if (category->Name != categoryName) continue;
        for (const auto& offer : category->Items)
            Engine::Content::Copy(*_offerTile, _contentTransform).SetupTile(offer, transitionIn);
        return;
    }
}

void RealWorldRewardsStoreTileFactory::ShowOfferDialog(const std::string& rewardId) {
    // Searches all categories, not just the open one. The ids are compared as text, so "7" finds
    // offer 7 but "07" does not, and an id without a match opens nothing.
    for (const auto& category : _rewardTileRetrieval->RetrievedCategoryTiles)
        for (const auto& offer : category->Items)
            if (std::to_string(offer->Identifier) == rewardId)
                return Overlays::ShowRealWorldRewardProductView(offer);
}

}  // namespace Slots
