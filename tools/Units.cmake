# What keeps building quick: a folder is compiled as one unit, after a precompiled header.

option(ONE_BY_ONE "Compile each source by itself: for editors, and to find missing includes" OFF)

# Precompiles tools/precompiled/NAME.h. The header's bytes differ from tree to tree, so ccache is given a digest of
# its text to go by (see tools/build).
function(precompile name)
  set(header "${CMAKE_SOURCE_DIR}/tools/precompiled/${name}.h")
  # Ninja 1.11 misreads "Tom's games" in what the compiler says of includes, and would build all anew each time. So
  # that names the header from here, and CMake leaves it as it is.
  file(RELATIVE_PATH from_here "${CMAKE_BINARY_DIR}" "${header}")
  cmake_policy(SET CMP0116 OLD)
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS}")
  get_directory_property(options COMPILE_OPTIONS)
  get_directory_property(definitions COMPILE_DEFINITIONS)
  list(TRANSFORM definitions PREPEND -D)
  set(compile ${CMAKE_CXX_COMPILER} -std=c++20 ${flags} ${ARGN} ${options} ${definitions} -pthread -x c++-header "${from_here}")
  add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum DEPENDS "${header}" DEPFILE ${name}.d
    COMMAND ${compile} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -MD -MF ${name}.d -o ${name}.pch
    COMMAND ${compile} -E -P -dD | sha256sum > ${name}.pch.sum VERBATIM)
  add_custom_target(precompiled_${name} DEPENDS ${name}.pch)
endfunction()

# An object library of the sources, with one unit for each of their folders. Names that are local to a file must
# therefore differ within a folder; only `registered` is kept apart here.
function(add_units target precompiled)
  if(ONE_BY_ONE)
    add_library(${target} OBJECT ${ARGN})
    add_dependencies(${target} generated)
    return()
  endif()

  set(units)
  foreach(source ${ARGN})
    file(RELATIVE_PATH source "${CMAKE_SOURCE_DIR}" "${source}")
    cmake_path(GET source PARENT_PATH folder)
    cmake_path(GET source STEM stem)
    string(REPLACE "/" "-" unit "${folder}")
    list(APPEND units ${unit})
    string(APPEND text_${unit} "#define registered registered_${stem}\n#include \"${source}\"\n#undef registered\n")
  endforeach()
  list(REMOVE_DUPLICATES units)

  add_library(${target} OBJECT)
  foreach(unit ${units})
    set(file "${CMAKE_BINARY_DIR}/units/${target}/${unit}.cpp")
    file(CONFIGURE OUTPUT "${file}" CONTENT "${text_${unit}}" @ONLY)
    target_sources(${target} PRIVATE "${file}")
    set_source_files_properties("${file}" PROPERTIES OBJECT_DEPENDS "${CMAKE_BINARY_DIR}/${precompiled}.pch")
  endforeach()
  target_compile_options(${target} PRIVATE "SHELL:-Xclang -include-pch -Xclang ${precompiled}.pch")
  add_dependencies(${target} generated precompiled_${precompiled})
endfunction()
