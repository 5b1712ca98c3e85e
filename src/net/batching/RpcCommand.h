#pragma once
#include "net/batching/AuditCommand.h"

namespace lumaro::net {

namespace detail {
// Decodes a response. If the bytes are invalid, the command receives an error and this returns false.
bool DecodeResponse(NetworkCommand& command, const Bytes& bytes, const TypeInfo& type, Ptr<ProtoItem>& response);
[[noreturn]] void ThrowNotMocked(const Object& command, const char* operation);
}  // namespace detail

// A command that requests data from the server. To work without a server, it also overrides HandleMocked.
template <class ReqType, class RespType>
class AbstractRpcCommand : public AbstractAuditCommand<ReqType> {
 public:
  FlushMode GetFlushMode() const override { return FlushMode::NextFrame; }

  void ReceivedResponseBody(const std::optional<Bytes>& bytes) final {
    Ptr<ProtoItem> decoded;
    if (bytes && !detail::DecodeResponse(*this, *bytes, RespType::info, decoded)) return;
    Response = Cast<RespType>(decoded);
    HandleResponse(Response);
  }

 protected:
  virtual void HandleResponse(Ptr<RespType> response) = 0;  // null if the server sent no body; also called after Cancel
  void HandleMocked() override { detail::ThrowNotMocked(*this, "HandleMocked"); }

  Ptr<RespType> Response;
};

}  // namespace lumaro::net
