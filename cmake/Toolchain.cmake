# Compiler settings that all our own code shares.
option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)
option(SANITIZE_THREADS "Build the layers that know threads, and the lower tests, with the thread sanitizer" OFF)

# In a home that can't be written it would stop every build.
function(compiles_here result ccache)
  execute_process(COMMAND ${ccache} ${CMAKE_CXX_COMPILER} -c ${CMAKE_SOURCE_DIR}/cmake/headers/carrier.cpp -o /dev/null
                  RESULT_VARIABLE failure ERROR_QUIET)
  if(failure)
    set(${result} FALSE PARENT_SCOPE)
  endif()
endfunction()
find_program(CCACHE ccache VALIDATOR compiles_here)
if(CCACHE AND CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/compile ${CMAKE_SOURCE_DIR})
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()
# Paths are told from the root: all clones then share the cache, and debuggers started there find the sources.
add_compile_options(-ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_compile_options(-ffile-compilation-dir=.)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
# Thin archives name their objects in place of holding a copy.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

add_compile_options(-Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual -Werror)
# Rows of tables name only the members that differ from the usual.
add_compile_options(-Wno-missing-field-initializers)
# The standard library of GCC 12 calls what it has deprecated itself.
add_compile_options(-Wno-deprecated-declarations)
# Battles must end alike on every machine, so no operation may be fused or reordered.
add_compile_options(-ffp-contract=off)
# With this analysis GCC 12 drops the contents of a temporary that is passed by reference: gcc12_modref.cpp.
add_compile_options($<$<CXX_COMPILER_ID:GNU>:-fno-ipa-modref>)
if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()
if(SANITIZE_THREADS)
  add_link_options(-fsanitize=thread)
endif()
