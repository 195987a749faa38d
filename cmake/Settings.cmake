# How everything here is compiled. Another project that takes this one in keeps its own settings and gets only what
# the libraries need.
option(TILLHAVEN_SANITIZE "Compile with the address and undefined-behaviour sanitizers" OFF)
option(TILLHAVEN_TESTS "Build the tests" ${PROJECT_IS_TOP_LEVEL})
option(TILLHAVEN_BENCH "Build the benchmarks" OFF)
option(TILLHAVEN_BY_FOLDER "Compile the files of a folder as one: quicker for a whole build, slower for one file" ON)
set(TILLHAVEN_CONFIG ${CMAKE_CURRENT_SOURCE_DIR}/assets/build.conf CACHE FILEPATH "Keys and other values of this build")
# Any build type but Release is for working on the code, where pictures should be drawn and unpacked quickly.
if(NOT CMAKE_BUILD_TYPE OR CMAKE_BUILD_TYPE STREQUAL Release)
    set(DENSITY 5)
else()
    set(DENSITY 2)
endif()
set(TILLHAVEN_DENSITY ${DENSITY} CACHE STRING "The most pixels for each layout unit that a picture gets")
set(TILLHAVEN_APP "" CACHE PATH "An app package made by another build tree; empty: make one here")

if(PROJECT_IS_TOP_LEVEL)
    if(NOT CMAKE_BUILD_TYPE)
        set(CMAKE_BUILD_TYPE Release CACHE STRING "" FORCE)
    endif()
    # The next level takes more time to compile than it saves: in the game, and in the tests.
    set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
    if(TILLHAVEN_SANITIZE)
        set(CMAKE_CXX_FLAGS_RELEASE "-O1 -DNDEBUG")
    endif()
    set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
    set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
endif()
set(CMAKE_CXX_EXTENSIONS OFF)

# Linking takes longer than compiling without it.
find_program(MOLD mold)
if(MOLD AND PROJECT_IS_TOP_LEVEL)
    add_link_options(-fuse-ld=mold)
endif()

find_program(CCACHE ccache)
if(CCACHE AND PROJECT_IS_TOP_LEVEL)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_CURRENT_LIST_DIR}/cached-compile ${PROJECT_SOURCE_DIR})
    # Checkouts share compiled files, so a failed test names its source from the checkout's folder.
    add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}/=)
endif()

add_library(tillhaven_settings INTERFACE)
target_compile_features(tillhaven_settings INTERFACE cxx_std_20)
# `./check` makes warnings errors, by CMAKE_COMPILE_WARNING_AS_ERROR: another compiler may know more of them.
# Optimising, GCC 12 reports overlaps and overflows inside std::string that can't happen; Clang deprecates what GCC's
# std::stable_sort uses.
target_compile_options(tillhaven_settings INTERFACE $<BUILD_INTERFACE:-Wall -Wextra
                       $<$<CXX_COMPILER_ID:GNU>:-Wno-restrict -Wno-stringop-overflow -Wno-array-bounds>
                       $<$<CXX_COMPILER_ID:Clang>:-Wno-deprecated-declarations>>)
if(TILLHAVEN_SANITIZE)
    # Of the undefined behaviour, what the address sanitizer doesn't see by itself; all of it doubles compile times.
    set(SANITIZERS address,bounds,float-cast-overflow,integer-divide-by-zero,return,shift,signed-integer-overflow)
    # With them, GCC takes parts of std::function for uninitialised.
    target_compile_options(tillhaven_settings INTERFACE $<$<CXX_COMPILER_ID:GNU>:-Wno-maybe-uninitialized> -g1
                           -fno-omit-frame-pointer -fsanitize=${SANITIZERS} -fno-sanitize-recover=all)
    target_link_options(tillhaven_settings INTERFACE -fsanitize=${SANITIZERS})
endif()

# Headers that nearly every file reads and that hardly ever change.
set(COMMON_HEADERS <algorithm> <cmath> <functional> <map> <memory> <optional> <set> <span> <string> <unordered_map>
    <vector> <engine/core/Containers.h>)
set(GAME_HEADERS ${COMMON_HEADERS} <engine/Engine.h>)

# The target all_verify_interface_header_sets compiles each of these headers alone: the precompiled ones hide a missing
# include.
function(verify_headers LIBRARY FOLDER)
    target_sources(${LIBRARY} PUBLIC FILE_SET HEADERS BASE_DIRS ${FOLDER} FILES ${ARGN})
    set_target_properties(${LIBRARY} PROPERTIES VERIFY_INTERFACE_HEADER_SETS ON)
endfunction()

# Most of a small file's compile time goes into its headers, so the files of a folder are compiled as one. Names in
# unnamed namespaces are therefore unique within a folder. The list SOURCES becomes that of the folders.
function(join_by_folder SOURCES)
    if(NOT TILLHAVEN_BY_FOLDER)
        return()
    endif()
    set(FOLDERS)
    set(RESULT)
    foreach(SOURCE ${${SOURCES}})
        cmake_path(RELATIVE_PATH SOURCE BASE_DIRECTORY ${PROJECT_SOURCE_DIR}/src)
        cmake_path(GET SOURCE PARENT_PATH FOLDER)
        string(MAKE_C_IDENTIFIER ${FOLDER} FOLDER)
        list(APPEND FOLDERS ${FOLDER})
        string(APPEND ${FOLDER}_FILES "#include \"${SOURCE}\"\n")
    endforeach()
    list(REMOVE_DUPLICATES FOLDERS)
    foreach(FOLDER ${FOLDERS})
        set(JOINED ${PROJECT_BINARY_DIR}/folders/${FOLDER}.cpp)
        file(CONFIGURE OUTPUT ${JOINED} CONTENT "${${FOLDER}_FILES}")
        list(APPEND RESULT ${JOINED})
    endforeach()
    # GCC takes the files for headers, where an unnamed namespace would be a mistake.
    set_source_files_properties(${RESULT} PROPERTIES COMPILE_OPTIONS "$<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage>")
    set(${SOURCES} ${RESULT} PARENT_SCOPE)
endfunction()
