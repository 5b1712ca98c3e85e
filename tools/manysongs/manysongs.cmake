# Builds the tool that makes a content of thousands of songs (tools/many-songs).
add_executable(manysongs EXCLUDE_FROM_ALL tools/manysongs/main.cpp)
target_link_libraries(manysongs logic)
needs_precompiled(logic tools/manysongs/main.cpp)
