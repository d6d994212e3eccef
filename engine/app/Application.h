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

// The settings of a run. The command line has an option for each.
struct RunSettings {
    bool headless = false;         // no window, and a clock that jumps from frame to frame
    std::filesystem::path script;  // the script to play; see Driver.h
    std::filesystem::path data;    // the folder for the game's files; by default that of the user
    std::optional<std::uint64_t> seed;
    int width = 1280, height = 720;
    bool hasSize = false;  // set by the player; or else the window opens as it was left
    std::string locale;    // the player's, "de_DE"; by default the computer's, or headless "en_US"
    std::string zone;  // in which the device is, "Asia/Tokyo"; by default the computer's, or headless none
    std::filesystem::path content;  // by default what the content build has made beside the program
};

// The running program: its window, the frame loop, and the events of the device.
class Application {
public:
    // ---- For the program's entry ----

    // Adds an option of the game to the command line: `--coins 5000`.
    void AddOption(std::string name, std::string value, std::string meaning,
                   std::function<void(const std::string& value)> set);

    // Reads the value of such an option: digits only, within these limits. Throws for any other text.
    static std::uint64_t Number(const std::string& text, std::uint64_t least = 0,
                                std::uint64_t most = std::numeric_limits<std::uint64_t>::max());

    // The name of the folder for the game's files, if `--data` does not set one.
    void SetFolderName(std::string name) { _folderName = std::move(name); }

    // The template that is shown at once, until the first scene is ready.
    void SetFirstView(std::string name) { _firstView = std::move(name); }

    // Plays the game to its end, and answers the exit code. `begin` loads the first scene.
    int Run(int count, char** arguments, std::function<void()> begin);

    // ---- For the game ----

    Event<bool> PauseChanged;  // true when the player turns to another program; no frame runs until it is
                               // raised with false
    Event<> PauseLasts;        // about every second until then
    Event<bool> FocusChanged;
    Event<> MemoryIsLow;
    Event<> Quitting;      // once, while everything is still there
    Event<> DisplayEnded;  // the player has logged out; only files may be written now

    void Quit();  // ends the game after this frame
    // Ends this run of the game before the next frame, and begins another one. See OfThisRun.h.
    void BeginAnew() { _beginsAnew = true; }
    void Pause(double seconds);  // as if the player had turned to another program
    // Also calls `lastDeed` at the very end, when the game is closed and all its files are written.
    void QuitAndThen(std::function<void()> lastDeed);
    void SetFrameRate(int framesPerSecond);
    void SetScreenSleep(bool allowed);  // while the player looks at the game; otherwise it always may

    // The folder that the content build has made: "game" is read by the game, "remote" is downloaded, and
    // "backend" is read by the local backend.
    const std::filesystem::path& ContentFolder() const { return _content; }

    // ---- For the driver and for tests ----

    void Open(const RunSettings& settings);   // throws if content cannot be read
    void Begin(std::function<void()> begin);  // calls it now, and whenever the game begins anew
    void OpenAgain();                         // like a new start of the program
    void Close();
    void Frame();  // waits for the time of the frame; without a window only until all workers are idle
    bool IsOpen() const { return _isOpen; }
    bool IsHeadless() const { return _settings.headless; }
    const std::string& Locale() const { return _settings.locale; }  // empty for the computer's
    bool IsQuitting() const { return _isQuitting; }

private:
    struct Option {
        std::string name, value, meaning;
        std::function<void(const std::string& value)> set;
    };

    RunSettings ReadCommandLine(int count, char** arguments) const;
    static void PrintHelp(const char* program, const std::vector<Option>& options);
    void OpenWithOrWithoutWindow(RunSettings settings);
    void PlayForAPicture();
    void HeadlessFrame();
    void Step(float seconds);
    void ShowFirstView() const;
    void MountContent() const;
    static void EndRun();
    void Stop();
    void OpenFolders();
    void OpenHeadless();
    void OpenForAPlayer();
    void HoldTheClock();
    void LetTheClockGo();
    void TellFaults();
    void TakeEvents();
    void SetPaused(bool paused);
    void SetFocused(bool focused);
    void ApplyScreenSleep() const;
    float WaitForFrame();

    std::vector<Option> _options;
    std::string _folderName = "Slots", _firstView;
    std::function<void()> _begin, _lastDeed;
    RunSettings _settings;
    std::filesystem::path _data, _content;
    std::optional<FolderLock> _dataLock;
    std::unique_ptr<Renderer> _renderer;
    std::size_t _toldFaults = 0;
    FramePace _pace;
    double _lastFrame = 0;
    bool _isOpen = false, _isPaused = false, _isQuitting = false, _beginsAnew = false;
    bool _isFocused = true, _maySleep = true;
};
Application& TheApplication();

}  // namespace Engine
