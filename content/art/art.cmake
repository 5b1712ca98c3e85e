# The pictures and shapes of the content that ships with the game are made in code: #include "art/LightBox.h"
file(GLOB art CONFIGURE_DEPENDS content/art/*.cpp)
add_library(art ${art})
target_link_libraries(art PUBLIC engine)
target_include_directories(art PUBLIC content)
needs_speed(${art})
