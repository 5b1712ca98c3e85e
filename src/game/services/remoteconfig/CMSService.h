// The client of the service that publishes content, and its three requests.
#pragma once
#include "game/services/remoteconfig/CmsRecords.h"
#include "net/batching/BatchingService.h"
#include "net/batching/RpcCommand.h"

namespace lumaro {

class CMSService final : public net::BatchingService {
 public:
  explicit CMSService(Ref<ISynchronizedClock> serverClock) : BatchingService(std::move(serverClock)) {}
  std::string ServiceName() const override { return "cmsservice"; }
  const EnumInfo& RpcEnumType() const override { return cms::CMSType_info; }
};

// Sends the versions of the device's databases, and receives those that it should have.
class GetCMSMetaInfoCommand final : public net::AbstractRpcCommand<cms::GetCMSMetaInfoReq, cms::GetCMSMetaInfoResp> {
 public:
  explicit GetCMSMetaInfoCommand(List<CMSMetaInfo> clientCmsInfo) : clientCmsInfo(std::move(clientCmsInfo)) {}
  int RpcTypeCode() const override { return static_cast<int>(cms::CMSType::GetCMSMetaInfo); }

  std::int64_t PlayerRegistrationDate = 0;
  std::optional<bool> IsNewUser;
  Ptr<cms::GetCMSMetaInfoResp> response;  // null without a server

 private:
  void PopulateRequest(cms::GetCMSMetaInfoReq& req) override;
  void HandleResponse(Ptr<cms::GetCMSMetaInfoResp> resp) override;
  void HandleMocked() override {}
  const List<CMSMetaInfo> clientCmsInfo;
};

class GetAbTestsCommand final : public net::AbstractRpcCommand<cms::GetABTestsReq, cms::GetABTestsResp> {
 public:
  int RpcTypeCode() const override { return static_cast<int>(cms::CMSType::GetABTests); }
  std::int64_t PlayerRegistrationDate = 0;
  Ptr<cms::GetABTestsResp> response;

 private:
  void PopulateRequest(cms::GetABTestsReq& req) override { req.playerRegistrationDate = PlayerRegistrationDate; }
  void HandleResponse(Ptr<cms::GetABTestsResp> resp) override { response = resp; }
  void HandleMocked() override { response = New<cms::GetABTestsResp>(); }
};

class AllocateAbTestsCommand final : public net::AbstractAuditCommand<cms::AllocateABTestAudit> {
 public:
  explicit AllocateAbTestsCommand(Allocations allocations) : allocations(std::move(allocations)) {}
  int RpcTypeCode() const override { return static_cast<int>(cms::CMSType::AllocateABTests); }
  net::FlushMode GetFlushMode() const override { return net::FlushMode::Immediate; }

 private:
  void PopulateRequest(cms::AllocateABTestAudit& req) override { req.allocation = allocations; }
  const Allocations allocations;
};

}  // namespace lumaro
