#pragma once
#include <deque>
#include <mutex>

namespace lumaro {

// What has become of the link to the workstation, in the order in which it happened.
// The socket thread writes it, the main thread reads it.
class ReaperServiceState {
 public:
  enum class StateType {
    NotConnected,
    WaitingForConnection,
    Connected,
    Finished,         // receiving has failed
    ConnectionError,  // the port cannot be opened
    LostConnection    // the workstation has closed the connection
  };

  void StateChanged(StateType newState) {
    const std::lock_guard locked(lock);
    changeQueue.push_back(newState);
  }
  void WaitingForConnection() { StateChanged(StateType::WaitingForConnection); }
  void Connected() { StateChanged(StateType::Connected); }
  void Finished() { StateChanged(StateType::Finished); }
  void Error() { StateChanged(StateType::ConnectionError); }
  void LostConnection() { StateChanged(StateType::LostConnection); }

  std::optional<StateType> Next() {  // none: there is no news
    const std::lock_guard locked(lock);
    if (changeQueue.empty()) return {};
    const StateType oldest = changeQueue.front();
    changeQueue.pop_front();
    return oldest;
  }

 private:
  std::mutex lock;
  std::deque<StateType> changeQueue;
};

}  // namespace lumaro
