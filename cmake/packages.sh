# What must be installed to build, play and test the game. ./play and ./check read this.

case $(. /etc/os-release 2>/dev/null && echo "$ID $VERSION_ID") in
    "ubuntu 24.04") system=ubuntu boost=libboost-json-dev ;; # nobody has tried this list yet
    "debian 12") system=debian boost=libboost-json1.81-dev ;;
    *) system=other boost=libboost-json-dev ;;
esac

declare -A packages=(
    [build]="g++ cmake ninja-build $boost libgtest-dev liblz4-dev libpugixml-dev
        qt6-base-dev qt6-declarative-dev qt6-declarative-dev-tools qt6-l10n-tools qt6-multimedia-dev qt6-svg-dev libgl-dev"
    [play]="qml6-module-qtqml qml6-module-qtqml-models qml6-module-qtqml-workerscript qml6-module-qtquick
        qml6-module-qtquick-window qml6-module-qtquick-layouts qml6-module-qtquick-templates
        qml6-module-qtquick-controls qml6-module-qtquick-particles libqt6svg6 qt6-image-formats-plugins libgl1-mesa-dri"
    [test]="xvfb xauth python3 python3-pil"
)

say() { printf '%s\n' "$*" >&2; }

# need PURPOSE...: installs what is missing for these purposes, or says what it is.
need() {
    local purpose name installed missing=() reasons=()
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' || true)
    for purpose in "$@"; do
        local absent=()
        for name in ${packages[$purpose]}; do
            grep -qxF -- "$name" <<<"$installed" || absent+=("$name")
        done
        [[ ${#absent[@]} -eq 0 ]] || reasons+=("  to $purpose: ${absent[*]}")
        missing+=("${absent[@]}")
    done
    [[ ${#missing[@]} -gt 0 ]] || return 0

    say "The game needs packages that are not installed:" && printf '%s\n' "${reasons[@]}" >&2
    if [[ $system != debian ]]; then
        say "Only Debian 12 gets them by itself. Please install them, or what your system calls them."
        return 0
    fi
    local root=()
    if [[ $EUID -ne 0 ]]; then
        command -v sudo >/dev/null || { say "Please install them as root: apt-get install ${missing[*]}"; exit 1; }
        say "apt-get installs them now through sudo, which may ask for your password."
        root=(sudo)
    fi
    # Another program may be updating the system just now. Nothing that is installed may go.
    local apt=("${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=300)
    "${apt[@]}" -q update || true
    "${apt[@]}" -q install -y --no-install-recommends --no-remove "${missing[@]}" && return 0
    say "The packages could not be installed: the lines above say why. Without them and without a network the game cannot be built."
    exit 1
}

# build PRESET [OPTION...]: brings a build up to date.
build() {
    local folder=build/$1
    # A checkout that was moved starts anew.
    grep -sqxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt" || rm -rf -- "$folder"
    [[ -e $folder/build.ninja ]] || cmake --preset "$1"
    cmake --build "$folder" "${@:2}"
}
