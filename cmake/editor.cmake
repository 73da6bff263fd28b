# The map editor (docs/workshop.md). Only ./check installs its tessellator: the game is built without.
find_library(GLU GLU)
if(NOT GLU)
    return()
endif()

file(GLOB editor_sources CONFIGURE_DEPENDS editor/*.cpp)
add_library(editor STATIC)
add_joined_sources(editor ${editor_sources})
target_include_directories(editor PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(editor PUBLIC rules terrain PRIVATE ${GLU})

file(GLOB editor_window_sources CONFIGURE_DEPENDS editor/window/*.cpp)
add_executable(map_editor)
add_joined_sources(map_editor ${editor_window_sources})
target_link_libraries(map_editor PRIVATE editor ui platform)

file(GLOB editor_test_sources CONFIGURE_DEPENDS tests/editor/*.cpp)
add_executable(editor_tests)
add_joined_sources(editor_tests ${editor_test_sources})
target_link_libraries(editor_tests PRIVATE editor driver GTest::gtest_main)
set_target_properties(editor map_editor editor_tests PROPERTIES AUTOMOC OFF)

add_test(NAME editor COMMAND editor_tests)
add_test(NAME map_picture COMMAND xvfb-run -a $<TARGET_FILE:map_editor> city --export ${CMAKE_BINARY_DIR})
set_tests_properties(map_picture PROPERTIES ENVIRONMENT "LIBGL_ALWAYS_SOFTWARE=1")
