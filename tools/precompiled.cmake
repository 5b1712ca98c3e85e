# Compiles the headers that most files of a layer include. A precompiled header depends on the path of its folder, so
# each clone creates its own. The checksum of its text lets all clones share the compiler cache.
function(add_precompiled name layer)
  cmake_parse_arguments(PARSE_ARGV 2 with "" "" "OPTIONS;DEPENDS")
  set(header ${CMAKE_CXX_COMPILER} ${flags} ${with_OPTIONS} -x c++-header ${here}/src/${layer}/Precompiled.h)
  add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum DEPFILE ${name}.pch.d DEPENDS ${with_DEPENDS}
    COMMAND ${header} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -MD -MF ${name}.pch.d -o ${name}.pch
    COMMAND ${header} -E | sha256sum > ${name}.pch.sum COMMENT "Precompiling the headers of ${name}")
  # Without this target, files would wait for the layers that are linked below.
  add_custom_target(${name}.headers DEPENDS ${name}.pch)
endfunction()

set(gtest -DGTEST_HAS_PTHREAD=1 -include gtest/gtest.h)  # the options that GTest::gtest requires
add_precompiled(core core)
add_precompiled(core.optimised core OPTIONS -O1)
add_precompiled(core.tests core OPTIONS ${gtest})
foreach(layer logic game)
  add_precompiled(${layer} ${layer} DEPENDS generated/model/all.h)
  add_precompiled(${layer}.tests ${layer} OPTIONS ${gtest} DEPENDS generated/model/all.h)
endforeach()

# Chooses the precompiled headers of files. Every compiled file needs this:   needs_precompiled(logic server/main.cpp)
function(needs_precompiled name)
  set_property(SOURCE ${ARGN} PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${name}.pch)
  set_property(SOURCE ${ARGN} PROPERTY COMPILE_FLAGS "-include-pch ${name}.pch")
endfunction()

# For tests, stages and benchmarks: uses the precompiled headers of the folder's own layer.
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

# Compiles the lowest layers with optimisation, even in test builds, because tests of the whole game spend much time
# there.
function(needs_speed)
  if(CMAKE_BUILD_TYPE STREQUAL Test)
    needs_precompiled(core.optimised ${ARGN})
    set_property(SOURCE ${ARGN} PROPERTY COMPILE_OPTIONS -O1)
  else()
    needs_precompiled(core ${ARGN})
  endif()
endfunction()
