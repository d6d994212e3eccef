#include "game/debug/SharedLibrary.h"

#include "engine/app/Application.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/text/Format.h"
#include "game/debug/DevelopmentProgram.h"
#include "game/state/GameState.h"

namespace Slots {

// Reports files that cannot be deleted, and continues with the others.
static void EmptyFolder(const std::filesystem::path& folder) {
    namespace fs = std::filesystem;
    std::error_code error;
    std::vector<fs::path> doomed;
    if (fs::is_symlink(folder, error))
        doomed.push_back(folder);
    else
        for (fs::directory_iterator entry(folder, error), end; entry != end; entry.increment(error))
            doomed.push_back(entry->path());
    for (const fs::path& path : doomed) {
        fs::remove_all(path, error);  // does not follow links
        if (error)
            Engine::LogWarning(Format("Could not delete directory {0}: {1}", path.string(), error.message()));
    }
}

// The bundles are in the cache folder. Preferences, data stores and the data of the local services are in the
// persistent folder.
void SharedLibrary::ClearEverything() {
    if (!DevelopmentProgram::IsRunning()) return;
    TheGameState().DebugState.IsClearEverything = true;
    Engine::TheApplication().QuitAndThen([] {
        EmptyFolder(Engine::Files::Cache().Path());
        EmptyFolder(Engine::Files::Persistent().Path());
        Engine::Preferences::Reload();
    });
}

}  // namespace Slots
