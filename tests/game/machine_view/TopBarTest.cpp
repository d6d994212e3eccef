/*
 * Puts the game's top bar into a small lobby scene and checks its texts, tooltips, buttons and
 * experience bar, and how a builder chooses among bars. The bar draws on global state: the game
 * state, the current player state and the master dictionary. The constructor fills these before
 * Open loads the scene; a test that changes them later has to call UpdateBars or trigger an action
 * before the bar shows it.
 */
#include "game/machine_view/TopBarController.h"

#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Slider.h"
#include "game/machine_view/BarUIBuilder.h"
#include "game/machine_view/BarUIBuilderBase.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/XPBarController.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GlobalData.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

using testing::ElementsAre;

// The game's top bar in a lobby, for a player with 1,000 coins at level 7.
class TopBarTest : public DialogTest {
protected:
    TopBarTest() {
        // The neighbours Behind and Above put the bar at sibling index 1, so a test can tell
        // whether it returns to its exact place.
        Write(
            "scenes",
            R"({"children": {"Home": {"at": "fill", "children": {"Behind": {}, "TopBar": {"use": "TopBar"}, "Above": {}}}}})",
            "A Lobby");
        Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));
        TheGameState().w = Wallet(1000, 0, 0, 0);
        // The level is set here and in the player state. The first test raises only this one and
        // reads it in LevelText, while the test of the tooltips raises only the player's.
        TheGameState().SetLevelAndXP(7, 0);
        SlotsGSPlayerState::CurPlayerState = std::make_shared<SlotsGSPlayerState>();
        Player().Level = 7;
        Keys("{}");
    }
    // The player state is global and must not reach the next test.
    ~TopBarTest() override { SlotsGSPlayerState::CurPlayerState = nullptr; }

    static SlotsGSPlayerState& Player() { return *SlotsGSPlayerState::CurPlayerState; }
    TopBarController& Open(const std::string& scene = "A Lobby") {
        Engine::TheScenes().Load(scene);
        Frames(3);
        Overlays::RemoveAllOverlays();  // removes the loading indicator for the portrait
        Frames(1);
        // Throws away what has been recorded while the scene opened, so that a test hears only
        // what it causes itself.
        Heard();
        return *Engine::TheWorld().FindComponent<TopBarController>();
    }
    // Searches the whole world by name. If several objects share the name, the last one visited is
    // taken; if there is none, the exception names the missing part.
    static Engine::SceneObject& Part(const std::string& name) {
        Engine::SceneObject* found = nullptr;
        Engine::TheWorld().Root().ForEach([&](Engine::SceneObject& object) {
            if (object.Name() == name) found = &object;
        });
        if (!found) throw std::runtime_error("there is no " + name);
        return *found;
    }
    static std::string Text(const std::string& name) { return Part(name).Get<Engine::Label>()->Text(); }
    // Replaces the whole dictionary, so KeyConfig is its only entry afterwards. With "{}" no level
    // awards a key.
    static void Keys(const char* perLevel) {
        GlobalData::Instance()->MasterDictionary = GlobalData::Members{{"KeyConfig", perLevel}};
    }
};

TEST_F(TopBarTest, ShowsThePlayerAndOnlyButtonsThatLeadSomewhere) {
    Player().Keys = 3;
    TopBarController& bar = Open();
    EXPECT_EQ(Engine::Content::FindData<RetrievalIdentifier>("TopBar")->RetrieveObject<TopBarController>(),
              &bar);
    EXPECT_EQ(Text("CoinsText") + " " + Text("LevelText") + " " + Text("KeysText"), "1,000 7 3");
    EXPECT_FALSE(Part("BackButton").IsActive());
    EXPECT_TRUE(Part("StoreButton").IsActive());

    TheGameState().w->AddCoins(500);
    TheGameState().SetLevel(8);
    Player().Keys = 4;
    bar.UpdateBars();
    Frames(1);
    EXPECT_EQ(Text("CoinsText") + " " + Text("LevelText") + " " + Text("KeysText"), "1,500 8 4");

    Click(Part("SettingsButton"));
    Zoom();
    EXPECT_EQ(Heard(), "SlotsSettingsPageManager opens, ");
    bar.SettingsOverlayDisplay();  // a second dialog must not open
    EXPECT_EQ(Heard(), "");
}

TEST_F(TopBarTest, TellsWhenTheNextKeyComes) {
    // The position in the list is the level, counted from 0: one key at level 2 and two at level
    // 9. A player at level 7 is therefore told of level 9, and at level 9 nothing is left to
    // announce.
    Keys(R"({"KeysPerLevel": [0, 0, 1, 0, 0, 0, 0, 0, 0, 2]})");
    Open();
    const auto tip = [] {
        Click(*Part("Keys").Find("Touch"));
        return Part("Keys").Find("Tooltip/Text")->Get<Engine::Label>()->Text();
    };
    EXPECT_EQ(tip(), "Next key will be awarded at level 9");
    Player().Level = 9;
    EXPECT_EQ(tip(), "More levels coming soon.");
    // Every level needs the same 1,500 points, and the player has none yet, so the tooltip must
    // show the full amount.
    TheGameInfo().experienceDeltas = std::vector<std::int64_t>(20, 1500);
    Click(*Part("Level").Find("Touch"));
    EXPECT_EQ(Part("Level").Find("Tooltip/Text")->Get<Engine::Label>()->Text(), "1,500 XP to reach Level 10");
}

TEST_F(TopBarTest, FirstKeysComeWithAnExplanation) {
    Player().Keys = 0;
    TopBarController& bar = Open();
    int reset = 0;
    auto& icon = *Part("CoinIconImage").Get<Engine::Image>();
    const auto show = [&] { return bar.ShowKeyFTUEAnimation(&icon, [&] { ++reset; }); };
    EXPECT_FALSE(show());  // the key has been counted already

    const auto machine = std::make_shared<SlotsGSMachineState>();
    machine->unlocked = "yes";
    Player().Machines["HarbourLights"] = machine;
    // Raised behind the bar's back: the bar still shows 0, and the flying key brings the change.
    Player().Keys = 1;
    EXPECT_TRUE(show());
    EXPECT_EQ(Text("KeysText"), "0");
    Frames(150);  // the key flies to the bar
    EXPECT_EQ(reset, 1);
    EXPECT_EQ(Text("KeysText"), "1");

    // Three keys are no longer a first key, so there is no flight and the text changes at once.
    Player().Keys = 3;
    EXPECT_FALSE(show());
    EXPECT_EQ(Text("KeysText"), "3");
}

TEST_F(TopBarTest, LiesAboveTheDialogsForAWhileAndGoesBack) {
    TopBarController& bar = Open();
    Engine::SceneObject& home = Part("Home");
    int back = 0;
    // Goes round twice, because the bar must find its way back to its place and be ready to be
    // lifted again.
    for (int i = 0; i < 2; ++i) {
        bar.ShowOverlay([&] { ++back; });
        EXPECT_EQ(bar.Host().Parent(), Manager().Views());
        Frames(1);  // the bar makes room for the back button
        Click(Part("BackButton"));
        bar.HideOverlay();
        EXPECT_EQ(bar.Host().Parent(), &home);
        EXPECT_EQ(bar.Host().SiblingIndex(), 1u);
        EXPECT_FALSE(Part("BackButton").IsActive());
    }
    EXPECT_EQ(back, 2);

    // A raised bar lies among the dialogs and no longer under Home. Loading the scene must still
    // remove it, or there would be two bars.
    bar.ShowOverlay();
    const Engine::Ref<TopBarController> old = &bar;
    Engine::TheScenes().Load("A Lobby");
    Frames(5);
    EXPECT_FALSE(old);
    EXPECT_EQ(Engine::TheWorld().FindComponents<TopBarController>(true).size(), 1u);
}

// ---- The experience bar ----

TEST_F(TopBarTest, OnlyAFullBarSaysOneHundredPercent) {
    auto& level = *Open().XPBarController;
    // Halves go to the even number: 12.5 gives 12 and 37.5 gives 38. Plain rounding would turn
    // 99.6 into 100, so anything short of a full bar is kept at 99.
    for (const auto& [fraction, text] :
         {std::pair(0.994f, "99%"), {0.996f, "99%"}, {0.125f, "12%"}, {0.375f, "38%"}, {1.f, "100%"}}) {
        level.UpdateXPBar(fraction);
        EXPECT_EQ(Text("XPPercentText"), text);
    }
}

TEST_F(TopBarTest, ItFillsWithASpinAndNeverBackwards) {
    auto& level = *Open().XPBarController;
    int filled = 0;
    level.XPBarControllerProtocol =
        std::make_shared<XPControllerProtocol>(XPControllerProtocol{[&] { ++filled; }});
    const auto value = [] { return Part("Groove").Get<Engine::Slider>()->Value(); };
    level.UpdateXPBar(0.2f);
    level.AnimateXPBarFromSpin(0.8f, 1);
    Frames(20);
    EXPECT_GT(value(), 0.3f);
    EXPECT_LT(value(), 0.8f);
    Seconds(1);
    EXPECT_EQ(value(), 0.8f);
    // The target lies below the current 0.8, so the bar stays put, and the callback is not called
    // a second time.
    level.AnimateXPBarFromSpin(0.5f, 1);
    Seconds(1);
    EXPECT_EQ(value(), 0.8f);
    EXPECT_EQ(filled, 1);

    level.AnimateXPBarFromSpin(1, 1);
    Seconds(1);
    EXPECT_EQ(Part("Star").Get<Engine::Animator>()->StateName(), "LevelUp");
    level.StopAnimating();
    // Setting the value directly may lower it; only the animation refuses to go back. After a new
    // level the bar thus starts again from 0.1.
    level.UpdateXPBar(0.1f);
    level.AnimateXPBarFromSpin(0.3f, 1);
    Seconds(1);
    EXPECT_EQ(value(), 0.3f);
}

// ---- Choosing a bar ----

class ShyBarBuilder : public BarUIBuilderBase {
public:
    // Makes the builder pass over this entry and try the next one in its list.
    bool ShouldBuild() const override { return false; }
};
DESCRIBED(ShyBarBuilder, BarUIBuilderBase);

TEST_F(TopBarTest, TheFirstBarThatWantsToBeThereIsBuilt) {
    // Shy declines, First takes template B, and Second is not needed any more. The templates are
    // switched off, and what gets built are clones of them.
    Engine::SceneObject& screen = Place(R"({"children": {"Builder": {
        "BarUIBuilder": {"topBarUiList": ["Shy", "First", "Second"], "bottomBarUiList": "Low", "topBarParent": "Top", "bottomBarParent": "Bottom"},
        "children": {"Shy": {"ShyBarBuilder": "A"}, "First": {"DefaultBarBuilder": "B"}, "Second": {"DefaultBarBuilder": "A"},
                     "Low": {"DefaultBarBuilder": "C"}, "A": {"off": true}, "B": {"off": true}, "C": {"off": true}, "Top": {}, "Bottom": {}}}}})");
    std::vector<std::string> built;
    const auto note = [&](Engine::SceneObject& bar) { built.push_back(bar.Name()); };
    auto& builder = *screen.Find("Builder")->Get<BarUIBuilder>();
    builder.OnTopBarBuilt.Add(&screen, note);
    builder.BuildBars({}, note);
    Frames(1);
    // The bottom bar is built before the top one. Only one top bar is reported, although two
    // entries were willing.
    EXPECT_THAT(built, ElementsAre("C(Clone)", "B(Clone)"));
    EXPECT_EQ(screen.Find("Top")->Children().size(), 1u);
    // The entry that declined is removed, while the one after the chosen bar is left alone.
    EXPECT_FALSE(screen.Find("Builder/Shy"));
    EXPECT_TRUE(screen.Find("Builder/Second"));
}

}  // namespace
}  // namespace Slots
