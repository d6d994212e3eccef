/*
 * Builds the list of gifts to collect, in rows of tiles, and the notice for when few or none are
 * left. CreateCells needs the overlay's gift data to be there. It puts the gifts in order, gives
 * the list its source and then decides on the notice. The list comes back through FillRow with the
 * gifts of one row, and the row reuses its tiles where it can. CheckGiftsLimit later refreshes
 * tiles and bubble without building the list again.
 */
#include "game/social/gifting/CollectGiftingPage.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/social/gifting/GiftingCollectTile.h"
#include "game/social/gifting/GiftingOverlay.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/ui/badges/NotificationBubble.h"
#include "game/ui/widgets/ScrollRectHelper.h"

namespace Slots {

// Tells the player that no more gifts are waiting. It replaces the empty list, or stands below a single row.
class AllGiftsCollectedView : public Engine::Component {
public:
    // The tall form is for an empty list, the short one for a list with a single row.
    void Show(bool isAlone) {
        Host().SetActive(true);
        _tall->SetActive(isAlone);
        _short->SetActive(!isAlone);
    }

private:
    Engine::Ref<Engine::SceneObject> _short, _tall;
    AUTHORED(AllGiftsCollectedView, _short, _tall)
};
DESCRIBED(AllGiftsCollectedView, Engine::Component);

class GiftTileRow : public Engine::CellView {
public:
    void Setup(CollectGiftingPage& page, std::span<const std::shared_ptr<FriendGiftData>> gifts) {
        tiles.resize(CollectGiftingPage::ROW_COUNT);
        for (std::size_t i = 0; i < tiles.size(); ++i) {
            // The last row may be short. Of seven gifts, the third row gets one, and its other two
            // tiles are set up with null.
            const auto gift = i < gifts.size() ? gifts[i] : nullptr;
            const bool isOfTheHouse = gift && gift->IsOfTheHouse();
            // Gifts of the house and of friends use different tiles, so a recycled tile is kept
            // only if its kind fits. When the first row is reused for three friends' gifts, just
            // its first tile is replaced. An empty place takes a friend's tile.
            if (!tiles[i] || tiles[i]->IsVavur() != isOfTheHouse) {
                if (tiles[i]) Engine::Destroy(&tiles[i]->Host());
                tiles[i] = &Engine::Content::Copy(isOfTheHouse ? *_houseTile : *_friendTile, Content);
                // Puts the new copy at the place of the tile it replaces, so that the tiles stay
                // in the order of the gifts.
                tiles[i]->Host().SetSiblingIndex(i);
            }
            tiles[i]->Setup(page, gift);
        }
    }
    void RefreshCellView() override {
        for (const auto& tile : tiles) tile->UpdateState();
    }

private:
    Engine::Ref<GiftingCollectTile> _houseTile, _friendTile;
    Engine::Ref<Engine::SceneObject> Content;
    AUTHORED(GiftTileRow, _houseTile, _friendTile, Content)

    std::vector<Engine::Ref<GiftingCollectTile>> tiles;
};
DESCRIBED(GiftTileRow, Engine::CellView);

DESCRIBED(CollectGiftingPage, GiftingPage);

void CollectGiftingPage::OnCreated() {
    DescriptionText->SetText(
        Format("Tap your GIFTS to get FREE Coins!\r\nOpen up to {0} gifts per day, plus one on the House!",
               GiftingConfig::Read().friendGiftsCollectLimit));
}

void CollectGiftingPage::Showing() {
    TheGameState().ChangeLocation(GameLocation::GiftsCollect, UIAction::Unknown);
}

void CollectGiftingPage::CreateCells() {
    const GiftingData& data = *GiftingOverlay->Gifts;
    scrollData = data.SortedAllFriendsGiftData();
    // The gift of the house is not among the friends' gifts, so a record with only its id set is
    // put in front of them.
    if (data.canRedeemVavur) {
        scrollData.insert(scrollData.begin(), std::make_shared<FriendGiftData>());
        scrollData.front()->id = FriendGiftData::kHouseGiftId;
    }
    _loading->SetActive(false);
    _list->SetSource(this);
    ScrollRectHelper->UpdateScrollingObjects();
    CheckGiftsLimit();
    // None left gives the tall notice, one to three gifts the short one below their row. With four
    // there is a second row and Show is not called.
    if (scrollData.size() <= ROW_COUNT) AllGiftsCollected->Show(scrollData.empty());
}

void CollectGiftingPage::UpdateAllCells() { _list->RefreshActiveCellViews(); }

void CollectGiftingPage::CheckGiftsLimit() {
    UpdateAllCells();
    // The bubble is optional, unlike the list.
    if (NotificationBubble) NotificationBubble->Set(GiftingOverlay->Gifts->GiftsRemaining());
}

float CollectGiftingPage::GetCellViewSize(Engine::RecyclingList&, int) { return _row->Host().place.size.y; }

Engine::CellView& CollectGiftingPage::FillRow(Engine::RecyclingList& list,
                                              std::span<const std::shared_ptr<FriendGiftData>> gifts) {
    GiftTileRow& row = list.GetCellView(*_row);
    // The first gift is enough to tell, because CreateCells puts the gift of the house at the very
    // front. The row must hold at least one gift.
    row.Host().SetName(gifts.front()->IsOfTheHouse() ? "GiftTileRowVavur" : "GiftTileRow");
    row.Setup(*this, gifts);
    return row;
}

}  // namespace Slots
