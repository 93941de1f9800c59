# The programs: the game in a window, the tests, the measurements.
add_part(desktop_start start/Desktop.cpp start/EmpirePresets.cpp start/Home.cpp start/screens/*.cpp)
target_precompile_headers(desktop_start PRIVATE ${SCREEN_HEADERS})
add_executable(game_window start/main.cpp)
target_link_libraries(game_window PRIVATE engine platform game practice desktop_start)
add_dependencies(game_window content)
if(NOT ALL_IS_THERE)
    return()
endif()

file(GLOB bench_sources CONFIGURE_DEPENDS bench/*.cpp)
add_executable(measure EXCLUDE_FROM_ALL ${bench_sources})
target_link_libraries(measure PRIVATE engine platform game practice desktop_start benchmark::benchmark benchmark::benchmark_main)
# The floor of a picture is its own draw calls, made again; and screens are opened with their pictures cached.
target_link_options(measure PRIVATE -Wl,--wrap=SDL_RenderGeometryRaw,--wrap=SDL_RenderClear,--wrap=_ZN8Textures10dropUnusedEv,--wrap=_ZN7Decoder4takeERK7Texture)

enable_testing()
include(GoogleTest)
set(DISCOVERY NO_PRETTY_VALUES DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60)
# They take minutes, so they start first: the last of them would run on alone.
set(LONG_SUITES AccountWalk Answers Deeds Errands FullDisk Idle Language Layouts Meanwhile Newcomer OddRequests
    OnABadLine Refusals RepeatBattle Starts TwoBuyers Veteran)
list(JOIN LONG_SUITES "*.*:*" LONG_TESTS)

function(add_test_program name)
    cmake_parse_arguments(ARG "" "" "SOURCES;PARTS" ${ARGN})
    add_executable(${name} ${ARG_SOURCES})
    set_target_properties(${name} PROPERTIES EXCLUDE_FROM_ALL $<CONFIG:release>)
    target_link_libraries(${name} PRIVATE ${ARG_PARTS} GTest::gtest)
    target_precompile_headers(${name} PRIVATE <algorithm> <functional> <map> <memory> <string> <vector> <gtest/gtest.h> <json/json.h>)
    gtest_discover_tests(${name} TEST_FILTER "*${LONG_TESTS}*.*" ${DISCOVERY} PROPERTIES COST 100)
    gtest_discover_tests(${name} TEST_FILTER "-*${LONG_TESTS}*.*" ${DISCOVERY})
endfunction()

file(GLOB_RECURSE engine_test_sources CONFIGURE_DEPENDS tests/main.cpp tests/engine/*.cpp)
file(GLOB_RECURSE game_test_sources CONFIGURE_DEPENDS tests/*.cpp)
list(FILTER game_test_sources EXCLUDE REGEX "/tests/(engine|jni|fuzz)/")
# While working on one feature: cmake -B build/debug -DTEST_FOLDERS="hero|tron" builds only its tests and the whole game's.
if(TEST_FOLDERS)
    list(FILTER game_test_sources INCLUDE REGEX "/tests/(main.cpp|(support|whole|${TEST_FOLDERS})/)")
endif()
add_test_program(engine_tests SOURCES ${engine_test_sources} PARTS engine)
add_test_program(game_tests SOURCES ${game_test_sources} PARTS engine platform game practice desktop_start)
target_precompile_headers(game_tests PRIVATE ${SCREEN_HEADERS} <filesystem> <tests/support/Game.h>)
set_property(TARGET game_tests PROPERTY LINK_DEPENDS $<TARGET_FILE:game_window>) # some tests start the game

# Only when it is asked for: tools/build debug fuzz
file(GLOB fuzz_sources CONFIGURE_DEPENDS tests/fuzz/*.cpp tests/support/*.cpp)
add_executable(fuzz EXCLUDE_FROM_ALL ${fuzz_sources})
target_link_libraries(fuzz PRIVATE engine platform game practice desktop_start GTest::gtest GTest::gtest_main)
target_precompile_headers(fuzz REUSE_FROM game_tests)
