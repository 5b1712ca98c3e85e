# Builds the tool that removes the songs and texts of other editions from the shipped databases.
# To build it: tools/build Release strip
add_executable(strip EXCLUDE_FROM_ALL tools/strip/main.cpp)
target_link_libraries(strip logic)
needs_precompiled(logic tools/strip/main.cpp)
