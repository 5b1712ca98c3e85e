#pragma once
#include "net/hub/NetworkCommand.h"

namespace lumaro::net {

// When the batch leaves that a command has joined.
enum class FlushMode {
  Immediate,
  NextFrame,  // with all that is asked for in this frame
  Batched,    // after a few seconds, or when enough has come together
};

// What a batching service needs of a command, whatever its records are.
class AuditCommand : public NetworkCommand {
 public:
  virtual Ptr<ProtoItem> GetRequestBody() = 0;  // asked once, when it is handed in. None: nothing is sent
  virtual FlushMode GetFlushMode() const { return FlushMode::Batched; }
  virtual void ReceivedResponseBody(const std::optional<Bytes>& bytes) {}
};

// A command that tells the server something, and wants to know no more than whether it was accepted.
template <class ReqType>
class AbstractAuditCommand : public AuditCommand {
 public:
  Ptr<ProtoItem> GetRequestBody() override {
    auto request = New<ReqType>();
    PopulateRequest(*request);
    return request;
  }

 protected:
  virtual void PopulateRequest(ReqType& request) = 0;
};

}  // namespace lumaro::net
