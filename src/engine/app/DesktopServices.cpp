#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include <ranges>

#include "core/text/Ascii.h"
#include "core/text/StringUtils.h"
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

// As for other programs, LANGUAGE can list several languages, and comes before the locale.
std::vector<std::string> PreferredLanguages() {
  const auto valueOf = [](const char* name) {
    const char* value = std::getenv(name);
    return std::string(value ? value : "");
  };
  std::string locale;
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (locale.empty()) locale = valueOf(name);
  std::vector<std::string> languages;
  for (std::string& each : SplitBy(':', Concat(valueOf("LANGUAGE"), ":", locale))) {
    each.resize(std::min(each.find_first_of(".@"), each.size()));  // "de_DE.UTF-8@euro"
    std::ranges::replace(each, '_', '-');
    if (!each.empty() && each != "C" && each != "POSIX") languages.push_back(std::move(each));
  }
  if (languages.empty()) languages.push_back("en-GB");
  return languages;
}

struct DesktopLocale final : Locale {
  const std::vector<std::string> preferred = PreferredLanguages();
  std::string Language() override { return preferred[0].substr(0, preferred[0].find('-')); }
  std::string LanguageId() override { return {}; }  // a desktop has none, so the game derives it
  // With "LANGUAGE=en LANG=en_US.UTF-8", only the second entry has a region.
  std::string Region() override {
    const std::string start = Language() + "-";
    const auto found =
        std::ranges::find_if(preferred, [&](const std::string& each) { return each.starts_with(start); });
    return found == preferred.end() ? "" : found->substr(start.size());
  }
  std::vector<std::string> Preferred() override { return preferred; }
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
