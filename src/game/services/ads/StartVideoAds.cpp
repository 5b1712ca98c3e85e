/*
 * Gets the ads going by two routes: an action that content can run when it likes, and a command at
 * session start. The command hands VideoAdController what it needs first, then may run the same
 * action through the ActionsSystem, so both routes meet in RunAction.
 */
#include "game/services/ads/StartVideoAds.h"

#include "game/config/AppConfig.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/ads/VideoAdController.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/requirements/Requirements.h"
#include "model/assets.h"
#include "model/config/ads.h"
#include "model/config/features.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

Task<> InitialiseVideoAdsActionRunner::RunAction(Ptr<Action>, Ref<ActionRequest>) {
  if (AppProfile::IsMarketingBuild()) co_return;
  Completion<bool> initialised;
  videoAdController->TryInitialiseSDK({this, [initialised](bool succeeded) mutable { initialised.Set(succeeded); }});
  if (co_await initialised) lumaroVideoAdController->VideoAdsConsentGiven();
}

Task<> InitialiseVideoAdsWithoutConsentCommand::Run(Callback<> onComplete) {
  const auto& marketing = gameConfig->MarketingAutoRunner;
  // Without a MarketingAutoRunner config, this counts as a normal start. onComplete waits for
  // Prepare, including the action it runs.
  if (!marketing || requirements->IsRequirementsMet(marketing->AppStartUpTypeIsNotMarketing())) co_await Prepare();
  if (onComplete) onComplete();
}

Task<> InitialiseVideoAdsWithoutConsentCommand::Prepare() {
  // Comes before the early return below, because an action run later in the session needs the id
  // and the popup too.
  videoAdController->SetupForSession(playerData->Clide(), gameConfig->UIConfig->Screens->VideoAdsATTPopupScreen());
  const auto& settings = gameConfig->VideoAdsSettings;
  // Missing settings do not stop the start; only a requirement that is not met does.
  if (settings && !requirements->IsRequirementsMet(settings->newInitialiseNoConsentRequirement.get())) co_return;
  Logger::LogCh("VideoAds", "Video Ads will initialise without consent so initialise during session start");
  const std::vector<Ptr<config::BaseActionTemplate>> actions{New<config::InitialiseVideoAdsAction>(gameConfig->Root())};
  co_await actionsSystem->Run(ActionRequest::FromActions(actions));
}

}  // namespace lumaro
