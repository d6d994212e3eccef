/*
 * Makes a new machine with the project's own tool in a copy of the project, builds the content and
 * plays the machine in the game. The fixture closes the application that the base class works
 * with, and StartGame opens it again on the copy's content once that is built.
 */
#include "services/backend/spins/MachineModels.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

// A copy of the project, in which a new machine can be made.
class NewMachineTest : public MachineGameTest {
protected:
    NewMachineTest() {
        // Asked for while the application is still open.
        const std::filesystem::path built = Engine::TheApplication().ContentFolder();
        Engine::TheApplication().Close();
        std::filesystem::remove_all(_project);
        for (const auto& [from, to] :
             {std::pair{built, "build/content"}, {"content", "content"}, {"tools", "tools"}}) {
            std::filesystem::create_directories((_project / to).parent_path());
            std::filesystem::copy(from, _project / to, std::filesystem::copy_options::recursive);
        }
    }
    ~NewMachineTest() override { std::filesystem::remove_all(_project); }

    // The command may have arguments, since the whole line goes to the shell behind the path of
    // the copy's tools.
    bool Run(const std::string& command) const {
        return std::system((_project / "tools" / (command + " > /dev/null 2>&1")).c_str()) == 0;
    }
    void StartGame() {
        Engine::RunSettings own = settings;
        own.content = _project / "build/content";
        Engine::TheApplication().Open(own);
        Begin();
    }

    const std::filesystem::path _project = std::filesystem::path(testing::TempDir()) / "new_machine";
};

TEST_F(NewMachineTest, PlaysAtOnce) {
    ASSERT_TRUE(Run("new_machine FoggyNarrows"));
    // The measurement has to belong to exactly these models; a change of them without a new one
    // gives another fingerprint.
    const auto folder = _project / "content/machines/FoggyNarrows/models";
    EXPECT_EQ(Services::MachineModels(folder).Fingerprint(),
              Services::ReadJsonFile(folder / "measured.json").at("ofModels").as_string())
        << "its return is not proven";

    ASSERT_TRUE(Run("build_content.py"));
    StartGame();
    Enter("FoggyNarrows");
    for (const std::string& outcome : {"Loss", "BigWin", "FreeSpinsWithWin"}) Play(outcome);
    EXPECT_EQ(Engine::Content::Faults(), std::vector<std::string>());

    // "FoggyNarrows" is refused now because it was made above.
    for (const char* unfit :
         {"FoggyNarrows", "Harbourlights", "LobbyView", "Narrows", "foggyBay", "../FoggyBay"})
        EXPECT_FALSE(Run(std::string("new_machine ") + unfit)) << unfit;
}

}  // namespace
}  // namespace Slots
