/*
 * Fills one column of a player list, row by row, from a slice of a card list that other columns
 * share. The column decides which entries fall to its rows. Each row keeps its card and callback,
 * so that a tap reports the card it shows. SetData has to run before ShowHeader,
 * EnableHeaderSpacer and ShowDivider, because it switches those parts off.
 */
#include "game/social/friends/ColumnFriendItem.h"

#include "engine/object/Described.h"
#include "game/state/player/ProfileRecords.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

DESCRIBED(FriendItem, Engine::Component);
DESCRIBED(ColumnFriendItem, Engine::CellView);

// The card must not be null, as it is read at once. ColumnFriendItem::SetData hides a row that has
// no card instead of passing null here.
void FriendItem::SetData(std::shared_ptr<PlayerProfileCardData> argFriendData,
                         CardCallback argSelectCallback) {
    _friendData = std::move(argFriendData);
    _onSelectCallback = std::move(argSelectCallback);
    Host().SetName(_friendData->FriendName);
    _playerProfileIcon->Initialize(*_friendData, _friendData->IsOnline);
    _playerNameText->SetText(_friendData->FriendName);
}

void FriendItem::Reset() { _playerProfileIcon->Reset(); }

void FriendItem::OnFriendSelected() {
    if (_onSelectCallback) _onSelectCallback(*_friendData);
}

void ColumnFriendItem::SetData(const PlayerCards& data, int startingIndex,
                               const CardCallback& argOnFriendItemPressed, bool didShowAddFriendButton) {
    for (const auto& part : {_dividerObject, _parentHeader, _headerSpacer}) part->SetActive(false);
    AddFriendButton->SetActive(didShowAddFriendButton);
    for (std::size_t row = 0; row < rowCellViews.size(); ++row) {
        const std::size_t entry = std::size_t(startingIndex) + row;
        // The button takes one place, so the last row gives way. With three rows and the button,
        // rows 0 and 1 show entries and row 2 is hidden; the next column must then start at entry
        // 2.
        const bool isShown =
            entry < data.size() && data[entry] && row + didShowAddFriendButton < rowCellViews.size();
        rowCellViews[row]->Host().SetActive(isShown);
        if (isShown) rowCellViews[row]->SetData(data[entry], argOnFriendItemPressed);
    }
}

void ColumnFriendItem::ShowHeader(const std::string& argHeaderText) {
    _parentHeader->SetActive(true);
    _headerText->SetText(argHeaderText);
}

void ColumnFriendItem::ResetColumn() {
    for (const auto& row : rowCellViews) row->Reset();
}

void ColumnFriendItem::OnAddFriendButtonPressed() {
    if (_onAddFriendButtonPressed) _onAddFriendButtonPressed();
}

}  // namespace Slots
