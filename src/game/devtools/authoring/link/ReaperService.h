#pragma once
#include "game/devtools/authoring/link/ReaperServiceState.h"

namespace lumaro {

// Where the game waits for the workstation. Port 0: any free one.
struct WorkstationAddress {
  std::string Host = "127.0.0.1";
  int Port = 8090;
  static WorkstationAddress Read(const std::string& text);  // "127.0.0.1:8090"; anything else is an Error
};

// Listens for the workstation and receives what it sends. It accepts one connection in a session.
// The sockets are served by a thread of their own. The main thread fetches the text and the states from here.
class ReaperService final : public Object, public IDiDestroyedHandler {
 public:
  static inline Static<WorkstationAddress> Address;

  void StartListening(const WorkstationAddress& address);
  std::string ForeignHost() const;  // the workstation's address and port; empty before it has connected
  int Port() const { return port; }
  ReaperServiceState& ConnectionState() const;
  std::string TakeText();  // what has arrived since the last call

  void OnInjected() override { StartListening(*Address); }
  void OnDiDestroyed() override;

 private:
  class Sockets;
  std::shared_ptr<Sockets> sockets;
  int port = 0;
};

}  // namespace lumaro
