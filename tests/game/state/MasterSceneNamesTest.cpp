/*
 * Checks which scene names count as machine scenes, by the name alone or once the lobby has them,
 * and how a machine's state prints itself.
 */
#include "game/state/MasterSceneNames.h"

#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/state/machines/MachineRecords.h"
#include "tests/game/backend/BackendTest.h"

namespace Slots {
namespace {

using MasterSceneNames::IsMachineScene;

class MasterSceneNamesTest : public BackendTest {};

TEST_F(MasterSceneNamesTest, AMachinesSceneIsKnownByNameOrFromTheLobby) {
    for (const char* name : {"aaaa0101", "aaaa0105a", "Unicorn"}) EXPECT_TRUE(IsMachineScene(name)) << name;
    EXPECT_FALSE(IsMachineScene("HarbourLights"));
    // The lobby's machines become known only while frames run, so the same name is refused before
    // this step and accepted after it.
    Frames(60);
    EXPECT_TRUE(IsMachineScene("HarbourLights"));
    for (const char* name : {"aaaa0105", "unicorn", "harbourlights", "Lobby HUD", "LoadingView", ""})
        EXPECT_FALSE(IsMachineScene(name)) << name;
}

TEST(MachineStateTest, SaysWhichMachineItIsOf) {
    EXPECT_EQ(ToString(MachineState("aaaa0101")), "[MachineState: MachineName=aaaa0101]");
}

}  // namespace
}  // namespace Slots
