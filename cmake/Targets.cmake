# A source file is built because it lies in its folder; no list names it.
function(orvane_find_sources result)
    list(TRANSFORM ARGN APPEND "/*.cpp" OUTPUT_VARIABLE patterns)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${patterns})
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

# A library whose objects are all linked, also those that only register a template element.
function(orvane_add_library name)
    add_library(${name} OBJECT ${ARGN})
    target_sources(${name} INTERFACE $<$<STREQUAL:$<TARGET_PROPERTY:TYPE>,EXECUTABLE>:$<TARGET_OBJECTS:${name}>>)
    target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR})
    orvane_precompile(${name})
    orvane_build_by_folder(${name})
endfunction()

set(ORVANE_COMMON_HEADERS
    engine/base/Log.h engine/base/Routine.h engine/base/Signal.h engine/data/Json.h engine/scene/Node.h
    engine/scene/Part.h engine/scene/World.h)
list(TRANSFORM ORVANE_COMMON_HEADERS PREPEND ${PROJECT_SOURCE_DIR}/)

# Parsing the standard library is most of what a small source file costs.
function(orvane_precompile target)
    target_precompile_headers(${target} PRIVATE
        <algorithm> <any> <array> <chrono> <cmath> <coroutine> <deque> <expected> <filesystem> <functional> <map> <memory>
        <optional> <ranges> <set> <span> <string> <unordered_map> <unordered_set> <variant> <vector> <fmt/format.h>
        ${ARGN})
endfunction()

# The files of one folder are compiled together, which takes half the time; so their private names differ.
# Half an hour of processor time compiles each alone, as an editor does, and shows the includes that are missing:
#     cmake --preset release -B build/alone -DCMAKE_UNITY_BUILD=OFF && cmake --build build/alone -- -k 0
option(CMAKE_UNITY_BUILD "Compile the files of a folder together" ON)
function(orvane_build_by_folder target)
    get_target_property(sources ${target} SOURCES)
    foreach(source IN LISTS sources)
        cmake_path(GET source PARENT_PATH folder)
        cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${PROJECT_SOURCE_DIR})
        cmake_path(NORMAL_PATH folder)
        string(REPLACE "/" "_" folder "${folder}")
        set_source_files_properties(${source} PROPERTIES UNITY_GROUP "${folder}")
    endforeach()
    set_target_properties(${target} PROPERTIES UNITY_BUILD_MODE GROUP)
endfunction()
