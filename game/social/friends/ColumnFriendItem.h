#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/CellView.h"
#include "engine/ui/Label.h"

namespace Slots {

class PlayerProfileIcon;
struct PlayerProfileCardData;

using PlayerCards = std::vector<std::shared_ptr<PlayerProfileCardData>>;
using CardCallback = std::function<void(const PlayerProfileCardData&)>;

// One player in a `ColumnFriendItem`.
class FriendItem : public Engine::Component {
public:
    void SetData(std::shared_ptr<PlayerProfileCardData> argFriendData, CardCallback argSelectCallback);
    void Reset();
    void OnFriendSelected();

private:
    Engine::Ref<PlayerProfileIcon> _playerProfileIcon;
    Engine::Ref<Engine::Label> _playerNameText;
    AUTHORED(FriendItem, _playerProfileIcon, _playerNameText, OnFriendSelected)

    std::shared_ptr<PlayerProfileCardData> _friendData;
    CardCallback _onSelectCallback;
};

// Three players, one above the other: a cell of the lists on the friends page and in the lounge.
class ColumnFriendItem : public Engine::CellView {
public:
    static constexpr int numberOfCellsPerColumn = 3;
    static int ColumnsFor(std::size_t places) {
        return int(places + numberOfCellsPerColumn - 1) / numberOfCellsPerColumn;
    }

    // Fills the whole column, and hides header, spacer and divider. The "add friend" button takes the first
    // place if it is shown.
    void SetData(const PlayerCards& data, int startingIndex, const CardCallback& argOnFriendItemPressed,
                 bool didShowAddFriendButton);
    void SetAddFriendButtonCallback(std::function<void()> callback) {
        _onAddFriendButtonPressed = std::move(callback);
    }
    void ShowHeader(const std::string& argHeaderText);
    void EnableHeaderSpacer(bool argEnable) { _headerSpacer->SetActive(argEnable); }
    void ShowDivider() { _dividerObject->SetActive(true); }
    void ResetColumn();

    void OnAddFriendButtonPressed();

private:
    Engine::Ref<Engine::SceneObject> _parentHeader, _headerSpacer, _dividerObject, AddFriendButton;
    Engine::Ref<Engine::Label> _headerText;
    std::vector<Engine::Ref<FriendItem>> rowCellViews;
    AUTHORED(ColumnFriendItem, _parentHeader, _headerSpacer, _dividerObject, AddFriendButton, _headerText,
             rowCellViews, OnAddFriendButtonPressed)

    std::function<void()> _onAddFriendButtonPressed;
};

}  // namespace Slots
