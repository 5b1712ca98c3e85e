# Each fuzz target is a program: src/net/patches/PatchesFuzz.cpp -> PatchesFuzz
# The option -fsanitize=fuzzer would link the fuzzer too, but it puts a library before that of the address checker.
execute_process(COMMAND ${CMAKE_CXX_COMPILER} -print-file-name=libclang_rt.fuzzer-${CMAKE_SYSTEM_PROCESSOR}.a
  OUTPUT_VARIABLE fuzzer OUTPUT_STRIP_TRAILING_WHITESPACE)
file(GLOB_RECURSE fuzz_targets CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} src/*Fuzz.cpp server/*Fuzz.cpp)
foreach(file ${fuzz_targets})
  cmake_path(GET file STEM program)
  string(REGEX REPLACE "^(src/)?([^/]+)/.*" "\\2" layer ${file})
  add_executable(${program} EXCLUDE_FROM_ALL ${file})
  target_compile_options(${program} PRIVATE ${coverage})
  target_link_libraries(${program} ${layer} ${fuzzer})
  if(layer STREQUAL server)
    needs_precompiled(logic ${file})
  else()
    needs_its_precompiled(${file})
  endif()
endforeach()
