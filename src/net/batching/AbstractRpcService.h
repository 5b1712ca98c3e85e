#pragma once
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/batching/BatchingService.h"

namespace lumaro::net {

// Base class of a batching service whose headers are records. Each batch and each request has a header, in both
// directions.
// A service defines its name and its calls, and overrides the functions for the headers that it uses. See
// ExampleLegacyService.
template <class BatchReqHeader, class BatchRespHeader, class ReqHeader, class RespHeader>
class AbstractRpcService : public BatchingService {
 protected:
  explicit AbstractRpcService(Ref<ISynchronizedClock> serverClock) : BatchingService(std::move(serverClock)) {}

  virtual void PopulateBatchRequestHeader(BatchReqHeader& header) {}
  virtual void ReceivedBatchResponseHeader(const BatchRespHeader& header) {}
  virtual void PopulatePreRequestHeader(ReqHeader& header, AuditCommand& cmd) {}
  // Called after the command has filled its request.
  virtual void PopulatePostRequestHeader(ReqHeader& header, AuditCommand& cmd) {}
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
