#pragma once
#include "logic/platform/Commands.h"
#include "logic/profile/PlayerNaming.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

class FrontendStateData;
class IRewardSystem;
class IVexorAnalytics;
class UserAttributionProfile;
class UserCallingCards;
class UserPlayerCustomisations;
class UserProfileIcons;
class UserRoosters;
class UserTrackSkins;
class UserTransactions;
class VideoAdsProfileSystem;

// An empty field has not changed.
struct AppAttributionUpdatedEvent {
  std::string Campaign, Creative, AdSet;
};

// The commands for the player's look, preferences and name.

class SetCallingCard_VexorAuditCmd final : public AuditCommand<commands::SetCallingCard_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetCallingCard_VexorAudit& audit) override;

 private:
  Inject<UserCallingCards> callingCards;
  Inject<UserRoosters> roosters;
};

class SetProfileIcon_VexorAuditCmd final : public AuditCommand<commands::SetProfileIcon_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetProfileIcon_VexorAudit& audit) override;

 private:
  Inject<UserProfileIcons> icons;
  Inject<UserRoosters> roosters;
};

class SetPlayerCustomisation_VexorAuditCmd final : public AuditCommand<commands::SetPlayerCustomisation_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetPlayerCustomisation_VexorAudit& audit) override;

 private:
  Inject<UserPlayerCustomisations> customisations;
};

class SetGlobalTrackSkin_VexorAuditCmd final : public AuditCommand<commands::SetGlobalTrackSkin_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetGlobalTrackSkin_VexorAudit& audit) override;

 private:
  Inject<UserTrackSkins> trackSkins;
};

class LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAuditCmd final
    : public AuditCommand<commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit& audit) override;

 private:
  Inject<UserTrackSkins> trackSkins;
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
