# The program `pack` creates the game's databases from content/.
set(pack_sources tools/pack/Charts.cpp tools/pack/ContentSources.cpp tools/pack/LooseFiles.cpp tools/pack/NextWeek.cpp
  tools/pack/Songs.cpp tools/pack/Texts.cpp tools/pack/Bundles.cpp tools/bundle/BundleFile.cpp)
add_library(content_sources STATIC ${pack_sources})
target_link_libraries(content_sources PUBLIC schema data art)
# One file of the rules, which uses only records. With all rules, each change of a rule would pack the content again.
set(gift_faults src/logic/promos/deeplinks/GiftFaults.cpp)
add_executable(pack tools/pack/main.cpp ${gift_faults})
target_link_libraries(pack content_sources)
set(pack_tests tools/pack/ChartsTest.cpp tools/pack/ContentSourcesTest.cpp tools/pack/LooseFilesTest.cpp
  tools/pack/TextsTest.cpp)
add_executable(tools.pack.tests EXCLUDE_FROM_ALL ${pack_tests})
target_link_libraries(tools.pack.tests content_sources test_main)
needs_speed(${pack_sources} ${gift_faults} tools/pack/main.cpp)
needs_precompiled(core.tests ${pack_tests})

# The folder "content" of the build contains everything that ships beside the program. The folder "served" contains what
# only the local server has.
file(GLOB_RECURSE content_files CONFIGURE_DEPENDS content/*)
file(CONFIGURE OUTPUT generated/content_files CONTENT "${content_files}")  # changes when a file is removed
add_custom_command(OUTPUT content/packed
  DEPENDS ${content_files} ${CMAKE_BINARY_DIR}/generated/content_files ${schema_files} ${banks} sounds pack
  COMMAND pack ${CMAKE_SOURCE_DIR}/model ${CMAKE_SOURCE_DIR}/content sounds content served
  COMMAND ${CMAKE_COMMAND} -E copy_directory sounds/resources content/resources
  COMMAND ${CMAKE_COMMAND} -E touch content/packed VERBATIM COMMENT "Packing content/")
add_custom_target(content DEPENDS content/packed)

# The content as it could be next week, for the random players of the rules.
add_custom_command(OUTPUT next-content/packed DEPENDS content/packed
  COMMAND pack ${CMAKE_SOURCE_DIR}/model ${CMAKE_SOURCE_DIR}/content sounds content next-content 1
  COMMAND ${CMAKE_COMMAND} -E touch next-content/packed VERBATIM COMMENT "Packing next week's content")
add_custom_target(next_content DEPENDS next-content/packed)
