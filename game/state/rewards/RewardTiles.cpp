/*
 * Describes the reward store's records for JSON.
 */
#include "game/state/rewards/RewardTiles.h"

#include "game/core/json/RecordType.h"

namespace Slots {

BOOST_DESCRIBE_ENUM(TileRewardType, VirtualItem, PhysicalItem)
RECORD(ResolvedGeoLocation, (), (Country, Subdivision));
// `category` and `placement` are not listed, as the game sets them itself.
RECORD(RewardTileOfferInformation, (),
       (Identifier, Name, ShortDescription, LongDescription, SmallImage, LargeImage, PurchaseType, Cost,
        Stock));
RECORD(RewardTileCategoryInformation, (), (Identifier, Name, Image, Items));
RECORD(RWRVirtualItem, (), (ItemTypeId, Amount));
// `DateTime` is left out, because the game derives it from `Timestamp`.
RECORD(RewardTileHistoryElement, (), (TransactionId, PlayerId, Timestamp, ItemName, Cost));

}  // namespace Slots
