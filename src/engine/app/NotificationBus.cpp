#include "engine/app/NotificationBus.h"

#include <dbus/dbus.h>

#include <map>
#include <memory>
#include <set>

namespace engine {

namespace {

constexpr const char* kService = "org.freedesktop.Notifications";  // also the name of its interface
constexpr const char* kServicePath = "/org/freedesktop/Notifications";
constexpr const char* kTapAction = "default";  // the service's name for a click on the notification itself
constexpr auto kStep = std::chrono::milliseconds(100);
constexpr auto kProbePatience = std::chrono::seconds(2);

using BusMessage = std::unique_ptr<DBusMessage, decltype([](DBusMessage* message) { dbus_message_unref(message); })>;

BusMessage CallOfBus(const char* method) {
  return BusMessage(dbus_message_new_method_call(DBUS_SERVICE_DBUS, DBUS_PATH_DBUS, DBUS_INTERFACE_DBUS, method));
}

BusMessage CallOfService(const char* method) {
  return BusMessage(dbus_message_new_method_call(kService, kServicePath, kService, method));
}

// The library ends the program if a text is not valid UTF-8.
void AppendText(DBusMessageIter& arguments, const std::string& text) {
  const char* value = dbus_validate_utf8(text.c_str(), nullptr) ? text.c_str() : "";
  dbus_message_iter_append_basic(&arguments, DBUS_TYPE_STRING, &value);
}

BusMessage NotifyCall(const std::string& appName, const NotificationBus::Message& message) {
  constexpr dbus_uint32_t kReplacesNone = 0;
  constexpr dbus_int32_t kDefaultTimeout = -1;
  BusMessage call = CallOfService("Notify");
  DBusMessageIter arguments, actions, hints;
  dbus_message_iter_init_append(call.get(), &arguments);
  AppendText(arguments, appName);
  dbus_message_iter_append_basic(&arguments, DBUS_TYPE_UINT32, &kReplacesNone);
  AppendText(arguments, message.icon);
  AppendText(arguments, message.title);
  AppendText(arguments, message.body);
  dbus_message_iter_open_container(&arguments, DBUS_TYPE_ARRAY, "s", &actions);
  AppendText(actions, kTapAction);
  AppendText(actions, appName);  // the label of the action, if the service shows a button
  dbus_message_iter_close_container(&arguments, &actions);
  dbus_message_iter_open_container(&arguments, DBUS_TYPE_ARRAY, "{sv}", &hints);
  dbus_message_iter_close_container(&arguments, &hints);
  dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &kDefaultTimeout);
  return call;
}

}  // namespace

// The part that runs on the bus's thread. It sends calls and matches the replies later, because a blocking call would
// delay the end of the game.
class NotificationBus::Connection {
 public:
  Connection(NotificationBus& bus, const std::string& address, std::string name)
      : owner(bus), appName(std::move(name)) {
    if (!address.empty()) handle = dbus_connection_open_private(address.c_str(), nullptr);
    if (!handle) return;
    Send(CallOfBus("Hello"));
    BusMessage match = CallOfBus("AddMatch");
    DBusMessageIter arguments;
    dbus_message_iter_init_append(match.get(), &arguments);
    AppendText(arguments, std::string("type='signal',member='ActionInvoked',sender='") + kService + "'");
    Send(match);
  }

  ~Connection() {
    if (!handle) return;
    dbus_connection_close(handle);
    dbus_connection_unref(handle);
  }

  void Step() {
    UpdateProbe();
    if (owner.closeWanted.exchange(false)) CloseShown();
    for (const Message& message : owner.TakeDue())
      instanceBySerial[Send(NotifyCall(appName, message))] = message.instanceId;
    if (!IsOpen()) {
      std::this_thread::sleep_for(kStep);
      return;
    }
    dbus_connection_read_write(handle, static_cast<int>(kStep.count()));
    while (const BusMessage message{dbus_connection_pop_message(handle)}) Receive(*message);
  }

 private:
  using Serial = dbus_uint32_t;     // the number of a call; 0: it was not sent
  using ServiceId = dbus_uint32_t;  // the service's number of a shown notification

  bool IsOpen() const { return handle && dbus_connection_get_is_connected(handle); }

  Serial Send(const BusMessage& call) {
    Serial serial = 0;
    if (IsOpen()) dbus_connection_send(handle, call.get(), &serial);
    return serial;
  }

  void UpdateProbe() {
    const auto now = std::chrono::steady_clock::now();
    if (probeStarted != owner.probesWanted) {
      probeStarted = owner.probesWanted;
      probeSerial = Send(CallOfService("GetCapabilities"));
      probeDeadline = now + kProbePatience;
    }
    const bool hasFailed = !IsOpen() || now > probeDeadline;
    if (hasFailed && owner.probesEnded != probeStarted) EndProbe(/*answered=*/false);
  }

  void EndProbe(bool answered) {
    owner.serviceAnswers = answered;
    owner.probesEnded = probeStarted;
  }

  void Close(ServiceId id) {
    const BusMessage call = CallOfService("CloseNotification");
    dbus_message_append_args(call.get(), DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
    Send(call);
  }

  void CloseShown() {
    for (const auto& [id, instanceId] : std::exchange(instanceById, {})) Close(id);
    closeOnReply.clear();
    for (const auto& [serial, instanceId] : std::exchange(instanceBySerial, {})) closeOnReply.insert(serial);
  }

  void Receive(DBusMessage& message) {
    if (dbus_message_is_signal(&message, kService, "ActionInvoked")) {
      ReceiveAction(message);
      return;
    }
    const Serial serial = dbus_message_get_reply_serial(&message);
    const bool succeeded = dbus_message_get_type(&message) == DBUS_MESSAGE_TYPE_METHOD_RETURN;
    if (serial == 0) return;
    if (serial == probeSerial) EndProbe(succeeded);

    ServiceId id = 0;
    if (!succeeded || !dbus_message_get_args(&message, nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID)) return;
    if (closeOnReply.erase(serial)) Close(id);
    if (const auto sent = instanceBySerial.extract(serial)) instanceById[id] = sent.mapped();
  }

  // The service reports every click to every program.
  void ReceiveAction(DBusMessage& signal) {
    ServiceId id = 0;
    const char* action = nullptr;
    if (!dbus_message_get_args(&signal, nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &action, DBUS_TYPE_INVALID))
      return;
    if (std::string_view(action) != kTapAction) return;
    if (const auto shown = instanceById.extract(id)) owner.Tap(shown.mapped());
  }

  NotificationBus& owner;
  const std::string appName;
  DBusConnection* handle = nullptr;
  int probeStarted = 0;
  Serial probeSerial = 0;
  std::chrono::steady_clock::time_point probeDeadline;
  std::map<Serial, int> instanceBySerial;  // calls without a reply yet
  std::set<Serial> closeOnReply;           // such calls whose notification should be closed
  std::map<ServiceId, int> instanceById;   // the notifications that are shown
};

NotificationBus::NotificationBus(std::string address, std::string appName, std::function<void()> whenTapped)
    : onTapped(std::move(whenTapped)), thread(&NotificationBus::Run, this, std::move(address), std::move(appName)) {}

NotificationBus::~NotificationBus() {
  stopWanted = true;
  thread.join();
}

void NotificationBus::Run(const std::string& address, const std::string& appName) {
  Connection connection(*this, address, appName);
  while (!stopWanted) connection.Step();
}

void NotificationBus::Probe() {
  if (!IsProbing()) ++probesWanted;
}

void NotificationBus::ShowWhenDue(Message message) {
  const std::lock_guard guard(lock);
  pending.push_back(std::move(message));
}

void NotificationBus::Cancel(int instanceId) {
  const std::lock_guard guard(lock);
  std::erase_if(pending, [instanceId](const Message& message) { return message.instanceId == instanceId; });
}

void NotificationBus::CloseShown() { closeWanted = true; }

std::vector<NotificationBus::Message> NotificationBus::TakeDue() {
  constexpr std::chrono::minutes kLongestDelay{10};  // after a sleep of the machine, what they tell may be over
  const auto now = std::chrono::system_clock::now();
  const std::lock_guard guard(lock);
  if (closeWanted) return {};  // they would be closed at once
  std::erase_if(pending, [=](const Message& message) { return message.due < now - kLongestDelay; });
  const auto isDue = [now](const Message& message) { return message.due <= now; };
  std::vector<Message> due;
  std::ranges::copy_if(pending, std::back_inserter(due), isDue);
  std::erase_if(pending, isDue);
  return due;
}

void NotificationBus::Tap(int instanceId) {
  {
    const std::lock_guard guard(lock);
    tapped = instanceId;
  }
  if (onTapped) onTapped();
}

std::optional<int> NotificationBus::TakeTapped() {
  const std::lock_guard guard(lock);
  return std::exchange(tapped, std::nullopt);
}

}  // namespace engine
