#include "game/lobby/tiles/DividerManager.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

class StaticTilesTest : public Engine::WorldTest {
protected:
    static std::string Names(const Engine::SceneObject& row) {
        std::string names;
        for (const auto& child : row.Children())
            if (child->IsActive()) names += child->Name().front();
        return names;
    }
};

TEST_F(StaticTilesTest, ADividerStandsBetweenEveryThreeTiles) {
    Write("templates", "{}", "Post");
    auto& row = Place(R"({"DividerManager": {"divider": "@Post", "dividerParent": "Row", "tileParent": "Row"},
                          "children": {"Row": {}}})");
    Engine::SceneObject& tiles = *row.Find("Row");
    const char* expected[] = {"", "T", "TT", "TTT", "TTTPT", "TTTPTT", "TTTPTTT", "TTTPTTTPT"};
    for (int count = 1; count <= 7; ++count) {
        tiles.AddChild("Tile");
        row.Get<DividerManager>()->UpdateDividers();
        EXPECT_EQ(Names(tiles), expected[count]);
    }
}

}  // namespace
}  // namespace Slots
