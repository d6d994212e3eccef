/*
 * Builds objects from JSON content and checks how they live: the order of their hooks, copying,
 * overlaid templates, faults in content, shared data, changes of scene and of parent. Recorder is
 * the main probe; its hooks write label and hook into the global text, which Hooks() returns and
 * empties, so an expectation covers only what happened since the last call. Switching on or off
 * takes effect at once, while Destroy and changes of scene are carried out within the next frame,
 * so the tests call Frames in between.
 */
#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "engine/tasks/MainThread.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

std::string hooks;

class Recorder : public Component {
public:
    std::string label, failIn, switchOffIn;
    OptionalRef<Recorder> friendly;
    std::vector<OptionalRef<Recorder>> others;
    Event<std::string> rung;
    int runs = 0;

    // Writes before it acts, so a hook that fails or switches its object off is still seen. With
    // the label "a" OnCreated gives "aCreated ".
    void Note(const char* hook) {
        hooks += label + hook + ' ';
        if (switchOffIn == hook) Host().SetActive(false);
        if (failIn == hook) throw std::runtime_error("as asked");
    }
    void OnCreated() override { Note("Created"); }
    void OnEnabled() override { Note("Enabled"); }
    void OnStarted() override { Note("Started"); }
    void OnFrame() override { Note("Frame"), ++runs; }
    void OnLateFrame() override { Note("Late"); }
    void OnDisabled() override { Note("Disabled"); }
    void OnDestroyed() override { Note("Destroyed"); }

    void SetLabel(std::string text) { label = std::move(text); }
    void SetFriend(Ref<Recorder> other) { friendly = other; }

    // Names what content may set or call and what a copy takes over. The first one also has a
    // short form: "Recorder": "old" sets label, so the order matters. runs is left out, so a copy
    // starts at 0.
    AUTHORED(Recorder, label, failIn, switchOffIn, friendly, others, rung, SetLabel, SetFriend)
};
DESCRIBED(Recorder, Component);

class Bell : public Asset {
public:
    void Ring(int times) { rings += times; }
    int rings = 0;
    AUTHORED(Bell, rings, Ring)
};
DESCRIBED(Bell, Asset);

class Tune : public Asset {
public:
    virtual int Notes() const = 0;
};
DESCRIBED(Tune, Asset);

class Ringer : public Component {
public:
    std::shared_ptr<Bell> bell;
    std::shared_ptr<Tune> tune;
    Event<int> pulled;
    // A Ref that content leaves out is looked up as "Watcher" and is a fault if nothing is found;
    // templates without one therefore write null.
    Ref<Recorder> watcher;
    AUTHORED(Ringer, bell, tune, pulled, watcher)
};
DESCRIBED(Ringer, Component);

class Stayer : public Component {
public:
    void OnCreated() override { TheScenes().KeepAcrossScenes(Host()); }
};
DESCRIBED(Stayer, Component);

class SceneTest : public WorldTest {
protected:
    SceneTest() { hooks.clear(); }
    static std::string Hooks() { return std::exchange(hooks, {}); }
    static Recorder& RecorderOf(SceneObject& object, const char* path) {
        return *object.Find(path)->Get<Recorder>();
    }
};

TEST_F(SceneTest, CallsHooksInOrder) {
    SceneObject& object = Place(R"({"Recorder": {"label": "a"}, "children": {
        "Off": {"off": true, "Recorder": {"label": "b"}},
        "Unswitched": {"Recorder": {"label": "c", "on": false}}}})");
    // What is off gets no hook at all, while a component that is only switched off itself is
    // created but not enabled.
    EXPECT_EQ(Hooks(), "aCreated aEnabled cCreated ");
    Frames(2);
    EXPECT_EQ(Hooks(), "aStarted aFrame aLate aFrame aLate ");

    object.Find("Off")->SetActive(true);
    RecorderOf(object, "Unswitched").SetEnabled(true);
    // The failure is logged and stops nothing: a still gets its late frame, b and c their frames.
    object.Get<Recorder>()->failIn = "Frame";
    EXPECT_EQ(Hooks(), "bCreated bEnabled cEnabled ");
    Frames(1);
    EXPECT_EQ(Hooks(), "bStarted cStarted aFrame bFrame cFrame aLate bLate cLate ");
    EXPECT_EQ(LoggedProblems().size(), 1u);

    const Ref<SceneObject> ref(&object);
    // Only marks the object: it lives through one more frame, then all its components are disabled
    // before the first is destroyed.
    Destroy(&object);
    EXPECT_TRUE(ref);
    Frames(1);
    EXPECT_EQ(Hooks(),
              "aFrame bFrame cFrame aLate bLate cLate "
              "aDisabled bDisabled cDisabled aDestroyed bDestroyed cDestroyed ");
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->SetActive(true), std::logic_error);
}

TEST_F(SceneTest, WhatIsHaltedGetsNoMoreFramesButItsLastHooks) {
    SceneObject& object = Place(R"({"children": {"Below": {"Recorder": {"label": "a"}}}})");
    Place(R"({"Recorder": {"label": "b"}})");
    Frames(1);
    Hooks();
    TheWorld().Halt(object);
    Frames(1);
    TheWorld().DestroyNow(object);
    EXPECT_EQ(Hooks(), "bFrame bLate aDisabled aDestroyed ");
}

TEST_F(SceneTest, AHookMaySwitchItsOwnObjectOff) {
    SceneObject& object =
        Place(R"({"Recorder": [{"label": "a", "switchOffIn": "Enabled"}, {"label": "b"}]})");
    // The object goes off before b's turn, so b is created only when it comes on again.
    EXPECT_EQ(Hooks(), "aCreated aEnabled aDisabled ");
    object.Get<Recorder>()->switchOffIn = "";
    object.SetActive(true);
    EXPECT_EQ(Hooks(), "aEnabled bCreated bEnabled ");
}

TEST_F(SceneTest, ACopyHasWhatContentGaveAndPointsIntoItself) {
    SceneObject& first = Place(R"({"children": {
        "Bell": {"Recorder": {"label": "bell", "friendly": "Keeper", "others": ["Keeper", "."],
                 "rung": ["SetLabel", {"Keeper.SetLabel": "awake"}, {"SetFriend": "Bell"}]}},
        "Keeper": {"Recorder": {"friendly": "Bell"}}}})");
    EXPECT_EQ(Content::Faults(), std::vector<std::string>());
    Frames(3);
    // Added by code and not by content, so the copy must not have it.
    RecorderOf(first, "Bell").rung.Add(&RecorderOf(first, "Keeper"), [](const std::string&) {
        hooks = "heard";
    });

    SceneObject& copy = Content::Copy(first);
    Recorder &bell = RecorderOf(copy, "Bell"), &keeper = RecorderOf(copy, "Keeper");
    EXPECT_EQ(copy.Name(), first.Name() + "(Clone)");
    // References lead to the copied neighbours, not to those of the first object.
    EXPECT_EQ(keeper.friendly, &bell);
    EXPECT_EQ(bell.others[0], &keeper);
    EXPECT_EQ(bell.others[1], &bell);
    EXPECT_EQ(bell.runs, 0);

    Hooks();
    // SetLabel takes the event's own text, Keeper.SetLabel the fixed "awake", and SetFriend the
    // copy's own Bell. Hooks() stays empty because the listener added above is not called.
    bell.rung("ding");
    EXPECT_EQ(bell.label, "ding");
    EXPECT_EQ(keeper.label, "awake");
    EXPECT_EQ(bell.friendly, &bell);
    EXPECT_EQ(RecorderOf(first, "Bell").label, "bell");
    EXPECT_EQ(Hooks(), "");
    EXPECT_EQ(&Content::Copy(RecorderOf(first, "Keeper")).Host(),
              TheScenes().Active().Children().back().get());
}

TEST_F(SceneTest, DataAssetsAreSharedAndUnloadedWithTheirLastUser) {
    Write("data", R"({"Bell": {"rings": 1}})", "Tower");
    Write("templates", R"({"Ringer": {"bell": {"rings": 7}, "watcher": null}})", "Own");
    Write("templates", R"({"Ringer": {"bell": "Tower", "pulled": "@Tower.Ring", "watcher": null}})",
          "Shared");
    SceneObject &one = Content::Place("Shared"), &two = Content::Place("Shared");
    // The event rings the shared Tower: 1 + 4 = 5, seen from the other object too. An asset
    // written out inside a template is separate from it.
    one.Get<Ringer>()->pulled(4);
    EXPECT_EQ(two.Get<Ringer>()->bell->rings, 5);
    EXPECT_EQ(Content::Place("Own").Get<Ringer>()->bell->rings, 7);

    TheWorld().Reset();
    // The kept template still holds the asset. Without it the last user is gone, and Tower is read
    // afresh with 1 instead of 5.
    Resources::Find("templates", "Shared")->kept = nullptr;
    EXPECT_EQ(Content::FindData<Bell>("Tower")->rings, 1);
}

TEST_F(SceneTest, TemplatesAreLaidOverEachOther) {
    Write("templates", R"({"Recorder": {"label": "base"}, "children": {
        "Panel": {"size": [10, 20], "children": {"Text": {"Recorder": "old"}, "Gone": {"Recorder": "gone"}}}}})",
          "Board");
    // A null takes away the component but keeps the object, a path such as Panel/Deep/Down makes
    // the objects it lacks, and what is not mentioned stays as in Board.
    SceneObject& object = Place(R"({"use": "Board", "Recorder": {"failIn": "x"}, "children": {
        "Panel/Text": {"move": [1, 2], "Recorder": "new"}, "Panel/Gone": {"Recorder": null},
        "Panel/Deep/Down": {"turn": 90}}})");
    EXPECT_EQ(Content::Faults(), std::vector<std::string>());
    EXPECT_EQ(object.Get<Recorder>()->label, "base");
    EXPECT_EQ(RecorderOf(object, "Panel/Text").label, "new");
    EXPECT_EQ(object.Find("Panel/Gone")->Get<Recorder>(), nullptr);
    EXPECT_EQ(object.Find("Panel")->place.size, (Vector{10, 20}));
    EXPECT_EQ(object.Find("Panel/Deep/Down")->place.turn, 90);
}

TEST_F(SceneTest, NamesWhatContentGotWrong) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Recordr": "x"})", "Recordr: no such component"},
        {R"({"sise": [1, 2]})", "sise: no such word"},
        {R"({"Recorder": {"lable": "x"}})", "Recorder: no such member 'lable'"},
        {R"({"Recorder": 5})", "Recorder.label: "},
        {R"({"at": "tpo"})", "at: no such place 'tpo'"},
        {R"({"Recorder": {"rung": "Opn"}})", "Recorder.rung: nothing here has an operation 'Opn'"},
        {R"({"Recorder": {"rung": {"Door.SetActive": true}}})",
         "Recorder.rung: no fitting object is called 'Door'"},
        {R"({"Recorder": {"rung": "SetActive"}})", "Recorder.rung: 'SetActive' takes another value"},
        {R"({"Ringer": {}})", "Ringer.watcher: no fitting object is called 'Watcher'"},
        {R"({"Ringer": {"bell": "Nowhere", "watcher": null}})",
         "Ringer.bell: there is no data asset \"Nowhere\""},
        {R"({"Ringer": {"tune": {"Shanti": {}}, "watcher": null}})", "Ringer.tune: no such class 'Shanti'"},
        {R"({"Recorder": {"friendly": "B"}, "children": {"A": {"children": {"B": {"Recorder": {}}}}, "B": {"Recorder": {}}}})",
         "Recorder.friendly: several are called 'B': "},
        {R"({"children": {"A": {}, "A": {}}})", "two members are called 'A'"},
    };
    for (const auto& [text, fault] : cases) {
        // Only the first fault is compared with the wanted part of the message, which is why the
        // list is cleared for each case.
        Content::Faults().clear();
        Content::Prototype(Write("templates", text));
        ASSERT_FALSE(Content::Faults().empty()) << text;
        EXPECT_NE(Content::Faults()[0].find(fault), std::string::npos) << Content::Faults()[0];
    }
    // The colon is missing on the second line, which the fault has to name.
    const std::string broken = Write("templates", "{\n\"at\" \"top\"}");
    Content::Faults().clear();
    Content::CheckEverything();
    EXPECT_TRUE(std::ranges::any_of(Content::Faults(), [&](const std::string& fault) {
        return fault.find(broken + ".json:2: ") != fault.npos;
    }));
}

TEST_F(SceneTest, ScenesReplaceEachOtherAndPersistentObjectsStay) {
    Write("scenes", R"({"children": {"Old": {"Recorder": "old"}, "Keep": {"Recorder": "keep"}}})", "Harbour");
    Write("scenes", R"({"children": {"New": {"Recorder": "new"}}})", "Lobby HUD");
    TheScenes().Load("Harbour");
    // The change of scene happens within this frame, after its hooks, so the new objects are
    // created but not yet started.
    Frames(1);
    EXPECT_EQ(Hooks(), "oldCreated oldEnabled keepCreated keepEnabled ");
    EXPECT_EQ(TheWorld().Find("Old")->Parent(), nullptr);
    TheScenes().KeepAcrossScenes(*TheWorld().Find("Keep"));

    const auto loading = TheScenes().Load("Lobby HUD");
    // Holds the load at 0.9, with the old scene still running.
    loading->AllowActivation(false);
    Frames(5);
    EXPECT_TRUE(TheScenes().IsLoaded("Harbour"));
    EXPECT_FLOAT_EQ(loading->Progress(), 0.9f);
    loading->AllowActivation(true);
    Hooks();
    // The old scene gets its last frame and is taken down before the new one is created. Keep is
    // passed over.
    Frames(1);
    EXPECT_EQ(Hooks(), "oldFrame keepFrame oldLate keepLate oldDisabled oldDestroyed newCreated newEnabled ");
    EXPECT_EQ(TheScenes().Names(), std::vector<std::string>{"Lobby HUD"});
    EXPECT_EQ(TheScenes().ActiveName(), "Lobby HUD");

    // A scene that does not exist must not leave a change pending.
    EXPECT_FALSE(TheScenes().Load("Nowhere")->IsDone());
    Frames(1);
    EXPECT_FALSE(TheScenes().IsChanging());
}

// A window may close the scene that it belongs to.
TEST_F(SceneTest, ASceneMayUnloadItself) {
    Write("scenes", R"({"children": {"Base": {}}})", "Lobby");
    Write("scenes", R"({"children": {"Window": {"Recorder": "w"}}})", "Daily");
    TheScenes().Load("Lobby");
    TheScenes().Load("Daily", SceneMode::Added);
    Frames(1);
    Recorder& window = *TheWorld().Find("Window")->Get<Recorder>();
    std::string unloaded;
    TheScenes().Unloaded.Add(&TheScenes().Persistent(), [&](const std::string& name) { unloaded += name; });
    window.rung.Add(&window, [&](const std::string& text) {
        // Unloading waits for the next frame, so the window can still run the code that follows.
        TheScenes().Unload("Daily");
        window.SetLabel(text);  // the window still exists here
    });
    Hooks();
    window.rung("closed ");
    EXPECT_TRUE(TheScenes().IsChanging());
    EXPECT_EQ(Hooks(), "");
    Frames(1);
    EXPECT_TRUE(Hooks().ends_with("closed Disabled closed Destroyed "));
    EXPECT_EQ(unloaded, "Daily");
    EXPECT_EQ(TheScenes().Names(), std::vector<std::string>{"Lobby"});
    TheScenes().Unload("Daily");
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

TEST_F(SceneTest, WhoLeavesTheSceneWhileItBeginsPassesNobodyOver) {
    Write("scenes", R"({"children": {"A": {"Stayer": {}}, "B": {"Stayer": {}}, "C": {"Recorder": "c"}}})",
          "Quay");
    TheScenes().Load("Quay");
    // A and B leave the scene while it is gone through to create its objects; C must still get its
    // turn.
    Frames(2);
    EXPECT_EQ(Hooks(), "cCreated cEnabled cStarted cFrame cLate ");
    EXPECT_EQ(TheScenes().Persistent().Children().size(), 2u);
}

TEST_F(SceneTest, ReparentingKeepsEitherPlace) {
    SceneObject& object = Place(R"({"children": {
        "Turned": {"move": [100, 50], "turn": 90, "scale": 2, "size": [40, 40]},
        "Wide": {"at": "fill", "size": [-20, 0]}}})");
    object.place.size = {200, 100};
    SceneObject& wide = *object.Find("Wide");
    // Keeps the place in the world: the turn becomes 0 - 90 = -90, and the width stays 180, now
    // 140 more than the 40 of the new parent.
    wide.SetParent(object.Find("Turned"));
    EXPECT_NEAR(wide.WorldPosition().x, 0, 1e-3);
    EXPECT_NEAR(wide.WorldPosition().y, 0, 1e-3);
    EXPECT_NEAR(wide.Area().Size().x, 180, 1e-3);
    EXPECT_NEAR(wide.place.turn, -90, 1e-3);
    // Keeps those 140 instead, so the width becomes 200 + 140 = 340.
    wide.SetParent(&object, Reparent::KeepLocalPlace);
    EXPECT_NEAR(wide.Area().Size().x, 340, 1e-3);  // the same distances to the edges of another parent

    wide.SetScale({0, 0});  // like a dialog that has not opened yet
    wide.SetParent(object.Find("Turned"));
    // A NaN from a division by the zero scale would not be equal.
    EXPECT_EQ(wide.place.scale, Vector());
}

}  // namespace
}  // namespace Engine
