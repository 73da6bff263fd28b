# What never changes and is slow to read. No header of the game: the class lists name classes that they must not know.
set(slow_headers
    <boost/core/demangle.hpp> <boost/describe.hpp> <boost/json.hpp> <boost/uuid/uuid_hash.hpp>
    <algorithm> <coroutine> <functional> <map> <memory> <optional> <ranges> <set> <string> <unordered_map> <vector>)

# add_joined_sources(TARGET FILE...): most of a source file's time goes into the headers of the rules, so the files
# of a folder are compiled as one. A folder that has grown slow to rebuild gets subfolders. Class lists stay apart.
# The joined files name no place on the disk, so that all checkouts share one compiler cache.
function(add_joined_sources target)
    set(groups "")
    foreach(source ${ARGN})
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE name)
        cmake_path(GET name FILENAME file)
        cmake_path(GET name PARENT_PATH folder)
        if(file STREQUAL "classes.cpp")
            set(folder class_lists)
        endif()
        string(MAKE_C_IDENTIFIER ${folder} group)
        list(APPEND groups ${group})
        string(APPEND text_of_${group} "#include \"${name}\"\n")
    endforeach()
    list(REMOVE_DUPLICATES groups)
    foreach(group ${groups})
        set(joined ${CMAKE_BINARY_DIR}/joined/${target}/${group}.cpp)
        file(CONFIGURE OUTPUT ${joined} CONTENT "${text_of_${group}}")
        set_source_files_properties(${joined} PROPERTIES SKIP_AUTOMOC ON)
        target_sources(${target} PRIVATE ${joined})
    endforeach()
    # GCC takes joined sources for headers, and warns of their routines that keep a lambda.
    target_compile_options(${target} PRIVATE -iquote${CMAKE_SOURCE_DIR}
        $<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage>)
endfunction()
