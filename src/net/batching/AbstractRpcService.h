#pragma once
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/batching/BatchingService.h"

namespace lumaro::net {

// The base of a batching service, with the records that go in front of each batch and each request, there and back.
// A service names itself and its calls, and fills or reads the headers that it has a use for: see ExampleLegacyService.
template <class BatchReqHeader, class BatchRespHeader, class ReqHeader, class RespHeader>
class AbstractRpcService : public BatchingService {
 protected:
  explicit AbstractRpcService(Ref<ISynchronizedClock> serverClock) : BatchingService(std::move(serverClock)) {}

  virtual void PopulateBatchRequestHeader(BatchReqHeader& header) {}
  virtual void ReceivedBatchResponseHeader(const BatchRespHeader& header) {}
  virtual void PopulatePreRequestHeader(ReqHeader& header, AuditCommand& cmd) {}
  virtual void PopulatePostRequestHeader(ReqHeader& header, AuditCommand& cmd) {}  // the command has filled its request
  virtual void ReceivedResponseHeader(const RespHeader& header) {}

 private:
  Bytes WriteBatchHeader() final {
    auto header = New<BatchReqHeader>();
    PopulateBatchRequestHeader(*header);
    return ToBytes(*header);
  }

  Ptr<ProtoItem> WriteRequest(AuditCommand& cmd, Bytes& headerBytes) final {
    auto header = New<ReqHeader>();
    PopulatePreRequestHeader(*header, cmd);
    Ptr<ProtoItem> body = cmd.GetRequestBody();
    PopulatePostRequestHeader(*header, cmd);
    headerBytes = ToBytes(*header);
    return body;
  }

  void ReadBatchHeader(const Bytes& header) final { ReceivedBatchResponseHeader(*FromBytes<BatchRespHeader>(header)); }
  void ReadResponseHeader(const Bytes& header) final { ReceivedResponseHeader(*FromBytes<RespHeader>(header)); }
};

}  // namespace lumaro::net
