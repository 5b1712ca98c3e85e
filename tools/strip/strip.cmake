# Takes songs and texts of other editions out of the databases that ship: tools/build Release strip
add_executable(strip EXCLUDE_FROM_ALL tools/strip/main.cpp)
target_link_libraries(strip logic)
needs_precompiled(logic tools/strip/main.cpp)
