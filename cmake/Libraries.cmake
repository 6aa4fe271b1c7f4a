# What the project stands on. tools/setup installs all of it.

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(Python3 REQUIRED COMPONENTS Interpreter)
# engine/data/Record.h reads `boost::pfr::detail` and the text of `__PRETTY_FUNCTION__`, which other versions may change.
# Known to work: Boost 1.81 with clang 19.
find_package(Boost 1.81 REQUIRED)
find_package(fmt REQUIRED)
find_package(simdjson REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
find_library(LITEHTML litehtml REQUIRED)
find_library(WEBM webm REQUIRED)

pkg_check_modules(EngineLibraries REQUIRED IMPORTED_TARGET
    sdl2 glesv2 freetype2 libpng openal vorbisfile ogg libcurl zlib pugixml gumbo libcrypto vpx)
pkg_check_modules(ENet REQUIRED IMPORTED_TARGET libenet)
pkg_check_modules(Lua REQUIRED IMPORTED_TARGET lua5.4)
pkg_check_modules(Crypto REQUIRED IMPORTED_TARGET libcrypto)
pkg_check_modules(ServerLibraries REQUIRED IMPORTED_TARGET cpp-httplib sqlite3)

# Turns return addresses into files and lines. It comes with GCC's support library, among the compiler's own files.
execute_process(COMMAND ${CMAKE_CXX_COMPILER} -print-file-name=libbacktrace.a
    OUTPUT_VARIABLE BACKTRACE OUTPUT_STRIP_TRAILING_WHITESPACE)
cmake_path(REPLACE_FILENAME BACKTRACE include OUTPUT_VARIABLE BACKTRACE_HEADERS)
