# The program `sound` renders the songs and sounds of content/.
add_subdirectory(tools/sound)
set(sound_sources tools/sound/Banks.cpp tools/sound/Chart.cpp tools/sound/Harmony.cpp tools/sound/Performance.cpp tools/sound/Score.cpp tools/sound/ScoreTest.cpp)
add_executable(tools.sound.tests EXCLUDE_FROM_ALL ${sound_sources})
target_link_libraries(tools.sound.tests engine test_main)
needs_precompiled(core ${sound_sources})

# Measures the built songs.
set(measure_sources tools/sound/measure/main.cpp tools/sound/Banks.cpp tools/sound/Chart.cpp tools/sound/Harmony.cpp tools/sound/Loudness.cpp tools/sound/Score.cpp)
add_executable(measure_songs EXCLUDE_FROM_ALL ${measure_sources})
target_link_libraries(measure_songs engine)
needs_precompiled(core ${measure_sources})
