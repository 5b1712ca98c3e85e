#pragma once
#include "net/hub/NetworkCommand.h"

namespace lumaro::net {

// When a command's batch is sent.
enum class FlushMode {
  Immediate,
  NextFrame,  // together with all commands of this frame
  Batched,    // after a few seconds, or when enough commands are queued
};

// The functions of a command that a batching service calls.
class AuditCommand : public NetworkCommand {
 public:
  virtual Ptr<ProtoItem> GetRequestBody() = 0;  // called once, when the command is queued; return null to send nothing
  virtual FlushMode GetFlushMode() const { return FlushMode::Batched; }
  virtual void ReceivedResponseBody(const std::optional<Bytes>& bytes) {}
};

// A command that sends data to the server and expects no data back, only success or an error.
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
