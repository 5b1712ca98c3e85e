#pragma once
#include <chrono>
#include <mutex>

namespace lumaro {

// Finds the devices in the local network whose game can be remote-controlled. A search is a message to a multicast
// group. Every such device answers to the same group, and the answer's sender is its address. A game that
// cannot be remote-controlled must not answer.
class UdpNetworkSearch final : public Object {
 public:
  static constexpr const char* MulticastGroupAddress = "224.0.0.224";
  static constexpr int Port = 8765;
  static constexpr const char *SearchStr = "IsAnyoneThere", *ResponseStr = "ImHere";

  // The address for sending and receiving messages. The default localAddress only reaches this machine.
  struct Place {
    std::string group = MulticastGroupAddress;
    int port = Port;  // 0: any free port
    std::string localAddress = "127.0.0.1";
  };
  explicit UdpNetworkSearch(Place where, bool answersOthers = false)
      : place(std::move(where)), answers(answersOthers) {}
  ~UdpNetworkSearch() override;

  void SetListener(Callback<std::string> onIpReceived) { listener = std::move(onIpReceived); }
  void Start();  // listens until Stop was called as often as Start; failures are logged as warnings
  void Stop();
  bool IsListening() const { return bool(sockets); }
  void FindDevicesOnNetwork() const { SendMessage(SearchStr); }
  void SendMessage(const std::string& message) const;  // failures are logged as warnings
  // Call this in each frame; it calls the listener for each new answer.
  void TellFound();

 private:
  class Sockets;
  const Place place;
  const bool answers;
  Callback<std::string> listener;
  int referenceCount = 0;
  std::shared_ptr<Sockets> sockets;
};

}  // namespace lumaro
