# The sets of cmake/headers are compiled once, with their templates, for all sources that use them.
function(add_headers set)
  add_library(${set}_headers OBJECT EXCLUDE_FROM_ALL cmake/headers/carrier.cpp)
  target_include_directories(${set}_headers PRIVATE src cmake/headers)
  target_precompile_headers(${set}_headers PRIVATE <${set}.h>)
  target_compile_options(${set}_headers PRIVATE ${${set}_options})
endfunction()

function(use_headers target set)
  if(NOT TARGET ${set}_headers)
    add_headers(${set})
  endif()
  target_precompile_headers(${target} REUSE_FROM ${set}_headers)
  target_include_directories(${target} PRIVATE cmake/headers)
  target_compile_options(${target} PRIVATE ${${set}_options})
endfunction()

# The lowest layers change seldom and do most of the work, so they are optimised in every build.
if(CMAKE_CXX_FLAGS_RELEASE MATCHES "-O0")
  set(standard_options -O1)
endif()
foreach(set tests battle_tests game_tests server_tests testbed_tests)
  set(${set}_options -DGTEST_HAS_PTHREAD=1)
endforeach()
# All above the lowest layers runs on one thread, and comes out of the cache as built without.
if(SANITIZE_THREADS)
  list(APPEND standard_options -fsanitize=thread)
  list(APPEND tests_options -fsanitize=thread)
endif()
