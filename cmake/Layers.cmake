# add_layer(NAME HEADERS set LINKS target... [WHOLE])
# A library of every source below src/NAME. WHOLE links all of it, also what nobody calls: sources that only
# register something.
function(add_layer name)
  cmake_parse_arguments(LAYER "WHOLE" "HEADERS" "LINKS" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/${name}/*.cpp)
  if(LAYER_WHOLE)
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE $<LINK_LIBRARY:WHOLE_ARCHIVE,${name}_sources>)
    set(name ${name}_sources)
  endif()
  add_library(${name} STATIC ${sources})
  use_headers(${name} ${LAYER_HEADERS})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
  target_link_libraries(${name} PUBLIC ${LAYER_LINKS})
endfunction()

# Programs and tests stand side by side.
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

function(add_binary name headers sources)
  add_executable(${name} ${sources})
  use_headers(${name} ${headers})
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PRIVATE ${ARGN})
endfunction()

# add_program(NAME HEADERS set LINKS layer...)
# programs/NAME/*.cpp becomes build/<preset>/bin/NAME, which `./run NAME` starts.
function(add_program name)
  cmake_parse_arguments(PROGRAM "" "HEADERS" "LINKS" ${ARGN})
  file(GLOB sources CONFIGURE_DEPENDS programs/${name}/*.cpp)
  add_binary(program_${name} ${PROGRAM_HEADERS} "${sources}" ${PROGRAM_LINKS})
  set_target_properties(program_${name} PROPERTIES OUTPUT_NAME ${name})
endfunction()

# The main function of all tests, by which warnings fail them.
function(add_test_main)
  add_library(test_main OBJECT tests/main.cpp)
  use_headers(test_main tests)
  target_include_directories(test_main PRIVATE ${CMAKE_SOURCE_DIR})
  target_link_libraries(test_main PUBLIC platform GTest::gmock)
endfunction()

# add_layer_tests(LAYER HEADERS set [LINKS target...] [SHARDS count])
# The sources below tests/LAYER become LAYER_tests, those named *Bench.cpp LAYER_bench. The tests are dealt out
# to SHARDS processes, which run side by side.
function(add_layer_tests layer)
  cmake_parse_arguments(TESTS "" "HEADERS;SHARDS" "LINKS" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${layer}/*.cpp)
  set(benches ${sources})
  list(FILTER sources EXCLUDE REGEX "Bench.cpp$")
  list(FILTER benches INCLUDE REGEX "Bench.cpp$")
  if(NOT layer MATCHES "platform|engine")
    list(APPEND sources tests/ShippedSettings.cpp)
  endif()
  add_binary(${layer}_tests ${TESTS_HEADERS} "${sources}" ${layer} ${TESTS_LINKS} test_main)
  if(benches)
    add_binary(${layer}_bench ${TESTS_HEADERS} "${benches}" ${layer} ${TESTS_LINKS} GTest::gmock
               benchmark::benchmark_main)
  endif()

  if(NOT TESTS_SHARDS)
    set(TESTS_SHARDS 1)
  endif()
  math(EXPR last "${TESTS_SHARDS} - 1")
  foreach(shard RANGE ${last})
    # Tests that run at the same time mustn't share their files.
    set(files ${CMAKE_BINARY_DIR}/Testing/${layer}.${shard}/)
    file(MAKE_DIRECTORY ${files})
    add_test(NAME ${layer}.${shard} COMMAND ${layer}_tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    # Those with most to do begin first, so that none is left alone at the end.
    set_tests_properties(${layer}.${shard} PROPERTIES COST ${TESTS_SHARDS} ENVIRONMENT
                         "TEST_TMPDIR=${files};GTEST_TOTAL_SHARDS=${TESTS_SHARDS};GTEST_SHARD_INDEX=${shard}")
  endforeach()
endfunction()
