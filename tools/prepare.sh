# Sourced by play, test and other scripts. Installs the packages and builds a preset, also on a fresh Debian:
#
#     source tools/prepare.sh
#     prepare release [TARGET...]
#
# If everything is there already, it prints nothing and takes about a second.

command_name=${0#./}
say() { printf '%s: %s\n' "$command_name" "$*"; }
fail() {
    printf '%s: %s\n' "$command_name" "$*" >&2
    exit 1
}

root=$(CDPATH='' cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
if [[ $root == *[!a-zA-Z0-9/._+-]* ]]; then # CMake, Ninja and the tests' shells misread some signs in paths
    link=${XDG_CACHE_HOME:-$HOME/.cache}/lantern-quay-$(cksum <<<"$root" | cut -d ' ' -f 1)
    mkdir -p "${link%/*}" && ln -sfn "$root" "$link" ||
        fail "CMake would misread this folder's name, and no link to it can be made: $link"
    root=$link
fi
logs=$root/build/logs

prepare() {
    { mkdir -p "$logs" && exec 9>"$root/build/.lock"; } 2>/dev/null ||
        fail "the project belongs to another user, and cannot be built here. Copy it to a folder of your own: $(realpath "$root")"
    flock -n 9 || { say "Waiting for the build of another command ..." && flock 9; }
    install_packages
    build "$@"
    exec 9>&-
}

install_packages() {
    command -v dpkg-query >/dev/null || return 0 # on other systems the configure step names missing packages
    local missing
    missing=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | awk '
        NR == FNR { if ($1 == "installed") installed[$2]; next }
        /^#/ { next }
        { for (i = 1; i <= NF; i++) if ($i in installed) next }
        { printf "%s%s", separator, $0; separator = ", " }' - "$root/tools/packages.txt")
    [ -z "$missing" ] && return 0

    local administrator=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "packages are missing. Install them as root: apt-get satisfy '$missing'"
        administrator=(sudo)
        sudo -v || fail "packages are missing, and sudo was refused. Install them: apt-get satisfy '$missing'"
    fi
    local apt=("${administrator[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -q -o Dpkg::Use-Pty=0)
    long "Looking for packages" "${apt[@]}" update ||
        say "apt-get update failed; going on with the package lists that are there"
    long "Installing $missing" "${apt[@]}" satisfy -y --no-install-recommends "$missing" ||
        fail "these packages could not be installed: $missing"
}

# Configures a build tree anew if the presets have changed since, because CMake would keep former options and lose
# others, or if the project has moved: a build knows its files by their whole paths.
build() {
    local tree=$root/build/$1 targets=("${@:2}") configured
    configured=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$tree/CMakeCache.txt" 2>/dev/null)
    if [ ! "$tree/build.ninja" -nt "$root/CMakePresets.json" ] || [ ! "$configured" -ef "$root" ]; then
        long "Preparing the build \"$1\"" cmake --fresh --preset "$1" -S "$root" ||
            fail "the build \"$1\" could not be prepared"
        touch "$tree/build.ninja"
    fi
    long "Building \"$1\"" cmake --build "$tree" ${targets:+--target "${targets[@]}"} || fail "the build \"$1\" failed"
}

# Runs a command and writes its output to a log. If it takes longer, its name and signs of progress are shown; if it fails,
# so is the end of the log.
long() {
    local what=$1 log result
    shift
    log=$logs/${what//[^a-zA-Z0-9]/-}; log=${log:0:200}.log
    : >"$log"
    show_life "$what" "$log" 9>&- &
    local life=$!
    "$@" >"$log" 2>&1 </dev/null
    result=$?
    kill $life
    wait $life 2>/dev/null
    [ $result = 0 ] || tail -n 60 "$log" | cut -c 1-400 >&2
    return $result
}

show_life() {
    local silence second=0
    exec {silence}<> <(:) # reading from here never succeeds, so it waits without starting a process
    while true; do
        read -r -t 1 -u "$silence"
        second=$((second + 1))
        [ $second = 1 ] && say "$1 ..."
        [ $((second % 15)) = 0 ] && say "    $second s: $(tail -n 1 "$2" | cut -c 1-100)"
    done
}
