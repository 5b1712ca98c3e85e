// Uses its own D-Bus with a small service on it, never the user's bus.
#include "engine/app/DesktopNotifications.h"

#include <dbus/dbus.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/loop/FrameLoop.h"

namespace engine {

namespace {

constexpr const char* kName = "org.freedesktop.Notifications";

class DesktopNotificationsTest : public testing::Test {
 protected:
  void SetUp() override {
    const std::string settings = Application::PersistentDataPath() + "/bus.conf";
    WriteTextFile(settings, Concat("<busconfig><listen>", address, R"(</listen><policy context="default">
        <allow send_destination="*"/><allow receive_sender="*"/><allow own="*"/></policy></busconfig>)"));
    // The time limit ends the bus even if the test crashes.
    const char* words[] = {"timeout", "300", "dbus-daemon", "--nofork", "--config-file", settings.c_str(), nullptr};
    ASSERT_EQ(posix_spawnp(&daemon, words[0], nullptr, nullptr, const_cast<char**>(words), environ), 0);
    ASSERT_TRUE(Until([this] {
      service = dbus_connection_open_private(address.c_str(), nullptr);
      return service != nullptr;
    }));
    ASSERT_TRUE(dbus_bus_register(service, nullptr));
  }
  void TearDown() override {
    if (service) {
      dbus_connection_close(service);
      dbus_connection_unref(service);
    }
    StopDaemon();
    dbus_shutdown();
  }
  void StopDaemon() {
    if (daemon == 0) return;
    kill(daemon, SIGTERM);
    waitpid(std::exchange(daemon, 0), nullptr, 0);
  }

  void OfferService() { dbus_bus_request_name(service, kName, 0, nullptr); }

  // Records each call, and gives the notifications the ids 101, 102 and so on.
  void Serve() {
    if (!service || !answers) return;
    dbus_connection_read_write(service, 0);
    while (DBusMessage* call = dbus_connection_pop_message(service)) {
      if (dbus_message_get_type(call) == DBUS_MESSAGE_TYPE_METHOD_CALL) Answer(call);
      dbus_message_unref(call);
    }
  }
  void Answer(DBusMessage* call) {
    DBusMessage* reply = dbus_message_new_method_return(call);
    dbus_uint32_t id = 0;
    if (dbus_message_is_method_call(call, kName, "Notify")) {
      EXPECT_STREQ(dbus_message_get_signature(call), "susssasa{sv}i");
      const char *app = nullptr, *icon = nullptr, *title = nullptr, *body = nullptr;
      dbus_message_get_args(call, nullptr, DBUS_TYPE_STRING, &app, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &icon,
                            DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &body, DBUS_TYPE_INVALID);
      heard += Concat(title, ": ", body, "; ");
      ++lastId;
      dbus_message_append_args(reply, DBUS_TYPE_UINT32, &lastId, DBUS_TYPE_INVALID);
    } else if (dbus_message_is_method_call(call, kName, "CloseNotification")) {
      dbus_message_get_args(call, nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
      heard += Concat("close ", id, "; ");
    }
    dbus_connection_send(service, reply, nullptr);
    dbus_message_unref(reply);
  }
  void Click(dbus_uint32_t id) {
    const char* action = "default";
    DBusMessage* signal = dbus_message_new_signal("/org/freedesktop/Notifications", kName, "ActionInvoked");
    dbus_message_append_args(signal, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &action, DBUS_TYPE_INVALID);
    dbus_connection_send(service, signal, nullptr);
    dbus_message_unref(signal);
  }

  bool Until(const std::function<bool()>& holds) {
    for (int tries = 0; tries < 6'000; ++tries) {
      if (holds()) return true;
      Serve();
      FrameLoop::Tick(0.01f);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return false;
  }
  std::string NextHeard() {
    Until([this] { return !heard.empty(); });
    return std::exchange(heard, "");
  }
  bool IsGranted(DesktopNotifications& plugin) {
    static Static<bool> answered;
    *answered = false;
    plugin.RequestNotificationPermission([] { *answered = true; });
    EXPECT_TRUE(Until([] { return *answered; }));
    return plugin.AreNotificationsEnabled({});
  }
  static NotificationPlugin::Notification Due(int instanceId, std::int64_t delayMs, std::string body) {
    NotificationPlugin::Notification notification;
    notification.instanceId = instanceId;
    notification.delayMs = delayMs;
    notification.title = "Brag";
    notification.body = std::move(body);
    return notification;
  }

  const std::string address = "unix:path=" + Application::PersistentDataPath() + "/bus";
  pid_t daemon = 0;
  DBusConnection* service = nullptr;
  bool answers = true;
  dbus_uint32_t lastId = 100;
  std::string heard;
};

TEST_F(DesktopNotificationsTest, ANotificationComesWhenItIsDueAndATapIsHandedOutOnce) {
  OfferService();
  std::atomic<int> raised = 0;
  DesktopNotifications plugin(address, [&raised] { ++raised; });
  ASSERT_TRUE(Until([&] { return plugin.AreNotificationsEnabled({}); }));

  plugin.SetNotification(Due(1, /*delayMs=*/3'600'000, "in an hour"));
  plugin.SetNotification(Due(2, /*delayMs=*/300, "cancelled"));
  plugin.CancelPendingNotification("", 2);
  plugin.SetNotification(Due(3, /*delayMs=*/400, "<a href='x'>Tom & \xff</a>"));
  EXPECT_EQ(NextHeard(), "Brag: &lt;a href='x'&gt;Tom &amp; \uFFFD&lt;/a&gt;; ");
  plugin.SetNotification(Due(5, /*delayMs=*/-11 * 60'000, "due while the machine slept"));
  plugin.SetNotification(Due(4, /*delayMs=*/0, "now"));
  EXPECT_EQ(NextHeard(), "Brag: now; ");

  Click(77);  // belongs to another program
  Click(101);
  ASSERT_TRUE(Until([&] { return raised > 0; }));
  EXPECT_EQ(plugin.TakeLaunch().value().LaunchInstanceId, 3);
  EXPECT_FALSE(plugin.TakeLaunch());
  plugin.ClearShowingNotifications();
  EXPECT_EQ(NextHeard(), "close 102; ");
  EXPECT_EQ(raised, 1);
}

TEST_F(DesktopNotificationsTest, TheyAreEnabledOnlyWhileAServiceAnswers) {
  for (const char* noBus : {"", "unix:path=/nowhere/bus", "no address"}) {
    DesktopNotifications plugin(noBus, {});
    plugin.SetNotification(Due(1, /*delayMs=*/0, "lost"));
    EXPECT_FALSE(IsGranted(plugin)) << noBus;
  }
  DesktopNotifications plugin(address, {});
  EXPECT_FALSE(IsGranted(plugin)) << "no service";
  answers = false;
  OfferService();
  EXPECT_FALSE(IsGranted(plugin)) << "a service that hangs";
  answers = true;
  EXPECT_TRUE(Until([&] { return plugin.AreNotificationsEnabled({}); }));
  StopDaemon();
  EXPECT_TRUE(Until([&] { return !plugin.AreNotificationsEnabled({}); })) << "the bus has gone";
}

TEST(DesktopNotifications, TheTokenStaysTheSameOnADevice) {
  static Static<std::vector<std::string>> tokens;
  for (int start = 0; start < 2; ++start)
    DesktopNotifications("", {}).RequestDeviceToken([](std::string token) { tokens->push_back(token); });
  ASSERT_EQ(tokens->size(), 2u);
  EXPECT_NE(tokens->at(0), "");
  EXPECT_EQ(tokens->at(0), tokens->at(1));
}

}  // namespace

}  // namespace engine
