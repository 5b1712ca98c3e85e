#pragma once

namespace engine {

// Returns how much larger the user wants everything on an X11 desktop: 2 on a screen that is scaled to 200 %.
// X11 itself scales no windows. Wayland does.
double DesktopScale();

}  // namespace engine
