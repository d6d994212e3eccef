#include "engine/app/Application.h"

#include <SDL.h>
#include <malloc.h>
#include <sys/mman.h>

#include <charconv>
#include <csignal>
#include <fstream>
#include <iostream>
#include <thread>

#include "engine/app/DesktopNotices.h"
#include "engine/app/Driver.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/ContentChecks.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {
namespace {

constexpr double kScriptedFrame = 1 / 60.;
constexpr std::uint64_t kWidestWindow = 1 << 14;
constexpr int kBetweenLooksAway = 1000;  // milliseconds
constexpr double kLongestFrame = 0.25;   // in seconds; after a stall no animation is skipped

// Runs with a seed begin on this evening, so that what depends on the date repeats too.
constexpr Instant kScriptedStart =
    std::chrono::sys_days(std::chrono::year(2025) / 6 / 2) + std::chrono::hours(18);

// Runs without a window repeat on every computer, whatever its country.
constexpr const char* kScriptedLocale = "en_US";

// Free memory from this size on goes back to the system. By default the allocator raises this limit when the
// first large block is freed, and then keeps the memory of deleted pictures.
constexpr int kReturnedMemory = 1 << 20;

// The system hands out memory page by page, and before the first picture that takes longer than all the
// game's own work. While this object lives, the next megabytes of the heap come in large pages.
class LargePages {
public:
    LargePages() {
        // The block must be a part of the heap, which keeps the memory when the block is freed.
        mallopt(M_MMAP_MAX, 0);
        mallopt(M_TRIM_THRESHOLD, 2 * kReserve);
        void* const reserve = std::aligned_alloc(kPage, kReserve);
        madvise(reserve, kReserve, MADV_HUGEPAGE);
        std::free(reserve);
        mallopt(M_MMAP_MAX, kUsualMappings);
    }
    ~LargePages() { mallopt(M_TRIM_THRESHOLD, kReturnedMemory); }
    LargePages(const LargePages&) = delete;

private:
    static constexpr int kPage = 2 << 20, kReserve = 24 << 20, kUsualMappings = 1 << 16;
};

// If the display's server ends, its library calls `exit` in the middle of a frame. The program then ends
// here, because destroying its static objects would take away what still runs.
void EndWithTheDisplay() {
    if (!TheApplication().IsOpen()) return;
    LogError("The display has ended, and the game with it");
    if (Renderer::Current()) Renderer::Current()->RememberWindow();
    Preferences::Flush();
    Files::FinishWriting();
    TheApplication().DisplayEnded();
    std::_Exit(1);
}

// A terminal that closes and a computer that shuts down ask the game to end, unless it was started to outlast
// them.
void EndWithTheTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

double RealTime() { return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); }

bool HasContent(const std::filesystem::path& folder) {
    return std::filesystem::is_directory(folder / "game");
}

// The content is in the build folder, some folders above the program.
std::filesystem::path FindContent() {
    char* const base = SDL_GetBasePath();
    std::filesystem::path folder = base ? base : ".";
    SDL_free(base);
    for (; folder != folder.root_path(); folder = folder.parent_path())
        if (HasContent(folder / "content")) return folder / "content";
    throw std::runtime_error("the game's content has not been built; ./play builds it");
}

bool IsGone(const std::exception& fault) {
    const auto* reason = dynamic_cast<const std::system_error*>(&fault);
    return reason && reason->code() == std::errc::no_such_file_or_directory;
}

// Throws if files are damaged that every scene needs.
void CheckReadable() {
    std::string faults;
    for (const char* kind : {"scenes", "templates", "animators", "data", "index"})
        for (const ResourceFile* file : Resources::All(kind)) try {
                Content::CheckReadable(*file);
            } catch (const std::exception& fault) {
                if (IsGone(fault)) continue;  // is reported when the file is needed
                faults += std::string("\n    ") + fault.what();
            }
    if (!faults.empty()) throw std::runtime_error("the content cannot be read:" + faults);
}

}  // namespace

Application& TheApplication() {
    static Application application;
    return application;
}

// ---- From the command line to the end ----

void Application::Begin(std::function<void()> begin) {
    _begin = std::move(begin);
    _begin();
}

void Application::OpenAgain() {
    Open(RunSettings(_settings));
    _begin();
}

int Application::Run(int count, char** arguments, std::function<void()> begin) {
    mallopt(M_MMAP_THRESHOLD, kReturnedMemory);
    EndWithTheTerminal();
    int code = 0;
    try {
        OpenWithOrWithoutWindow(ReadCommandLine(count, arguments));
        Begin(std::move(begin));
        std::atexit(EndWithTheDisplay);
        if (!_settings.script.empty())
            Driver::Play(_settings.script);
        else if (_settings.headless)
            PlayForAPicture();
        else
            while (!_isQuitting) Frame();
    } catch (const std::exception& failure) {
        const std::string program = std::filesystem::path(arguments[0]).filename();
        code = 1;
        if (_isOpen && !_settings.headless && _settings.script.empty()) {  // the player may see no terminal
            Log(LogLevel::Fatal, program, failure.what());
            SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, program.c_str(), failure.what(), nullptr);
        } else {
            std::cerr << program << ": " << failure.what() << std::endl;
        }
    }
    Close();
    WorkerPool::Stop();  // no worker may run while static objects are destroyed
    return code;
}

void Application::OpenWithOrWithoutWindow(RunSettings settings) {
    try {
        Open(settings);
    } catch (const NoDisplay&) {
        std::cout << "There is no display, so the game plays without a window." << std::endl;
        settings.headless = true;
        Open(settings);
    }
}

void Application::PlayForAPicture() {
    Driver::WaitUntilIdle();
    Driver::Seconds(2);
    const auto picture = _content.parent_path() / "picture.png";
    Driver::SavePicture(picture);
    std::cout << "This is what it shows: " << picture.string() << std::endl;
}

void Application::AddOption(std::string name, std::string value, std::string meaning,
                            std::function<void(const std::string& value)> set) {
    _options.push_back({std::move(name), std::move(value), std::move(meaning), std::move(set)});
}

std::uint64_t Application::Number(const std::string& text, std::uint64_t least, std::uint64_t most) {
    std::uint64_t number = 0;
    const char* const end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    if (read.ec != std::errc() || read.ptr != end || number < least || number > most)
        throw std::invalid_argument(text);
    return number;
}

RunSettings Application::ReadCommandLine(int count, char** arguments) const {
    RunSettings settings;
    std::vector<Option> options = _options;
    const std::vector<Option> own{
        {"headless", "", "play without a window, as fast as it goes",
         [&](auto&) { settings.headless = true; }},
        {"script", "FILE", "play the steps in this file", [&](auto& file) { settings.script = file; }},
        {"data", "DIR", "keep the game's files here", [&](auto& folder) { settings.data = folder; }},
        {"content", "DIR", "play what was built here", [&](auto& folder) { settings.content = folder; }},
        {"seed", "N", "make chance repeat exactly", [&](auto& seed) { settings.seed = Number(seed); }},
        {"size", "WxH", "of the window, in pixels; else as you left it, and for scripts 1280x720",
         [&](auto& size) {
             const std::size_t cut = size.find('x');
             if (cut == size.npos) throw std::invalid_argument(size);
             settings.width = int(Number(size.substr(0, cut), 1, kWidestWindow));
             settings.height = int(Number(size.substr(cut + 1), 1, kWidestWindow));
             settings.hasSize = true;
         }},
        {"locale", "ll_CC", "the player's language and country, such as de_DE",
         [&](auto& locale) {
             if (locale.find('_') != 2 || locale.size() != 5) throw std::invalid_argument(locale);
             settings.locale = locale;
         }},
        {"zone", "ZONE", "where the player's clock is, such as America/New_York",
         [&](auto& zone) {
             std::string kind(4, ' ');
             std::ifstream(std::filesystem::path("/usr/share/zoneinfo") / zone).read(kind.data(), 4);
             if (kind != "TZif") throw std::invalid_argument(zone);
             settings.zone = zone;
         }},
        {"help", "", "show this",
         [&](auto&) {
             PrintHelp(arguments[0], options);
             std::exit(0);
         }},
    };
    options.insert(options.end(), own.begin(), own.end());

    for (int i = 1; i < count; ++i) {
        const std::string given = arguments[i];
        const auto option = std::ranges::find(options, given, [](auto& o) { return "--" + o.name; });
        if (option == options.end()) throw std::runtime_error("there is no option " + given + "; see --help");
        const bool hasValue = !option->value.empty();
        if (hasValue && i + 1 == count) throw std::runtime_error(given + " needs " + option->value);
        const std::string value = hasValue ? arguments[++i] : "";
        try {
            option->set(value);
        } catch (const std::logic_error&) {
            throw std::runtime_error(given + " needs " + option->value + ", not \"" + value + "\"");
        }
    }
    return settings;
}

void Application::PrintHelp(const char* program, const std::vector<Option>& options) {
    std::cout << "usage: " << std::filesystem::path(program).filename().string() << " [OPTION...]\n";
    for (const Option& option : options)
        std::cout << fmt::format("  {:<18}{}\n", "--" + option.name + ' ' + option.value, option.meaning);
}

void Application::Quit() { _isQuitting = true; }

// The window was closed, or the program is ended from outside. No script may go on then: a restless player
// opens a game again that only a button has ended.
void Application::Stop() {
    Quit();
    if (!_settings.script.empty()) throw std::runtime_error("it was stopped");
}

static bool IsAskedToStop() {  // by Ctrl+C or SIGTERM
    const bool isAsked = SDL_QuitRequested();
    SDL_FlushEvent(SDL_QUIT);
    return isAsked;
}

void Application::QuitAndThen(std::function<void()> lastDeed) {
    _lastDeed = std::move(lastDeed);
    Quit();
}

// ---- Set up and cleared away ----

void Application::Open(const RunSettings& settings) {
    Close();
    _isOpen = true;
    _isQuitting = _isPaused = _beginsAnew = false;
    _toldFaults = Content::Faults().size();
    _settings = settings;
    if (settings.headless && settings.locale.empty()) _settings.locale = kScriptedLocale;
    SetZone(settings.zone);
    OpenFolders();
    _content = settings.content.empty() ? FindContent() : settings.content;
    if (!HasContent(_content)) throw std::runtime_error("no content has been built in " + _content.string());
    MountContent();
    if (settings.seed) SeedRandom(*settings.seed);

    try {
        settings.headless ? OpenHeadless() : OpenForAPlayer();
    } catch (...) {
        CheckReadable();  // if the content is damaged, that is the real reason
        throw;
    }
    CheckReadable();  // comes after the first picture, so that the player does not wait for it
    TheWorld().input = [] { TheInput().Step(); };
    _lastFrame = RealTime();
}

// Without a window, a frame is drawn only when a script saves a picture.
void Application::OpenHeadless() {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    HoldTheClock();
    _renderer = std::make_unique<Renderer>(_settings.width, _settings.height, "software");
}

void Application::OpenForAPlayer() {
    const LargePages pages;
    Picture::DecodeAhead(true);
    if (!_firstView.empty()) Content::Prototype(_firstView);  // its pages are decoded while the window opens
    const bool isAsLeft = !_settings.hasSize && _settings.script.empty();
    _renderer = std::make_unique<Renderer>(isAsLeft ? 0 : _settings.width, _settings.height, "");
    ShowFirstView();
    _renderer->Draw(TheWorld().Root());
    TheWorld().draw = [this] { _renderer->Draw(TheWorld().Root()); };
    _pace.SetDisplayRate(_renderer->DisplayRate());
    if (const ResourceFile* icon = Resources::Find("pages", "alone-window-icon"))
        _renderer->SetIcon(icon->Read());
}

// It stays until a scene takes its place.
void Application::ShowFirstView() const {
    if (!_settings.headless && !_firstView.empty()) Content::Place(_firstView);
}

// Where the desktop has programs keep the user's files. It says that only a full path counts.
static std::filesystem::path UsersFolder() {
    if (const char* const own = std::getenv("XDG_DATA_HOME"); own && *own == '/') return own;
    if (const char* const home = std::getenv("HOME")) return std::filesystem::path(home) / ".local/share";
    throw std::runtime_error("no folder for the game's files: HOME is not set");
}

void Application::OpenFolders() {
    if (!_settings.data.empty()) {
        _data = std::filesystem::absolute(_settings.data);
    } else {
        _data = UsersFolder() / "Lantern Quay" / _folderName;
        std::error_code fault;
        if (std::filesystem::create_directories(_data, fault))
            std::filesystem::permissions(_data, std::filesystem::perms::owner_all);
        if (fault)
            throw std::runtime_error("no folder for the game's files: " + _data.string() + ": " +
                                     fault.message());
    }
    _dataLock.emplace(_data);
    Files::SetFolders(_data / "files", _data / "cache");
    Preferences::Reload();
}

// Begins at the time at which the last scripted run in this folder has ended, so that saved times are never
// in the future.
void Application::HoldTheClock() {
    Instant start = _settings.seed ? kScriptedStart : Now();
    TimeSpan::rep last = 0;
    if (std::ifstream(_data / "clock") >> last) start = std::max(start, Instant(TimeSpan(last)));
    HoldClock(start);
    WorkerPool::RunInStep();
}

void Application::MountContent() const {
    Resources::Mount(std::make_shared<ResourceFolder>(_content / "game"));
}

void Application::EndRun() {
    TheWorld().Reset();
    Resources::UnmountAll();
}

void Application::LetTheClockGo() {
    WorkerPool::RunInStep(false);
    if (_renderer) try {
            ReplaceFile(_data / "clock", std::to_string(Now().time_since_epoch().count()));
        } catch (...) {
            LogCurrentException("keeping the scripted clock");
        }
    ReleaseClock();
}

void Application::Close() {
    if (!std::exchange(_isOpen, false)) return;
    if (_renderer) Quitting(), _renderer->RememberWindow();
    Preferences::Flush();
    EndRun();
    ResetTime();
    Files::FinishWriting();
    Picture::DecodeAhead(false);
    TheWorld().input = TheWorld().draw = nullptr;
    TheInput().Reset();
    if (_settings.headless) LetTheClockGo();
    _renderer.reset();
    if (_lastDeed) {
        WorkerPool::WaitUntilIdle();
        Files::FinishWriting();
        std::exchange(_lastDeed, nullptr)();
    }
    _dataLock.reset();
}

// ---- Frames ----

void Application::Frame() {
    if (_settings.headless) return HeadlessFrame();
    TakeEvents();
    while (_isPaused && !_isQuitting) {
        SDL_WaitEventTimeout(nullptr, kBetweenLooksAway);
        TakeEvents();
        PauseLasts();
    }
    if (_isQuitting) return;
    Step(WaitForFrame());
}

void Application::HeadlessFrame() {
    if (IsAskedToStop()) return Stop();
    WorkerPool::WaitUntilIdle();  // so that the speed of the disk changes nothing, and a run repeats exactly
    Step(float(kScriptedFrame));
}

void Application::Step(float seconds) {
    if (std::exchange(_beginsAnew, false)) {
        EndRun();
        MountContent();
        ShowFirstView();
        _begin();
    }
    TheWorld().Frame(seconds);
    TellFaults();
}

// Logs the faults of content that was loaded since the last call.
void Application::TellFaults() {
    const auto& faults = Content::Faults();
    for (; _toldFaults < faults.size(); ++_toldFaults) LogWarning("Content: " + faults[_toldFaults]);
}

float Application::WaitForFrame() {
    const double due = _pace.NextFrame(RealTime());
    if (const double early = due - RealTime(); early > 0)
        std::this_thread::sleep_for(std::chrono::duration<double>(early));
    const double now = RealTime();
    const double passed = now - std::exchange(_lastFrame, now);
    return float(std::min(passed, kLongestFrame));
}

void Application::SetFrameRate(int framesPerSecond) { _pace.SetRate(framesPerSecond); }

void Application::SetScreenSleep(bool allowed) {
    _maySleep = allowed;
    ApplyScreenSleep();
}
void Application::ApplyScreenSleep() const {
    _maySleep || _isPaused || !_isFocused ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

// ---- What the device tells ----

// F11 and Alt+Enter are meant for the window, not for the game.
static bool IsForWindow(const SDL_Keysym& key) {
    return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && key.mod & KMOD_ALT);
}

void Application::TakeEvents() {
    if (DesktopNotices::TakeClick()) _renderer->ComeToFront();
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
            case SDL_QUIT:
            case SDL_APP_TERMINATING: Stop(); break;
            case SDL_APP_LOWMEMORY: MemoryIsLow(); break;
            case SDL_APP_WILLENTERBACKGROUND: SetPaused(true); break;
            case SDL_APP_DIDENTERFOREGROUND: SetPaused(false); break;
            case SDL_RENDER_TARGETS_RESET:
            case SDL_RENDER_DEVICE_RESET: _renderer->OnWindowEvent(event); break;
            case SDL_WINDOWEVENT:
                _renderer->OnWindowEvent(event);
                switch (event.window.event) {
                    case SDL_WINDOWEVENT_DISPLAY_CHANGED:
                        _pace.SetDisplayRate(_renderer->DisplayRate());
                        break;
                    case SDL_WINDOWEVENT_MINIMIZED: SetPaused(true); break;
                    case SDL_WINDOWEVENT_RESTORED: SetPaused(false); break;
                    case SDL_WINDOWEVENT_FOCUS_GAINED: SetFocused(true); break;
                    case SDL_WINDOWEVENT_FOCUS_LOST:
                        TheInput().CancelTouches();  // another window may get their end
                        SetFocused(false);
                        break;
                }
                break;
            case SDL_KEYDOWN:
                if (!IsForWindow(event.key.keysym))
                    TheInput().Feed(event);
                else if (!event.key.repeat)
                    _renderer->FillScreen();
                break;
            default: TheInput().Feed(event);
        }
    }
}

void Application::SetPaused(bool paused) {
    if (std::exchange(_isPaused, paused) == paused) return;
    ApplyScreenSleep();
    if (paused) TheInput().CancelTouches();
    if (!paused) tzset();  // the player may have travelled
    PauseChanged(paused);
    if (paused) Files::FinishWriting();  // the device may end a paused program
    _lastFrame = RealTime();
}

void Application::SetFocused(bool focused) {
    _isFocused = focused;
    ApplyScreenSleep();
    FocusChanged(focused);
}

void Application::Pause(double seconds) {
    constexpr std::chrono::milliseconds kBetweenLooks(50);
    SetPaused(true);
    if (_settings.headless)
        HoldClock(Now() + std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double>(seconds)));
    else
        for (const double end = RealTime() + seconds; RealTime() < end;
             std::this_thread::sleep_for(kBetweenLooks)) {
            if (IsAskedToStop()) return Stop();
            PauseLasts();
        }
    PauseLasts();
    SetPaused(false);
}

}  // namespace Engine
