# Reads the templates of all screens. A change of a component can make them wrong, too, so this needs the whole game.
add_executable(read_templates EXCLUDE_FROM_ALL tools/templates/main.cpp)
target_link_libraries(read_templates game)
needs_precompiled(game tools/templates/main.cpp)
add_custom_command(OUTPUT content/read DEPENDS content/packed read_templates WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  COMMAND read_templates content/resources ${CMAKE_BINARY_DIR}/content/resources
  COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/content/read VERBATIM COMMENT "Reading templates")
add_custom_target(templates DEPENDS content/read)
