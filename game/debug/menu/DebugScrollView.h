#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "game/debug/cells/ButtonCells.h"
#include "game/debug/cells/DebugRows.h"
#include "game/debug/cells/DropdownController.h"
#include "game/ui/cells/ToggleController.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

class ButtonDisableHandler;
class DebugTab;
class ScrollRectHelper;

enum class DebugTabType { Player, Reels, Game, Lobby, Misc };
BOOST_DESCRIBE_ENUM(DebugTabType, Player, Reels, Game, Lobby, Misc)

// The developers' menu: five tabs above a list of rows. The rows are defined in DebugMenuRows.cpp.
class DebugScrollView : public Overlay, public Engine::IListSource {
public:
    void Show();  // opens the tab of the reels if the player is in a machine
    void TabSelected(DebugTabType newDebugTab);

    int GetNumberOfCells(Engine::RecyclingList&) override { return int(_rows.size()); }
    float GetCellViewSize(Engine::RecyclingList& list, int dataIndex) override;
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;

private:
    using Rows = std::vector<DebugRows::Row>;
    struct ServerToggleData : DebugToggleData {};  // the cell changes the setting itself

    const DebugBaseCell& TemplateOf(int dataIndex) const;
    void ScrollByPages(float pages);

    // ---- The rows ----

    Rows PlayerRows();
    Rows ReelsRows();
    Rows GameRows();
    Rows LobbyRows();
    Rows MiscRows();

    void FetchSpinTracks();
    void SpinTrack(int index);
    void LeaveFor(const std::function<void()>& tool);  // closes the menu first
    // Shows in the last line of the menu that a request is running. The returned callback shows its result.
    std::function<void(bool)> Asking();

    Engine::Ref<ToggleController> DebugToggle, _serverToggle;
    Engine::Ref<SingleButtonController> DebugSingleButton;
    Engine::Ref<DoubleButtonController> DebugDoubleButton;
    Engine::Ref<DropdownController> DebugDropDownController;
    Engine::Ref<TitleController> DebugTitle;
    Engine::Ref<Engine::Button> BackButton, UpButton, DownButton;
    Engine::Ref<Slots::ScrollRectHelper> ScrollRectHelper;
    Engine::Ref<Engine::RecyclingList> CellScroller;
    Engine::Ref<ButtonDisableHandler> ReelsTab, LobbyTab;
    DebugTabType StartingTab = DebugTabType::Player;
    std::vector<Engine::Ref<DebugTab>> Tabs;
    Engine::Ref<Engine::Label> _status;

    DebugTabType _tab = DebugTabType::Player;
    Rows _rows;
    std::shared_ptr<SpinTrackWrapper> _dropdownData;

    AUTHORED(DebugScrollView, DebugToggle, _serverToggle, DebugSingleButton, DebugDoubleButton,
             DebugDropDownController, DebugTitle, BackButton, UpButton, DownButton, ScrollRectHelper,
             CellScroller, ReelsTab, LobbyTab, StartingTab, Tabs, _status, Show)
};

// A tab of the menu.
class DebugTab : public Engine::Component {
public:
    void Selected() { Image->SetOverridePicture(SelectedSprite); }
    void Reset() { Image->SetOverridePicture(nullptr); }
    void OnCreated() override;

    Slots::DebugTabType DebugTabType = Slots::DebugTabType::Player;

private:
    Engine::Ref<Slots::DebugScrollView> DebugScrollView;
    Engine::Ref<Engine::Button> Button;
    Engine::Ref<Engine::Image> Image;
    std::shared_ptr<Engine::Picture> SelectedSprite;

    AUTHORED(DebugTab, DebugTabType, DebugScrollView, Button, Image, SelectedSprite)
};

}  // namespace Slots
