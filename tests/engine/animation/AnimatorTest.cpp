/*
 * Plays controllers written as JSON on a small tree of objects and checks the states, poses,
 * events and messages that follow. Lamp has members for clips to change and operations for events
 * to call, while Teller reports what happens to its state. Both write into one shared text, which
 * the tests read to see the order of calls. The tests advance the world by a number of frames of a
 * given length, so that expected values can be computed from the clips.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatorController.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "engine/render/Color.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

// Components that content makes have no way to the fixture, so what they report is gathered here.
// Each word ends with a space.
std::string heard;

// Its members are of different kinds, so that clips can be tested on a number, a whole number, a
// switch, a colour, a text and a vector. Leave and PlayDown disturb the animator from within one
// of its own events.
class Lamp : public Component {
public:
    float brightness = 1;
    int count = 0;
    bool lit = false;
    Color color;
    std::string text = "authored";
    Vector span;

    void Say(std::string word) { heard += word + ' '; }
    void Leave() { Host().SetActive(false); }
    void PlayDown() { Get<Animator>()->Play("Down"); }

    AUTHORED(Lamp, brightness, count, lit, color, text, span, Say, Leave, PlayDown)
};
DESCRIBED(Lamp, Component);

// Writes its word with "+" on entering, "-" on leaving and, if asked to, "=" on each update.
class Teller : public StateBehaviour {
public:
    std::string word;
    std::string thenPlay;
    bool updates = false;

    void Tell(const char* what, Animator& animator) {
        heard += word + what + ' ';
        // `thenPlay` is emptied before Play is called, so the exit that this causes doesn't play
        // it a second time.
        if (!thenPlay.empty()) animator.Play(std::exchange(thenPlay, {}));
    }
    void OnStateEnter(Animator& animator, const StateInfo&) override { Tell("+", animator); }
    void OnStateExit(Animator& animator, const StateInfo&) override { Tell("-", animator); }
    void OnStateUpdate(Animator& animator, const StateInfo& state) override {
        if (updates) Tell("=", animator);
        if (!updates) StateBehaviour::OnStateUpdate(animator, state);
    }
    // Content may give a mere string, as in `"Teller": "closed"`, and it becomes `word`.
    AUTHORED(Teller, word, thenPlay, updates)
};
DESCRIBED(Teller, StateBehaviour);

class AnimatorTest : public WorldTest {
protected:
    // The text outlives a test, so each one begins by emptying it.
    AnimatorTest() { heard.clear(); }

    // Returns what was heard since the last call and forgets it. A call whose result is ignored
    // skips the part before it.
    static std::string Heard() { return std::exchange(heard, {}); }

    // An object with a lamp, and with a bulb below it that also has one.
    Animator& Animate(const std::string& controller) {
        const std::string name = Write("animators", controller);
        SceneObject& object = Place(R"({"Lamp": {}, "Animator": ")" + name + R"(", "children": {
            "Socket": {"children": {"Bulb": {"move": [5, 0], "Lamp": {}}}}}})");
        // A mistake in a test's own controller shows here and not as a puzzling pose later.
        EXPECT_EQ(Content::Faults(), std::vector<std::string>());
        return *object.Get<Animator>();
    }
    static Lamp& LampOf(Animator& animator) { return *animator.Get<Lamp>(); }
    static SceneObject& BulbOf(Animator& animator) { return *animator.Host().Find("Socket/Bulb"); }
};

// The conditions in a list are alternatives: one of them is enough to close the door. "end" means
// the end of the state's clip, which for "Opening" is at 0.2 seconds.
constexpr const char* kDoor = R"({
    "parameters": {"Open": "trigger", "Locked": false, "Level": 1, "Mood": ["eCalm", "eAngry"]},
    "states": {
        "Closed": {"Teller": "closed", "clip": {"brightness": 0}, "to": {"Opening": "Open and !Locked"}},
        "Opening": {"Teller": "opening", "clip": {"brightness": [[0, 0], [0.2, 1, "linear"]]},
                    "to": {"Opened": "end"}},
        "Opened": {"Teller": "opened", "to": {"Closed": ["Level > 3", "Mood == eAngry"]}}
    }
})";

TEST_F(AnimatorTest, GoesFromStateToStateAndTellsTheirBehaviours) {
    Animator& door = Animate(kDoor);
    EXPECT_EQ(LampOf(door).brightness, 0);  // the first pose is applied before the object is drawn
    EXPECT_EQ(door.StateName(), "Closed");
    Frames(2, 0.1f);
    EXPECT_EQ(Heard(), "closed+ ");

    door.SetBool("Locked", true);
    door.SetTrigger("Open");
    Frames(3, 0.1f);
    EXPECT_TRUE(door.GetBool("Open"));  // the trigger waits for its transition
    door.SetBool("Locked", false);
    // The transition takes this frame, and the new state starts at 0. The next frame of 0.1 brings
    // it to half of its 0.2 seconds, and the one after that to its end and on to "Opened".
    Frames(1, 0.1f);
    EXPECT_FALSE(door.GetBool("Open"));
    EXPECT_TRUE(door.CurrentState().IsName("Opening"));
    // A state also answers to its full name with the layer in front, and to the hash of it.
    EXPECT_TRUE(door.CurrentState().IsName(HashOf("Base Layer.Opening")));
    EXPECT_EQ(Heard(), "closed- opening+ ");
    EXPECT_EQ(LampOf(door).brightness, 0);
    Frames(1, 0.1f);
    EXPECT_FLOAT_EQ(LampOf(door).brightness, 0.5f);
    EXPECT_FLOAT_EQ(door.CurrentState().normalizedTime, 0.5f);
    Frames(1, 0.1f);
    EXPECT_EQ(LampOf(door).brightness, 1);
    EXPECT_EQ(door.StateName(), "Opened");
    EXPECT_EQ(Heard(), "opening- opened+ ");

    // 4 is above 3, so the first alternative holds and Mood needs no change.
    door.SetInteger("Level", 4);
    Frames(1);
    EXPECT_EQ(door.StateName(), "Closed");
    EXPECT_TRUE(door.HasParameter("Mood"));
    EXPECT_FALSE(door.HasParameter("Temper"));
    EXPECT_TRUE(door.HasState("Opened"));
    EXPECT_FALSE(door.HasState("Broken"));
}

TEST_F(AnimatorTest, BeginsAnewWhenItsObjectIsSwitchedOnAgain) {
    Animator& door = Animate(kDoor);
    door.Play("Opened");
    Frames(2);
    Heard();
    door.Host().SetActive(false);
    // Parameters are kept while the object is off. The trigger set here opens the door later, once
    // it is no longer locked.
    door.SetBool("Locked", true);
    door.SetTrigger("Open");
    door.Play("Opened");  // has no effect while the object is off
    LampOf(door).brightness = 0.7f;
    door.Host().SetActive(true);
    // The first pose is applied during SetActive, before any frame, and replaces the 0.7.
    EXPECT_EQ(LampOf(door).brightness, 0);
    Frames(2);
    EXPECT_EQ(Heard(), "closed+ ");  // this must not look like the end of "Opened"
    door.SetBool("Locked", false);
    Frames(1);
    EXPECT_EQ(door.StateName(), "Opening");

    Frames(1, 0.1f);
    door.SetEnabled(false);  // only the animator stands still
    Frames(9, 0.1f);
    door.SetEnabled(true);
    // Still at 0.1 of 0.2 seconds: an animator that was disabled goes on where it stood, unlike
    // one whose object was off.
    EXPECT_FLOAT_EQ(door.CurrentState().normalizedTime, 0.5f);

    door.SetBool("Locked", true);
    // Returns to the first state and also sets the parameters back to their authored values.
    door.Rebind();
    EXPECT_EQ(door.StateName(), "Closed");
    EXPECT_FALSE(door.GetBool("Locked"));
}

TEST_F(AnimatorTest, PlaysAStateByNameAtOnceAndTellsOfItInItsTurn) {
    Animator& door = Animate(kDoor);
    Frames(1);
    Heard();
    door.Play("Opening");
    // The state changes at once, but behaviours are told in the next frame. "Opening" was replaced
    // before that, so its behaviour hears neither an entry nor an exit.
    door.Play("Opened");
    EXPECT_EQ(door.StateName(), "Opened");
    EXPECT_EQ(Heard(), "");
    Frames(1);
    EXPECT_EQ(Heard(), "closed- opened+ ");
    // Starts at 0.75 of the clip and applies that pose at once: a linear way from 0 to 1 gives
    // 0.75.
    door.Play("Opening", 0, 0.75f);
    EXPECT_FLOAT_EQ(LampOf(door).brightness, 0.75f);

    EXPECT_EQ(door.GetBehaviours<Teller>().size(), 3u);
    // This is the behaviour of "Closed", the first state. On entering it plays "Opened", so both
    // changes are told one after the other.
    door.GetBehaviour<Teller>()->thenPlay = "Opened";
    door.Play("Closed");
    Frames(2);
    EXPECT_EQ(Heard(), "opened- closed+ closed- opened+ ");
    // An unknown name leaves the state as it is and logs one problem.
    door.Play("Ajar");
    EXPECT_EQ(door.StateName(), "Opened");
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

TEST_F(AnimatorTest, BehavioursBelongToOneAnimatorAndExistFromTheFirstQuestion) {
    const std::string name = Write("animators", R"({"states": {
        "A": {"SimpleStateMachineBehavior": {}, "Teller": {"word": "a", "updates": true}, "to": {"B": "after 0.25"}},
        "B": {"SimpleStateMachineBehavior": {}}}})");
    Write("templates", R"({"Animator": ")" + name + R"("})", "Clock");
    SceneObject& off = Content::Place("Clock");
    // Off before its first frame, yet its behaviours can be asked for and are still the same ones
    // at the end.
    off.SetActive(false);
    const auto first = off.Get<Animator>()->GetBehaviours<SimpleStateMachineBehavior>();
    const auto second = Content::Place("Clock").Get<Animator>()->GetBehaviours<SimpleStateMachineBehavior>();
    EXPECT_EQ(first.size(), 2u);
    EXPECT_NE(first[0], second[0]);

    // Makes a listener that writes the name of the state it is called for, then `what`.
    const auto note = [](const char* what) {
        return [what](const StateInfo& s) {
            heard += s.IsName("A") ? std::string("A") + what : std::string("B") + what;
        };
    };
    second[0]->StateExit.Add(&off, note("- "));
    second[1]->StateEnter.Add(&off, note("+ "));
    // Must stay silent, since its animator is off. "! " would show that two animators share a
    // behaviour.
    first[1]->StateEnter.Add(&off, note("! "));
    Frames(5, 0.1f);
    // In "A" the SimpleStateMachineBehavior is written before the Teller and is told first, hence
    // "A- " before "a- ".
    EXPECT_EQ(Heard(), "a+ a= a= a= A- a- B+ ");
    EXPECT_EQ(off.Get<Animator>()->GetBehaviours<SimpleStateMachineBehavior>(), first);
}

TEST_F(AnimatorTest, ClipsMoveFadeColourAndSwitchWhatTheyName) {
    Animator& animator = Animate(R"({"states": {"Play": {"clip": {
        "x": [[0, 0], [1, 10, "linear"]],
        "scale": [[0, [1, 2]], [1, [3, 4], "linear"]],
        "turn": 90,
        "color": [[0, "#000000"], [1, "#ff800040", "linear"]],
        "text": [[0, "low"], [0.6, "high"]],
        "count": [[0, 0], [1, 10, "linear"]],
        "span": 3,
        "Bulb": {"active": [[0, true], [0.5, false]], "y": 7, "Lamp.lit": [[0, false], [0.25, true]], "scale": 2}
    }}}})");
    Frames(1, 0);
    // A copy, to show that the scale, which has no keys, is right from the first frame.
    const Placement before = BulbOf(animator).place;
    // Half of the way. The colour runs from opaque black to ff800040, so its parts are 127.5, 64,
    // 0 and 159.5, rounded to 128, 64, 0 and 160. Texts and switches don't blend: they keep the
    // value of the last key reached, so "high" waits for 0.6.
    Frames(1, 0.5f);
    EXPECT_EQ(animator.Host().place.position, (Vector{5, 0}));
    EXPECT_EQ(animator.Host().place.scale, (Vector{2, 3}));
    EXPECT_EQ(animator.Host().place.turn, 90);
    EXPECT_EQ(LampOf(animator).color, (Color{128, 64, 0, 160}));
    EXPECT_EQ(LampOf(animator).text, "low");
    EXPECT_EQ(LampOf(animator).count, 5);
    // A single number fills both parts of a vector, as it does for the bulb's scale.
    EXPECT_EQ(LampOf(animator).span, (Vector{3, 3}));
    EXPECT_FALSE(BulbOf(animator).IsActive());
    EXPECT_TRUE(BulbOf(animator).Get<Lamp>()->lit);
    EXPECT_EQ(BulbOf(animator).place.position, (Vector{5, 7}));  // x does not belong to the clip
    EXPECT_EQ(before.scale, (Vector{2, 2}));
    Frames(2, 0.5f);
    EXPECT_EQ(LampOf(animator).text, "high");

    LampOf(animator).text = "from elsewhere";  // a clip at its end changes nothing any more
    Destroy(&BulbOf(animator));
    Frames(3);
    EXPECT_EQ(LampOf(animator).text, "from elsewhere");
    // Playing the state again starts its clip from 0 and writes the text again. The parts for the
    // missing bulb are passed over.
    animator.Play("Play");  // the bulb is missing now
    EXPECT_EQ(LampOf(animator).text, "low");
}

TEST_F(AnimatorTest, CallsEventsOnceInEachPass) {
    // The events of "Once" are out of order in the list but are called by their time.
    Animator& animator = Animate(R"({"states": {
        "Still": {},
        "Once": {"length": 0.5, "events": [[0.5, {"Say": "end"}], [0, {"Say": "start"}],
                                           [0.2, [{"Bulb.Say": "bulb"}, {"Say": "both"}]]],
                 "to": {"Still": "end"}},
        "Loop": {"loop": true, "length": 0.1, "events": [[0.05, {"Say": "tick"}]]},
        "Away": {"events": [[0.1, "PlayDown"], [0.1, {"Say": "never"}]]},
        "Down": {"events": [[0.1, "Leave"], [0.1, {"Say": "never"}]]}}})");
    Frames(1);
    animator.Play("Once");
    Frames(1, 0.1f);
    EXPECT_EQ(Heard(), "start ");
    // One long frame passes the events at 0.2 and 0.5 and also the end of the state. None may be
    // lost or called twice.
    Frames(1, 3);
    EXPECT_EQ(Heard(), "bulb both end ");
    animator.Play("Loop");
    Frames(1);
    // 0.3 seconds are three passes of 0.1, so one frame calls the event three times. The 60 frames
    // below last 1 second in all, which makes ten.
    Frames(1, 0.3f);
    EXPECT_EQ(Heard(), "tick tick tick ");
    Frames(60, 0.1f / 6);
    EXPECT_EQ(Heard(), "tick tick tick tick tick tick tick tick tick tick ");
    // PlayDown leaves the state and Leave switches the object off. In both cases the event after
    // it, due at the same time, must no longer be called.
    animator.Play("Away");
    Frames(2, 0.2f);
    EXPECT_EQ(animator.StateName(), "Down");
    Frames(2, 0.2f);
    EXPECT_EQ(Heard(), "");
    EXPECT_FALSE(animator.Host().IsActive());
}

// A copy has a longer name than its template, but content only knows the template's.
TEST_F(AnimatorTest, ACopyAnswersToTheNameOfItsTemplate) {
    const std::string name =
        Write("animators", R"({"states": {"A": {"events": [[0, {"Lantern.Say": "lit"}]]}}})");
    Write("templates", R"({"Lamp": {}, "Animator": ")" + name + R"("})", "Lantern");
    Content::Place("Lantern");
    Frames(1);
    EXPECT_EQ(Heard(), "lit ");
    EXPECT_EQ(LoggedProblems(), std::vector<std::string>());
}

TEST_F(AnimatorTest, TransitionsWaitForTheirTimeAndComeFromAnywhere) {
    Animator& animator = Animate(R"({
        "parameters": {"Win": "trigger", "Hide": false, "Pace": 0.5},
        "any": {"Won": "Win", "Hidden": "Hide"},
        "states": {
            "Idle": {"loop": true, "clip": {"brightness": [[0, 0], [1, 1, "linear"]]}, "to": {"Rest": "end"}},
            "Rest": {},
            "Won": {"speed": "Pace", "clip": {"brightness": [[0, 1], [1, 2, "linear"]]},
                    "to": {"Idle": {"when": "after 0.5", "blend": 0.5}}},
            "Hidden": {"clip": {"brightness": 0}}}})");
    Frames(1);
    animator.SetTrigger("Win");
    // The first frame enters "Won" at 0. The other two add 0.8 seconds, which at half speed are
    // 0.4 of the clip: 1 + 0.4. The length becomes 1 / 0.5 = 2 seconds.
    Frames(3, 0.4f);
    EXPECT_FLOAT_EQ(LampOf(animator).brightness, 1.4f);  // at half speed
    EXPECT_FLOAT_EQ(animator.CurrentState().length, 2);
    animator.SetTrigger("Win");
    Frames(1);
    EXPECT_EQ(animator.CurrentState().normalizedTime, 0);  // a state may lead to itself
    // 1 second at half speed reaches the 0.5 that the transition waits for. The blend has only
    // begun, so the old clip's 1.5 still counts fully.
    Frames(1, 1);
    EXPECT_EQ(animator.StateName(), "Idle");
    EXPECT_TRUE(animator.IsInTransition());
    EXPECT_FLOAT_EQ(LampOf(animator).brightness, 1.5f);  // the new clip fades in
    // Half of the blend of 0.5 seconds. The old clip stands still at 1.5 and the new one is at
    // 0.25, so the mean is 0.875.
    Frames(1, 0.25f);
    EXPECT_FLOAT_EQ(LampOf(animator).brightness, 0.875f);
    Frames(1, 0.25f);
    EXPECT_FALSE(animator.IsInTransition());
    EXPECT_FLOAT_EQ(LampOf(animator).brightness, 0.5f);
    // "Idle" now reaches 1 second. It loops, but "end" still leads out of it at the end of a pass.
    Frames(1, 0.5f);
    EXPECT_EQ(animator.StateName(), "Rest");  // at the end of the clip
    animator.SetBool("Hide", true);
    // "Hide" stays true, but the state isn't entered again in every frame, or its time would still
    // be 0.
    Frames(5);
    EXPECT_EQ(animator.StateName(), "Hidden");
    EXPECT_GT(animator.CurrentState().normalizedTime, 0);
}

TEST_F(AnimatorTest, LayersCoverThoseBelowByTheirWeight) {
    Animator& animator = Animate(R"({
        "parameters": {"On": "trigger"},
        "states": {"Idle": {"clip": {"brightness": [[0, 0], [1, 10, "linear"]]}}},
        "layers": {
            "Tier 1": {"weight": 0, "states": {"Badge": {"clip": {"brightness": 100, "text": "one", "Bulb": {"active": false}}}}},
            "Tier 2": {"weight": 0, "states": {"Badge": {"clip": {"text": "two"}}, "Other": {}}}}})");
    // The states outside "layers" are the base layer, number 0.
    EXPECT_EQ(animator.LayerCount(), 3);
    EXPECT_EQ(animator.LayerName(1), "Tier 1");
    Frames(1, 0.5f);
    EXPECT_FLOAT_EQ(LampOf(animator).brightness, 5);
    // With the weight 0 a layer changes nothing, not even a text.
    EXPECT_EQ(LampOf(animator).text, "authored");
    animator.SetLayerWeight(1, 0.5f);
    // The base is at 0.6 and gives 6. Half of it and half of 100 make 53. A text can't be mixed,
    // so the upper layer's holds already at this weight.
    Frames(1, 0.1f);
    EXPECT_FLOAT_EQ(LampOf(animator).brightness, 53);
    EXPECT_EQ(LampOf(animator).text, "one");
    animator.SetLayerWeight(1, 1);
    animator.SetLayerWeight(2, 1);
    // The base has come to its end at 10. "Tier 2" covers only the text, so the brightness and the
    // bulb still come from "Tier 1".
    Frames(1, 9);
    EXPECT_EQ(LampOf(animator).text, "two");
    EXPECT_FALSE(BulbOf(animator).IsActive());
    EXPECT_EQ(LampOf(animator).brightness, 100);
    // Found by its name in the third layer. It has no clip, so the text of the layer below shows
    // again at once.
    animator.Play("Other");
    EXPECT_EQ(animator.StateName(2), "Other");
    EXPECT_EQ(LampOf(animator).text, "one");
    // Nothing holds the text and the bulb any more, so both return to their authored values.
    animator.SetLayerWeight(1, 0);
    Frames(1);
    EXPECT_EQ(LampOf(animator).brightness, 10);
    EXPECT_EQ(LampOf(animator).text, "authored");
    EXPECT_TRUE(BulbOf(animator).IsActive());
}

TEST_F(AnimatorTest, AControllerIsLaidOverAnother) {
    Write("animators", kDoor, "Door");
    // What isn't named stays as in "Door", and null removes an entry. This leaves two of the three
    // Tellers, and "Opening" leads back to "Closed" at its end.
    Animator& animator = Animate(R"({"use": "Door", "states": {
        "Closed": {"clip": {"brightness": 5}, "Teller": null}, "Opening": {"to": {"Opened": null, "Closed": "end"}}}})");
    EXPECT_EQ(LampOf(animator).brightness, 5);
    EXPECT_EQ(animator.GetBehaviours<Teller>().size(), 2u);
    animator.Play("Opening");
    Frames(3, 0.2f);
    EXPECT_EQ(animator.StateName(), "Closed");
}

TEST_F(AnimatorTest, AnotherControllerStartsAnewEvenFromItsOwnBehaviour) {
    const auto other =
        AnimatorController::Find(Write("animators", R"({"states": {"New": {"Teller": "new"}}})"));
    Animator& animator = Animate(R"({"states": {"Old": {"SimpleStateMachineBehavior": {}, "Teller": "old"},
                                                "Next": {"Teller": "next"}}})");
    // Turns empty when the behaviour is destroyed, which shows that the old controller's
    // behaviours don't outlive it.
    const Ref<Teller> old(animator.GetBehaviour<Teller>());
    // The controller is exchanged in the midst of telling an exit. The old Teller still gets its
    // "-", but "Next" is never told of its entry.
    animator.GetBehaviour<SimpleStateMachineBehavior>()->StateExit.Add(
        &animator, [&](const StateInfo&) { animator.SetController(other); });
    Frames(1);
    animator.Play("Next");
    Frames(1);
    EXPECT_FALSE(old);
    Frames(1);
    EXPECT_EQ(Heard(), "old+ old- new+ ");
    EXPECT_EQ(animator.StateName(), "New");
    EXPECT_EQ(other->FirstClipLength(), 0);

    // An animator without a controller has no state, and calls to it have no effect.
    animator.SetController(nullptr);
    animator.SetTrigger("Open");
    animator.Play("New");
    Frames(2);
    EXPECT_EQ(animator.StateName(), "");
    EXPECT_FALSE(animator.CurrentState().IsName("New"));
}

// An object that a clip switches on may call the animator at once.
TEST_F(AnimatorTest, SwitchesMayPlayAnotherState) {
    Animator& animator = Animate(R"({
        "states": {"Off": {"clip": {"Bulb": {"active": false}}}, "Asked": {"clip": {"Bulb": {"x": 1, "y": 2, "turn": 3}}}},
        "layers": {"Top": {"states": {"Idle": {}, "On": {"clip": {"Bulb": {"active": true, "Lamp.on": true}, "x": 4}}}}}})");
    class Asker : public Component {
    public:
        // Runs while the animator is still applying the pose that switches the bulb on.
        void OnEnabled() override { GetInParents<Animator>()->Play("Asked"); }
    };
    BulbOf(animator).Add<Asker>();
    Frames(1);
    // This pose switches on the bulb, whose Asker changes the base layer at once. Both have to
    // take effect: the turn of 3 from "Asked", and the x of 4 that comes after the switch in "On".
    animator.Play("On");
    EXPECT_EQ(animator.StateName(), "Asked");
    EXPECT_TRUE(BulbOf(animator).IsActive());
    EXPECT_EQ(BulbOf(animator).place.turn, 3);
    EXPECT_EQ(animator.Host().place.position.x, 4);
}

TEST_F(AnimatorTest, NamesWhatContentGotWrongAndPlaysTheRest) {
    // Each pair is a mistake put into state "A" and a part of the message it must cause.
    const std::pair<const char*, const char*> cases[] = {
        {R"("clip": {"brightnes": 1})", "A.clip.brightnes: clips can change nothing that is called so"},
        {R"("clip": {"Blub": {"x": 1}})", "A.clip.Blub/x: no fitting object is called 'Blub'"},
        {R"("clip": {"on": true})", "A.clip.on: several components have one"},
        {R"("clip": {"brightness": [[0, 1], [1, "x"]]})", "A.clip.brightness: its keys have values"},
        {R"("clip": {"brightness": "bright"})", "A.clip.brightness: it takes another kind"},
        {R"("clip": {"color": 1})", "A.clip.color: it takes 4 numbers"},
        {R"("clip": {"brightness": [[1, 0], [0, 1]]})", "A.clip.brightness: a key comes too late"},
        {R"("clip": 5)", "A.clip: "},
        {R"("events": [[0, "Sya"]])", "A.events: nothing here has an operation 'Sya'"},
        {R"("events": [[0, {"SetTrigger": "Opne"}]])", "SetTrigger: the animator has no 'Opne'"},
        {R"("events": [[0, {"Play": "C"}]])", "Play: the animator has no 'C'"},
        {R"("to": {"C": "end"})", "A to C: no such state"},
        {R"("to": {"B": "Opne"})", "A to B: no such parameter 'Opne'"},
        {R"("to": {"B": "Open == wide"})", "A to B: no such value 'wide'"},
        {R"("to": {"B": "Open wide and end"})", "A to B: no such parameter 'Open wide'"},
        {R"("to": {"B": ""})", "A to B: a condition is missing"},
        {R"("speed": "Pace")", "A.speed: no such parameter 'Pace'"},
        {R"("Lamp": {})", "A.Lamp: no such word or behaviour"},
        {R"("colour": 1)", "A.colour: no such word or behaviour"},
        {R"("Teller": {"wrod": "x"})", "A.Teller: no such member 'wrod'"},
    };
    for (const auto& [text, fault] : cases) {
        // Faults add up, so those of the case before have to go.
        Content::Faults().clear();
        const std::string name = Write("animators", std::string(R"({"parameters": {"Open": false}, "states": {
            "A": {)") + text + R"(}, "B": {"clip": {"brightness": 7}}}})");
        SceneObject& object = Place(R"({"Lamp": {}, "Animator": ")" + name + R"("})");
        // Checked before any frame runs: a wrong name in an event is found on loading and not when
        // the event is due. Exactly one fault also means that a mistake causes no further ones.
        // The next line needs it to exist.
        ASSERT_EQ(Content::Faults().size(), 1u) << text;
        EXPECT_NE(Content::Faults()[0].find(fault), std::string::npos) << Content::Faults()[0];
        Frames(2, 0.5f);
        // "B" is free of mistakes and has to play in spite of those in "A".
        object.Get<Animator>()->Play("B");
        EXPECT_EQ(object.Get<Lamp>()->brightness, 7) << text;
    }
    // These have hardly a usable part. The test only asks that playing them neither throws nor
    // crashes.
    for (const char* text :
         {R"({"states": {}})", R"({"states": {"A": 5}, "layers": {"B": 5}, "any": 7})", "{}"}) {
        const std::string name = Write("animators", text);
        SceneObject& object = Place(R"({"Lamp": {}, "Animator": ")" + name + R"("})");
        object.Get<Animator>()->Play("A");
        Frames(2);
    }
}

}  // namespace
}  // namespace Engine
