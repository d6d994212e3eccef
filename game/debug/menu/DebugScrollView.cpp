/*
 * Runs a tabbed menu whose rows are plain data, shown through a recycling list. Show connects the
 * buttons and picks the first tab; TabSelected, which the tab buttons also call, rebuilds _rows
 * and reloads the list. The list asks this class for the count, height and cell of its rows, and
 * TemplateOf maps the dynamic type of a row to a cell template. These callbacks read _rows, so it
 * must be replaced before a reload.
 */
#include "game/debug/menu/DebugScrollView.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollRect.h"
#include "game/backend/SpinTracks.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/machine_view/XPBarController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/ScrollRectHelper.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DebugScrollView, Overlay);
DESCRIBED(DebugTab, Component);

// The level text needs only the bars, so it is refreshed even without a current game. The early
// return keeps the debug state and the bets for the case that there is one.
static const AsDialogLeaves<GameViewUIController, DebugScrollView> takeOverSwitches(
    [](GameViewUIController& view, DebugScrollView&, auto) {
        if (const auto bar = view.TopBarController(); bar && bar->XPBarController)
            bar->XPBarController->UpdateLevelText(TheGameState().Level());
        if (!SlotsEngineGetCurrentGame()) return;
        view.UpdateDebugState();
        view.BottomBarController()->UpdateBetUI();
    });

void DebugScrollView::Show() {
    BackButton->OnClick().Add(this, [this] { HidePrompt(Close); });
    UpButton->OnClick().Add(this, [this] { ScrollByPages(-1); });
    DownButton->OnClick().Add(this, [this] { ScrollByPages(1); });
    const bool isInMachine = bool(SlotsEngineGetCurrentGame());
    ReelsTab->SetButtonEnabled(isInMachine);
    LobbyTab->SetButtonEnabled(!isInMachine);

    _dropdownData = std::make_shared<SpinTrackWrapper>();
    if (isInMachine) FetchSpinTracks();
    // The source must be set before TabSelected, which reloads the list from it.
    CellScroller->SetSource(this);
    TabSelected(isInMachine ? DebugTabType::Reels : StartingTab);
    AddOverlayAnimation(nullptr, Host().Find("DarkBackdrop"));
    ShowPrompt();
}

void DebugScrollView::TabSelected(DebugTabType newDebugTab) {
    // Indexed by the value of DebugTabType, so the order must follow the enum: Lobby is 3 and
    // picks LobbyRows.
    static constexpr Rows (DebugScrollView::* kRowsOfTab[])() = {
        &DebugScrollView::PlayerRows, &DebugScrollView::ReelsRows, &DebugScrollView::GameRows,
        &DebugScrollView::LobbyRows, &DebugScrollView::MiscRows};
    _tab = newDebugTab;
    for (const auto& tab : Tabs) tab->DebugTabType == _tab ? tab->Selected() : tab->Reset();
    _rows = (this->*kRowsOfTab[int(_tab)])();
    _status->SetText("");
    CellScroller->ReloadData();
    ScrollRectHelper->UpdateScrollingObjects();
}

void DebugScrollView::ScrollByPages(float pages) {
    // A page is one toggle row shorter than the list, so a row stays in view as a landmark: 600
    // high with rows of 80 scrolls by 520. From 300, a page up gives -220 and is clamped to 0. The
    // inner max keeps the upper bound from falling below the lower one, which std::clamp forbids.
    const float page = CellScroller->Host().Area().Size().y - DebugToggle->Host().place.size.y;
    CellScroller->SetScrollPosition(std::clamp(CellScroller->ScrollPosition() + pages * page, 0.f,
                                               std::max(0.f, CellScroller->ScrollSize())));
}

float DebugScrollView::GetCellViewSize(Engine::RecyclingList&, int dataIndex) {
    return TemplateOf(dataIndex).Host().place.size.y;
}

Engine::CellView* DebugScrollView::GetCellView(Engine::RecyclingList& list, int dataIndex, int) {
    DebugBaseCell& cell = list.GetCellView(TemplateOf(dataIndex));
    // The name set below is read from the title, so the cell must have its row and state first.
    cell.Setup(_rows[std::size_t(dataIndex)]);
    cell.UpdateState();
    cell.Host().SetName(cell.Title->Text());  // lets scripts find the row
    return &cell;
}

const DebugBaseCell& DebugScrollView::TemplateOf(int dataIndex) const {
    const DebugControllerData* row = _rows[std::size_t(dataIndex)].get();
    // ServerToggleData derives from DebugToggleData, so it must be tested first, or its rows would
    // get the ordinary toggle. A row that matches no test gets the title.
    if (dynamic_cast<const ServerToggleData*>(row)) return *_serverToggle;
    if (dynamic_cast<const DebugToggleData*>(row)) return *DebugToggle;
    if (dynamic_cast<const DebugSingleButtonData*>(row)) return *DebugSingleButton;
    if (dynamic_cast<const DebugDoubleButtonData*>(row)) return *DebugDoubleButton;
    if (dynamic_cast<const DebugDropdownData*>(row)) return *DebugDropDownController;
    return *DebugTitle;
}

void DebugTab::OnCreated() {
    Button->OnClick().Add(this, [this] { DebugScrollView->TabSelected(DebugTabType); });
}

}  // namespace Slots
