#pragma once
#include <atomic>

namespace lumaro {

// The address of the log collector.
struct CollectorAddress {
  std::string Host;
  int Port = 443;
  // Only false for a collector on this machine, because log lines contain the names of players.
  bool IsSSL = true;
  std::string TrustedRoots;  // a file with certificates; empty: the system's certificates
  TimeSpan ConnectTimeout = TimeSpan::FromSeconds(20);
};

class CollectorError final : public Error {
 public:
  enum class Cause { NotConnected, Socket, NotAuthenticated, Handshake };
  CollectorError(Cause why, int curlCode, const char* message) : Error(message), cause(why), code(curlCode) {}
  bool IsTlsRefusal() const { return cause == Cause::NotAuthenticated || cause == Cause::Handshake; }
  const Cause cause;
  const int code;
};

// A connection to the log collector for the sending thread. Failures throw an Error; failures of the network throw a
// CollectorError.
class CollectorConnection {
 public:
  // When another thread sets `giveUp`, all waiting ends.
  CollectorConnection(const CollectorAddress& address, const std::atomic<bool>& giveUp);
  void Write(std::string_view bytes);  // returns when the system has accepted all bytes
  void CheckOpen();                    // throws an Error when the collector has closed the connection
  // Sends no more, and waits until the collector has read everything. Returns false if it may not have done so. Call
  // nothing else afterwards. If the connection closed at once, a collector that reads slowly would lose the rest.
  [[nodiscard]] bool Finish();

 private:
  bool WaitUntilClosed(int connection) const;

  CollectorAddress address;
  const std::atomic<bool>& giveUp;
  std::unique_ptr<void, void (*)(void*)> curl;
  int socket = -1;
};

}  // namespace lumaro
