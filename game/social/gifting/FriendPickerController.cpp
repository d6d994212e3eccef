/*
 * Shows friends in rows of cells with check marks and a search field, and hands the selected ones
 * to the page on confirmation. The selection lives in the shared entries, not in the cells, which
 * are refilled as the list needs them. allFriendPickerData holds everyone, while scrollData holds
 * those now listed. A touch on a cell changes its entry and then calls back into the controller,
 * which refreshes the cells, the select-all toggle and the confirm button. Setup must come first,
 * since it connects the list and the handlers.
 */
#include "game/social/gifting/FriendPickerController.h"

#include <boost/algorithm/string/predicate.hpp>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/ScrollRectHelper.h"

namespace Slots {

// ---- The cell of a friend, and a row of cells ----

class FriendPickerCell : public Engine::Component {
public:
    // A null entry hides the cell; rows use this for the places they can't fill.
    void Setup(FriendPickerController& picker, std::shared_ptr<FriendPickerData> entry) {
        friendPickerController = &picker;
        _entry = std::move(entry);
        Host().SetActive(_entry != nullptr);
        if (!_entry) return;
        Host().SetName(_entry->name);
        // The first space becomes a line break, so "Anna Maria Smith" gives "Anna" above "Maria
        // Smith". A name without a space makes find return npos; std::min turns that into the end
        // of the text, where replace just appends the break instead of throwing.
        std::string lines = _entry->name;
        NameText->SetText(lines.replace(std::min(lines.find(' '), lines.size()), 1, "\n"));
        UpdateState();
    }

    void UpdateState() {
        if (!_entry) return;
        SelectToggle->Set(_entry->isSelected, false);
        // The portrait is looked up again at each refresh, because it may arrive long after the
        // cell was filled.
        Picture->SetOverridePicture(friendPickerController->PortraitSprites(_entry->pictureUrl));
        if (Host().IsActiveInHierarchy()) Animator->Play(IsSelectable() ? "Active" : "Inactive");
    }

    void OnCreated() override { SelectToggle->OnValueChanged().Add(this, &FriendPickerCell::Toggled); }

private:
    // A selected friend stays selectable at the limit, so that the player can take the choice
    // back. With a limit of 50 and 50 selected, only the unselected cells turn inactive.
    bool IsSelectable() const {
        return _entry->isActive && (_entry->isSelected || !friendPickerController->IsMaxSelected());
    }

    // The limit is tested before the entry changes, so the count doesn't include this friend yet.
    // With a limit of 50, the touch that finds 49 selected succeeds and the one that finds 50 is
    // refused. After a refusal the entry stays unselected, and the refresh that follows puts the
    // check mark back.
    void Toggled(bool isOn) {
        const bool isOneTooMany = isOn && friendPickerController->IsSelectedLimit();
        if (isOneTooMany)
            Overlays::ShowToast(ToastType::Error, Format("Unable to select more than {0} friends at once.",
                                                         friendPickerController->SelectionLimit));
        _entry->isSelected = isOn && !isOneTooMany;
        friendPickerController->ToggledFriendPickerCell();
    }

    Engine::Ref<Engine::Image> Picture;
    Engine::Ref<Engine::Label> NameText;
    Engine::Ref<Engine::Toggle> SelectToggle;
    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(FriendPickerCell, Picture, NameText, SelectToggle, Animator)

    Engine::Ref<FriendPickerController> friendPickerController;
    // Null while the cell is hidden. Otherwise it is shared with the controller, so a change of
    // isSelected is seen there at once.
    std::shared_ptr<FriendPickerData> _entry;
};
DESCRIBED(FriendPickerCell, Engine::Component);

class FriendPickerCellRow : public Engine::CellView {
public:
    // Creates the cells on the first call and reuses them afterwards. Five friends at two per row
    // leave one entry for the third row, whose second cell gets null and hides.
    void Setup(FriendPickerController& picker, std::span<const std::shared_ptr<FriendPickerData>> entries,
               std::size_t rowSize) {
        while (cells.size() < rowSize) cells.emplace_back(&Engine::Content::Copy(*_cell, Content));
        for (std::size_t i = 0; i < cells.size(); ++i)
            cells[i]->Setup(picker, i < entries.size() ? entries[i] : nullptr);
    }
    void RefreshCellView() override {
        for (const auto& cell : cells) cell->UpdateState();
    }

private:
    // The template from which the row copies its cells.
    Engine::Ref<FriendPickerCell> _cell;
    Engine::Ref<Engine::SceneObject> Content;
    AUTHORED(FriendPickerCellRow, _cell, Content)

    std::vector<Engine::Ref<FriendPickerCell>> cells;
};
DESCRIBED(FriendPickerCellRow, Engine::CellView);

// ---- The entries ----

DESCRIBED(FriendPickerController, Engine::Component);

void FriendPickerController::Setup(Entries entries, int defaultSelected, int selectionLimit,
                                   Portraits portraits, std::function<void(const Entries&)> selected) {
    // A default of 50 with a limit of 30 selects 30. These fields must be set before SetEntries,
    // which already selects friends and fills cells.
    _defaultSelected = std::min(defaultSelected, selectionLimit);
    SelectionLimit = selectionLimit;
    PortraitSprites = std::move(portraits);
    _list->SetSource(this);
    SetEntries(std::move(entries));

    ConfirmButton->Button()->OnClick().Add(this, [this, selected] {
        // Passes on only friends who are listed and selected.
        if (selected) selected(GetFilteredData(FriendsFilterType::Selected));
    });
    ToggleSelectAllFriends->OnValueChanged().Add(this, &FriendPickerController::HandleToggleSelectAllFriends);
    ClearTextButton->OnClick().Add(this, &FriendPickerController::ClearSearchText);
    SearchFriendsInputField->OnValueChanged().Add(this, [this](const std::string&) { UpdateFriendSearch(); });
    SearchFriendsInputField->OnSelect().Add(this, [](const std::string&) { PlayTapSound(); });
}

// Reloads with the default selection first. If a search text is still there, the search then runs
// again and clears that selection, so the player starts with nothing selected among the matches.
void FriendPickerController::SetEntries(Entries entries) {
    allFriendPickerData = std::move(entries);
    ReloadCells(allFriendPickerData, true);
    if (!SearchFriendsInputField->Text().empty()) UpdateFriendSearch();
}

void FriendPickerController::RemoveSelectedCells() {
    Entries remaining = allFriendPickerData;
    // The same test that picks the friends for the confirm handler, so exactly those disappear.
    // Without a search text, SetEntries then selects the first of the remaining friends: with A to
    // E and a default of 2, removing A and B selects C and D.
    std::erase_if(remaining, [](const auto& entry) { return entry->isActive && entry->isSelected; });
    SetEntries(std::move(remaining));
}

void FriendPickerController::ReloadCells(Entries entries, bool defaultSelect) {
    scrollData = std::move(entries);
    // Also unselects the entries beyond the default number, so no old selection survives. Without
    // defaultSelect the flags stay as the caller left them.
    if (defaultSelect)
        for (int place = 0; const auto& entry : scrollData) entry->isSelected = place++ < _defaultSelected;
    _list->ReloadData();
    ScrollRectHelper->UpdateScrollingObjects();
    UpdateUI();
}

// ---- The selection ----

FriendPickerController::Entries FriendPickerController::GetFilteredData(FriendsFilterType filter) const {
    // Copies the pointers only; the result shares its entries with the list.
    Entries passing = scrollData;
    std::erase_if(passing, [filter](const auto& entry) {
        return !entry->isActive || (filter != FriendsFilterType::All &&
                                    entry->isSelected != (filter == FriendsFilterType::Selected));
    });
    return passing;
}

// The maximum is the smaller of the limit and the number of listed friends: with a limit of 50 and
// 3 matches, 3 selected are enough. Without any friends it is false, as 0 >= 0 would otherwise
// tick the select-all toggle.
bool FriendPickerController::IsMaxSelected() const {
    return !allFriendPickerData.empty() &&
           SelectedCount() >= std::min(SelectionLimit, int(GetFilteredData(FriendsFilterType::All).size()));
}

void FriendPickerController::ToggledFriendPickerCell() {
    PlayTapSound();
    // All visible cells are refreshed, as one touch can reach or leave the limit and so change the
    // look of the others.
    UpdateAllCells();
    UpdateUI();
}

void FriendPickerController::HandleToggleSelectAllFriends(bool isOn) {
    int room = SelectionLimit - SelectedCount();
    // Friends already selected keep their mark without using up room, because the test stops
    // before room is lowered. With a limit of 5 and 2 selected, the next 3 in list order join
    // them. Switching off unselects all listed friends.
    for (const auto& entry : scrollData) entry->isSelected = isOn && (entry->isSelected || room-- > 0);
    ToggledFriendPickerCell();
}

// ---- The search ----

bool FriendPickerController::MatchesName(const std::string& name, const std::string& search) {
    // Upper and lower case count as equal: "an" finds "Maria Anders" but not "Joanna".
    return search.empty() || std::ranges::any_of(Split(name, " "), [&](std::string_view word) {
               return boost::istarts_with(word, search);
           });
}

void FriendPickerController::UpdateFriendSearch() {
    Entries matches;
    for (const auto& entry : allFriendPickerData) {
        // A new search drops the whole selection, so that no friend stays selected while hidden
        // from the list.
        entry->isSelected = false;
        entry->isActive = MatchesName(entry->name, SearchFriendsInputField->Text());
        if (entry->isActive) matches.push_back(entry);
    }
    ReloadCells(std::move(matches), false);
}

void FriendPickerController::ClearSearchText() {
    if (SearchFriendsInputField->Text().empty()) return;
    PlayTapSound();
    SearchFriendsInputField->SetText("");
}

// ---- Display ----

void FriendPickerController::UpdateAllCells() { _list->RefreshActiveCellViews(); }

void FriendPickerController::UpdateUI() {
    ToggleSelectAllFriends->Set(IsMaxSelected(), false);
    ConfirmButton->SetButtonEnabled(SelectedCount() > 0);
    // Depends on all friends, not on the matches, so a search without results doesn't claim that
    // the list is empty.
    if (Empty) Empty->SetActive(allFriendPickerData.empty());
}

void FriendPickerController::PlayTapSound() {
    AudioManager::Instance()->TriggerOneShot("button_press_event");
}

float FriendPickerController::GetCellViewSize(Engine::RecyclingList&, int) {
    // All rows are copies of one template and equally high, so the index doesn't matter.
    return _row->Host().place.size.y;
}

Engine::CellView& FriendPickerController::FillRow(
    Engine::RecyclingList& list, std::span<const std::shared_ptr<FriendPickerData>> entries) {
    FriendPickerCellRow& row = list.GetCellView(*_row);
    row.Setup(*this, entries, RowLength());
    return row;
}

}  // namespace Slots
