#pragma once
#include <deque>
#include <mutex>

namespace lumaro {

// The changes in the state of the link to the workstation, oldest first.
// The socket thread adds changes, and the main thread reads them.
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

  std::optional<StateType> Next() {  // returns the next change, or nullopt when there is none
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
