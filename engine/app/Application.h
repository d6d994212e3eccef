#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/app/FramePace.h"
#include "engine/object/Event.h"
#include "engine/storage/FolderLock.h"

namespace Engine {

class Renderer;

// How a run is set up; the command line has an option for each.
struct RunSettings {
    bool headless = false;         // no window, and a clock that jumps from frame to frame
    std::filesystem::path script;  // plays by itself: see Driver
    std::filesystem::path data;    // where the game keeps its files; none: the player's own folder
    std::optional<std::uint64_t> seed;
    int width = 1280, height = 720;
    std::filesystem::path content;  // none: what the content build has made beside the program
};

// The running program: its window, the frame loop, and what the device has to tell the game.
class Application {
public:
    // ---- For the program's entry ----

    // An option that only this game has: `--coins 5000`.
    void AddOption(std::string name, std::string value, std::string meaning,
                   std::function<void(const std::string& value)> set);

    // For such an option: a number in digits alone, within these limits. Any other text is refused.
    static std::uint64_t Number(const std::string& text, std::uint64_t least = 0,
                                std::uint64_t most = std::numeric_limits<std::uint64_t>::max());

    // What the folder for the game's files is called among the player's own, where `--data` names none.
    void SetFolderName(std::string name) { _folderName = std::move(name); }

    // The template that a player sees at once, while the first scene still comes to life.
    void SetFirstView(std::string name) { _firstView = std::move(name); }

    // From the command line to the end of the game; `begin` loads its first scene. Answers the exit code.
    int Run(int count, char** arguments, const std::function<void()>& begin);

    // ---- For the game ----

    Event<bool> PauseChanged;  // true: the player turns to another program, and no frame comes until false
    Event<bool> FocusChanged;
    Event<> MemoryIsLow;
    Event<> Quitting;  // once, while everything is still there

    void Quit();  // after the running frame
    // The same, with something to do at the very end: the game is gone, and all its files are written.
    void QuitAndThen(std::function<void()> lastDeed);
    void SetFrameRate(int framesPerSecond);
    void SetScreenSleep(bool allowed);

    // What the content build has made: the folder "game", "remote" with what is downloaded, and "backend"
    // with what a stand-in for the backend reads.
    const std::filesystem::path& ContentFolder() const { return _content; }

    // ---- For the driver and for tests ----

    void Open(const RunSettings& settings);  // throws, with its reasons, if content cannot be read
    void OpenAgain() { Open(RunSettings(_settings)); }  // as after a new start of the program
    void Close();
    void Frame();  // at its time; headless at once, as soon as no worker has anything left to do
    void Pause(double seconds);  // as if the player had turned away for so long
    bool IsHeadless() const { return _settings.headless; }
    bool IsQuitting() const { return _isQuitting; }

private:
    struct Option {
        std::string name, value, meaning;
        std::function<void(const std::string& value)> set;
    };

    RunSettings ReadCommandLine(int count, char** arguments) const;
    static void PrintHelp(const char* program, const std::vector<Option>& options);
    void PlayForAPicture();
    void OpenFolders();
    void OpenHeadless();
    void OpenForAPlayer();
    void HoldTheClock();
    void LetTheClockGo();
    void TellFaults();
    void TakeEvents();
    void SetPaused(bool paused);
    float WaitForFrame();

    std::vector<Option> _options;
    std::string _folderName = "Slots", _firstView;
    std::function<void()> _lastDeed;
    RunSettings _settings;
    std::filesystem::path _data, _content;
    std::optional<FolderLock> _dataLock;
    std::unique_ptr<Renderer> _renderer;
    std::size_t _toldFaults = 0;
    FramePace _pace;
    double _lastFrame = 0;
    bool _isOpen = false, _isPaused = false, _isQuitting = false;
};
Application& TheApplication();

}  // namespace Engine
