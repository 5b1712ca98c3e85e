# Compiles the headers that most files of a layer include. Their inline functions and the templates that they use are
# compiled only once, as a source file of the layer. A precompiled header depends on the path of its folder, so each clone
# creates its own. The checksum of its text lets all clones share the compiler cache.
function(add_precompiled name file)
  cmake_parse_arguments(PARSE_ARGV 2 with "TEMPLATES_ONLY" "" "OPTIONS;DEPENDS")
  set(header ${CMAKE_CXX_COMPILER} ${flags} ${with_OPTIONS} -x c++-header ${here}/src/${file})
  list(JOIN header " " preprocess)
  set(once -fpch-instantiate-templates)
  if(NOT with_TEMPLATES_ONLY)
    list(APPEND once -fpch-codegen)
  endif()
  add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum DEPFILE ${name}.pch.d DEPENDS ${with_DEPENDS}
    COMMAND ${header} ${once} -Xclang -fno-pch-timestamp -MD -MF ${name}.pch.d -o ${name}.pch
    COMMAND sh -c "${preprocess} -E | sha256sum > ${name}.pch.sum" VERBATIM COMMENT "Precompiling the headers of ${name}")
  # Without this target, files would wait for the layers that are linked below.
  add_custom_target(${name}.headers DEPENDS ${name}.pch)
endfunction()

set(gtest -DGTEST_HAS_PTHREAD=1 -include gtest/gtest.h)  # the options that GTest::gtest requires
add_precompiled(core core/Precompiled.h)
add_precompiled(core.optimised core/Precompiled.h OPTIONS -O1)
add_precompiled(core.tests core/Precompiled.h OPTIONS ${gtest})
foreach(layer logic game)
  add_precompiled(${layer} ${layer}/Precompiled.h DEPENDS generated/model/all.h)
  add_precompiled(${layer}.tests ${layer}/Precompiled.h OPTIONS ${gtest} DEPENDS generated/model/all.h)
endforeach()
# For the many tests that start the whole game. Their functions stay in each test, because some of <filesystem> cannot be
# compiled separately.
add_precompiled(game.started.tests game/robot/GameForTests.h TEMPLATES_ONLY OPTIONS ${gtest} -include game/Precompiled.h DEPENDS generated/model/all.h)

# Compiles the functions of precompiled headers into a target. They are optimised also in test builds, because tests spend
# much time in them.
function(compile_functions_of name target)
  target_sources(${target} PRIVATE ${CMAKE_BINARY_DIR}/${name}.pch)
  set_source_files_properties(${CMAKE_BINARY_DIR}/${name}.pch PROPERTIES
    LANGUAGE CXX COMPILE_OPTIONS "$<$<CONFIG:Test>:-O1>;-xast;-Wno-unused-command-line-argument")
endfunction()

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
