# The content of the game is written in content/ and packed by a tool of our own.
add_library(content_sources STATIC tools/pack/ContentSources.cpp)
target_link_libraries(content_sources PUBLIC schema data)
needs_precompiled(tools/pack/ContentSources.cpp)
add_executable(pack tools/pack/main.cpp)
target_link_libraries(pack content_sources)
needs_precompiled(tools/pack/main.cpp)
add_executable(tools.pack.tests EXCLUDE_FROM_ALL tools/pack/ContentSourcesTest.cpp)
target_link_libraries(tools.pack.tests content_sources test_main)
needs_precompiled(tools/pack/ContentSourcesTest.cpp)

file(GLOB_RECURSE content_files CONFIGURE_DEPENDS content/*)
add_custom_command(OUTPUT content/packed DEPENDS ${content_files} ${schema_files} pack
  COMMAND pack ${CMAKE_SOURCE_DIR}/model ${CMAKE_SOURCE_DIR}/content content
  COMMAND ${CMAKE_COMMAND} -E touch content/packed COMMENT "Packing content/")
add_custom_target(content DEPENDS content/packed)
