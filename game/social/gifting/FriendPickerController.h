#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/social/gifting/ListOfRows.h"
#include "game/state/social/GiftingRecords.h"

namespace Engine {
class Button;
class InputField;
class Picture;
class Toggle;
}  // namespace Engine

namespace Slots {

class ButtonDisableHandler;
class FriendPickerCellRow;
class ScrollRectHelper;

enum class FriendsFilterType { All, Selected, Unselected };

// A list of friends with check marks and a search field. The page that owns it downloads the data and sends
// the selection.
class FriendPickerController : public Engine::Component,
                               public ListOfRows<std::shared_ptr<FriendPickerData>> {
public:
    using Entries = std::vector<std::shared_ptr<FriendPickerData>>;
    using Portraits = std::function<std::shared_ptr<Engine::Picture>(const std::string& address)>;

    // Belongs to the page, like `Empty`; the page sets both before `Setup`.
    Engine::Ref<ButtonDisableHandler> ConfirmButton;
    Engine::Ref<Engine::SceneObject> Empty;
    void Setup(Entries entries, int defaultSelected, int selectionLimit, Portraits portraits,
               std::function<void(const Entries&)> selected);
    void SetEntries(Entries entries);  // replaces all entries, and selects the first ones by default
    void RemoveSelectedCells();
    void UpdateAllCells();

    Entries GetFilteredData(FriendsFilterType filter) const;  // only entries that match the search
    bool IsSelectedLimit() const { return SelectedCount() >= SelectionLimit; }
    bool IsMaxSelected() const;
    // True if a word of the name begins with `search`.
    static bool MatchesName(const std::string& name, const std::string& search);

    // ---- Used by the cells ----

    Portraits PortraitSprites;
    int SelectionLimit = 0;
    void ToggledFriendPickerCell();

    float GetCellViewSize(Engine::RecyclingList& list, int dataIndex) override;

private:
    void ReloadCells(Entries entries, bool defaultSelect);
    void UpdateUI();
    void HandleToggleSelectAllFriends(bool isOn);
    void UpdateFriendSearch();
    void ClearSearchText();
    int SelectedCount() const { return int(GetFilteredData(FriendsFilterType::Selected).size()); }
    static void PlayTapSound();

    std::size_t RowLength() const override { return std::size_t(std::max(RowSize, 1)); }
    Engine::CellView& FillRow(Engine::RecyclingList& list,
                              std::span<const std::shared_ptr<FriendPickerData>> entries) override;

    Engine::Ref<FriendPickerCellRow> _row;
    Engine::Ref<Engine::RecyclingList> _list;
    Engine::Ref<Engine::Toggle> ToggleSelectAllFriends;
    Engine::Ref<Engine::Button> ClearTextButton;
    Engine::Ref<Engine::InputField> SearchFriendsInputField;
    Engine::Ref<Slots::ScrollRectHelper> ScrollRectHelper;
    int RowSize = 2;
    AUTHORED(FriendPickerController, _row, _list, ToggleSelectAllFriends, ClearTextButton,
             SearchFriendsInputField, ScrollRectHelper, RowSize)

    Entries allFriendPickerData;
    int _defaultSelected = 0;
};

}  // namespace Slots
