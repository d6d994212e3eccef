/*
 * Builds single parts of a slot machine from small pieces of content and checks them without
 * playing a whole game. The tests write JSON with Write(), turn it into configurations with
 * Config() or into objects with Place(), and then look at the resulting objects. Content has to be
 * written before something refers to it by name. Several tests also compare the logged problems,
 * so a new message in these parts can make them fail.
 */
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/core/device/PerformanceDetection.h"
#include "game/free_spins/TarvoAnimation.h"
#include "game/reels/LoadContainer.h"
#include "game/reels/masks/MaskGenerator.h"
#include "game/reels/masks/MaskManager.h"
#include "game/reels/symbols/SymbolRenderTexture.h"
#include "game/reels/symbols/SymbolRenderTextureManager.h"
#include "game/reels/visuals/GameVisualConfig.h"
#include "game/reels/visuals/GameVisualsGenerator.h"
#include "game/reels/visuals/GridArray2D.h"
#include "game/reels/visuals/VisualsManager.h"
#include "tests/game/reels/ReelsTest.h"

namespace Slots {
namespace {

using Engine::SceneObject;
using Strings = std::vector<std::string>;

// The objects around the reels of a machine.
class MachinePartsTest : public ReelsTest {
protected:
    MachinePartsTest() { Build({.reels = 2}); }
};

TEST_F(MachinePartsTest, TheWindowIsMadeOfMasks) {
    // The generator needs this material for the masks, so it is written before Generate() is
    // called.
    Write("data", R"({"Material": {"shader": "Mask"}})", "ReelMask");
    _maskManager = &MaskManager::Attach(*this);
    // The second layout gives nothing but its stencil value, so it also shows that position and
    // scale may be left out.
    const auto window = Config<Slots::ReelWindowConfig>(R"({"maskLayouts": [
        {"stencilRef": 3, "position": [10, 20], "scale": [300, 200]}, {"stencilRef": 4}]})");
    MaskGenerator(*this, window->MaskLayouts()).Generate();

    const auto& masks = _maskManager->Children();
    ASSERT_EQ(masks.size(), 2u);
    EXPECT_EQ(masks[1]->Host().Name(), "Mask_1");
    EXPECT_EQ(masks[0]->StencilRefValue(), 3);
    EXPECT_EQ(masks[1]->StencilRefValue(), 4);
    const Engine::Area area = masks[0]->Host().Area();
    // The position is the centre and the scale is the full size. Horizontally that is 10 minus and
    // plus 150, from -140 to 160, and vertically 20 minus and plus 100, from -80 to 120.
    EXPECT_EQ(area.toWorld(area.min), Engine::Vector(-140, -80));
    EXPECT_EQ(area.toWorld(area.max), Engine::Vector(160, 120));

    _maskManager->SetAllStencilRefValues(7);
    _maskManager->DisableAll();
    for (const auto& mask : masks) {
        EXPECT_EQ(mask->StencilRefValue(), 7);
        EXPECT_FALSE(mask->Host().IsActive());
    }
    EXPECT_EQ(Engine::LoggedProblems(), Strings());
}

TEST_F(MachinePartsTest, VisualsCanBeSwitchedByName) {
    const std::string frame = Write("templates", R"({"children": {"Wood": {}}})");
    // Makes a configuration whose prefab refers to the template written above. The doubled braces
    // are how fmt writes a single brace, so only the two simple pairs are filled in.
    const auto config = [&](const std::string& name) {
        return Config<GameVisualConfig>(fmt::format(
            R"({{"visualName": "{}", "prefab": "@{}", "position": [30, 40], "scale": [2, 2], "cullingLayer": "Reels"}})",
            name, frame));
    };
    auto& visuals = Host().Add<VisualsManager>();
    visuals.Initialize();
    const SceneObject* prefab = config("Frame")->Prefab();
    ASSERT_TRUE(prefab);
    // The empty entry in the middle must be skipped, which leaves two children.
    GameVisualsGenerator(Host(), nullptr, {config("Frame"), nullptr, config("Logo")}).Generate();

    SceneObject* root = Host().Find("VisualsRoot");  // made even without a manager
    ASSERT_TRUE(root);
    ASSERT_EQ(root->Children().size(), 2u);
    SceneObject& first = *root->Children()[0];
    EXPECT_EQ(first.Name(), "Frame");
    EXPECT_EQ(first.WorldPosition(), Engine::Vector(30, 40));
    // The layer is set for the whole tree, not just for its root.
    EXPECT_EQ(first.Find("Wood")->Layer(), Engine::LayerOf("Reels"));

    // The generator was given no manager, so the children are registered by hand before they can
    // be switched by name.
    for (const auto& child : root->Children()) visuals.AddChild(child.get());
    // An unknown name among the others is passed over and must not keep Frame from being switched
    // off. ActivateChild tells by its result whether the name was found.
    visuals.DeactivateChildren({"Logo", "Unknown", "Frame"});
    EXPECT_FALSE(first.IsActive());
    EXPECT_TRUE(visuals.ActivateChild("Frame"));
    EXPECT_TRUE(first.IsActive());
    EXPECT_FALSE(visuals.ActivateChild("Unknown"));
}

TEST_F(MachinePartsTest, AWeakDeviceDoesWithoutSomeObjects) {
    // The objects listed for average devices are also switched off on slow ones, so Waves remains
    // on fast devices alone, while Light is missing on slow ones only. Without an override the
    // expected result is the same as for an average device.
    const struct {
        std::optional<DevicePerformance> device;
        bool hasWaves, hasLight;
    } cases[] = {{{}, false, true},
                 {DevicePerformance::Slow, false, false},
                 {DevicePerformance::Average, false, true},
                 {DevicePerformance::Fast, true, true}};
    const std::string scene =
        Write("templates", R"({"children": {"Waves": {}, "Light": {}}, "PerformanceConfigGameObject": {
        "DisableAverageGameObjects": "Waves", "DisableSlowGameObjects": "Light"}})");
    for (const auto& [device, hasWaves, hasLight] : cases) {
        PerformanceDetection::Instance()->OverrideDevicePerformance = device;
        SceneObject& placed = Engine::Content::Place(scene);
        Frames(1);
        EXPECT_EQ(placed.Find("Waves")->IsActive(), hasWaves);
        EXPECT_EQ(placed.Find("Light")->IsActive(), hasLight);
    }
}

TEST_F(MachinePartsTest, GridsAreWrittenAsTables) {
    // In the first row -4.5 has the greatest absolute value, so the result is 4.5. The second row
    // is empty and gives the lowest float, a negative number that no absolute value can equal.
    const auto grid = Config<GridArray2D>(R"({"type": "Float", "y": 2, "floats": [[1, -4.5, 2], []]})");
    EXPECT_EQ(grid->floats[0].array[1], -4.5f);
    EXPECT_EQ(grid->floats[0].MaxAbsoluteArrayValue(), 4.5f);
    EXPECT_EQ(grid->floats[1].MaxAbsoluteArrayValue(), std::numeric_limits<float>::lowest());
}

TEST_F(MachinePartsTest, TextsOfOneNameAreTakenOnce) {
    std::filesystem::create_directories(_folder / "texts");
    // The stream is a temporary object and closes at the end of the statement, so the file is
    // complete before the folder is mounted.
    std::ofstream(_folder / "texts" / "Quay.json") << "{}";
    Write("data", "{}");  // mounts the folder again
    const auto texts = Config<LoadContainer>(R"({"m_machineJSONFiles": ["Quay", "Missing", "Quay"]})");
    // The first Quay is kept and the second is reported as an error. The missing file yields
    // neither an entry nor a message.
    EXPECT_EQ(texts->GenerateBlobCollection(), (std::map<std::string, std::string>{{"Quay", "{}"}}));
    EXPECT_EQ(Engine::LoggedProblems(), Strings({"error: The key Quay already exists."}));
}

// ---- Animations over the reels ----

TEST_F(MachinePartsTest, AnAnimationOverTheReelsTellsWhenItIsOver) {
    // Each trigger can be raised from any state. Bonus and Hide last 0.1 seconds and then return
    // to Rest by themselves, so 30 frames are meant to be enough for both of them.
    const std::string states = Write("animators", R"({
        "parameters": {"Show": "trigger", "Bonus": "trigger", "Hide": "trigger"},
        "any": {"Rest": "Show", "Bonus": "Bonus", "Hide": "Hide"}, "states": {
        "Rest": {}, "Bonus": {"length": 0.1, "SimpleStateMachineBehavior": {}, "to": {"Rest": "end"}},
        "Hide": {"length": 0.1, "SimpleStateMachineBehavior": {}, "to": {"Rest": "end"}}}})");
    SceneObject& scene = Place(
        R"({"children": {"Overlay": {"off": true, "TarvoAnimation": {"animator": "Overlay"}, "Animator": ")" +
        states + R"("}}})");
    auto& animation = *scene.GetInChildren<TarvoAnimation>(true);
    Strings heard;
    animation.OnPlayAnimationFinished.Add(this, [&] { heard.push_back("played"); });
    animation.AnimationFinished.Add(this, [&] { heard.push_back("gone"); });
    // Receives the callback that was given to Animate() and decides when to run it. Here it runs
    // at once and the overlay is hidden afterwards, which explains the order played, callback,
    // gone.
    animation.OnAnimationFinishedCallback = [&](const std::function<void()>& callback) {
        callback();
        animation.Hide();
    };
    animation.Animate([&] { heard.push_back("callback"); });
    EXPECT_TRUE(animation.Host().IsActive());
    Frames(30);
    EXPECT_EQ(heard, Strings({"played", "callback", "gone"}));
    EXPECT_FALSE(animation.Host().IsActive());

    animation.Animate();  // the earlier callback must not be called again
    Frames(30);
    // Without a callback the handler above does not run, so nothing hides the overlay and only
    // "played" is added.
    EXPECT_EQ(heard, Strings({"played", "callback", "gone", "played"}));
}

// ---- Further components of symbols ----

TEST_F(MachinePartsTest, LandingsSoundHigherAndHigher) {
    const std::string parts =
        Write("templates", R"({"Symbol": {"reelStripName": "Bell"}, "SymbolLandingAudio": {
        "audioEvents": ["button_press_event", "payout_count_end_event", "lobby_tab_all_event"]}})");
    // The sounds come from the real content of the game, which is found by a path relative to the
    // working directory.
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));
    AudioManager& audio = *AudioManager::Instance();
    audio.LoadAudioEventSet(Engine::Content::FindData<AudioEventSet>("AES_0_Core"));
    Symbol* symbols[] = {Engine::Content::Place(parts).Get<Symbol>(),
                         Engine::Content::Place(parts).Get<Symbol>()};
    EXPECT_EQ(Engine::Content::Faults(), Strings());

    // Stops the sounds of the previous landing first, so that the event found afterwards belongs
    // to this one.
    const auto land = [&](Symbol& symbol) {
        audio.StopOneShots();
        symbol.InvokeBouncing();
        for (const char* event : {"button_press_event", "payout_count_end_event", "lobby_tab_all_event"})
            if (audio.IsOneShotPlaying(event)) return std::string(event);
        return std::string("silence");
    };
    // Both symbols share one count: the landings play the first, second and third sound, and the
    // fourth stays at the last. When one symbol leaves the reel, the count starts again for the
    // other too.
    EXPECT_EQ(land(*symbols[0]), "button_press_event");
    EXPECT_EQ(land(*symbols[1]), "payout_count_end_event");
    EXPECT_EQ(land(*symbols[0]), "lobby_tab_all_event");
    EXPECT_EQ(land(*symbols[1]), "lobby_tab_all_event");
    symbols[0]->InvokeOffReel();
    EXPECT_EQ(land(*symbols[1]), "button_press_event");
}

TEST_F(MachinePartsTest, SymbolsAreDrawnAsPictures) {
    Write("templates", R"({"Symbol": {"reelStripName": "Bell"}})", "Symbol_Bell_Paytable");
    // The override names the symbol in small letters and must still match, so the camera gets the
    // size 90 and not the general 75.
    Write("data", R"({"SymbolRenderTextureConfig": {
        "renderTextureWidth": 64, "renderTextureHeight": 32, "symbolYOffset": 200, "cameraConfig": {"cameraOrthographicSize": 75},
        "symbolConfigOverrides": {"symbolNames": "symbol_bell_paytable", "cameraConfig": {"cameraOrthographicSize": 90}},
        "symbols": "@Symbol_Bell_Paytable"}})",
          "SymbolRenderTextureConfig");
    SymbolRenderTextureManager manager(*this);
    SymbolRenderTexture* texture = manager.GetSymbolRenderTexture("Symbol_Bell_Paytable");
    ASSERT_TRUE(texture);
    EXPECT_EQ(manager.GetSymbolRenderTexture("Symbol_Bell"), nullptr);
    EXPECT_EQ(texture->RenderTexture()->Size(), Engine::Vector(64, 32));
    EXPECT_EQ(texture->Camera()->OrthographicSize(), 90);
    EXPECT_EQ(texture->Symbol()->ReelStripName(), "Bell");

    EXPECT_TRUE(texture->Camera()->IsEnabled());
    Frames(1);
    EXPECT_FALSE(texture->Camera()->IsEnabled());  // disabled after the first picture
    int refreshed = 0;
    // A refresh switches the camera on again for a new picture. The callback must come once,
    // although two frames pass.
    texture->RefreshRenderTexture([&] { ++refreshed; });
    EXPECT_TRUE(texture->Camera()->IsEnabled());
    Frames(2);
    EXPECT_FALSE(texture->Camera()->IsEnabled());
    EXPECT_EQ(refreshed, 1);
}

}  // namespace
}  // namespace Slots
