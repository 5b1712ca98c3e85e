#include "logic/profile/commands/PlayerCommands.h"

#include "logic/analytics/AnalyticsUtils.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/ExternalProviders.h"
#include "logic/platform/Require.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/vantorAnalyticsConfig.h"

namespace lumaro::logic {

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
