# The local game server. It uses the game's rules and network layer, but not the engine.
file(GLOB server_sources CONFIGURE_DEPENDS server/*.cpp)
file(GLOB server_tests CONFIGURE_DEPENDS server/*Test.cpp)
list(FILTER server_sources EXCLUDE REGEX "(Test|Fuzz|/main)\\.cpp$")
add_library(server STATIC ${server_sources})
target_link_libraries(server PUBLIC logic net cpp-httplib curl)
# With the options of the Debian package.
target_compile_definitions(server PUBLIC CPPHTTPLIB_OPENSSL_SUPPORT CPPHTTPLIB_ZLIB_SUPPORT CPPHTTPLIB_BROTLI_SUPPORT)
add_executable(localserver server/main.cpp)
target_link_libraries(localserver server)
add_executable(server.tests EXCLUDE_FROM_ALL ${server_tests})
target_link_libraries(server.tests server test_main)
needs_to_run(server.tests localserver play)  # they start the whole game and connect it to the server
needs_precompiled(logic ${server_sources} server/main.cpp)
needs_precompiled(logic.tests ${server_tests})
