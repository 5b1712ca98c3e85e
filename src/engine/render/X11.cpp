#include "engine/render/X11.h"

#include <X11/Xlib.h>  // not in the header, because its macros and its `Display` disturb other code

#include "core/text/ParseNumber.h"

namespace engine {

// Desktops write the scale as dots per inch into Xft.dpi, where 96 is 100 %. Without a desktop, it can be set for the X
// server. That value is not the resolution of the monitor.
double DesktopScale() {
  ::Display* server = XOpenDisplay(nullptr);
  if (!server) return 1;
  const char* text = XGetDefault(server, "Xft", "dpi");
  const std::optional<double> set = ParseNumber<double>(text ? text : "");
  const int screen = DefaultScreen(server);
  const double dpi = set ? *set : DisplayHeight(server, screen) * 25.4 / std::max(DisplayHeightMM(server, screen), 1);
  XCloseDisplay(server);
  return std::clamp(std::round(dpi / 96 * 4) / 4, 1.0, 4.0);  // some servers report 100 for 96
}

void OutliveX11Errors() {
  XSetErrorHandler([](::Display*, XErrorEvent* error) {
    Logger::WarnCh("Render", "X11 refuses request", int{error->request_code}, "with error", int{error->error_code});
    return 0;
  });
}

void CallBeforeX11Ends(void (*function)()) {
  static void (*last)();
  last = function;
  XSetIOErrorHandler([](::Display*) {
    if (auto* call = std::exchange(last, nullptr)) call();
    return 0;
  });
}

}  // namespace engine
