#pragma once
#include "logic/platform/Commands.h"
#include "logic/profile/PlayerNaming.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

class FrontendStateData;
class IRewardSystem;
class IVexorAnalytics;
class UserAttributionProfile;
class UserTransactions;
class VideoAdsProfileSystem;

// An empty field has not changed.
struct AppAttributionUpdatedEvent {
  std::string Campaign, Creative, AdSet;
};

// Sets a name that the server has not checked.
class SetPlayerName_VexorAuditCmd final : public AuditCommand<commands::SetPlayerName_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetPlayerName_VexorAudit& audit) override;

 private:
  Inject<FrontendStateData> frontend;
  Inject<MyProfileTO> profileTO;
  Inject<PlayerNameChangeSystem> names;
  Inject<PlayerNamingUtils> naming;
};

class UpdateAttribution_VexorAuditCmd final : public AuditCommand<commands::UpdateAttribution_VexorAudit> {
 public:
  VexorResult Execute(const commands::UpdateAttribution_VexorAudit& audit) override;

 private:
  Inject<IVexorEventDispatcher> events;
  Inject<UserAttributionProfile> attribution;
  Inject<VideoAdsProfileSystem> adProfiles;
};

// Sets the first name, or changes the name. The server decides which names are allowed.
class SetPlayerName_VexorRpcCmd final
    : public RpcCommand<commands::SetPlayerName_VexorRpcReq, commands::SetPlayerName_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::SetPlayerName_VexorRpcReq& request) override;
  void GenerateResponseOnServer(const commands::SetPlayerName_VexorRpcReq& request, ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::SetPlayerName_VexorRpcReq& request,
                                    const commands::SetPlayerName_VexorRpcResp& response) override;

 private:
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<IVexorAnalytics> analytics;
  Inject<MyProfileTO> profileTO;
  Inject<PlayerNameChangeSystem> names;
  Inject<PlayerNamingUtils> naming;
};

class RenamePlayerName_VexorRpcCmd final
    : public RpcCommand<commands::RenamePlayerName_VexorRpcReq, commands::RenamePlayerName_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::RenamePlayerName_VexorRpcReq& request) override;
  void GenerateResponseOnServer(const commands::RenamePlayerName_VexorRpcReq& request,
                                ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::RenamePlayerName_VexorRpcReq& request,
                                    const commands::RenamePlayerName_VexorRpcResp& response) override;

 private:
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<MyProfileTO> profileTO;
  Inject<PlayerNameChangeSystem> names;
  Inject<PlayerNamingUtils> naming;
  Inject<UserCurrencies> currencies;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
