/*
 * Lists the members of the records that make up the coin store's layout, from the outer container
 * down to single decorations.
 */
#include "game/state/store/CustomizeStore.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(CustomizeStoreWindow, (), (header, frame, assetBundle, background));
RECORD(SaleTimer, (), (startTime, endTime));
// Names StoreProduct as the base, whose members are listed with that type.
RECORD(StoreBonusCollect, (StoreProduct), (NextBonusCollectTime, NextBonusCollectCoins));
RECORD(Annuity, (StoreProduct), (currentAnnuityData, annuityPurchaseData));
RECORD(StoreLayout::Config, (), (animate, StoreTitle, CustomizeStoreWindow, StoreBonusCollect, SaleTimer));
RECORD(StoreLayout, (), (StoreConfig, Annuity, Products));
RECORD(CustomizeStore, (), (StoreLayout));

}  // namespace Slots
