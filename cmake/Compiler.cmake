# The language, the warnings and the sanitizers: the same for every target.

option(ORVANE_SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

set(CMAKE_CXX_STANDARD 23)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
# -O1 takes a third off each test for a little more compiling. Line tables are all that sanitizer reports need; for a
# debugger, use "-O0 -g".
set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})

try_run(probe_result probe_compiled SOURCES ${CMAKE_CURRENT_LIST_DIR}/CoroutineProbe.cpp)
if(NOT probe_compiled OR NOT probe_result EQUAL 0)
    message(FATAL_ERROR "${CMAKE_CXX_COMPILER} mishandles temporaries around co_await. Use clang 19: cmake --preset dev")
endif()

# The game's formulas are 32-bit float exactly as written, so nothing may be fused.
add_compile_options(-ffp-contract=off -Wall -Wextra -Werror -Wno-missing-field-initializers)
# Debian's std::stable_sort calls a function that the same library marks as deprecated.
add_compile_options(-Wno-deprecated-declarations)
add_compile_definitions($<$<CONFIG:Debug>:ORVANE_DEVELOPMENT>)
add_link_options(-fuse-ld=lld)

if(ORVANE_SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Both settings let the cache serve sources that use a precompiled header.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
    add_compile_options("$<$<CXX_COMPILER_ID:Clang>:SHELL:-Xclang -fno-pch-timestamp>")
endif()
