#pragma once
#include <atomic>
#include <chrono>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// A client of org.freedesktop.Notifications on a D-Bus. It has its own thread, because no frames run while the window
// is minimised. No call waits for the bus.
class NotificationBus {
 public:
  struct Message {
    int instanceId = 0;
    std::chrono::system_clock::time_point due;  // wall-clock time, which continues while the machine sleeps
    std::string icon, title, body;              // valid UTF-8; `body` is markup
  };

  // `whenTapped` is called on the bus's thread.
  NotificationBus(std::string address, std::string appName, std::function<void()> whenTapped);
  ~NotificationBus();  // drops waiting notifications; those on the screen stay

  // Asks whether the service answers. The constructor asks the first time.
  void Probe();
  bool IsProbing() const { return probesEnded != probesWanted; }  // for at most two seconds
  bool ServiceAnswers() const { return serviceAnswers; }          // the result of the last Probe

  void ShowWhenDue(Message message);  // drops it if the machine sleeps when it is due, and for long after
  void Cancel(int instanceId);
  void CloseShown();
  std::optional<int> TakeTapped();  // the instance id

 private:
  class Connection;
  void Run(const std::string& address, const std::string& appName);
  std::vector<Message> TakeDue();
  void Tap(int instanceId);

  const std::function<void()> onTapped;
  std::atomic<int> probesWanted = 1, probesEnded = 0;
  std::atomic<bool> serviceAnswers = false, closeWanted = false, stopWanted = false;
  std::mutex lock;  // protects the next two members
  std::vector<Message> pending;
  std::optional<int> tapped;
  std::thread thread;  // declared last, because it uses all other members
};

}  // namespace engine
