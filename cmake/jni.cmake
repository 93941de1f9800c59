# The library that a phone's Java layer loads: the objects that the window runs too, with JNI behind the door in place
# of the desktop's stand-in, and without the practice server.
file(GLOB jni_sources CONFIGURE_DEPENDS platform/jni/*.cpp)
add_library(vesk SHARED ${jni_sources} start/Phone.cpp $<TARGET_OBJECTS:engine> $<TARGET_OBJECTS:game>
                        $<FILTER:$<TARGET_OBJECTS:platform>,EXCLUDE,platform/desktop/>)
target_link_libraries(vesk PUBLIC common JNI::JNI PRIVATE OpenSSL::Crypto)
target_link_options(vesk PRIVATE -Wl,-z,max-page-size=16384) # newer phones load nothing else, and not every linker does it
if(NOT CMAKE_BUILD_TYPE STREQUAL "debug") # the tests look inside; Java needs its own names only
    file(CONFIGURE OUTPUT exports.map CONTENT "{ global: JNI_OnLoad; Java_*; local: *; };\n")
    target_link_options(vesk PRIVATE -Wl,--version-script=${CMAKE_BINARY_DIR}/exports.map)
    return()
endif()

# Its test starts a Java machine with small classes of ours under the app's names. Java reads the letters of a path by
# the locale, which isn't set everywhere.
file(GLOB java_sources CONFIGURE_DEPENDS tests/jni/*.java)
set(classes ${CMAKE_BINARY_DIR}/java)
add_custom_command(OUTPUT ${classes}/kr/co/tolvane/Vesk.class
    COMMAND env LC_ALL=C.UTF-8 ${Java_JAVAC_EXECUTABLE} --release 17 -encoding UTF-8 -d ${classes} ${java_sources}
    DEPENDS ${java_sources} COMMENT "Compiling the tests' Java layer" VERBATIM)
add_executable(jni_tests tests/jni/LibraryTest.cpp tests/main.cpp ${classes}/kr/co/tolvane/Vesk.class)
target_link_libraries(jni_tests PRIVATE vesk JNI::JVM GTest::gtest)
target_compile_definitions(jni_tests PRIVATE JAVA_CLASSES="${classes}" GAME_LIBRARY="$<TARGET_FILE:vesk>")
gtest_discover_tests(jni_tests ${DISCOVERY} PROPERTIES ENVIRONMENT LC_ALL=C.UTF-8)
