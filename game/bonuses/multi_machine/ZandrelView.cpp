/*
 * Loads and holds the pieces that surround the machines of the bonus. The constructor builds them
 * in order: background and wipe, the two dialogs, one panel for each place still to be unlocked,
 * then the optional counter and collection lines. Pieces made from prefabs here start switched off
 * and are shown later by their owner. Afterwards the two refresh methods update the numbers on the
 * panels and choose which of them are visible, both using the index in `UpcomingMachines`.
 */
#include "game/bonuses/multi_machine/ZandrelView.h"

#include "engine/ui/Canvas.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/features/watermarks/ZandrelCollectionLine.h"
#include "game/reels/IAssetLoader.h"
#include "game/slot/SlotGame.h"

namespace Slots {
namespace {

constexpr const char *PrefabsPath = "/Bonuses/Zandrel/Prefabs/", *BackgroundName = "Background",
                     *DialogBeginName = "BonusBeginDialog", *DialogEndName = "BonusEndDialog",
                     *IntroWipeName = "OverlayInitialWipe", *UpcomingMachineUIName = "UpcomingMachine",
                     *TrackerName = "BonusTracker", *CollectionLineName = "CollectionLine";

// The path is the machine's name, the folder and the piece: a machine `M` finds its counter at
// `M/Bonuses/Zandrel/Prefabs/BonusTracker`. The caller has to handle null.
template <class T>
const T* FindZandrelPiece(const SlotGame& slotGame, const char* name) {
    const std::string& machine = slotGame.MachineName();
    return slotGame.AssetLoader()->LoadComponent<T>(machine, machine + PrefabsPath + name);
}

// Returns a copy that is switched off, or null if the machine has no such piece.
template <class T>
T* MakeZandrelPiece(const SlotGame& slotGame, const char* name, Engine::SceneObject& parent) {
    const T* original = FindZandrelPiece<T>(slotGame, name);
    if (!original) return nullptr;
    // The copy is changed, never the loaded original, which later copies start from.
    T& piece = Engine::Content::Copy(*original, &parent);
    piece.Host().SetActive(false);
    return &piece;
}

}  // namespace

ZandrelView::ZandrelView(SlotGame& slotGame, ZandrelBonus& zandrelBonus, const ZandrelBonusConfig& config) {
    constexpr int kLinesAtOnce = 5;
    const std::string &machine = slotGame.MachineName(), prefix = machine + PrefabsPath;
    Background = slotGame.AssetLoader()->LoadAndInstantiateAsset(machine, prefix + BackgroundName);
    BasicTransition =
        MakeZandrelPiece<ZandrelBasicWipe>(slotGame, IntroWipeName, slotGame.DialogCanvas()->Host());
    // Without these two the bonus cannot run, so the constructor gives up before it makes the
    // dialogs.
    if (!Background || !BasicTransition) throw std::runtime_error("its bonus needs a background and a wipe");
    Background->SetActive(false);
    DialogBegin = &BaseDialog::InstantiateDialogFromAssetbundleOrResources<ZandrelBonusBeginDialog>(
        slotGame, machine, prefix + DialogBeginName);
    DialogEnd = &BaseDialog::InstantiateDialogFromAssetbundleOrResources<ZandrelBonusEndDialog>(
        slotGame, machine, prefix + DialogEndName);

    const auto& positions = zandrelBonus.MachinePositionConfigs();
    // Needs at least one position group, since the subtraction is unsigned.
    const std::size_t upcoming = zandrelBonus.MachinePositionCollections().size() - 1;
    // With three groups `upcoming` is 2, so the panels take positions 2 and 3. If the machine has
    // fewer positions, the loop ends early with fewer panels.
    for (std::size_t at = upcoming; at < positions.size() && UpcomingMachines.size() < upcoming; ++at) {
        auto* panel =
            MakeZandrelPiece<ZandrelUpcomingMachine>(slotGame, UpcomingMachineUIName, zandrelBonus.Host());
        if (!panel) throw std::runtime_error("its bonus needs a panel for the machines to come");
        positions[at]->PutHere(panel->Host());
        UpcomingMachines.emplace_back(panel);
    }

    // The counter stays null if the config turns it off or the machine has no prefab for it, so
    // users have to check it.
    if (config.ShowWatermarkCounter())
        WatermarkTracker = MakeZandrelPiece<ZandrelBonusWatermarkTracker>(slotGame, TrackerName,
                                                                          slotGame.GameCanvas()->Host());
    if (WatermarkTracker) WatermarkTracker->Host().SetAsFirstSibling();
    // Without a line prefab the pool stays null, and `CollectionLinePool` returns that.
    if (const auto* line = FindZandrelPiece<ZandrelCollectionLine>(slotGame, CollectionLineName))
        _collectionLinePool = std::make_unique<ZandrelCollectionLinePool>(*line, kLinesAtOnce);
}

// The dialogs and the wipe lie on a canvas that outlives the machine.
ZandrelView::~ZandrelView() {
    for (const Engine::Component* piece :
         std::initializer_list<Engine::Component*>{DialogBegin, DialogEnd, BasicTransition})
        if (piece) Engine::Destroy(&piece->Host());
}

// The caller's list itself changes: needs of 2 and 4 with 1 observed become 1 and 3, and a further
// call starts from those. So pass only what has been observed since the last call.
void ZandrelView::RefreshUpcomingMachineText(std::int32_t totalObservedWatermarks,
                                             SpinModel::Values<SpinModel::Int32>& watermarksNeededToActive) {
    for (std::size_t index = 0; watermarksNeededToActive && index < watermarksNeededToActive->size();
         ++index) {
        auto& needed = (*watermarksNeededToActive)[index];
        // An empty entry compares as less than any number, so it is never dereferenced here; its
        // panel shows 0.
        if (needed >= totalObservedWatermarks) *needed -= totalObservedWatermarks;
        // The list may be longer than the row of panels; the extra entries are still reduced, but
        // not shown.
        if (index < UpcomingMachines.size())
            UpcomingMachines[index]->SetText(std::uint32_t(needed.value_or(0)));
    }
}

// With two panels, group 0 shows both, group 1 only the second, and group 2 none.
void ZandrelView::ShowUpcomingMachines(std::size_t currentMachinePositionGroup) {
    for (std::size_t index = 0; index < UpcomingMachines.size(); ++index)
        UpcomingMachines[index]->Host().SetActive(index >= currentMachinePositionGroup);
}

}  // namespace Slots
