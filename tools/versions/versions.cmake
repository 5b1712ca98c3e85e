# Builds the random players of tools/play-versions.
add_executable(versions EXCLUDE_FROM_ALL tools/versions/main.cpp)
target_link_libraries(versions logic)
needs_precompiled(logic tools/versions/main.cpp)
