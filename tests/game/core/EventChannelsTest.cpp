/*
 * Tests for numbered channels that carry events from senders to receivers, and for the components
 * that send on them. Listen places an object with an Ear and a receiver; a send then makes the Ear
 * write its object's name and the value into one list shared by all. A reaction set for that name
 * runs inside the same call, which lets a test change the receivers in the middle of a send. List
 * and reactions are static, so the fixture clears them before each test.
 */
#include "game/core/events/EventChannels.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "game/core/text/Format.h"
#include "tests/support/WorldTest.h"

namespace Slots {

using Engine::Component;
using Engine::SceneObject;

// Records what receivers hear, with the name of its object. Then it runs the reaction that the test has set.
class Ear : public Component {
public:
    // Static because the Ears are created from content. A single list also shows the order in
    // which different receivers are called.
    static inline std::vector<std::string> heard;
    static inline std::map<std::string, std::function<void()>> reactions;

    void Hear() { Note(""); }
    void HearBool(bool value) { Note(ToText(value)); }
    void HearInt(int value) { Note(ToText(value)); }
    void HearFloat(float value) { Note(ToText(value, "0.###")); }
    void HearString(const std::string& value) { Note(value); }
    void HearObject(const Engine::Ref<SceneObject>& value) { Note(value->Name()); }
    void HearVector3(Engine::Vector3 v) { Note(Format("{0:0.##} {1:0.##} {2:0.##}", v.x, v.y, v.z)); }

private:
    void Note(const std::string& value) {
        const std::string& name = Host().Name();
        // An empty text is noted like a call without a value, by the name alone.
        heard.push_back(value.empty() ? name : name + " " + value);
        // The note comes before the reaction, so a send started by the reaction is listed after
        // its cause.
        if (const auto reaction = reactions.find(name); reaction != reactions.end()) reaction->second();
    }
    // Lists the operations that content may name under "events" of a receiver.
    AUTHORED(Ear, Hear, HearBool, HearInt, HearFloat, HearString, HearObject, HearVector3)
};
DESCRIBED(Ear, Component);

namespace {

using Heard = std::vector<std::string>;

class EventChannelsTest : public Engine::WorldTest {
protected:
    EventChannelsTest() {
        Ear::heard.clear();
        Ear::reactions.clear();
    }

    // An object that listens to a channel. `type` is the type of its values, such as "Bool", or empty for a
    // channel without values.
    SceneObject& Listen(const std::string& name, int id, const std::string& type = "",
                        const std::string& more = "") {
        // Doubled braces stand for single ones in the result. With type "Bool" and id 1 this gives
        // a "BoolEventReceiver" that calls "HearBool". `more` lands behind the last field of the
        // receiver, so it has to begin with a comma.
        SceneObject& object = Place(Format(
            R"({{"Ear": {{}}, "{0}EventReceiver": {{"eventIdentifier": {{"id": {1}}}, "events": "Hear{0}"{2}}}}})",
            type, id, more));
        object.SetName(name);
        return object;
    }

    template <class Identifier = EventIdentifier>
    std::shared_ptr<Identifier> Channel(int id) {
        // The class name serves as the key in the file, so one template makes identifiers of each
        // kind. Each call writes a new asset; receivers are still reached, because the number
        // counts and not the asset.
        const auto name = Engine::ClassOf(Identifier()).name;
        return Engine::Content::FindData<Identifier>(
            Write("data", Format(R"({{"{0}": {{"id": {1}}}}})", name, id)));
    }

    Heard Send(int id) {
        SendTo(Channel(id));
        // Hands out what was heard and empties the list, so that the next send starts from
        // nothing.
        return std::exchange(Ear::heard, {});
    }

    static void Call(Component& component, std::string_view operation) {
        // Calls an operation by its name and without a value. The class must have the operation,
        // since the result of the search is used at once.
        Engine::ClassOf(component).FindOperation(operation)->call(component, nullptr);
    }
};

TEST_F(EventChannelsTest, TheLatestListenerHearsFirst) {
    Listen("A", 1);
    SceneObject& b = Listen("B", 1);
    Listen("C", 1);
    EXPECT_EQ(Send(1), (Heard{"C", "B", "A"}));

    b.Get<EventReceiver>()->SetEnabled(false);
    EXPECT_EQ(Send(1), (Heard{"C", "A"}));
    b.Get<EventReceiver>()->SetEnabled(true);
    // Switching on again joins the channel anew, so B is now the latest and comes before C.
    EXPECT_EQ(Send(1), (Heard{"B", "C", "A"}));
    EXPECT_EQ(Send(2), Heard());
}

TEST_F(EventChannelsTest, ListenersMayComeAndGoDuringASend) {
    SceneObject& a = Listen("A", 1);
    SceneObject& b = Listen("B", 1);
    SceneObject& c = Listen("C", 1);
    SceneObject& d = Listen("D", 1);

    // A receiver that leaves during its own call doesn't make others miss theirs.
    Ear::reactions["C"] = [&] { c.SetActive(false); };
    EXPECT_EQ(Send(1), (Heard{"D", "C", "B", "A"}));
    EXPECT_EQ(Send(1), (Heard{"D", "B", "A"}));

    // A removed receiver is not called any more, and a new one waits for the next send.
    Ear::reactions["D"] = [&] {
        b.SetActive(false);
        c.SetActive(true);
    };
    Ear::reactions.erase("C");
    EXPECT_EQ(Send(1), (Heard{"D", "A"}));
    // D's reaction runs again but changes nothing, as B is already off and C on. C joined last and
    // now comes first.
    EXPECT_EQ(Send(1), (Heard{"C", "D", "A"}));

    // A receiver that is switched off and on again during a send counts as new.
    b.SetActive(true);
    Ear::reactions["D"] = [&] {
        a.SetActive(false);
        a.SetActive(true);
    };
    EXPECT_EQ(Send(1), (Heard{"B", "C", "D"}));

    // A joined again in the last send, so it is now the latest and hears first. It switches off
    // all four, which leaves nobody to call in the rest of this send.
    Ear::reactions["A"] = [&] {
        for (SceneObject* object : {&a, &b, &c, &d}) object->SetActive(false);
    };
    EXPECT_EQ(Send(1), Heard{"A"});
    EXPECT_EQ(Send(1), Heard());
}

TEST_F(EventChannelsTest, ASendWithinASendIsHeardFirst) {
    Listen("A", 1);
    Listen("B", 1);
    Listen("Inner1", 2);
    Listen("Inner2", 2);
    const auto inner = Channel(2);
    // The inner send runs to its end within B's call, so both inner listeners are noted before A
    // gets its turn.
    Ear::reactions["B"] = [&] { SendTo(inner); };
    EXPECT_EQ(Send(1), (Heard{"B", "Inner2", "Inner1", "A"}));
}

TEST_F(EventChannelsTest, EachKindOfValueHasItsOwnChannels) {
    Listen("Plain", 1);
    Listen("Bool", 1, "Bool");
    Listen("Int", 1, "Int");
    Listen("Float", 1, "Float");
    Listen("String", 1, "String");

    // All five receivers use the number 1, yet each send reaches only the one of its own kind, and
    // "Plain" hears nothing.
    SendTo(Channel<BoolEventIdentifier>(1), true);
    SendTo(Channel<IntEventIdentifier>(1), -7);
    SendTo(Channel<FloatEventIdentifier>(1), 0.5f);
    SendTo(Channel<StringEventIdentifier>(1), "Open");  // a different asset with the same number
    SendTo(Channel<StringEventIdentifier>(1), "Shut");
    EXPECT_EQ(Ear::heard, (Heard{"Bool True", "Int -7", "Float 0.5", "String Open", "String Shut"}));

    SendTo(std::shared_ptr<BoolEventIdentifier>(), true);  // content has left the identifier empty
}

TEST_F(EventChannelsTest, SomeListenWhileTheyAreSwitchedOff) {
    SceneObject& patient = Listen("Patient", 1, "", R"(, "listenWhenDisabled": true)");
    // Such a receiver stays on its channel while it is off, and leaves only when it is destroyed,
    // which takes effect with the next frame.
    patient.SetActive(false);
    EXPECT_EQ(Send(1), Heard{"Patient"});
    Engine::Destroy(&patient);
    Frames(1);
    EXPECT_EQ(Send(1), Heard());

    const std::string asleep = Write("templates", R"({"off": true, "Ear": {}, "EventReceiver":
        {"eventIdentifier": {"id": 1}, "events": "Hear", "listenWhenDisabled": true}})");
    SceneObject& sleeper = Engine::Content::Place(asleep);
    EXPECT_EQ(Send(1), Heard());  // it has never been active
    sleeper.SetActive(true);
    // Only the number is compared, since this object was placed without a name from the test.
    EXPECT_EQ(Send(1).size(), 1u);
}

TEST_F(EventChannelsTest, AReceiverCanMoveToAnotherChannel) {
    SceneObject& a = Listen("A", 1);
    a.Get<EventReceiver>()->SetEventIdentifier(Channel(2));
    EXPECT_EQ(Send(1), Heard());
    EXPECT_EQ(Send(2), Heard{"A"});
    // Switching off has to leave the channel that the receiver is on now, not the one that content
    // gave it.
    a.SetActive(false);
    EXPECT_EQ(Send(2), Heard());
}

TEST_F(EventChannelsTest, ContentNamesWhatAReceiverHears) {
    // The fault is reported when the template is read, before any object is placed.
    Engine::Content::Prototype(Write("templates", R"({"EventReceiver": {}})"));
    ASSERT_EQ(Engine::Content::Faults().size(), 1u);
    EXPECT_NE(Engine::Content::Faults()[0].find("eventIdentifier"), std::string::npos);
}

// ---- Components that send ----

TEST_F(EventChannelsTest, TheSceneIsBroadcast) {
    Listen("Heard", 1, "Vector3");
    const auto broadcast = [&](const std::string& fields) -> SceneObject& {
        return Place(
            R"({"move": [3, 4], "scale": 2, "turn": -90, "z": 5, "Vector3EventBroadcast": {"Vector3Event": {"id": 1}, )" +
            fields + "}}");
    };

    SceneObject& once = broadcast(R"("type": "Position")");
    Frames(3);
    // Once when enabled, and once when started.
    EXPECT_EQ(std::exchange(Ear::heard, {}), (Heard{"Heard 3 4 5", "Heard 3 4 5"}));
    once.SetActive(false);
    // Starting happens once in a component's life, so switching on again sends only once. The
    // three frames show that nothing follows.
    once.SetActive(true);
    Frames(3);
    EXPECT_EQ(std::exchange(Ear::heard, {}), Heard{"Heard 3 4 5"});

    SceneObject& constant = broadcast(R"("type": "Angles", "behavior": "Constant")");
    Frames(1);
    // The first frame also brings the sends for enabling and starting. They are dropped, so that
    // only those of the steady frames are counted.
    Ear::heard.clear();
    Frames(3);
    // Angles are sent in the range from 0 to 360, so a turn of -90 arrives as 270.
    EXPECT_EQ(std::exchange(Ear::heard, {}), Heard(3, "Heard 0 0 270"));
    Engine::Destroy(&constant);
    Frames(1);
    Ear::heard.clear();

    broadcast(R"("type": "Scale", "behavior": "Constant", "update": true)");
    Frames(1);
    Ear::heard.clear();
    Frames(3);
    EXPECT_EQ(Ear::heard.size(), 6u);  // two in each frame
}

TEST_F(EventChannelsTest, DifferencesAreBroadcast) {
    Listen("Heard", 1, "Vector3");
    SceneObject& object = Place(R"({"children": {
        "Target": {"z": 10},
        "Near": {"Vector3DeltaEventHandler": {"type": "Position", "targetTransform": "Target", "scale": [2, 2, 2],
                 "Vector3DeltaEvent": {"id": 1}}},
        "Same": {"Vector3DeltaEventHandler": {"type": "Position", "targetTransform": "Same",
                 "Vector3DeltaEvent": {"id": 1}}},
        "Often": {"off": true, "turn": 30, "Vector3DeltaEventHandler": {"behavior": "Update", "targetTransform": "Target",
                  "Vector3DeltaEvent": {"id": 1}}}}})");
    // Nothing is sent in this time: "Near" and "Same" wait for a call of GetDelta, and "Often" is
    // off.
    Frames(30);
    EXPECT_EQ(Ear::heard, Heard());
    for (const char* name : {"Near", "Same"}) Call(*object.Find(name)->Components()[0], "GetDelta");
    // A delta is the object's own value minus the target's, reduced to its direction and then
    // scaled. For "Near", 0 - 10 = -10 becomes -1, times 2 is -2. "Same" is its own target, and a
    // difference of zero has to stay zero.
    EXPECT_EQ(std::exchange(Ear::heard, {}), (Heard{"Heard 0 0 -2", "Heard 0 0 0"}));

    object.Find("Often")->SetActive(true);
    Frames(58);
    // Four times a second, from `OnEnabled` and from `OnStarted`.
    EXPECT_EQ(Ear::heard, Heard(8, "Heard 0 0 1"));
}

TEST_F(EventChannelsTest, AForegroundFades) {
    Listen("Level", 1, "Float");
    Listen("Touchable", 1, "Bool");
    SceneObject& object = Place(R"({"PearlsCameraEventHandler": {"ForegroundCanvasInteractable": {"id": 1},
        "ForegroundCanvasFade": {"id": 1}, "FadeCurve": [[0, 0], [1, 1, "linear"]], "FadeDuration": 0.4}})");
    // One frame lets the component start before the fade is called for.
    Frames(1, 0.1f);
    Call(*object.Components()[0], "FadeOutForeground");
    Frames(6, 0.1f);
    EXPECT_EQ(std::exchange(Ear::heard, {}),
              (Heard{"Touchable False", "Level 0.75", "Level 0.5", "Level 0.25", "Level 0", "Level 0"}));
    Call(*object.Components()[0], "FadeInForeground");
    Frames(6, 0.1f);
    EXPECT_EQ(std::exchange(Ear::heard, {}),
              (Heard{"Touchable True", "Level 0.25", "Level 0.5", "Level 0.75", "Level 1", "Level 1"}));
}

TEST_F(EventChannelsTest, MachinesTellTheirMoments) {
    Listen("Camera", 1, "Bool");
    Listen("Trigger", 1, "String");
    // Six plain listeners tell the numbers apart. The handlers below use the same numbers again,
    // which works because only one is called at a time and the list is emptied after each.
    for (int id = 1; id <= 6; ++id) Listen("Event" + std::to_string(id), id);
    SceneObject& object = Place(R"({"children": {
        "BluePirateContainer": {}, "PurplePirateContainer": {"off": true}, "RedPirateContainer": {},
        "Gems": {"GlitterGemsDialogEventHandler": {"BonusCameraActiveState": {"id": 1},
            "BaseBackgroundOffEvent": {"id": 1}, "BonusBackgroundOnEvent": {"id": 2},
            "BonusReelBackgroundOnEvent": {"id": 3}, "BaseReelBackgroundOffEvent": {"id": 4},
            "ExtraSpinsBackgroundOffEvent": {"id": 5}, "BonusBackgroundOffEvent": {"id": 6}}},
        "Pirates": {"PirateFreeSpinsEventHandler": {
            "bluePirateTriggerStringEvent": {"id": 1}, "purplePirateTriggerStringEvent": {"id": 1},
            "bluePirateFadeEvent": {"id": 1}, "purplePirateFadeEvent": {"id": 2}}},
        "Frame": {"VerozezizIzozoFrameEventHandler": {"behaviour": "Show", "delay": 0.5,
            "hideFrameEvent": {"id": 1}, "showFrameEvent": {"id": 2}}},
        "Nile": {"NileCameraEventHandler": {"ReelCameraBoolEvent": {"id": 1}}}}})");
    // Catches a misspelled field or class in the content above, before the cases rely on it.
    EXPECT_EQ(Engine::Content::Faults(), Heard());

    const struct {
        const char* object;
        const char* operation;
        Heard sent;
    } cases[] = {
        {"Gems", "BonusStart", {"Camera True", "Event1", "Event2", "Event3", "Event4"}},
        {"Gems", "ExtraSpinsStop", {"Event5"}},
        {"Pirates", "BluePirateSelectedAnimation", {"Trigger TriggerSelected"}},
        {"Pirates", "BluePirateUnselectedAnimation", {"Trigger TriggerUnselected", "Event1"}},
        {"Pirates", "PurplePirateUnselectedAnimation", {}},
        {"Nile", "ReelCameraOff", {"Camera False"}},
    };
    for (const auto& [name, operation, sent] : cases) {
        Call(*object.Find(name)->Components()[0], operation);
        EXPECT_EQ(std::exchange(Ear::heard, {}), sent) << operation;
    }

    // The field "behaviour" decides what is sent, not the operation's name: with "Show", even
    // HideFrame leads to `showFrameEvent`.
    Call(*object.Find("Frame")->Components()[0], "HideFrame");
    // These frames end just before the delay of half a second is over, and the next three pass it
    // with a little room.
    Frames(29);
    EXPECT_EQ(Ear::heard, Heard());
    Frames(3);
    EXPECT_EQ(Ear::heard, Heard{"Event2"});
}

}  // namespace
}  // namespace Slots
