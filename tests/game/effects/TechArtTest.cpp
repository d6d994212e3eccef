/*
 * Checks small effects that artists combine in content: timed fades and tweens, material and
 * renderer tools, particle helpers, event triggers, counters with sound, and links in text. Most
 * tests show an object from JSON, call methods by name as content would, let frames pass, and
 * compare values. An EffectDiary on the object collects one letter for each event, so one string
 * tells which events came, how often and in which order. The timed effects share three tests,
 * which run once for each row of a table.
 */
#include "engine/animation/Animator.h"
#include "engine/app/Device.h"
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/audio/AudioManager.h"
#include "game/effects/tech_art/MaterialTextureAnimator.h"
#include "game/effects/tech_art/TechArtCounterFx.h"
#include "tests/game/effects/EffectTest.h"

namespace Slots {

// Records the events that content sends to it.
class EffectDiary : public Engine::Component {
public:
    // Appends instead of replacing, so repeated and misplaced events stay visible in the text.
    void Note(const std::string& letter) { notes += letter; }
    std::string notes;
    // Lets JSON call Note() by name, as in {"Note": "<"}.
    AUTHORED(EffectDiary, Note)
};
using Engine::Component;
DESCRIBED(EffectDiary, Component);

namespace {

using Engine::Label, Engine::ParticleSystem, Engine::Vector;

// Builds on the diary and renderers of the shown scene; the lookups expect the named parts to
// exist.
class TechArtTest : public EffectTest {
protected:
    // Empties the diary as it reads it, so each check sees just the events since the one before.
    std::string Notes() const { return std::exchange(The<EffectDiary>().notes, ""); }
    bool IsOn(const std::string& name) const {
        return At(name).Get<Engine::RendererComponent>()->IsEnabled();
    }
};

// ---- Runs ----

struct TimedCase {
    // The effect's name in JSON, its further fields, and the method that starts it. The fields are
    // pasted at the end of the effect's object, so they must not end with a comma.
    const char *type, *fields, *start;
    std::function<float(const Engine::SceneObject&)> read;  // the value after the effect has ended is 0.2
    // Most effects use these names for their events; a row replaces them where its effect has
    // others.
    const char *onStart = "onStart", *onEnd = "onEnd";
};

// A row has to reach 0.2 at its end, and has to be clearly above 0.3 after five frames of a
// one-second run, or the tests below do not hold for it.
class TimedEffectTest : public TechArtTest, public testing::WithParamInterface<TimedCase> {
protected:
    // Doubled braces are how fmt writes a single one; the plain pairs take type, duration, event
    // names and fields in that order. The target carries a group, an image and a sprite, so the
    // same scene suits every row. The frame at the end lets the effect start up before it is
    // called.
    void ShowFor(float seconds) {
        const TimedCase& run = GetParam();
        Show(fmt::format(
            R"({{"EffectDiary": {{}}, "children": {{"Target": {{"move": [1, 0], "CanvasGroup": {{}}, "Image": {{}}, "SpriteRenderer": {{}},
            "{}": {{"duration": {}, "{}": {{"Note": "<"}}, "{}": {{"Note": ">"}}, {}}}}}}}}})",
            run.type, seconds, run.onStart, run.onEnd, run.fields));
        Frames(1);
    }
    float Value() const { return GetParam().read(At("Target")); }
    void Start() const { Call(std::string("Target.").append(GetParam().start).c_str()); }
};

// Progress is time divided by duration, so a zero could turn the value into NaN or infinity. Start
// and end must still be noted, once each.
TEST_P(TimedEffectTest, WithoutADurationItIsOverAtOnce) {
    ShowFor(0);
    Start();
    Frames(3);
    EXPECT_EQ(Notes(), "<>");
    EXPECT_TRUE(std::isfinite(Value()));
}

// The second start comes three frames into a run of eight. It must not cancel the first run, so
// both of them note their end.
TEST_P(TimedEffectTest, StartedTwiceItRunsTwiceAndEndsOnItsGoal) {
    ShowFor(1);
    Start();
    Frames(3);
    Start();
    Frames(14);
    EXPECT_EQ(Notes(), "<<>>");
    EXPECT_FLOAT_EQ(Value(), 0.2f);
}

// After five of eight frames the value is on its way, and 0.3 leaves a margin above the goal of
// 0.2. Switching the object off drops the run without an end event. A start on the inactive object
// has to do nothing, with no change, note or logged problem, and must not block the later start.
TEST_P(TimedEffectTest, SwitchedOffInTheMiddleItEndsInSilenceAndCanRunAgain) {
    ShowFor(1);
    Start();
    Frames(5);
    At("Target").SetActive(false);
    const float reached = Value();
    Start();
    Frames(14);
    EXPECT_EQ(Value(), reached);
    EXPECT_GT(reached, 0.3f);
    EXPECT_EQ(Notes(), "<");
    At("Target").SetActive(true);
    Start();
    Frames(14);
    EXPECT_EQ(Notes(), "<>");
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
}

// Holds back effects that would otherwise start by themselves, which would add notes of their own.
// The comma at the end joins it to the fields that follow.
#define CALLED R"("enableBehavior": "Trigger", )"
// Falls from 1 to 0.2. Both macros are raw strings that the compiler joins with their neighbours,
// which is why the rows close and reopen their quotes around them.
#define FALLING R"([[0, 1], [1, 0.2]])"
float ImageAlpha(const Engine::SceneObject& o) { return o.Get<Engine::Image>()->Alpha(); }
float PlaceX(const Engine::SceneObject& o) { return o.place.position.x; }
float ScaleX(const Engine::SceneObject& o) { return o.place.scale.x; }
// The two colour rows reach 0.2 by their alpha instead of a curve: 0x33 is 51, and 51 / 255 = 0.2.
// The effect's type serves as the name of each test, so a type can appear only once in the table.
INSTANTIATE_TEST_SUITE_P(
    , TimedEffectTest,
    testing::Values(
        TimedCase{"TechArtCanvasFade", CALLED R"("canvasGroup": ".", "curve": )" FALLING, "Fade",
                  [](auto& o) { return o.template Get<Engine::CanvasGroup>()->Alpha(); }},
        TimedCase{"TechArtMatFloatTween", CALLED R"("renderSet": {"renderers": "."}, "floatCurve": )" FALLING,
                  "Tween",
                  [](auto& o) {
                      return o.template Get<Engine::RendererComponent>()->OwnMaterial().GetFloat(
                          "_Visibility");
                  }},
        TimedCase{"TechArtOpacityTween", CALLED R"("image": ".", "curve": )" FALLING, "Tween", ImageAlpha},
        TimedCase{"TechArtImageColorTween", R"("image": ".", "endColor": "#00000033")", "TweenColor",
                  ImageAlpha, "onFadeStart", "onFadeEnd"},
        TimedCase{"TechArtTextFieldColor", R"("textFieldImageBG": ".", "invalidColor": "#ff000033")",
                  "Invalid", ImageAlpha, "onFadeStart", "onInvalid"},
        TimedCase{"TechArtPositionBounce", CALLED R"("target": ".", "curve": )" FALLING, "Bounce", PlaceX},
        TimedCase{"TechArtScalePulse", CALLED R"("target": ".", "curve": )" FALLING, "Pulse", ScaleX},
        TimedCase{"TechArtSpinner", CALLED R"("target": ".", "curve": )" FALLING, "Spin",
                  [](auto& o) { return o.place.tilt.y; }},
        TimedCase{"TechArtPositionTween", CALLED R"("target": ".", "xCurve": )" FALLING, "Tween", PlaceX},
        TimedCase{"TechArtScaleTween", CALLED R"("target": ".", "xCurve": )" FALLING, "Tween", ScaleX}),
    [](const auto& info) { return info.param.type; });
#undef CALLED
#undef FALLING

// The second column holds the notes after the object is first shown, the third those after it is
// switched off and on. StartEnable runs at both moments when it is new, but only once when it
// returns, because an object starts a single time.
TEST_F(TechArtTest, AnEffectStartsAtTheMomentsOfItsBehavior) {
    for (const auto& [behavior, first, again] : {std::tuple{"OnEnable", "<", "<"},
                                                 {"Trigger", "", ""},
                                                 {"OnStart", "<", ""},
                                                 {"StartEnable", "<<", "<"},
                                                 {"OnAwake", "<", ""}}) {
        Show(fmt::format(
            R"({{"EffectDiary": {{}}, "TechArtScaleTween": {{"target": ".", "enableBehavior": "{}", "onStart": {{"Note": "<"}}}}}})",
            behavior));
        Frames(4);
        EXPECT_EQ(Notes(), first) << behavior;
        _shown->SetActive(false);
        _shown->SetActive(true);
        // Read before a frame has passed. The starting scale is in place at once for each
        // behaviour, even for Trigger, which has not run, so the object does not flash up at its
        // full size.
        EXPECT_EQ(_shown->place.scale, Vector());
        Frames(4);
        EXPECT_EQ(Notes(), again) << behavior;
    }
}

// Twenty frames end in the middle of a round, where the curve is at 3. The curve multiplies the
// authored scale of 2, which gives 6. The rounds before that noted no end; the one note comes from
// Stop().
TEST_F(TechArtTest, ALoopGoesOnUntilItIsStopped) {
    Show(
        R"({"EffectDiary": {}, "scale": 2, "TechArtScalePulse": {"target": ".", "wrapMode": "loop", "curve": [[0, 1], [0.5, 3], [1, 1]], "onEnd": {"Note": ">"}}})");
    Frames(20);
    EXPECT_EQ(_shown->place.scale.x, 6);
    Call("Stop");
    Frames(2);
    EXPECT_EQ(Notes(), ">");
}

// The image's colour before the first change has to be remembered, since Reset() returns to it and
// not to some fixed colour of the effect.
TEST_F(TechArtTest, AFieldThatIsResetHasItsOwnColourAgain) {
    Show(R"({"Image": {}, "TechArtTextFieldColor": "."})");
    Call("Valid");
    Frames(3);
    EXPECT_EQ(The<Engine::Image>().Color(), (Engine::Color{0, 255, 0}));
    Call("Reset");
    Frames(3);
    EXPECT_EQ(The<Engine::Image>().Color(), Engine::Color());
}

// "Out" goes from 0 to 80 and "In" from 80 to 0, both on the same drawer. A tween begins by
// placing the drawer at its own start, so running one from the wrong side would make it jump. The
// twelve frames leave time for a whole slide before each check.
TEST_F(TechArtTest, ASwitchSlidesOnlyAwayFromWhereItStands) {
    Show(
        R"({"TechArtPositionTweenSwitch": {"offPositionTween": "Out", "onPositionTween": "In"}, "children": {"Drawer": {},
        "Out": {"TechArtPositionTween": {"enableBehavior": "Trigger", "target": "Drawer", "endPosition": [80, 0]}},
        "In": {"TechArtPositionTween": {"enableBehavior": "Trigger", "target": "Drawer", "startPosition": [80, 0]}}}})");
    Call("Out.Build");
    Call("In.Build");
    for (const auto& [call, x] : {std::pair{"HandleOffTweenX", 0},
                                  {"HandleOnTweenAll", 0},
                                  {"HandleOnTweenX", 80},
                                  {"HandleOffTweenX", 0}}) {
        Call(call);
        Frames(12);
        EXPECT_EQ(At("Drawer").place.position.x, x) << call;
    }
}

// Two frames are a quarter of a second, so the scale has gone from 0 to 1 of 4. The reset does not
// turn round there: it begins at 4, is at 3 two frames later, and ends at 0.
TEST_F(TechArtTest, AScaleThatIsCalledBackJumpsToItsEndAndReturns) {
    Show(R"({"TechArtObjectScale": {"startScale": [0, 1], "endScale": [4, 1]}})");
    Call("TriggerObjectScaleBehavior");
    Frames(2);
    EXPECT_EQ(_shown->place.scale, Vector(1, 1));
    Call("TriggerObjectScaleReset");
    Frames(2);
    EXPECT_EQ(_shown->place.scale, Vector(3, 1));
    Frames(8);
    EXPECT_EQ(_shown->place.scale, Vector(0, 1));
}

TEST_F(TechArtTest, AWheelSpinsAndItsGondolaStaysUpright) {
    Show(
        R"({"TechArtRandomRotation": {"AxisDegrees": [0, 0, 20], "animate": "Loop"}, "children": {"Gondola": {"move": [50, 0], "TechArtLookToward": {}}}})");
    Frames(8);
    // Rotated twice, because it runs both when it is enabled and when it starts.
    EXPECT_EQ(_shown->place.turn, 80);
    // A frame without any length turns the wheel no further, but gives the gondola one more update
    // to answer the wheel's last turn.
    WorldTest::Frames(1, 0);
    EXPECT_NEAR(At("Gondola").Area().toWorld.b, 0, 1e-5);
}

// ---- Renderers ----

TEST_F(TechArtTest, AMaterialToggleFadesOnAndOffToTheEnd) {
    // With no duration and with half a second, the result after seven frames must be the same. Eye
    // loses its renderer once it has faded out and gets it back for the next fade. Shut was
    // authored as off, so fading in must not switch it on.
    for (const std::string seconds : {"0", "0.5"}) {
        Show(
            R"({"EffectDiary": {}, "children": {"Eye": {"SpriteRenderer": {}}, "Shut": {"SpriteRenderer": {"on": false}}},
            "TechArtMaterialFade": {"enableBehavior": "Trigger", "fadeBehavior": "ToggleOn", "materialBehavior": "Individual",
                "renderSet": {"renderers": ["Eye", "Shut"]}, "onEnd": {"Note": ">"}, "duration": )" +
            seconds + "}}");
        Frames(3);
        for (const bool isOn : {true, false, true}) {
            Call("TriggerFadeBehavior");
            Frames(7);
            EXPECT_EQ(MaterialAt("Eye").GetFloat("_Visibility"), isOn);
            EXPECT_EQ(IsOn("Eye"), isOn);
            EXPECT_FALSE(IsOn("Shut"));
            // One end for each call, however many renderers the set holds.
            EXPECT_EQ(Notes(), ">");
        }
    }
}

// Green goes from 255 to 0 and stands at 128 in the middle. The second fade has no renderers at
// all and must still report its end, or content that waits for it would hang.
TEST_F(TechArtTest, AColourFadeEndsOnItsMaterialAndOneOfNothingEndsToo) {
    Show(R"({"EffectDiary": {}, "children": {"Eye": {"SpriteRenderer": {}}}, "TechArtMaterialFade": [
        {"type": "Color", "fadeBehavior": "FadeIn", "shaderProperty": "_Color", "renderSet": {"renderers": "Eye"}, "completeMaterial": {"colors": {"_Color": "#ff0000"}}},
        {"fadeBehavior": "FadeIn", "onEnd": {"Note": ">"}}]})");
    Frames(5);
    EXPECT_EQ(MaterialAt("Eye").GetColor("_Color").g, 128);
    EXPECT_EQ(Notes(), ">>");  // once when it is created, and once when it is enabled
    Frames(5);
    EXPECT_EQ(MaterialAt("Eye").GetColor("_Color").g, 0);
}

// The sorter numbers its list from 5, so B gets 5 and A gets 6, whatever their order among the
// children.
TEST_F(TechArtTest, RendererSetsAreSortedPickedAndDimmed) {
    Write("animators", R"({"parameters": {"_Opacity": 0.5}, "states": {"Rest": {}}})", "Dim");
    Show(
        R"({"Animator": "Dim", "children": {"A": {"SpriteRenderer": {}}, "B": {"SpriteRenderer": {}}, "C": {"SpriteRenderer": {}}},
        "TechArtRenderSorter": {"startingOrder": 5, "renderList": {"renderers": ["B", "A"]}},
        "TechArtRandomRenderSet": {"renderSets": [{"renderers": "A"}, {"renderers": "B"}]},
        "TechArtOpacityAnimator": {"animator": ".", "animatedElements": {"renderSet": {"renderers": "C"}}}})");
    EXPECT_EQ(At("A").Get<Engine::RendererComponent>()->SortingOrder(), 6);
    std::set<bool> picked;
    // In each draw exactly one of the two sets is on. Forty draws make it all but certain that
    // both have been picked at least once.
    for (int time = 0; time < 40; ++time) {
        Call("Trigger");
        EXPECT_NE(IsOn("A"), IsOn("B"));
        picked.insert(IsOn("A"));
    }
    EXPECT_EQ(picked.size(), 2u);

    Frames(1);
    EXPECT_EQ(MaterialAt("C").GetFloat("_Visibility"), 0.5f);
    // A very low opacity turns the renderer off altogether instead of drawing it almost invisibly.
    The<Engine::Animator>().SetFloat("_Opacity", 0.01f);
    Frames(1);
    EXPECT_FALSE(IsOn("C"));
}

// The sheet with no columns and the flip book with no pages could both divide by zero, so they
// have to stay idle and log nothing. The empty book shares its material with the full one and must
// not disturb its pages.
TEST_F(TechArtTest, SheetsAndFlipBooksTurnTheirPagesAndEmptyOnesDoNothing) {
    Show(
        R"({"children": {"Sheet": {"SpriteRenderer": {}, "TechArtTextureSheetAnimator": {"tileX": 2, "u_tileY": 2, "framesPerSecond": 8}},
                          "Empty": {"SpriteRenderer": {}, "TechArtTextureSheetAnimator": {"tileX": 0}}}})");
    const auto material = std::make_shared<Engine::Material>();
    const MaterialTextureAnimator::Pictures pages{Engine::Picture::Find("coin"),
                                                  Engine::Picture::Find("row")};
    MaterialTextureAnimator::Attach(*_shown, material, std::nullopt, pages, 8);
    MaterialTextureAnimator::Attach(*_shown, material, std::nullopt, {}, 8);
    const Vector cells[] = {{0, 0.5f}, {0.5f, 0.5f}, {0, 0}, {0.5f, 0}};
    for (std::size_t frame = 0; frame < 5; ++frame) {
        Frames(1);
        // The sheet takes its cell from the game clock: at 0.625 seconds, 0.625 * 8 = 5, and 5 % 4
        // is cell 1, at the right of the first row. The flip book counts from the moment it was
        // attached, hence the plain frame number below.
        EXPECT_EQ(MaterialAt("Sheet").TextureOffset(), cells[std::size_t(Engine::Time().game * 8) % 4]);
        EXPECT_EQ(material->GetTexture("_MainTex"), pages[frame % 2]);
    }
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
}

// White and Black differ in one corner, so only that corner can show the blending. At an axis of 0
// the default colours must return in full, although both ends of the y axis are Black.
TEST_F(TechArtTest, CornersCloseInOnTheirAxisAndComeBack) {
    Show(
        R"({"MeshRenderer": {}, "children": {"White": {"MeshRenderer": {}}, "Black": {"MeshRenderer": {"lowerLeft": "#000000"}}},
        "TechArtVertexColorAnimator": {"defaultVertexColors": "White", "xAxisVertexColors": ["White", "Black"], "yAxisVertexColors": ["Black", "Black"], "xAxis": 0.5}})");
    Frames(2);
    EXPECT_EQ(The<Engine::MeshRenderer>().Colors()[0].r, 64);
    Call("SetAxis", 0);
    Frames(1);
    EXPECT_EQ(The<Engine::MeshRenderer>().Colors()[0].r, 255);
}

// ---- Particles ----

TEST_F(TechArtTest, SeekersGatherTheirParticles) {
    // Both kinds of seeker get the same scene. The particles are in world space, so their
    // positions can be compared with the goal directly, and they live for 9 seconds, so none is
    // lost during the flight.
    for (const std::string seeker :
         {R"("TechArtParticleSeek": {"particleSystem": ".", "target": "Goal", "offsetTarget": [0, 0]})",
          R"("TechArtParticleSeekCurve": {"particleSystem": ".", "target": "Goal", "curve": "in"})"}) {
        Show(
            R"({"ParticleSystem": {"inWorld": true, "bursts": {"count": 5}, "lifetime": 9, "shape": "Circle", "radius": 200},
                 "children": {"Goal": {"move": [300, 100]}}, )" +
            seeker + "}");
        Frames(12);
        // Stops here if there are no particles, since the loop below would then pass without
        // checking one.
        ASSERT_EQ(The<ParticleSystem>().ParticleCount(), 5u);
        for (const auto& particle : The<ParticleSystem>().Particles())
            EXPECT_LT((particle.position - Vector{300, 100}).Length(), 4) << seeker;
    }
}

// A curve that stays at 0 means no pull at all, for the particle with index 0 as well. It must
// stay where it was emitted and not go to (50, 50).
TEST_F(TechArtTest, ACurveAtZeroLeavesTheFirstParticleWhereItIs) {
    Show(
        R"({"ParticleSystem": {"bursts": {"count": 2}, "lifetime": 9}, "TechArtParticleSeekCurve": {"particleSystem": ".", "behavior": "Trigger", "curve": 0}})");
    Call("SetTargetPosition", {50, 50});
    Frames(4);
    EXPECT_EQ(The<ParticleSystem>().Particles().at(0).position, Vector());
}

// The flashes do not remove themselves, so the children count how often each light has fired. The
// group without transforms has nothing to light and must do no harm.
TEST_F(TechArtTest, LightsChaseUntilStoppedAndLeaveNothingBehind) {
    Write("templates", "{}", "Flash");
    Show(R"({"children": {"A": {}, "B": {}}, "TechArtParticleLights": {"lightObject": "@Flash",
             "lightGroups": [{"offset": 0.25, "transforms": ["A", "B"]}, {"transforms": []}]}})");
    const auto flashes = [&] {
        return std::pair(int(At("A").Children().size()), int(At("B").Children().size()));
    };
    Frames(8);
    EXPECT_EQ(flashes(), std::pair(2, 1));
    // The round that has begun is finished, so B catches up with A, and no new round follows in
    // the next twenty frames. Switching the object off then removes the copies.
    Call("StopLights");
    Frames(20);
    EXPECT_EQ(flashes(), std::pair(2, 2));
    _shown->SetActive(false);
    Frames(1);
    EXPECT_EQ(flashes(), std::pair(0, 0));
}

// The short puffs last half a second and the long ones two. Tiers -1 and 2 lie outside the list of
// two and are ignored. The hider has to wait for the longer of its children, so its "H" comes
// after the watcher's "W" for the short one.
TEST_F(TechArtTest, EffectsHideWhenTheirLastParticleHasGone) {
    Write("templates", R"({"ParticleSystem": {"loop": false, "bursts": {"count": 1}, "lifetime": 0.5}})",
          "Puff");
    Show(R"({"EffectDiary": {}, "TechArtTieredFx": {"FxObjects": ["Small", "Large"]}, "children": {
        "Small": {"use": "Puff"}, "Large": {"use": "Puff", "ParticleSystem": {"lifetime": 2}},
        "Hider": {"TechArtFxHide": {"onEnd": {"Note": "H"}}, "children": {"First": {"use": "Puff"}, "Last": {"use": "Puff", "ParticleSystem": {"lifetime": 2}}}},
        "Watcher": {"TechArtParticleLifespanEvents": {"particles": "First", "OnParticlesEnd": {"Note": "W"}}}}})");
    Frames(1);
    for (const int tier : {-1, 0, 1, 2}) Call("FireTieredFx", tier);
    Frames(10);
    EXPECT_TRUE(!At("Small").IsActive() && At("Large").IsActive() && At("Hider").IsActive());
    Frames(10);
    EXPECT_FALSE(At("Large").IsActive() || At("Hider").IsActive());
    EXPECT_EQ(Notes(), "WH");
}

// ---- Events and time ----

TEST_F(TechArtTest, DelayedEventsAndEntrancesDieWithTheirObject) {
    // Switched off after 0.25 of 0.5 seconds, the object loses its delayed event and the delayed
    // child, and the eight frames that follow do not revive them. Enabling it starts the delay
    // from zero, so "E" appears once, at the very end, and "s" is not repeated.
    Show(R"({"EffectDiary": {}, "TechArtDelayedEnable": 0.5, "children": {"Late": {}},
        "TechArtBasicEvents": {"delay": 0.5, "onEnable": {"Note": "e"}, "onEnableDelayed": {"Note": "E"}, "onStart": {"Note": "s"}, "onDisable": {"Note": "d"}}})");
    Frames(2);
    _shown->SetActive(false);
    Frames(8);
    EXPECT_FALSE(At("Late").IsActive());
    _shown->SetActive(true);
    Frames(4);
    EXPECT_TRUE(At("Late").IsActive());
    EXPECT_EQ(Notes(), "esdeE");
}

// Stop() lets the current cycle end properly but allows no third one during the next forty frames.
// StopImmediate() cuts the cycle short and notes "!" in place of ">".
TEST_F(TechArtTest, ATimerCyclesUntilItIsStoppedWhileItShows) {
    Show(
        R"({"EffectDiary": {}, "TechArtTimer": {"cycleBehavior": "Repeat", "onStart": {"Note": "<"}, "onEnd": {"Note": ">"}, "onStopImmediate": {"Note": "!"}}})");
    Frames(20);
    Call("Stop");
    Frames(40);
    EXPECT_EQ(Notes(), "<><>");
    Call("Play");
    Call("StopImmediate");
    Frames(20);
    EXPECT_EQ(Notes(), "<!");
}

// The second press of each pair follows the first at once and must not start anything more.
// Switching the object off and on makes it ready for another click, and the second pass shows that
// a click does not have to wait until the intro is over.
TEST_F(TechArtTest, AClickPlaysOnceForEachEnabling) {
    Write("animators",
          R"({"states": {"In": {"length": 0.25}, "Idle": {}, "Hit": {"length": 0.5}, "Out": {}}})", "Box");
    Show(
        R"({"Animator": "Box", "children": {"Sparks": {}}, "TechArtClickAnimation": {"introAnimation": "In", "idleAnimation": "Idle",
        "activateAnimation": "Hit", "exitAnimation": "Out", "activeBehavior": "Exit", "activateFx": "Sparks"}})");
    const auto& animator = The<Engine::Animator>();
    for (const int before : {4, 1}) {  // the second press comes during the intro
        Frames(before);
        EXPECT_EQ(animator.StateName(), before == 4 ? "Idle" : "In");
        Call("PlayActivate");
        Call("PlayActivate");
        Frames(2);
        EXPECT_EQ(animator.StateName(), "Hit");
        EXPECT_TRUE(At("Sparks").IsActive());
        Frames(3);
        EXPECT_EQ(animator.StateName(), "Out");
        _shown->SetActive(false);
        _shown->SetActive(true);
    }
}

// ---- Counts and sounds ----

class CounterTest : public TechArtTest {
protected:
    // Each counter sends its final text to the identifier Total, and the receiver passes it on to
    // the diary, so Notes() shows what was announced. The three counters differ only in their
    // duration: the template's own, two seconds and none.
    CounterTest() {
        Write("data", R"({"StringEventIdentifier": 77})", "Total");
        Write(
            "data",
            R"({"AudioEventSet": {"AudioEvents": {"roll": {"audioClip": "toggle", "loops": true}, "ding": {"audioClip": "toggle", "loops": true}}}})",
            "Tally");
        Write(
            "templates",
            R"({"Label": {"text": "1,500", "style": "Small"}, "TechArtCounterFx": {"text": ".", "stringFormat": "N0", "cachedValue": 2000, "setEndValue": "Total"}})",
            "Counter");
        Show(
            R"({"EffectDiary": {}, "TechArtAudioHandler": "Tally", "StringEventReceiver": {"eventIdentifier": "Total", "events": "Note"}, "children": {
            "A": {"use": "Counter"}, "B": {"use": "Counter", "TechArtCounterFx": {"duration": 2}}, "Quick": {"use": "Counter", "TechArtCounterFx": {"duration": 0}}}})");
    }
    TechArtCounterFx& Counter(const char* name) const { return *At(name).Get<TechArtCounterFx>(); }
    const std::string& Text(const char* name) const { return At(name).Get<Label>()->Text(); }
    // Asks about looping sounds only, which is why the fixture makes "ding" a loop as well.
    static bool Sounds(const char* id) { return AudioManager::Instance()->IsLoopedSFXPlaying(id); }
};

// The count starts from the label's text, 1,500, and half of the way to 2,500 is 2,000. The call
// with 7 comes while it is running and is ignored, as the single note shows.
TEST_F(CounterTest, ItEndsOnItsExactGoalAndGoesOnFromThere) {
    Counter("A").StartCount(2'500);
    Counter("A").StartCount(7);
    Frames(5);
    EXPECT_EQ(Text("A"), "2,000");
    Frames(6);
    EXPECT_EQ(Notes(), "2,500");
    // The two largest goals differ by 1 and would become the same number in a double, so the last
    // value has to be the integer itself. Each count begins where the one before ended, which
    // makes the last one fall from almost the largest value to 0.
    for (const char* counter : {"A", "Quick"})
        for (const auto& [goal, text] : {std::pair<std::int64_t, std::string>{123'456'789, "123,456,789"},
                                         {INT64_MAX, "9,223,372,036,854,775,807"},
                                         {INT64_MAX - 1, "9,223,372,036,854,775,806"},
                                         {0, "0"}}) {
            Counter(counter).StartCount(goal);
            Frames(11);
            EXPECT_EQ(Text(counter), text);
            EXPECT_EQ(Notes(), text);
        }
}

// "roll" sounds during the count and "ding" at its end. After twelve frames A is done but B still
// needs the loop, so it goes on and there is no "ding" yet. When B ends as well, the loop closes
// and "ding" follows.
TEST_F(CounterTest, TheLastCounterClosesTheSoundThatTheyShare) {
    for (const char* counter : {"A", "B"}) Counter(counter).StartCountCached("roll*ding");
    Frames(12);
    EXPECT_TRUE(Sounds("roll") && !Sounds("ding"));
    Frames(8);
    EXPECT_TRUE(!Sounds("roll") && Sounds("ding"));
}

// A counter that is switched off gives up its share of the loop. The sound stops with the last
// one, and without the closing "ding", because no count was completed.
TEST_F(CounterTest, SwitchedOffInTheMiddleItLetsItsSoundGoAndCountsAgain) {
    for (const char* counter : {"A", "B"}) Counter(counter).StartCountCached("roll*ding");
    Frames(3);
    At("A").SetActive(false);
    EXPECT_TRUE(Sounds("roll"));
    At("B").SetActive(false);
    EXPECT_FALSE(Sounds("roll") || Sounds("ding"));
    // This call must not mark the counter as running. If it did, the count to 9 would be ignored
    // like any call during a count.
    Counter("A").StartCount(5);  // its object is inactive
    At("A").SetActive(true);
    Counter("A").StartCount(9);
    Frames(11);
    EXPECT_EQ(Text("A"), "9");
}

// The second call finds the loop playing and leaves it alone, so a single StopAllSounds() is
// enough to end it.
TEST_F(CounterTest, TheAudioHandlerStartsALoopOnceAndStopsIt) {
    for (int time = 0; time < 2; ++time) Call("PlayloopedAudioEventByName", "roll");
    Call("PlayloopedAudioEventByName", "ding");  // one-shot and looping sounds use different channels
    EXPECT_TRUE(Sounds("roll") && Sounds("ding"));
    Call("StopAllSounds");
    EXPECT_FALSE(Sounds("roll") || Sounds("ding"));
}

TEST_F(TechArtTest, OnlyLinksToTheWebAndToMailAreOpened) {
    // Static because a local class cannot use the ordinary local variables of the function around
    // it. The exchange at the end empties the list again.
    static std::vector<std::string> opened;
    struct Browser : Engine::Device {
        bool OpenAddress(const std::string& address) override { return opened.push_back(address), true; }
    };
    Engine::ReplaceDevice(std::make_unique<Browser>());
    Show(R"({"size": [400, 60], "Label": {"style": "Small"}, "TextLinkUtil": {}})");
    // The scheme is compared without regard to case, so "MAILTO:" opens. An address without a
    // scheme, one with a space before it and one with another scheme are not passed on to the
    // device.
    for (const std::string link : {"https://quay.example/terms", "file:///etc/passwd",
                                   "MAILTO:help@quay.example", "terms", " https://x"}) {
        The<Label>().SetText("<link=\"" + link + "\">Read all about it</link>");
        Click(*_shown);
    }
    Engine::ReplaceDevice(nullptr);
    EXPECT_THAT(std::exchange(opened, {}),
                testing::ElementsAre("https://quay.example/terms", "MAILTO:help@quay.example"));
}

}  // namespace
}  // namespace Slots
