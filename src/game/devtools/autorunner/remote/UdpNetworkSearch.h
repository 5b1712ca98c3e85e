#pragma once
#include <chrono>
#include <mutex>

namespace lumaro {

// Finds the devices in the local network on which the game listens for a remote control. A search goes to a multicast
// group, and every device that listens answers there; its address is that of the sender.
class UdpNetworkSearch final : public Object {
 public:
  static constexpr const char* MulticastGroupAddress = "224.0.0.224";
  static constexpr int Port = 8765;
  static constexpr const char *SearchStr = "IsAnyoneThere", *ResponseStr = "ImHere";

  // Where datagrams go, and where they are listened for. Without a local address: this machine only.
  struct Place {
    std::string group = MulticastGroupAddress;
    int port = Port;  // 0: any free one
    std::string localAddress = "127.0.0.1";
  };
  explicit UdpNetworkSearch(Place where) : place(std::move(where)) {}
  ~UdpNetworkSearch() override;

  void SetListener(Callback<std::string> onIpReceived) { listener = std::move(onIpReceived); }
  void Start();  // listens until as many calls of Stop. What fails is a warning
  void Stop();
  bool IsListening() const { return bool(sockets); }
  void FindDevicesOnNetwork() const { SendMessage(SearchStr); }
  void SendMessage(const std::string& message) const;  // what fails is a warning
  void TellFound();                                    // each frame: calls the listener for who has answered since

 private:
  class Sockets;
  const Place place;
  Callback<std::string> listener;
  int referenceCount = 0;
  std::shared_ptr<Sockets> sockets;
};

}  // namespace lumaro
