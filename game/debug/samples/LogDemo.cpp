#include "engine/object/Described.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "game/debug/samples/SampleScene.h"

namespace Slots {

// Demonstrates a journal (a log file) with a filter for each class, and shows the content of its file.
class LogDemo : public SampleScene {
public:
    void OnStarted() override {
        Journal::TheSettings().LogFile = Engine::Files::Persistent().PathOf("Log.txt").string();
        Journal::Initialize(std::make_shared<LogVexel>(), InitJournal);
    }

private:
    struct TestClass1 {};
    struct TestClass2 {};
    struct TestClass3 {};
    struct TestClass4 : TestClass1 {};

    static void InitJournal() {
        Journal::Settings& settings = Journal::TheSettings();
        settings.ShowTimeStamp = settings.WriteToFile = settings.WriteToConsole = true;
        Journal::SetTypeToLog(typeid(TestClass1), Journal::DEBUG);
        Journal::SetTypeToLog(typeid(TestClass2), Journal::INFO);
        Journal::SetTypeToLog(typeid(TestClass3), Journal::WARNING);
        Journal::SetTypeToLog(typeid(TestClass4), Journal::ERROR);
    }

    // All four functions do the same, because the journal no longer accepts messages.
    void OnLogClass1() { LogClass(); }
    void OnLogClass2() { LogClass(); }
    void OnLogClass3() { LogClass(); }
    void OnLogClass4() { LogClass(); }
    void LogClass() {
        Journal::DestroyLogFile();
        mLogOutput->SetText(Engine::ReadFile(Journal::TheSettings().LogFile).value_or(""));
    }

    Engine::Ref<Engine::Label> mLogOutput;

    AUTHORED(LogDemo, mLogOutput, OnLogClass1, OnLogClass2, OnLogClass3, OnLogClass4)
};
DESCRIBED(LogDemo, SampleScene);

}  // namespace Slots
