#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include <ranges>

#include "core/text/Ascii.h"
#include "engine/app/DesktopWebView.h"
#include "engine/app/HangWatchdog.h"
#include "engine/app/PlatformServices.h"

namespace engine {

namespace {

struct DesktopClipboard final : Clipboard {
  void Set(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }
  std::string Get() override {
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
  }
};

struct DesktopHomeScreen final : HomeScreen {
  void Show() override {
    if (SDL_Window* window = SDL_GetKeyboardFocus()) SDL_MinimizeWindow(window);
  }
};

// The demo content's addresses are at example.com, which has no such pages.
bool IsPlaceholder(std::string_view url) {
  const std::string lower = ToLowerAscii(url);
  const std::size_t start = std::min(lower.find_first_not_of('/', lower.find(':') + 1), lower.size());
  const std::string host = lower.substr(start, lower.find_first_of("/?#:", start) - start);
  return host == "example.com" || host.ends_with(".example.com") || host.ends_with("@example.com");
}

bool IsInstalled(std::string_view program) {
  const char* path = std::getenv("PATH");
  for (const auto folder : std::views::split(std::string_view(path ? path : ""), ':'))
    if (access(Concat(std::string_view(folder.begin(), folder.end()), "/", program).c_str(), X_OK) == 0) return true;
  return false;
}

struct DesktopUrlOpener final : UrlOpener {
  bool Open(const std::string& url) override {
    // SDL starts xdg-open, but also reports success if that program is missing.
    return !IsPlaceholder(url) && IsInstalled("xdg-open") && SDL_OpenURL(url.c_str()) == 0;
  }
};

struct DesktopLocale final : Locale {
  std::string language = "en", region = "GB";
  DesktopLocale() {
    std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), &SDL_free);
    if (!preferred || !preferred->language) return;
    language = preferred->language;
    region = preferred->country ? preferred->country : "";
  }
  std::string Language() override { return language; }
  std::string LanguageId() override { return {}; }  // a desktop has none, so the game derives it
  std::string Region() override { return region; }
};

struct DesktopPower final : Power {
  float Level() override {
    int percent = -1;
    SDL_GetPowerInfo(nullptr, &percent);
    return percent < 0 ? -1 : static_cast<float>(percent) / 100;
  }
  bool Charging() override { return SDL_GetPowerInfo(nullptr, nullptr) == SDL_POWERSTATE_CHARGING; }
  void Sensors(float& percent, float& celsius) override {
    percent = std::max(Level() * 100, 0.0f);
    celsius = 0;
  }
};

// Any network suffices, because only a call shows whether the server can be reached.
struct DesktopConnectivity final : Connectivity {
  NetworkReachability Reachability() override {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return NetworkReachability::NotReachable;
    std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> all(first, &freeifaddrs);
    for (const ifaddrs* each = first; each; each = each->ifa_next)
      if (each->ifa_addr && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK))
        return NetworkReachability::ViaLocalNetwork;
    return NetworkReachability::NotReachable;
  }
};

}  // namespace

// All other services keep their defaults, which answer that the device lacks them.
PlatformServices PlatformServices::Desktop() {
  PlatformServices services = Scripted();
  services.clipboard = std::make_unique<DesktopClipboard>();
  services.homeScreen = std::make_unique<DesktopHomeScreen>();
  services.urlOpener = std::make_unique<DesktopUrlOpener>();
  services.locale = std::make_unique<DesktopLocale>();
  services.vitals = std::make_unique<HangWatchdog>();
  services.power = std::make_unique<DesktopPower>();
  services.connectivity = std::make_unique<DesktopConnectivity>();
  services.webView = std::make_unique<DesktopWebView>();
  services.device = DeviceKind::Desktop;
  return services;
}

}  // namespace engine
