# shellcheck shell=bash
# What must be installed to build, play and test the game. ./play and ./check read this.

system=$(. /etc/os-release 2>/dev/null; echo "${ID-} ${VERSION_ID-}")
case $system in
    "debian 12") boost=libboost-json1.81-dev svg=libqt6svg6 ;; # the usual boost is too old for the game
    "ubuntu 24.04") boost=libboost-json1.83-dev svg=libqt6svg6 ;;
    *) boost=libboost-json-dev svg=qt6-svg-plugins ;;
esac

declare -A packages=(
    # libjack-jackd2-dev: else the mixer would bring another libjack than ffmpeg has, and only one can be installed.
    [build]="g++ mold cmake ninja-build $boost libgtest-dev liblz4-dev libpugixml-dev qt6-base-dev qt6-declarative-dev
        qt6-declarative-dev-tools qt6-l10n-tools qt6-svg-dev libgl-dev libsdl2-mixer-dev libjack-jackd2-dev"
    [play]="qml6-module-qtqml qml6-module-qtqml-models qml6-module-qtqml-workerscript qml6-module-qtquick
        qml6-module-qtquick-window qml6-module-qtquick-layouts qml6-module-qtquick-templates
        qml6-module-qtquick-controls qml6-module-qtquick-particles $svg qt6-image-formats-plugins libgl1-mesa-dri"
    [test]="xvfb xauth python3 python3-pil libglu1-mesa-dev"
)

say() { printf '%s\n' "$@" >&2; }

# need PURPOSE...: installs what is missing for these purposes on Debian 12 and 13 and only names it elsewhere.
need() {
    local purpose name installed missing=() lines=()
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null || true)
    for purpose in "$@"; do
        local absent=()
        for name in ${packages[$purpose]}; do
            grep -qxF "installed $name" <<<"$installed" || absent+=("$name")
        done
        [[ ${#absent[@]} -eq 0 ]] || lines+=("  to $purpose: ${absent[*]}")
        missing+=("${absent[@]}")
    done
    [[ ${#missing[@]} -gt 0 ]] || return 0

    if [[ $system != "debian 12" && $system != "debian 13" ]]; then
        [[ ! -e build/release/build.ninja ]] || return 0 # it was configured here, so what it needs is there
        say "The game is made for Debian 12 and 13. This list for other systems is untried; install what is missing:" "${lines[@]}"
        command -v cmake >/dev/null || exit 1
        return 0
    fi
    say "Some packages are missing:" "${lines[@]}"
    local as_root=()
    if [[ $EUID -ne 0 ]]; then
        if ! command -v sudo >/dev/null; then
            say "Only root can install them, and there is no sudo here. As root: apt-get install ${missing[*]}"
            exit 1
        fi
        say "apt-get installs them now. sudo may ask for your password."
        as_root=(sudo)
    fi
    # The system may be updating itself just now: wait for it. Nothing that is installed may go.
    local apt=("${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=300)
    "${apt[@]}" update || true # an old list may still do
    if ! "${apt[@]}" install -y --no-install-recommends --no-remove "${missing[@]}"; then
        say "The packages could not be installed; apt-get says why above. It needs a network connection."
        exit 1
    fi
    touch -c build/*/CMakeCache.txt # so that CMake looks again for what it missed
}

# build PRESET [OPTION...]: brings a build up to date.
build() {
    if ! grep -sqxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "build/$1/CMakeCache.txt" || [[ ! -e build/$1/build.ninja ]]; then
        rm -rf -- "build/$1" # never finished, or the checkout was moved
        cmake --preset "$1"
    fi
    cmake --build "build/$1" "${@:2}"
}
