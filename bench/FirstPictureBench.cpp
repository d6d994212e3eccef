// How long a player sees nothing: from the start of the game's process to its first picture, compared with an
// empty window of the same library. Both run on a separate display, and are watched from outside.
#include <SDL.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <thread>

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "bench/Compare.h"

namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::milliseconds;

constexpr int kWidth = 1280, kHeight = 720, kRuns = 12;
constexpr std::chrono::seconds kLongestWait(60), kUntilLobby(6);

// A new folder that is deleted with this object, also when the bench fails.
struct Folder {
    explicit Folder(std::filesystem::path at) : path(std::move(at)) {
        std::filesystem::create_directories(path);
    }
    Folder(const Folder&) = delete;
    ~Folder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    const std::filesystem::path path;
};

// A process that gets this signal when the object is destroyed.
class Program {
public:
    explicit Program(const std::vector<std::string>& command, int lastSignal = SIGKILL)
        : _process(fork()), _lastSignal(lastSignal) {
        if (_process < 0) throw std::runtime_error("no process can be started");
        if (_process > 0) return;
        std::vector<char*> arguments;
        for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
        arguments.push_back(nullptr);
        execvp(arguments[0], arguments.data());
        std::perror(arguments[0]);
        _exit(1);
    }
    Program(const Program&) = delete;
    ~Program() {
        kill(_process, _lastSignal);
        waitpid(_process, nullptr, 0);
    }

    double Megabytes() const {
        long all = 0, resident = 0;
        std::ifstream("/proc/" + std::to_string(_process) + "/statm") >> all >> resident;
        return double(resident * sysconf(_SC_PAGESIZE)) / 1e6;
    }

private:
    pid_t _process;
    int _lastSignal;
};

// An X server without a screen, which writes its picture into a file. The same server runs for all programs,
// because a new one would spoil the file while it is being read.
class Display {
public:
    explicit Display(const std::filesystem::path& folder) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        const std::string size = std::to_string(kWidth) + "x" + std::to_string(kHeight) + "x24";
        const std::vector<std::string> command{"Xvfb",    "-displayfd", std::to_string(ends[1]),
                                               "-screen", "0",          size,
                                               "-fbdir",  folder,       "-nolisten",
                                               "tcp",     "-noreset"};
        _server.emplace(command, SIGTERM);  // lets it delete its socket
        close(ends[1]);
        std::string number;  // of the display; the end of its line comes separately
        for (char next; read(ends[0], &next, 1) == 1 && next != '\n';) number += next;
        close(ends[0]);
        if (number.empty()) throw std::runtime_error("Xvfb does not start");
        setenv("DISPLAY", (":" + number).c_str(), 1);

        const std::filesystem::path file = folder / "Xvfb_screen0";
        _size = std::filesystem::file_size(file);
        const int opened = open(file.c_str(), O_RDONLY);
        _picture = static_cast<const std::uint8_t*>(mmap(nullptr, _size, PROT_READ, MAP_SHARED, opened, 0));
        close(opened);
        if (_picture == MAP_FAILED) throw std::runtime_error("Xvfb's picture cannot be read");
    }
    ~Display() { munmap(const_cast<std::uint8_t*>(_picture), _size); }

    // Whether most pixels of the middle row are not black, and the row has at least so many colours.
    bool Shows(std::size_t leastColours) const {
        const std::uint32_t begin = Header(0) + 12 * Header(19), row = Header(12);
        int lit = 0;
        std::set<int> colours;
        for (int x = 0; x < kWidth; ++x) {
            const std::uint8_t* pixel = _picture + begin + row * kHeight / 2 + std::size_t(x) * 4;
            const int colour = pixel[0] | pixel[1] << 8 | pixel[2] << 16;
            lit += colour != 0;
            colours.insert(colour);
        }
        return lit > kWidth / 2 && colours.size() >= leastColours;
    }

private:
    // The file is an X window dump. Its header has numbers of 4 bytes, the high byte first.
    std::uint32_t Header(int place) const {
        const std::uint8_t* bytes = _picture + place * 4;
        return std::uint32_t(bytes[0]) << 24 | std::uint32_t(bytes[1]) << 16 | std::uint32_t(bytes[2]) << 8 |
               bytes[3];
    }

    std::optional<Program> _server;
    const std::uint8_t* _picture = nullptr;
    std::size_t _size = 0;
};

void ShowEmptyWindow() {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, kWidth, kHeight, SDL_WINDOW_RESIZABLE);
    SDL_Renderer* renderer =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE | SDL_RENDERER_PRESENTVSYNC);
    SDL_SetRenderDrawColor(renderer, 40, 60, 90, 255);
    while (true) {
        SDL_PumpEvents();
        SDL_RenderClear(renderer);
        SDL_RenderPresent(renderer);
        SDL_Delay(16);
    }
}

}  // namespace

int main(int count, char** arguments) try {
    if (count > 1 && std::string_view(arguments[1]) == "--empty") ShowEmptyWindow();
    const std::filesystem::path self = std::filesystem::canonical("/proc/self/exe"),
                                game = self.parent_path().parent_path() / "lantern_quay";
    const Folder folder(std::filesystem::temp_directory_path() /
                        ("first-picture-" + std::to_string(getpid())));
    const std::string size = std::to_string(kWidth) + "x" + std::to_string(kHeight);
    const std::vector<std::string> commands[]{
        {game, "--data", folder.path / "player", "--level", "3", "--size", size, "--locale", "en_US"},
        {self, "--empty"}};
    constexpr std::size_t leastColours[]{100, 1};  // the game's first picture is a painted one
    double fastest[]{1e9, 1e9}, megabytes[2]{};
    {
        const Display display(folder.path);
        for (int run = 0; run <= kRuns; ++run) {
            // The last run measures the memory. The game starts in large pages, which count as a whole, even
            // where nothing was ever written, and only where the system has them. So both get small ones.
            if (run == kRuns) prctl(PR_SET_THP_DISABLE, 1, 0, 0, 0);
            for (const int side : {0, 1}) {
                while (display.Shows(1)) std::this_thread::sleep_for(milliseconds(1));
                const auto start = Clock::now();
                const Program program(commands[side]);
                while (!display.Shows(leastColours[side])) {
                    if (Clock::now() - start > kLongestWait) throw std::runtime_error("no picture comes");
                    std::this_thread::sleep_for(milliseconds(1));
                }
                const double shown = std::chrono::duration<double>(Clock::now() - start).count();
                fastest[side] = std::min(fastest[side], shown);
                if (run < kRuns) continue;
                std::this_thread::sleep_for(kUntilLobby);
                megabytes[side] = program.Megabytes();
            }
        }
    }
    Bench::Hold("the first picture of the game / of an empty window", 1.25, fastest[0], fastest[1], "s");
    Bench::Hold("memory of the lobby six seconds later / what it may take", 1, megabytes[0], 210, "MB");
    std::printf("The empty window takes %.0f MB.\n", megabytes[1]);
    return Bench::Result(count, arguments);
} catch (const std::exception& failure) {  // without this, the programs would go on
    std::fprintf(stderr, "%s: %s\n", arguments[0], failure.what());
    return 1;
}
