/*
 * Checks reel symbols through their whole life: the events they fire on their way through the
 * window, their return to the pool and reuse, the changing of names where they land, and their
 * landing and win animations. The first tests drive reels made by Build and compare what is heard
 * or shown with exact lists. The animation tests add a machine whose template and animator states
 * are written as JSON beforehand, because the symbol is made from them. Frames lets time pass, so
 * a state can be checked right after the call that starts it.
 */
#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/SymbolMapCollection.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "tests/game/reels/ReelsTest.h"

namespace Slots {
namespace {

class SymbolTest : public ReelsTest {
protected:
    using Heard = std::vector<std::string>;

    // Appends one word to heard for each event; a word with an exclamation mark comes from an
    // event that hands over the symbol. The listeners keep a reference to heard, so the list must
    // outlive the last event. They also stay attached when the symbol goes back to the pool.
    void Listen(Symbol& symbol, Heard& heard) {
        const std::pair<Engine::Event<>*, const char*> plain[] = {
            {&symbol.OnReel, "on reel"},        {&symbol.OffReel, "off reel"},
            {&symbol.Landing, "lands"},         {&symbol.Bouncing, "bounces"},
            {&symbol.OnPlacedInReel, "placed"}, {&symbol.OnIncrementSymbolsReelWindowIndex, "down"},
        };
        // The init-capture copies the pointer to the literal, so a listener does not depend on the
        // table, which ends with this method.
        for (const auto& [event, name] : plain)
            event->Add(this, [&heard, name = name] { heard.push_back(name); });
        const std::pair<Engine::Event<Symbol*>*, const char*> own[] = {{&symbol.OffReelSymbol, "off reel!"},
                                                                       {&symbol.LandingSymbol, "lands!"},
                                                                       {&symbol.BouncingSymbol, "bounces!"}};
        for (const auto& [event, name] : own)
            event->Add(this, [&heard, &symbol, name = name](Symbol* which) {
                EXPECT_EQ(which, &symbol);
                heard.push_back(name);
            });
    }
};

TEST_F(SymbolTest, TellsWhereItIsInTheWindow) {
    LegacyReelManager& reels = Build({.reels = 1});
    Symbol& symbol = *reels.GetReel(0)->Symbols()[0];  // waits above the window
    Heard heard;
    Listen(symbol, heard);
    // Five moves give a single leaving: rows 4 and 5 do not each report it. The event without an
    // argument comes before the one that carries the symbol.
    for (const std::uint32_t row : {0, 1, 2, 4, 5}) symbol.SetReelWindowIndex(row);
    EXPECT_EQ(heard, Heard({"on reel", "on reel", "off reel", "off reel!"}));

    // Cleared only here, so the next comparison covers the move to row 3, the release and the new
    // placing together: one word in all.
    heard.clear();
    symbol.SetReelWindowIndex(3);
    // Releasing takes the row from 3 back to 0, switches the host off and leaves no landing index,
    // so the next use starts without traces of this one.
    SymbolPool().ReleaseSymbol(&symbol);
    EXPECT_EQ(symbol.ReelWindowIndex(), 0u);
    EXPECT_FALSE(symbol.Host().IsActive());
    EXPECT_EQ(symbol.LandingReelIndex(), std::nullopt);
    symbol.SetParentReel(reels.GetReel(0));
    symbol.SetReelWindowIndex(0);  // the symbol was not visible since it was released
    EXPECT_EQ(heard, Heard({"on reel"}));

    // Without a parent reel the symbol counts as not visible and one warning is logged. The whole
    // log is compared, so a second warning would fail the test too.
    symbol.SetParentReel(nullptr);
    EXPECT_FALSE(symbol.IsVisible());
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>{"warning: Symbol missing ParentReel: 0"});
}

TEST_F(SymbolTest, TellsWhatItsReelDoes) {
    LegacyReelManager& reels = Build({.reels = 1, .speed = 1500});
    IReel& reel = *reels.GetReel(0);
    Heard heard;
    bool isListening = false;
    // Two events are chained: only after the splice does the test follow the generator, whose next
    // symbol belongs to the result. The flag keeps out the symbols generated after that one.
    reel.ReelHasSpliced.Add(this, [&](IReel*) {  // the first symbol of the result lands on the lowest row
        reel.BufferGenerator()->BufferGenerated.Add(this, [&](Symbol* symbol) {
            if (!std::exchange(isListening, true)) Listen(*symbol, heard);
        });
    });
    reels.SpinReels(0, 0);
    reels.AllowedToFinish({4}, 0);
    // The limit of 200 frames turns a reel that never stops into a failed comparison instead of an
    // endless loop.
    for (int i = 0; i < 200 && reels.Spinning(); ++i) Frames(1);
    // Three rows give three pairs of "on reel" and "down". The bounce is told before the landing,
    // and each plain event before its twin with the symbol.
    EXPECT_EQ(heard, Heard({"placed", "on reel", "down", "on reel", "down", "on reel", "down", "bounces",
                            "bounces!", "lands", "lands!"}));
}

// ---- The pool ----

TEST_F(SymbolTest, IsUsedAgain) {
    Build({.reels = 1});
    Write("templates", R"({"Symbol": {"reelStripName": "Lamp", "representedSymbolsTall": 3}})",
          "Symbol_Lamp");
    Symbol* first = SymbolPool().GetSymbol("Lamp");
    Symbol* second = SymbolPool().GetSymbol("Lamp");
    EXPECT_NE(first, second);
    // The 3 is the representedSymbolsTall of the template written above.
    EXPECT_EQ(SymbolPool().CachedSymbolSizes().at("Lamp"), (std::array<std::int32_t, 2>{1, 3}));
    // The second symbol is released twice on purpose. The pool hands out the last one released
    // first, so second and then first must come. Had the double release been stored, second would
    // come twice and two places could share one symbol.
    for (Symbol* symbol : {first, second, second}) SymbolPool().ReleaseSymbol(symbol);
    EXPECT_EQ(SymbolPool().GetSymbol("Lamp"), second);
    EXPECT_EQ(SymbolPool().GetSymbol("Lamp"), first);

    // A symbol that was destroyed with its reel must not be returned.
    SymbolPool().ReleaseSymbol(first);
    // The release came first, so the destroyed symbol is the one next in line in the pool.
    Engine::TheWorld().DestroyNow(first->Host());
    EXPECT_NE(SymbolPool().GetSymbol("Lamp"), nullptr);

    // A symbol without a template exists and has its name, so that the spin can go on.
    const Symbol& unknown = *SymbolPool().GetSymbol("Unknown");
    EXPECT_EQ(unknown.ReelStripName(), "Unknown");
    // Such a symbol has no presentation, so code that asks for one must be ready for null.
    EXPECT_EQ(unknown.SymbolPresentation(), nullptr);
}

// ---- Replaced symbols ----

TEST_F(SymbolTest, MayBeReplacedWhereItLands) {
    Shape shape{.reels = 2};
    // Reel 0 has no map, hence the null; on reel 1 First1.6 becomes Mapped.
    shape.window =
        R"(, "symbolMaps": [null, {"symbolMaps": [{"StartingSymbol": "First1.6", "ReplacingSymbol": "Mapped"}]}])";
    LegacyReelManager& reels = Build(shape);
    SpinModel::ReelWindowReplacementResult replacement;
    // The keys are rows counted from 0: reel 0 gets WILD in row 0 and BONUS in row 2. Reel 1 asks
    // for WILD in row 1, the very row where its map applies.
    replacement.Replacements = {{{{"0", "WILD"}, {"2", "BONUS"}}}, {{{"1", "WILD"}}}};
    // The second spin sets no replacement and must show the names of the strip again, so a
    // replacement lasts for one spin.
    for (const bool isReplaced : {true, false}) {
        reels.SpinReels(0, 0);
        if (isReplaced) reels.SetReelWindowSymbolReplacement(replacement);
        reels.AllowedToFinish({5, 5}, 0);
        for (int i = 0; i < 200 && reels.Spinning(); ++i) Frames(1);
        // Stop 5 brings the names 5, 6 and 7 of each strip into the window. Where map and
        // replacement meet, Mapped is expected and not WILD.
        const ReelWindow expected =
            isReplaced ? ReelWindow{{"WILD", "First0.6", "BONUS"}, {"First1.5", "Mapped", "First1.7"}}
                       : ReelWindow{{"First0.5", "First0.6", "First0.7"}, {"First1.5", "Mapped", "First1.7"}};
        EXPECT_EQ(reels.GetVisibleReelWindow(), expected);
    }
    EXPECT_EQ(replacement.Replacements->at(0)->size(), 2u);  // the result itself is not changed
}

// ---- Animations ----

class PresentationTest : public SymbolTest {
protected:
    // The order matters: the animator's name goes into the template, the template must exist
    // before GetSymbol, and the loader is set before Initialize. The sorting order 3 and the
    // symbolSortingDelta 10 give the 13 expected during a win.
    PresentationTest() {
        Build({.reels = 1});
        const std::string states = Write("animators", R"({"states": {
            "Idle": {},
            "Landing": {"clip": {"scale": [[0, 1], [0.1, 2]]}, "LandingSymbolStateMachineBehaviour": {}, "to": {"Idle": "end"}},
            "Awarding_Active": {"clip": {"scale": [[0, 1], [0.1, 2]]}, "PaylineSymbolStateMachineBehaviour": {}, "to": {"Idle": "end"}},
            "Awarding_Special": {"clip": {"scale": [[0, 1], [0.1, 2]]}, "PaylineSymbolSpecialStateMachineBehaviour": {}, "to": {"Idle": "end"}}}})");
        Write("templates",
              R"({"Symbol": {"reelStripName": "Lamp"}, "SpriteRenderer": {"sortingOrder": 3},
                              "RendererSorter": {}, "PaylineSymbolPresentation": {}, "Animator": ")" +
                  states + "\"}",
              "Symbol_Lamp");
        auto& machine = Host().Add<SlotGame>();
        machine.SetAssetLoader(AssetLoader());
        machine.Initialize("Test", MachineModel(), nullptr);
        symbol = machine.SymbolPool().GetSymbol("Lamp");
        symbol->Host().SetActive(true);
        presentation = symbol->SymbolPresentation();
        // Checked before the test body, so that a content fault is reported as such and not only
        // as a wrong state or order later.
        EXPECT_EQ(Engine::Content::Faults(), std::vector<std::string>());
    }

    // Also writes the config file. As an argument of Initialize it runs before the body of that
    // call, so the file is there when the machine is set up.
    std::shared_ptr<SpinModel::MathModel> MachineModel() {
        Write("data", R"({"SlotGameConfig": {"symbolSortingDelta": 10, "reelConfig": {},
                          "reelWindowConfig": {"reelLayouts": {"symbolHeight": 100, "visibleSymbols": 3}}}})",
              "SlotGameConfig");
        auto model = std::make_shared<SpinModel::MathModel>();
        model->ReelSets = {{ReelSet("First", 1)}};
        return model;
    }

    std::string State() const { return symbol->Get<Engine::Animator>()->StateName(); }
    int Order() const { return symbol->Get<Engine::SpriteRenderer>()->SortingOrder(); }

    Engine::Ref<Symbol> symbol;
    Engine::Ref<PaylineSymbolPresentation> presentation;
};

TEST_F(PresentationTest, ShowsWinsAboveTheOthersAndGoesBack) {
    int completed = 0;
    presentation->AwardingActiveComplete.Add(this, [&] { ++completed; });
    for (int i = 0; i < 3; ++i) {  // symbols are disabled and enabled again when they come from the pool
        symbol->Host().SetActive(false);
        symbol->Host().SetActive(true);
    }
    // Two wins follow each other without a frame between them. The order goes to 3 + 10 = 13 and
    // does not grow to 23, and the animation completes once.
    for (int line = 0; line < 2; ++line) {
        symbol->InvokeActiveAwarding();
        EXPECT_EQ(State(), "Awarding_Active");
        EXPECT_EQ(Order(), 13);
    }
    Frames(10);
    EXPECT_EQ(completed, 1);

    // The win clip has ended in Idle by now, but the raised order stays until InvokeResetting
    // brings back the 3.
    symbol->InvokeInactiveAwarding();  // the animator has no state for this event
    EXPECT_EQ(State(), "Idle");
    EXPECT_EQ(Order(), 13);
    symbol->InvokeResetting();
    EXPECT_EQ(Order(), 3);
}

TEST_F(PresentationTest, HiddenItStillGoesThroughItsWin) {
    presentation->EnableRenderers(false);
    EXPECT_FALSE(symbol->Get<Engine::SpriteRenderer>()->IsEnabled());
    // While hidden, the landing and the special award leave the animator in Idle, but the normal
    // award still starts its state.
    symbol->InvokeBouncing();
    presentation->HandleSpecialAwarding();
    EXPECT_EQ(State(), "Idle");
    symbol->InvokeActiveAwarding();
    EXPECT_EQ(State(), "Awarding_Active");

    presentation->EnableRenderers(true);
    // Both counters start after the hidden part, so they count only what plays while shown. The
    // frames between the calls let the landing finish before the special award begins.
    int landed = 0, special = 0;
    presentation->LandingComplete.Add(this, [&] { ++landed; });
    presentation->AwardingSpecialComplete.Add(this, [&] { ++special; });
    symbol->InvokeBouncing();
    Frames(10);
    presentation->HandleSpecialAwarding();
    Frames(10);
    EXPECT_EQ(landed, 1);
    EXPECT_EQ(special, 1);
}

TEST_F(PresentationTest, ComesBackFromAnotherScreenAsItWas) {
    RendererSorter& sorter = *presentation->RendererSorter();
    const Engine::SpriteRenderer& sprite = *symbol->Get<Engine::SpriteRenderer>();
    const int layer = symbol->Host().Layer();
    // AddToDefault counts from the original order, so two calls give 3 + 5 = 8 and not 13.
    // IncreaseSortingOrder adds to the current order: 8 + 5 = 13.
    sorter.AddToDefault(5);
    sorter.AddToDefault(5);
    EXPECT_EQ(Order(), 8);
    sorter.IncreaseSortingOrder(5);
    EXPECT_EQ(Order(), 13);
    // SetLayer replaces the order instead of adding to it and moves the host to another layer as
    // well, so the reset must restore both.
    sorter.SetLayer("Paytable", "Default", 1);
    EXPECT_EQ(Order(), 1);
    EXPECT_EQ(symbol->Host().Layer(), Engine::LayerOf("Paytable"));
    sorter.ResetToOriginalSorting();
    EXPECT_EQ(Order(), 3);
    EXPECT_EQ(sprite.SortingLayerName(), "Default");
    EXPECT_EQ(symbol->Host().Layer(), layer);
}

}  // namespace
}  // namespace Slots
