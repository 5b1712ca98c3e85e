#pragma once

namespace engine {

// Returns how much larger the user wants everything on an X11 desktop: 2 on a screen that is scaled to 200 %.
// X11 itself scales no windows. Wayland does.
double DesktopScale();

// Otherwise X11 ends the program with a cryptic message when its server refuses something, such as OpenGL.
void OutliveX11Errors();

// X11 ends the program when its server has ended, for example because the user has logged out. It calls this function
// first. Null: none.
void CallBeforeX11Ends(void (*function)());

}  // namespace engine
