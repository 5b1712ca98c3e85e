#pragma once
#include "game/devtools/authoring/link/ReaperServiceState.h"

namespace lumaro {

// The address at which the game waits for the workstation. Port 0 means any free port.
struct WorkstationAddress {
  std::string Host = "127.0.0.1";
  int Port = 8090;
  // Reads a text such as "127.0.0.1:8090"; throws an Error for other texts.
  static WorkstationAddress Read(const std::string& text);
};

// Waits for the workstation and receives its messages. Each session accepts one workstation. A connection that does not
// begin with an instruction is closed.
// The sockets run on their own thread. The main thread reads the received text and the state of the connection from
// this class.
class ReaperService final : public Object, public IDiDestroyedHandler {
 public:
  static inline Static<WorkstationAddress> Address;

  void StartListening(const WorkstationAddress& address);
  std::string ForeignHost() const;  // the workstation's address and port; empty before it has connected
  int Port() const { return port; }
  ReaperServiceState& ConnectionState() const;
  std::string TakeText();  // the text that was received since the last call

  void OnInjected() override { StartListening(*Address); }
  void OnDiDestroyed() override;

 private:
  class Sockets;
  std::shared_ptr<Sockets> sockets;
  int port = 0;
};

}  // namespace lumaro
