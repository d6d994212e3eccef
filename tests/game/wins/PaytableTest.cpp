/*
 * Opens the paytable in a running game and checks that its pages agree with the math model, can be
 * read, and leave the game as it was. PaytableTest enters a machine and finds the overlay and its
 * pages; EveryPaytableTest repeats one walk through the pages for each playable machine. Enter
 * comes first, then Open, and after that Pages may be used, since it needs an open overlay. The
 * remaining tests look at single parts: closing, objects left behind, figures in texts, slideshows
 * and bonus symbols.
 */
#include <cstdlib>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/Texture.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/lobby/MachineLoader.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/PaytableOverlayConfig.h"
#include "game/slot/SlotGod.h"
#include "game/state/GameState.h"
#include "game/ui/widgets/FormatUtils.h"
#include "game/wins/paytable/PaylinesPageManager.h"
#include "game/wins/paytable/PaytableFigures.h"
#include "game/wins/paytable/PaytableOverlay.h"
#include "game/wins/paytable/SlideshowPaytablePage.h"
#include "game/wins/paytable/SymbolPayouts.h"
#include "tests/support/CutOffTexts.h"
#include "tests/support/GameTest.h"

namespace Slots {

// Three pictures are enough to see the slideshow reach its end and start over. The class is
// described so that the test can find the inherited fields by name.
class ThreeSlides : public SlideshowPaytablePage {
    Sprites GetSprites(SlotGame&) const override {
        return {Engine::Picture::Find("coin"), Engine::Picture::Find("close"),
                Engine::Picture::Find("check")};
    }
};
DESCRIBED(ThreeSlides, SlideshowPaytablePage);

namespace {

using namespace Engine::Driver;
using Engine::SceneObject;
using Texts = std::vector<std::string>;

class PaytableTest : public GameTest {
protected:
    void Enter(const std::string& machine) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        // The loader is started directly, so the test depends on no button in the lobby.
        Engine::TheScenes().Active().AddChild("Way").Add<Lobby::MachineLoader>().Load(machine);
        WaitForScene(machine);
        WaitUntilIdle();
    }
    static SlotGame& Machine() { return *SlotGod::Instance()->CurrentSlotGame(); }
    // Gives null once the overlay is gone, which is how the tests tell that it has closed.
    static PaytableOverlay* Paytable() { return Engine::TheWorld().FindComponent<PaytableOverlay>(); }
    // It returns nothing because ASSERT_TRUE can only be used in a function without a result. The
    // wait lets the opening finish.
    static void Open() {
        Press("PaytableButton");
        Seconds(0.4);
        ASSERT_TRUE(Paytable());
    }
    static void WaitUntilClosed() {
        WaitUntil([] { return !Paytable(); }, "the paytable has closed", 1);
    }
    static std::vector<SceneObject*> Pages() {
        std::vector<SceneObject*> pages;
        for (const auto& page : Paytable()->Host().FindBelow("Pages")->Children())
            pages.push_back(page.get());
        return pages;
    }
    static Texts TextsBelow(const SceneObject& object) {
        Texts texts;
        for (const auto* label : object.GetAllInChildren<Engine::Label>()) texts.push_back(label->Text());
        return texts;
    }
};

class EveryPaytableTest : public PaytableTest, public testing::WithParamInterface<std::string> {
protected:
    // The math model as the backend uses it.
    static boost::json::object Model() {
        const std::string file = "content/machines/" + GetParam() + "/models/base_game.json";
        return Engine::Content::Parse(Engine::ReadFile(file).value(), file);
    }

    // Compares two maps from symbol to texts, so a symbol that is missing on either side fails as
    // well as a wrong pay.
    static void ExpectPaysOfTheModel(const SceneObject& page) {
        std::map<std::string, Texts> shown, paid;
        for (const auto* view : page.GetAllInChildren<SymbolPayoutView>())
            shown[view->GetInChildren<Symbol>()->ReelStripName()] = TextsBelow(view->Host());
        const auto model = Model();
        for (const auto& [name, detail] : model.at("symbolDetails").as_object())
            if (const auto* pays = detail.as_object().if_contains("symbolCountValues"))
                for (const auto& [count, pay] : pays->as_object())
                    paid[name].insert(paid[name].begin(), {std::string(count) + " =",
                                                           FormatUtils::AbbreviateValue(pay.as_int64())});
        EXPECT_EQ(shown, paid);
    }
};

// Set PICTURES to a folder to save a screenshot of each page.
TEST_P(EveryPaytableTest, AllPagesCanBeReadAndTellTheModel) {
    // The machine under test might otherwise still be locked for this player.
    StartAgainWithAllMachinesOpen();
    Enter(GetParam());
    ASSERT_TRUE(Machine().Config()->PaytableOverlayConfig());
    Engine::LoggedProblems().clear();
    Open();
    const auto pages = Pages();
    ASSERT_EQ(pages.size(), Machine().Config()->PaytableOverlayConfig()->PaytablePages().size());
    std::size_t lines = 0;
    for (int number = 0; number < int(pages.size()); ++number) {
        const SceneObject& page = *pages[number];
        SCOPED_TRACE(page.Name());
        // Only the shown page and its direct neighbours are active. On page 2 these are 1, 2 and
        // 3.
        for (int other = 0; other < int(pages.size()); ++other)
            EXPECT_EQ(pages[other]->IsActive(), std::abs(other - number) <= 1);
        EXPECT_NEAR(page.WorldPosition().x, 0, 0.5);
        EXPECT_NE(TextOf("Plaque/TitleText"), "");
        EXPECT_EQ(CutOffTexts(Paytable()->Host()), Texts());
        if (number == 0 && page.Get<SymbolPayoutsPaytablePage>()) ExpectPaysOfTheModel(page);
        // Lines may be spread over several pages, so they are added up and compared with the model
        // after the last one.
        lines += page.GetAllInChildren<PaytablePaylineView>().size();
        if (const char* folder = std::getenv("PICTURES"))
            SavePicture(Format("{0}/{1}-{2}.png", folder, GetParam(), number));
        // The last page has nothing after it, so the loop must leave before it presses the button.
        if (&page == pages.back()) break;
        Press("NextPage");
        Seconds(0.5);
    }
    EXPECT_FALSE(CanBePressed(WaitForObject("NextPage")));
    EXPECT_NEAR(pages.back()->WorldPosition().x, 0, 0.5);
    EXPECT_EQ(lines, LinesOf(*Machine().MathModel()).shapes.size());
    Press("CloseButton");
    WaitUntilClosed();
    EXPECT_EQ(Engine::LoggedProblems(), Texts());
}
INSTANTIATE_TEST_SUITE_P(Machines, EveryPaytableTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& test) { return test.param; });

TEST_F(PaytableTest, ItKeepsTheMachineStillAndTheBackKeyClosesOnlyIt) {
    Enter("HarbourLights");
    const SceneObject& spinButton = WaitForObject("SpinButton");
    Open();
    EXPECT_EQ(TheGameState().CurrentLocation, GameLocation::PaytableView);
    // The overlay has to keep taps from the machine beneath it.
    EXPECT_FALSE(CanBePressed(spinButton));

    Press("NextPage");
    PressKey("back");  // pressed while the page slides, and again while the paytable closes
    PressKey("back");
    WaitUntilClosed();
    Seconds(1);
    // If the second key press had reached the game, the player would have left the machine.
    EXPECT_EQ(Engine::TheScenes().ActiveName(), "HarbourLights");
    EXPECT_EQ(TheGameState().CurrentLocation, GameLocation::GameView);

    Press("SpinButton");
    // While the reels turn, the request has to be ignored, even when it doesn't come from the
    // button.
    GameViewUIController::Instance()->ShowPaytableOverlay();
    EXPECT_FALSE(Paytable());
}

TEST_F(PaytableTest, OpeningItAHundredTimesLeavesNothingBehind) {
    Enter("HarbourLights");
    Seconds(5);  // by then the notices that greet a player have needed all their letters
    // Opens and closes once, then counts objects with their components, and textures. The frame
    // after closing lets destroyed objects disappear first.
    const auto openAndCount = [] {
        GameViewUIController::Instance()->ShowPaytableOverlay();
        Paytable()->Hide();
        WaitUntilClosed();
        Frames(1);
        std::size_t objects = 0;
        Engine::TheWorld().Root().ForEach(
            [&](SceneObject& object) { objects += 1 + object.Components().size(); });
        return std::pair(objects, Engine::Listed<Engine::Texture>::All().size());
    };
    // The first count is taken after one opening, so whatever is loaded once and kept is already
    // in it. From then on a single extra object fails the test.
    const auto atFirst = openAndCount();
    for (int time = 0; time < 100; ++time) ASSERT_EQ(openAndCount(), atFirst);
}

TEST_F(PaytableTest, ASlideEndsWhateverItsCurveDoes) {
    Enter("HarbourLights");
    Open();
    // The curve is changed inside the running overlay through its description. It now ends at 0.5,
    // so a slide that trusted its last value would stop halfway.
    void* curve = ClassOf(*Paytable()).FindField("cyclePageAnimationCurve")->at(*Paytable());
    Engine::Reading reading;
    Engine::Value<Engine::Curve>::Read(*static_cast<Engine::Curve*>(curve),
                                       boost::json::parse("[[0, 0], [1, 0.5]]"), reading);
    Press("NextPage");
    Seconds(0.5);
    EXPECT_NEAR(Pages()[1]->WorldPosition().x, 0, 0.5);
    Press("CloseButton");
    WaitUntilClosed();
}

TEST_F(PaytableTest, FiguresComeFromTheModel) {
    Enter("HarbourLights");
    PaytableFigures figures(Machine());
    // A star gathers the values of several entries into one phrase, and :max takes the largest.
    // The unit is the bet divided by the 20 lines. Names that can't be resolved, and a brace
    // without its partner, stay as they are written.
    const std::pair<std::string, std::string> cases[] = {
        {"{lines} lines on {reels} reels pay {direction}", "20 lines on 5 reels pay from the left"},
        {"{unit}", ToText(Machine().CurrentBetAmount() / 20, "n0")},
        {"{Base.symbolDetails.WILD.symbolCountValues.5}", "2,000"},
        {"{Base.FreeSpinsEvaluation.freeSpinBonuses.*.spinsAwarded}", "10, 15 or 20"},
        {"{Base.FreeSpinsEvaluation.freeSpinBonuses.*.multiplier}x", "2x"},
        {"{FreeSpins.FreeSpinsEvaluation.freeSpinBonuses.*.spinsAwarded:max}", "12"},
        {"{0} {ways} {Base.nothing} {Other.id} {", "{0} {ways} {Base.nothing} {Other.id} {"},
    };
    for (const auto& [written, read] : cases) EXPECT_EQ(figures.FillIn(written), read);
}

TEST_F(PaytableTest, ASlideshowGoesRoundAndBeginsAnewEachTime) {
    Enter("HarbourLights");
    SceneObject& sheet = Engine::Content::Place("SlideshowSheet");
    auto& page = sheet.Add<ThreeSlides>();
    // The page is added in code and not by the scene, so its fields have to be filled by hand, and
    // before Load.
    const auto field = [&](const char* name) { return ClassOf(page).FindField(name)->at(page); };
    *static_cast<Engine::Ref<Engine::Image>*>(field("SlideShowImage")) =
        sheet.Find("SlideShowImage")->Get<Engine::Image>();
    *static_cast<Engine::Ref<Engine::Label>*>(field("SlideShowFrameNumber")) =
        sheet.Find("SlideShowFrameNumber")->Get<Engine::Label>();
    *static_cast<float*>(field("SlideShowInterval")) = 1;
    page.Load();
    for (int visit = 0; visit < 2; ++visit) {
        page.OnPageChange(true);
        // Pictures change each second and the looks fall at 0, 1.1, 2.2 and 3.3 seconds, shortly
        // after each change. The fourth look sees the first picture again.
        for (const char* caption : {"1 of 3", "2 of 3", "3 of 3", "1 of 3"}) {
            EXPECT_EQ(TextOf("SlideShowFrameNumber"), caption);
            Seconds(1.1);
        }
        page.OnPageChange(false);
        // The show was at its second picture when the page was left. One that went on would have
        // moved further by now, while one that is reset shows the coin.
        Seconds(1);
        EXPECT_EQ(sheet.Find("SlideShowImage")->Get<Engine::Image>()->Picture(),
                  Engine::Picture::Find("coin"));
    }
}

TEST_F(PaytableTest, BonusSymbolsThatPayAreListedFromTheHighestAndSpareLabelsStay) {
    StartAgainWithAllMachinesOpen();
    Enter("WinterFleet");
    auto& bonus = *(*Machine().MathModel()->SymbolDetails)["BONUS"];
    // The bonus symbol gets pays for this test, entered from the lowest so that the page has to
    // turn them round.
    auto& pays = bonus.SymbolCountValues.emplace();
    pays["3"] = 10;
    pays["4"] = 20;
    pays["5"] = 50;
    using Labels = std::vector<Engine::Ref<Engine::Label>>;
    // With four labels for three pays the last keeps its own text. With two labels the lowest pay
    // is left out.
    for (const Texts& expected : {Texts{"50", "20", "10", "spare"}, Texts{"50", "20"}}) {
        SceneObject& sheet = Engine::Content::Place("SnowGlobePage");
        auto& page = *sheet.Get<BasePaytablePage>();
        auto& labels = *static_cast<Labels*>(ClassOf(page).FindField("scatterPayText")->at(page));
        // Fills the sheet up to the number of labels that the case needs, and marks the new ones
        // to show which of them Load has written.
        while (labels.size() < expected.size())
            labels.emplace_back(&sheet.AddChild("Pay").Add<Engine::Label>())->SetText("spare");
        page.Load();
        Texts shown;
        for (const auto& label : labels) shown.push_back(label->Text());
        EXPECT_EQ(shown, expected);
        EXPECT_EQ(sheet.GetAllInChildren<Symbol>(true).size(), 3u);
    }
    // The test must not change the model, because it exists longer than the game.
    bonus.SymbolCountValues.reset();
}

TEST_F(PaytableTest, TheFrameTellsTheNumberOfLines) {
    Enter("HarbourLights");
    // The digits of 20 stand below each other, so a line break separates them.
    EXPECT_EQ(TextOf("LeftLines"), "2\n0");
}

TEST_F(PaytableTest, TheCheckOfTextsFindsOneThatIsTooLong) {
    Enter("HarbourLights");
    Open();
    auto& note = *Pages()[0]->FindBelow("Note")->Get<Engine::Label>();
    // This tests the check itself: if it couldn't find a cut text, its empty answer for each page
    // would prove nothing.
    note.SetText(note.Text() + "\nA third line,\nand a fourth.");
    note.SetOverflow(Engine::TextOverflow::Ellipsis);
    EXPECT_EQ(CutOffTexts(Paytable()->Host()).size(), 1u);
}

}  // namespace
}  // namespace Slots
