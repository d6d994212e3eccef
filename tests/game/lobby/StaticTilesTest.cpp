/*
 * Checks how a row of lobby tiles is put together: where dividers go, how locked tiles are paired,
 * where a newly opened machine lands, and how copies of favourites come and go. The first fixture
 * needs only a bare row with a divider manager. The second writes its own templates, mounts them
 * and places "Quay", whose components all work on the one child "Row". Its tests add tiles through
 * Build or the handler, let frames pass so that the tiles are set up, and then compare the order
 * of the pictures in the row.
 */
#include "engine/ui/CanvasGroup.h"
#include "game/lobby/tiles/DividerManager.h"
#include "game/lobby/tiles/LobbyTilePlacer.h"
#include "game/lobby/tiles/LockedLobbyTileHolder.h"
#include "game/lobby/tiles/TileFactories.h"
#include "game/lobby/tiles/UnlockedMachineHandler.h"
#include "tests/game/lobby/LobbyTest.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

class StaticTilesTest : public Engine::WorldTest {
protected:
    // Shortens a row to the first letters of its active children, so that three tiles, a divider
    // and a tile read "TTTPT". Children that are switched off are left out, and a name must not be
    // empty because of front().
    static std::string Names(const Engine::SceneObject& row) {
        std::string names;
        for (const auto& child : row.Children())
            if (child->IsActive()) names += child->Name().front();
        return names;
    }
};

TEST_F(StaticTilesTest, ADividerStandsBetweenEveryThreeTiles) {
    Write("templates", "{}", "Post");
    // Dividers and tiles share "Row" as their parent, so the manager has to tell its own dividers
    // from tiles when it counts.
    auto& row = Place(R"({"DividerManager": {"divider": "@Post", "dividerParent": "Row", "tileParent": "Row"},
                          "children": {"Row": {}}})");
    Engine::SceneObject& tiles = *row.Find("Row");
    // Indexed by the number of tiles; entry 0 is not used, as the loop starts at 1. A divider
    // needs a tile behind it: three tiles give "TTT", and only the fourth makes it "TTTPT".
    const char* expected[] = {"", "T", "TT", "TTT", "TTTPT", "TTTPTT", "TTTPTTT", "TTTPTTTPT"};
    for (int count = 1; count <= 7; ++count) {
        tiles.AddChild("Tile");
        // The same row is updated after each new tile, so dividers from earlier rounds are still
        // in it. They must be neither doubled nor left in a wrong place.
        row.Get<DividerManager>()->UpdateDividers();
        EXPECT_EQ(Names(tiles), expected[count]);
    }
}

// A row that keeps all its tiles, instead of the lobby's strip.
class TileRowTest : public LobbyTest {
protected:
    TileRowTest() {
        const auto folder = settings.data / "row";
        std::filesystem::create_directories(folder / "templates");
        // Only PearlDivers gets a template of this kind; the test of newly opened machines relies
        // on CoralCrown having none. Each of these streams is a temporary that closes at the end
        // of its statement, so the files are complete before the folder is mounted.
        std::ofstream(folder / "templates/PearlDivers_UnlockedLobbyTile.json")
            << R"({"use": "UnlockedLobbyTile"})";
        std::ofstream(folder / "templates/FadingTile.json")
            << R"({"size": 100, "CanvasGroup": {}, "LobbyTileVisible": "."})";
        // The divider manager and the unlocked handler name "Row" as their place for tiles, while
        // copies of favourites go to the separate child "Favorites". The event "MachineFavorited"
        // is what leads to AddFavoriteTile.
        std::ofstream(folder / "templates/Quay.json") << R"({
            "at": "fill", "Canvas": {}, "ScrollRect": {"content": "Row"},
            "BasicLockedTileFactory": "@LockedLobbyTileHolder", "BasicUnlockedTileFactory": {}, "LobbyTileObjectRetrieval": {},
            "DividerManager": {"divider": "@LobbyTileDivider", "dividerParent": "Row", "tileParent": "Row"},
            "LobbyTilePlacer": ".", "UnlockedMachineHandler": {"lobbyTileObjectRetrieval": ".", "tileParent": "Row"},
            "DynamicFavoriteLobbyTileCreator": "Favorites",
            "SceneObjectEventReceiver": {"eventIdentifier": "MachineFavorited", "events": "AddFavoriteTile"},
            "children": {"Row": {"size": [5000, 480]}, "Favorites": {"move": [400, 0]}}})";
        Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>(folder));
        // The lobby must already be there, since the result of Find is used unchecked.
        Engine::TheWorld().Find("AllMachines")->SetActive(false);
        _quay = &Engine::Content::Place("Quay");
        _row = _quay->Find("Row");
        // A mistake in the templates above shows up here, not as a puzzling order of tiles in some
        // test.
        EXPECT_THAT(Engine::Content::Faults(), testing::IsEmpty());
    }

    // Places the template in the row, hands it to the given factory of the quay and lets six
    // frames pass for the setup. The factory may move the tile into a holder, so the returned tile
    // need not be a direct child of the row any more.
    template <class Factory>
    Engine::SceneObject& Build(const char* like, const LobbyTileInformation& information) {
        Engine::SceneObject& tile = Engine::Content::Place(like, _row);
        _quay->Get<Factory>()->BuildTile(tile, information);
        Frames(6);
        return tile;
    }
    // The machine must be one that the lobby knows, because the lookup is dereferenced unchecked.
    static LobbyTileInformation Of(const char* machine) {
        return LobbyTileInformation::Of(*Lobby().GetMachineInformation(machine));
    }
    // Sets nothing but the id, so the machine is not looked up in the lobby and the other fields
    // keep their defaults.
    static LobbyTileInformation Locked(const char* machine) {
        LobbyTileInformation tile;
        tile.MachineId = machine;
        return tile;
    }

    // Both objects belong to the world, not to the fixture; the row is a child of the quay.
    Engine::SceneObject *_quay, *_row;
};

TEST_F(TileRowTest, PairsLockedTilesAndLeavesTheRestInTheRow) {
    auto& first = Build<LockedTileFactory>("LockedLobbyTile", Locked("TidePools"));
    // Takes TidePools out of its holder again. It then stands loose behind the holder, which gives
    // OrganizeTiles something to pair with CoralCrown.
    first.SetParent(_row);
    Build<LockedTileFactory>("LockedLobbyTile", Locked("CoralCrown"));
    Build<LockedTileFactory>("LockedLobbyTile", Locked("FishMarket"));
    _quay->Get<LockedTileFactory>()->SetEnabled(false);  // removes the second holder, which has only one tile
    Frames(1);
    // FishMarket has gone with its holder. CoralCrown comes first because its holder stands before
    // the loose TidePools.
    EXPECT_THAT(Pictured(*_row), ElementsAre("CoralCrown", "TidePools"));

    auto& early = Build<UnlockedTileFactory>("UnlockedLobbyTile", Of("PearlDivers"));
    early.SetAsFirstSibling();
    // Placed without the factory, so that no holder is made for it. Once CoralCrown and TidePools
    // share the one holder, CompassRose has no partner and must stay in the row as the last tile.
    auto& last = Engine::Content::Place("LockedLobbyTile", _row);
    last.Get<LobbyTileSetup>()->Initialize(Locked("CompassRose"), {"compassrose-lockedlobbytile"});
    Frames(6);
    _quay->Get<LobbyTilePlacer>()->OrganizeTiles();
    Frames(1);
    EXPECT_THAT(Pictured(_row->GetInChildren<LockedLobbyTileHolder>()->Host()),
                ElementsAre("CoralCrown", "TidePools"));
    EXPECT_THAT(Pictured(*_row), ElementsAre("PearlDivers", "CoralCrown", "TidePools", "CompassRose"));
}

TEST_F(TileRowTest, PutsANewMachineBehindThoseThatAreOpenEarly) {
    LobbyTileInformation early = Of("HarbourLights");
    // Changes just this copy; the lobby's own machine stays as it is.
    early.TempUnlock = true;
    Build<UnlockedTileFactory>("UnlockedLobbyTile", early);
    Build<LockedTileFactory>("LockedLobbyTile", Locked("TidePools"));
    for (const char* machine : {"PearlDivers", "CoralCrown"})  // the second machine has no such tile
        _quay->Get<UnlockedMachineHandler>()->MachineUnlocked(machine);
    Frames(10);
    EXPECT_THAT(Pictured(*_row), ElementsAre("HarbourLights", "PearlDivers", "TidePools"));
    // Counts the children as well, since a tile without a picture or a needless divider would not
    // show in the list above. The three are two open tiles and the holder of TidePools.
    EXPECT_EQ(_row->Children().size(), 3u);
}

TEST_F(TileRowTest, KeepsACopyOfAFavouriteAsLongAsItIsOne) {
    Build<UnlockedTileFactory>("UnlockedLobbyTile", Of("PearlDivers"));
    const auto press = [](const char* star) {
        Press(star);
        Engine::Driver::Seconds(1);
    };
    // The first round removes the favourite with the star of the original, the second with the
    // star of its copy. A star toggles, so each round has to end without a favourite for the next
    // to start right.
    for (const char* star : {"Row/FavoriteDisplay", "Quay/Favorites/FavoriteDisplay"}) {
        press("Row/FavoriteDisplay");
        const Engine::SceneObject& copies = *_quay->Find("Favorites");
        EXPECT_THAT(Pictured(copies), ElementsAre("PearlDivers")) << star;
        press(star);
        // Looks at the children, not at the pictures: the copy has to be gone, not just hidden.
        EXPECT_THAT(copies.Children(), testing::IsEmpty()) << star;
        EXPECT_FALSE(IsFavorite("PearlDivers"));
    }
}

TEST_F(TileRowTest, AStaleCopyOfAFavouriteGoesWhenItIsSwitchedOff) {
    Build<UnlockedTileFactory>("UnlockedLobbyTile", Of("PearlDivers"));
    Press("Row/FavoriteDisplay");
    Engine::Driver::Seconds(1);
    Engine::SceneObject& copies = *_quay->Find("Favorites");
    // Switching the copies off and on while PearlDivers is still a favourite must not cost it its
    // copy; the count of one below covers this, too.
    copies.SetActive(false);
    Frames(2);
    copies.SetActive(true);

    Lobby().GetMachineInformation("PearlDivers")->ToggleFavorite({});  // no tile is notified of this
    Engine::Driver::Seconds(1);
    // Stops the test if the copy is already gone, as the check at the end would then prove
    // nothing.
    ASSERT_EQ(copies.Children().size(), 1u);
    copies.SetActive(false);
    Frames(2);
    EXPECT_THAT(copies.Children(), testing::IsEmpty());
}

TEST_F(TileRowTest, HidesWhatHasLeftTheScreen) {
    const auto& tile = *Engine::Content::Place("FadingTile", _row).Get<Engine::CanvasGroup>();
    Frames(2);
    // The moves add up: the content stands at 680, then at 700, then at 0 again. So the tile is
    // still shown at 680 and hidden 20 further on, and it has to come back when the content
    // returns.
    for (const auto& [way, isShown] : {std::pair(680.f, true), {20.f, false}, {-700.f, true}}) {
        _quay->Get<Engine::ScrollRect>()->MoveContent({way, 0});
        Frames(2);
        // A tile counts as shown only if it is fully opaque and can also be used; failing either
        // is enough to count as hidden.
        EXPECT_EQ(tile.Alpha() == 1 && tile.Interactable(), isShown) << way;
    }
}

}  // namespace
}  // namespace Slots
