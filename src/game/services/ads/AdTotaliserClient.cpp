/*
 * Polls the ad totaliser about once a second and plays its ads, passing changes on as commands to
 * the Vexor client. Update and ShowAdTotaliserAd share currentlyWatchingAd, which stops the
 * polling from the ad's start until its outcome is known. An ad earns a WatchAdTotaliserAd command
 * only if it was watched and the totaliser still accepts it afterwards.
 */
#include "game/services/ads/AdTotaliserClient.h"

#include "game/services/ads/VideoAdShowHelper.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands/ads.h"

namespace lumaro {

using enum logic::AdTotaliserSystem::AdTotaliserState;

static constexpr double kSecondsBetweenRefresh = 1;

bool AdTotaliserClient::IsAdAvailable() const { return videoAdsHelper->IsReady(VideoAdInProgressType::AdTotaliser); }

Task<bool> AdTotaliserClient::ShowAdTotaliserAd() {
  currentlyWatchingAd = true;  // the totaliser must not expire while the player watches an ad
  const VideoAdOutcome outcome = co_await videoAdsHelper->ShowVideoAdFor(VideoAdInProgressType::AdTotaliser);
  currentlyWatchingAd = false;
  if (!outcome || !totaliser->WhyNoAd().empty()) co_return false;
  vexorClient->Execute(New<vantor::commands::WatchAdTotaliserAd_VexorAudit>(gameConfig->Root()));
  co_return true;
}

void AdTotaliserClient::Update() {
  const double now = FrameClock::Current().RealtimeSinceStartup();
  if (now <= nextRefreshTime || currentlyWatchingAd || vexorClient->WaitingForRpcResult()) return;
  nextRefreshTime = now + kSecondsBetweenRefresh;
  if (totaliser->GetAdTotaliserState() == Expired && totaliser->AdTotaliserEnabled())
    vexorClient->Execute(New<vantor::commands::AdTotaliserExpired_VexorAudit>(gameConfig->Root()));
  const bool waits = totaliser->GetAdTotaliserState() == OnCooldown || totaliser->IsAdOnCooldown();
  // Dispatches only on the step from waiting to not waiting; a first poll without a cooldown
  // reports nothing.
  if (std::exchange(inCooldown, waits) && !waits) adTotaliserUpdated->Dispatch({});
}

}  // namespace lumaro
