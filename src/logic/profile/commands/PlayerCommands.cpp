#include "logic/profile/commands/PlayerCommands.h"

#include "logic/analytics/AnalyticsUtils.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/ExternalProviders.h"
#include "logic/platform/Require.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserRoosters.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/vantorAnalyticsConfig.h"

namespace lumaro::logic {

static std::string IdText(std::uint32_t id) { return id ? Concat(id) : "NA"; }

VexorResult SetCallingCard_VexorAuditCmd::Execute(const commands::SetCallingCard_VexorAudit& audit) {
  std::uint32_t id = audit.callingCard_id;
  Require(callingCards->DoesExist(id), ErrorCodes::NullObject, "Trying to set invalid calling card id: ", IdText(id),
          " not found");
  callingCards->Cmd_SetCallingCard(id);
  roosters->Cmd_MarkSeen(callingCards->GetNewRoosterQueryFor(id));
  return VexorResult::CreateSuccess();
}

VexorResult SetProfileIcon_VexorAuditCmd::Execute(const commands::SetProfileIcon_VexorAudit& audit) {
  std::uint32_t id = audit.profileIcon_id;
  Require(icons->DoesExist(id), ErrorCodes::NullObject, "Trying to set invalid profile icon id: ", IdText(id),
          " not found");
  Require(icons->IsUnlocked(id), ErrorCodes::NullObject, "Trying to set profile icon id: ", IdText(id),
          " which has not been unlocked");
  icons->Cmd_SetProfileIcon(id);
  roosters->Cmd_MarkSeen(icons->GetNewRoosterQueryFor(id));
  return VexorResult::CreateSuccess();
}

VexorResult SetPlayerCustomisation_VexorAuditCmd::Execute(const commands::SetPlayerCustomisation_VexorAudit& audit) {
  const auto* wish = audit.Data.get();
  if (const auto* mode = As<const config::SetAccuracyModeAuditData>(wish))
    customisations->Cmd_SetAccuracyMode(mode->Enabled);
  else if (const auto* shuffle = As<const config::AutoShuffleEnabledCustomisationsAuditData>(wish))
    customisations->Cmd_SetAutoShuffleEnabled(shuffle->enabled);
  else if (const auto* text = As<const config::SetAccuracyTextAuditData>(wish))
    customisations->Cmd_SetAccuracyText(text->enabled);
  else if (wish) Logger::ErrorCh("Profile", ErrorCodes::DeprecatedCommand, "Deprecated audit data:", wish->Type().name);
  return VexorResult::CreateSuccess();
}

static VexorResult CheckTrackSkin(UserTrackSkins& owned, const UserTrackSkins::Skin* skin, const char* command) {
  Require(skin, ErrorCodes::NullRef, "Track Skin is null for ", command);
  if (owned.IsUnlocked(skin)) return VexorResult::CreateSuccess();
  return VexorResult::CreateFail(
      ErrorCodes::TrackSkinNotOwned, Concat("Track Skin is not owned for ", command, ": ", skin->id));
}

VexorResult SetGlobalTrackSkin_VexorAuditCmd::Execute(const commands::SetGlobalTrackSkin_VexorAudit& audit) {
  Require(CheckTrackSkin(*trackSkins, audit.trackSkin(), "SetGlobalTrackSkin_VexorAuditCmd"));
  trackSkins->Cmd_SetGlobalTrackSkin(audit.trackSkin_id);
  return VexorResult::CreateSuccess();
}

VexorResult LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAuditCmd::Execute(
    const commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit& audit) {
  constexpr const char* kCommand = "LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAuditCmd";
  Require(audit.genre(), ErrorCodes::NullRef, "Genre is null for ", kCommand);
  Require(CheckTrackSkin(*trackSkins, audit.trackSkin(), kCommand));
  trackSkins->Cmd_SetTrackSkinForGenre(audit.genre_id, audit.trackSkin_id);
  return VexorResult::CreateSuccess();
}

VexorResult SetPlayerName_VexorAuditCmd::Execute(const commands::SetPlayerName_VexorAudit& audit) {
  Require(naming->IsValidNewName(audit.name), ErrorCodes::NameIsNotValid, naming->WhyNotValidNewName(audit.name));
  profileTO->nameUid = 0;
  frontend->SetResumePoint(config::GameResumePoint::HomeView);
  names->Cmd_SetName(audit.name);
  return VexorResult::CreateSuccess();
}

VexorResult UpdateAttribution_VexorAuditCmd::Execute(const commands::UpdateAttribution_VexorAudit& audit) {
  AppAttributionUpdatedEvent changes;
  if (audit.setCampaign) attribution->Cmd_UpdateCampaign(changes.Campaign = audit.campaign);
  if (audit.setCreative) attribution->Cmd_UpdateCreative(changes.Creative = audit.creative);
  if (audit.setAdset) attribution->Cmd_UpdateAdSet(changes.AdSet = audit.adset);
  events->Dispatch(changes);
  adProfiles->Cmd_UpdateVideoAdsProfileIfNecessary();
  return VexorResult::CreateSuccess();
}

// ---- Names that the server checks

template <class TResponse>
static void Judge(DiContainer& container, DrovikRoot& root, const std::string& name, const ResponseCallback& callback) {
  auto response = New<TResponse>(root);
  response->allowed = container.Resolve<INameChangeValidator>()->IsNameAllowed(name);
  callback(VexorResponseResult::CreateResponse(response));
}

static void TrackRefusal(IVexorAnalytics& analytics) {
  if (!analytics.Enabled) return;
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::AppViewEvent);
  event->Add(AnalyticsNames::app_funnel_page, "failed_profanity_check");
  analytics.Track(event);
}

VexorResult SetPlayerName_VexorRpcCmd::ExecuteRequestOnBoth(const commands::SetPlayerName_VexorRpcReq& request) {
  Require(naming->IsValidNewName(request.name), ErrorCodes::NameIsNotValid, naming->WhyNotValidNewName(request.name));
  if (featureFlags->SendNextGenAnalyticsTestEvent())
    analytics->Track(AnalyticsNames::testNextGenStructureEvent,
                     AnalyticsUtils::CreateTestEventAttributes(request.Root(), /*fromServer=*/true));
  return VexorResult::CreateSuccess();
}
void SetPlayerName_VexorRpcCmd::GenerateResponseOnServer(
    const commands::SetPlayerName_VexorRpcReq& request, ResponseCallback callback) {
  Judge<commands::SetPlayerName_VexorRpcResp>(*container, request.Root(), request.name, callback);
}
VexorResult SetPlayerName_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::SetPlayerName_VexorRpcReq& request, const commands::SetPlayerName_VexorRpcResp& response) {
  if (!response.allowed) {
    TrackRefusal(*analytics);
    return VexorResult::CreateSuccess();
  }
  profileTO->nameUidNeedsSync = true;
  names->Cmd_SetName(request.name);
  return VexorResult::CreateSuccess();
}

VexorResult RenamePlayerName_VexorRpcCmd::ExecuteRequestOnBoth(const commands::RenamePlayerName_VexorRpcReq& request) {
  const auto fail = [](const std::string& why) { return VexorResult::CreateFail(ErrorCodes::NameIsNotValid, why); };
  if (!naming->IsValidNewName(request.name)) return fail(naming->WhyNotValidNewName(request.name));
  if (request.name == profileTO->name) return fail("Cannot set name to existing name.");
  if (!names->HasFreeNameChange() && !names->HasNameChangeCurrency())
    return fail("Do not have a free name change or rename currency but trying to rename.");
  if (!profileTO->name.empty() && !featureFlags->PlayerNameChangesAllowed())
    return fail("Player name change is not allowed but trying to rename.");
  return VexorResult::CreateSuccess();
}
void RenamePlayerName_VexorRpcCmd::GenerateResponseOnServer(
    const commands::RenamePlayerName_VexorRpcReq& request, ResponseCallback callback) {
  Judge<commands::RenamePlayerName_VexorRpcResp>(*container, request.Root(), request.name, callback);
}
VexorResult RenamePlayerName_VexorRpcCmd::ExecuteResponseOnBoth(
    const commands::RenamePlayerName_VexorRpcReq& request, const commands::RenamePlayerName_VexorRpcResp& response) {
  if (!response.allowed) {
    TrackRefusal(*analytics);
    return VexorResult::CreateSuccess();
  }
  if (!names->HasFreeNameChange()) {
    Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::PlayerNameChange);
    // The player may have spent it meanwhile.
    if (!currencies->TryDecrease(names->NameChangeCurrency(), 1, transaction.get()))
      return VexorResult::CreateSuccess();
    transaction->Complete();
    transactions->MarkAllTransactionStepsSeen(*transaction);
  }
  profileTO->nameUidNeedsSync = true;
  names->Cmd_SetName(request.name);
  names->Cmd_SetLastPlayerNameChangedTime();
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
