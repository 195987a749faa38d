# Shared by ./play and ./check: the machine's packages, and the build.

packages="g++ cmake ccache mold ninja-build pkg-config libsdl2-dev libsdl2-image-dev libfreetype-dev libharfbuzz-dev libthai-dev
libsdl2-mixer-dev libcairo2-dev libpng-dev libvorbis-dev libmbedtls-dev libcjson-dev libtinyxml2-dev
libminizip-dev zlib1g-dev libdeflate-dev libcurl4-openssl-dev fonts-noto-core fonts-noto-cjk"
test_packages="libgtest-dev libbenchmark-dev clang-format xvfb xdotool"

# Asks for rights only when something is missing.
install_packages() {
    if ! command -v apt-get >/dev/null; then
        echo "This system has no apt. The build needs a C++20 compiler, CMake 3.25, Ninja, pkg-config, SDL2, SDL2_image,"
        echo "SDL2_mixer, FreeType, HarfBuzz, libthai, Cairo, libpng, libvorbis, Mbed TLS, cJSON, TinyXML-2, minizip,"
        echo "zlib, libdeflate, libcurl and the fonts Noto Sans and Noto Sans CJK. It starts now and names what it misses."
        return
    fi
    local wanted=$packages missing="" package
    [ "${1:-}" = test ] && wanted="$wanted $test_packages"
    for package in $wanted; do
        dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q '^install ok installed$' || missing="$missing $package"
    done
    [ -z "$missing" ] && return
    local as_root=""
    if [ "$(id -u)" != 0 ]; then
        if ! command -v sudo >/dev/null; then
            echo "These packages are missing, and only root can install them: apt-get install$missing"
            exit 1
        fi
        as_root=sudo
    fi
    echo "installing:$missing"
    $as_root apt-get update -qq
    # shellcheck disable=SC2086
    DEBIAN_FRONTEND=noninteractive $as_root apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

# build_tree FOLDER TARGET... [-DOPTION...]
build_tree() {
    local folder=$1 targets="" options=""
    shift
    for word in "$@"; do
        case $word in
            -D*) options="$options $word" ;;
            *) targets="$targets $word" ;;
        esac
    done
    case $PWD in
        *[][\#\;\"\\\<\>\|]*)
            echo "CMake can't build below a folder with one of [ ] # ; \" \\ < > | in its name. Please move this one: $PWD"
            exit 1
            ;;
    esac
    # CMake refuses the build folder of a checkout that was moved or copied, unless it starts afresh.
    local made_in
    made_in=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
    [ -z "$made_in" ] || [ "$made_in" -ef . ] || options="--fresh $options"
    # With another compiler, CMake forgets the options below unless it starts afresh.
    if [ -n "${CXX:-}" ]; then
        local compiler
        compiler=$(command -v "$CXX")
        grep -qs "^CMAKE_CXX_COMPILER:.*=$compiler\$" "$folder/CMakeCache.txt" || options="--fresh $options"
        options="$options -DCMAKE_CXX_COMPILER=$compiler"
    fi
    # This counts for a new folder; one that was made for another generator keeps it.
    export CMAKE_GENERATOR="${CMAKE_GENERATOR:-Ninja}"
    # shellcheck disable=SC2086
    cmake -S . -B "$folder" --log-level=WARNING $options
    # shellcheck disable=SC2086
    cmake --build "$folder" --target $targets
}
