#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>

#include "tests/game/store/StoreFixture.h"

// A power cut loses whatever was not synchronised with the disk. No service may rely on data that another one
// has lost.
namespace {

// While this is set, each file of the services is copied there whenever it is synchronised with the disk.
std::atomic<const std::filesystem::path*> onDisk = nullptr;

void KeepAsOnDisk(int file) {
    const std::filesystem::path* disk = onDisk;
    std::error_code isNoFile;
    const auto path = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(file), isNoFile);
    if (!disk || isNoFile || path.parent_path().filename() != "services") return;
    std::filesystem::copy_file(path, *disk / path.filename(),
                               std::filesystem::copy_options::overwrite_existing, isNoFile);
}

}  // namespace

// Replaces the system's function.
extern "C" int fsync(int file) {
    KeepAsOnDisk(file);
    return int(syscall(SYS_fsync, file));
}
extern "C" int fdatasync(int file) {
    KeepAsOnDisk(file);
    return int(syscall(SYS_fdatasync, file));
}

namespace Slots {
namespace {

TEST_F(StoreFixture, APowerCutTakesNoPurchase) {
    Engine::TheApplication().Close();
    const auto services = settings.data / "files/services", disk = settings.data / "disk";
    std::filesystem::copy(services, disk, std::filesystem::copy_options::recursive);
    onDisk = &disk;
    StartAgain();
    Arrive();
    OpenStore();
    Press("coins_1");
    Press("PayButton");
    WaitUntilIdle();
    ExpectCoins(kOpening + kHandful);
    EXPECT_EQ(AppStore().Held(), 0u);

    onDisk = nullptr;
    Engine::TheApplication().Close();
    std::filesystem::remove_all(services);
    std::filesystem::rename(disk, services);
    StartAgain();
    Arrive();
    ExpectCoins(kOpening + kHandful);
    EXPECT_EQ(AppStore().Held(), 0u);
}

}  // namespace
}  // namespace Slots
