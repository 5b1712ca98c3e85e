# Builds the tool that creates asset bundles: tools/build Release bundle
add_executable(bundle EXCLUDE_FROM_ALL tools/bundle/main.cpp tools/bundle/BundleFile.cpp src/engine/assets/PackWriter.cpp)
target_link_libraries(bundle data z)
needs_precompiled(core tools/bundle/main.cpp)  # also for BundleFile.cpp, which the pack builder uses too
