# The headers that most files of a layer include are compiled once. A precompiled header knows its folder's name, so it
# is made afresh in each; the checksum of its text lets the compiler's cache serve all folders.
function(add_precompiled name layer)
  cmake_parse_arguments(PARSE_ARGV 2 with "" "" "OPTIONS;DEPENDS")
  set(header ${CMAKE_CXX_COMPILER} ${flags} ${with_OPTIONS} -x c++-header ${here}/src/${layer}/Precompiled.h)
  add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum DEPFILE ${name}.pch.d DEPENDS ${with_DEPENDS}
    COMMAND ${header} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -MD -MF ${name}.pch.d -o ${name}.pch
    COMMAND ${header} -E | sha256sum > ${name}.pch.sum COMMENT "Precompiling the headers of ${name}")
  add_custom_target(${name}.headers DEPENDS ${name}.pch)  # or it would wait until the layers below are linked
endfunction()

set(gtest -DGTEST_HAS_PTHREAD=1 -include gtest/gtest.h)  # as GTest::gtest asks for it
add_precompiled(core core)
add_precompiled(core.optimised core OPTIONS -O1)
add_precompiled(core.tests core OPTIONS ${gtest})
foreach(layer logic game)
  add_precompiled(${layer} ${layer} DEPENDS generated/model/all.h)
  add_precompiled(${layer}.tests ${layer} OPTIONS ${gtest} DEPENDS generated/model/all.h)
endforeach()

# Every file that is compiled names one of them:   needs_precompiled(logic server/main.cpp)
function(needs_precompiled name)
  set_property(SOURCE ${ARGN} PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${name}.pch)
  set_property(SOURCE ${ARGN} PROPERTY COMPILE_FLAGS "-include-pch ${name}.pch")
endfunction()

# For tests, stages and benches: the one that fits where they lie.
function(needs_its_precompiled)
  foreach(file ${ARGN})
    set(name core)
    if(file MATCHES "^src/(logic|game)/")
      set(name ${CMAKE_MATCH_1})
    endif()
    if(file MATCHES "Test\\.cpp$")
      string(APPEND name .tests)
    endif()
    needs_precompiled(${name} ${file})
  endforeach()
endfunction()

# For the lowest layers, in which tests of the whole game spend much of their time: optimised even with the checks on.
function(needs_speed)
  if(CMAKE_BUILD_TYPE STREQUAL Test)
    needs_precompiled(core.optimised ${ARGN})
    set_property(SOURCE ${ARGN} PROPERTY COMPILE_OPTIONS -O1)
  else()
    needs_precompiled(core ${ARGN})
  endif()
endfunction()
