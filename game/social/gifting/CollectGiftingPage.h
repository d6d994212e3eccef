#pragma once

#include <memory>

#include "game/social/gifting/GiftingPage.h"
#include "game/social/gifting/ListOfRows.h"
#include "game/state/social/GiftingRecords.h"

namespace Engine {
class Label;
}

namespace Slots {

class AllGiftsCollectedView;
class GiftTileRow;
class ScrollRectHelper;

// Shows the gifts that the player can collect, as tiles: first the free gift of the game itself, then those
// of friends, the newest first.
class CollectGiftingPage : public GiftingPage, public ListOfRows<std::shared_ptr<FriendGiftData>> {
public:
    static constexpr std::size_t ROW_COUNT = 3;

    void CreateCells();
    void UpdateAllCells();
    void CheckGiftsLimit();  // called after a gift was collected

    void Showing() override;
    void OnCreated() override;
    float GetCellViewSize(Engine::RecyclingList& list, int dataIndex) override;

private:
    std::size_t RowLength() const override { return ROW_COUNT; }
    Engine::CellView& FillRow(Engine::RecyclingList& list,
                              std::span<const std::shared_ptr<FriendGiftData>> gifts) override;

    Engine::Ref<Engine::RecyclingList> _list;
    Engine::Ref<GiftTileRow> _row;
    Engine::Ref<Engine::Label> DescriptionText;
    Engine::Ref<Slots::ScrollRectHelper> ScrollRectHelper;
    Engine::Ref<AllGiftsCollectedView> AllGiftsCollected;
    Engine::Ref<Engine::SceneObject> _loading;
    AUTHORED(CollectGiftingPage, _list, _row, DescriptionText, ScrollRectHelper, AllGiftsCollected, _loading)
};

}  // namespace Slots
