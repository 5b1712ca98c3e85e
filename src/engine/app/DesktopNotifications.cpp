#include "engine/app/DesktopNotifications.h"

#include <dbus/dbus.h>

#include <filesystem>

#include "core/storage/Files.h"
#include "core/text/Utf16.h"
#include "data/DrovikGuid.h"
#include "engine/app/Application.h"

namespace engine {

namespace {

constexpr auto kChannel = "notifications";
constexpr std::size_t kTokenLength = 32;  // hexadecimal digits
// A longer delay would overflow the clock's counter.
constexpr std::int64_t kLongestDelayMs = 10LL * 365 * 24 * 60 * 60 * 1000;

// The notification service reads the text as markup, and the text may contain players' names.
std::string EscapeMarkup(std::string_view text) {
  std::string escaped;
  for (char c : text) {
    if (c == '&') escaped += "&amp;";
    else if (c == '<') escaped += "&lt;";
    else if (c == '>') escaped += "&gt;";
    else escaped += c;
  }
  return escaped;
}

std::string ValidText(std::string_view bytes) {
  std::string text;
  AssignUtf8(text, bytes);
  return text;
}

Task<> AnswerAfterProbe(std::shared_ptr<NotificationBus> bus, Callback<> answered) {
  bus->Probe();
  while (bus->IsProbing()) co_await NextFrame();
  answered();
}

std::string ReadOrCreateToken() {
  const std::string path = Application::PersistentDataPath() + "/push-token";
  if (const std::optional<Bytes> stored = ReadFile(path); stored && stored->size() == kTokenLength)
    return ValidText(std::string(stored->begin(), stored->end()));
  const std::string token = kestrun::DrovikGuid::NewGuid().ToString();
  WriteTextFile(path, token);
  return token;
}

}  // namespace

// The address is read from the environment. The library's own search would start a new bus if there is none.
std::string DesktopNotifications::UsersBusAddress() {
  if (const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS")) return address;
  const char* runtimeFolder = std::getenv("XDG_RUNTIME_DIR");
  if (!runtimeFolder) return {};
  const std::unique_ptr<char, void (*)(void*)> path(
      dbus_address_escape_value(Concat(runtimeFolder, "/bus").c_str()), &dbus_free);
  return std::string("unix:path=") + path.get();
}

DesktopNotifications::DesktopNotifications(std::string busAddress, std::function<void()> whenTapped)
    : bus(std::make_shared<NotificationBus>(std::move(busAddress), Application::ProductName(), std::move(whenTapped))) {
}

// Also starts the next question to the service, so that a service that starts later is noticed.
bool DesktopNotifications::AreNotificationsEnabled(const Channel&) {
  bus->Probe();
  return bus->ServiceAnswers();
}

void DesktopNotifications::RequestNotificationPermission(Callback<> answered) {
  StartAsync(AnswerAfterProbe(bus, std::move(answered)));
}

void DesktopNotifications::ShowSystemSettings(const std::string&, const SettingsPrompt&) {
  Logger::InfoCh(kChannel, "This desktop has no notification service that answers, so it shows no notifications.");
}

void DesktopNotifications::SetNotification(const Notification& notification) {
  const std::chrono::milliseconds delay(std::min(notification.delayMs, kLongestDelayMs));
  bus->ShowWhenDue(
      {.instanceId = notification.instanceId,
       .due = std::chrono::system_clock::now() + delay,
       .icon = ValidText(notification.icon),
       .title = ValidText(notification.title),
       .body = EscapeMarkup(ValidText(notification.body))});
}

std::optional<NotificationPlugin::Launch> DesktopNotifications::TakeLaunch() {
  const std::optional<int> instanceId = bus->TakeTapped();
  if (!instanceId) return {};
  return Launch{.LaunchInstanceId = *instanceId, .LaunchNotifId = "", .LaunchActionId = "default"};
}

void DesktopNotifications::RequestDeviceToken(Callback<std::string> received) {
  std::string token;
  try {
    token = ReadOrCreateToken();
  } catch (const Error& failure) {
    Logger::WarnCh(kChannel, "This desktop gets no push token:", failure.what());
    return;
  }
  received(token);
}

}  // namespace engine
