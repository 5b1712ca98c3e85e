#pragma once
#include <atomic>

namespace lumaro {

// Where the log collector listens.
struct CollectorAddress {
  std::string Host;
  int Port = 443;
  bool IsSSL = true;         // without it only to this machine: lines name players
  std::string TrustedRoots;  // a file of certificates; empty: those of the system
  TimeSpan ConnectTimeout = TimeSpan::FromSeconds(20);
};

class CollectorError final : public Error {
 public:
  enum class Cause { NotConnected, Socket, NotAuthenticated, Handshake };
  CollectorError(Cause why, int curlCode, const char* message) : Error(message), cause(why), code(curlCode) {}
  const Cause cause;
  const int code;
};

// One connection to the log collector, for the thread that sends. Everything that fails is an Error; what fails in the
// network is a CollectorError.
class CollectorConnection {
 public:
  // Setting giveUp from another thread ends whatever it waits for.
  CollectorConnection(const CollectorAddress& address, const std::atomic<bool>& giveUp);
  void Write(std::string_view bytes);  // returns when the system has taken all of them
  void CheckOpen();                    // an Error when the collector has closed it

 private:
  CollectorAddress address;
  const std::atomic<bool>& giveUp;
  std::unique_ptr<void, void (*)(void*)> curl;
  int socket = -1;
};

}  // namespace lumaro
