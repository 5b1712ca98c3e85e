# The pictures and meshes of the content, which are created by code. To use them: #include "art/LightBox.h"
file(GLOB art CONFIGURE_DEPENDS content/art/*.cpp)
add_library(art ${art})
target_link_libraries(art PUBLIC engine)
target_include_directories(art PUBLIC content)
needs_speed(${art})
