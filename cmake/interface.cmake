# The window: what differs between systems, what the player sees, and the program itself.
find_package(Qt6 6.4 REQUIRED COMPONENTS Quick OpenGL Svg Network DBus Test)
find_package(SDL2 REQUIRED)
find_package(SDL2_mixer REQUIRED)
set(CMAKE_AUTOMOC ON)

file(GLOB_RECURSE platform_sources CONFIGURE_DEPENDS src/platform/*.cpp src/platform/*.h)
add_library(platform STATIC ${platform_sources})
set_source_files_properties(src/platform/data_folder.cpp PROPERTIES
    COMPILE_DEFINITIONS SOURCE_DATA_FOLDER="${CMAKE_SOURCE_DIR}/data")
target_link_libraries(platform PUBLIC rules Qt6::Gui Qt6::Network SDL2::SDL2 SDL2_mixer::SDL2_mixer)

# One static QML module holds the whole interface; the program and the tests link it.
file(GLOB_RECURSE interface_headers CONFIGURE_DEPENDS src/shell/*.h src/view/*.h)
file(GLOB_RECURSE interface_sources CONFIGURE_DEPENDS src/shell/*.cpp src/view/*.cpp)
list(REMOVE_ITEM interface_sources ${terrain_sources})
file(GLOB_RECURSE qml_files RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS qml/*.qml)
file(GLOB_RECURSE qml_pictures RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS qml/*.svg qml/*.png qml/*.webp)
# Must be said before the module is made, or there is silently no singleton.
set_source_files_properties(qml/Theme.qml PROPERTIES QT_QML_SINGLETON_TYPE TRUE)
qt_add_library(ui STATIC)
# A new class stays unknown to QML until the generator of its description runs again.
set(source_list ${CMAKE_BINARY_DIR}/interface_sources.txt)
file(CONFIGURE OUTPUT ${source_list}.new CONTENT "${interface_headers}")
execute_process(COMMAND ${CMAKE_COMMAND} -E compare_files ${source_list} ${source_list}.new
                RESULT_VARIABLE has_changed OUTPUT_QUIET ERROR_QUIET)
if(has_changed)
    file(REMOVE ${CMAKE_BINARY_DIR}/ui_autogen/timestamp)
    file(COPY_FILE ${source_list}.new ${source_list})
endif()
# Qt 6.4 compiles signal handlers to C++ that crashes: keep the byte code only.
set_target_properties(ui PROPERTIES QT_QMLCACHEGEN_ARGUMENTS "--only-bytecode")
qt_add_qml_module(ui
    URI Varnu VERSION 1.0 RESOURCE_PREFIX / OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/Varnu
    DEPENDENCIES QtQuick
    SOURCES ${interface_headers}
    QML_FILES ${qml_files}
    RESOURCES ${qml_pictures})
add_joined_sources(ui ${interface_sources})
# The byte code of the QML files is nothing but tables; one by one, their headers would cost a minute.
get_target_property(byte_code ui SOURCES)
list(FILTER byte_code INCLUDE REGEX "/qmlcache/.*_qml\\.cpp$")
set_source_files_properties(${byte_code} PROPERTIES UNITY_GROUP byte_code)
set_target_properties(ui PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
# The generated registration includes headers by their file name alone.
list(TRANSFORM interface_headers REPLACE "/[^/]*$" "" OUTPUT_VARIABLE interface_folders)
list(REMOVE_DUPLICATES interface_folders)
set_property(SOURCE ${CMAKE_BINARY_DIR}/ui_qmltyperegistrations.cpp APPEND PROPERTY INCLUDE_DIRECTORIES ${interface_folders})
target_precompile_headers(ui PRIVATE ${slow_headers} <QQuickItem> <QQmlEngine> <QAbstractListModel>)
target_link_libraries(ui PUBLIC rules terrain Qt6::Quick Qt6::OpenGL)

qt_add_executable(varnu src/app/main.cpp)
target_link_libraries(varnu PRIVATE ui uiplugin platform Qt6::DBus)

file(GLOB_RECURSE ui_test_sources CONFIGURE_DEPENDS tests/ui/*.cpp)
qt_add_executable(ui_tests)
add_joined_sources(ui_tests ${ui_test_sources})
target_link_libraries(ui_tests PRIVATE ui uiplugin platform driver Qt6::Test)
target_precompile_headers(ui_tests PRIVATE ${slow_headers} <gtest/gtest.h> <QQuickItem> <QQuickWindow> <QTest>)

file(GLOB_RECURSE shell_test_sources CONFIGURE_DEPENDS tests/shell/*.cpp tests/platform/*.cpp)
add_executable(shell_tests)
add_joined_sources(shell_tests ${shell_test_sources})
target_link_libraries(shell_tests PRIVATE ui platform driver)

add_test(NAME shell COMMAND shell_tests)
# In parts, so that no core waits for another. Those drawn without a graphics card take longest and begin first.
foreach(part 0 1 2 3)
    set(environment "GTEST_TOTAL_SHARDS=4;GTEST_SHARD_INDEX=${part}")
    add_test(NAME ui_${part} COMMAND ui_tests)
    set_tests_properties(ui_${part} PROPERTIES ENVIRONMENT "QT_QPA_PLATFORM=offscreen;${environment}")
    # Two that look for a free display at the same moment may take the same one.
    add_test(NAME ui_with_pictures_${part} COMMAND xvfb-run -a -n 1${part}0 -s "-screen 0 2560x1440x24" $<TARGET_FILE:ui_tests>)
    set_tests_properties(ui_with_pictures_${part} PROPERTIES COST 100 ENVIRONMENT "LIBGL_ALWAYS_SOFTWARE=1;${environment}")
endforeach()
# Every pictured screen once more in the languages with the longest words.
foreach(language de_de ru_ru)
    add_test(NAME ui_${language} COMMAND ui_tests --gtest_filter=*Pictures)
    set_tests_properties(ui_${language} PROPERTIES ENVIRONMENT "QT_QPA_PLATFORM=offscreen;VARNU_LANGUAGE=${language}")
endforeach()
# Without OpenGL the game says so, and is still waiting to be closed (124) when the time is up.
add_test(NAME no_graphics COMMAND sh -c "env -u DISPLAY timeout 3 $<TARGET_FILE:varnu>; echo ended with $?")
set_tests_properties(no_graphics PROPERTIES PASS_REGULAR_EXPRESSION "OpenGL.*ended with 124"
    ENVIRONMENT "QT_QPA_PLATFORM=offscreen;XDG_CONFIG_HOME=${CMAKE_BINARY_DIR}/no_graphics")
add_test(NAME qml COMMAND ${CMAKE_COMMAND} --build ${CMAKE_BINARY_DIR} --target ui_qmllint)
