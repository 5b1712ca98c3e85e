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

// A client of org.freedesktop.Notifications on a D-Bus. It works on a thread of its own, because no frame runs while
// the window is minimised. No call waits for the bus, and all values are plain.
class NotificationBus {
 public:
  struct Message {
    int instanceId = 0;
    std::chrono::system_clock::time_point due;  // the wall clock goes on while the machine sleeps
    std::string icon, title, body;              // valid UTF-8; the body is markup
  };

  // `whenTapped` is called on the bus's thread.
  NotificationBus(std::string address, std::string appName, std::function<void()> whenTapped);
  ~NotificationBus();  // pending messages are dropped; shown ones stay

  // Asks whether the service is there. The first question is asked by itself.
  void Probe();
  bool IsProbing() const { return probesEnded != probesWanted; }  // at most two seconds
  bool ServiceAnswers() const { return serviceAnswers; }          // as of the last question

  void ShowWhenDue(Message message);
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
  std::mutex lock;  // for the next two
  std::vector<Message> pending;
  std::optional<int> tapped;
  std::thread thread;  // last: it uses all of the above
};

}  // namespace engine
