#include "game/startup/session/ContinueWithSession_Command.h"

#include "core/logging/remote/LogstashLogger.h"
#include "core/tasks/Completes.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/AppPreviousSessionData.h"
#include "game/app/lifecycle/VantorAppTime.h"
#include "game/assets/streaming/GameAssetPreloader.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/audio/AudioBankLoader.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/services/ads/StartVideoAds.h"
#include "game/services/attribution/FirebaseController.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/services/gifts/ClaimableRewardsClientManager.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/services/login/grouping/GooglePlayGroupingClientController.h"
#include "game/services/notifications/device/LumaroNotificationsService.h"
#include "game/services/support/ZendeskHelper.h"
#include "game/text/FontFallbackHandler.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenLiveOpsController.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/utilities/VantorTime.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/scoring.h"
#include "model/liveopsloadingscreenconfig.h"
#include "model/noxaudio.h"
#include "model/songconfig.h"
#include "model/vantor.commands/ads.h"
#include "model/vantor.model.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

static constexpr int kMusicSystemFailed = 19, kConfigsOutOfSync = 1134;

Task<> ContinueWithSession_Command::Continue() {
  co_await mainMenuScenePreloader->FinishLoading();
  co_await fontFallbackHandler->ReInitialiseForSession(featureScaling->EnableFontFallbacks());
  co_await localisationSystem->Initialise();
  coroutineRunner->StartCoroutine(songAssetLoader->Initialise());
  if (!co_await LoadMusicSystem()) co_return;
  gameAssetPreloader->RefreshPreloading();
  coroutineRunner->StartCoroutine(loadingScreens->SetupSessionContextLoadingScreens());
  musicPlayer->StartMusicSystem();
  musicEQController->SetEQShouldBeActive(true);
  if (!AppProfile::IsMarketingBuild()) co_await StartVideoAds();
  HandleClideChanged();
  StartOutsideServices();
  CheckConfigsBelongTogether();

  const FtueTriggerEvent started(FtueTriggerEventType::OnAfterSessionStarted, /*requiresOutputResult=*/true);
  if (!*AppConfig::SKIP_INTRO) ftueTrigger->Dispatch(started);
  comms->TellFirstSteps(/*areShown=*/true);
  co_await started.ResultOutput->ActionCoroutine();
  if (!started.ResultOutput->ShouldCancelNormalFlow) {
    comms->TellFirstSteps(/*areShown=*/false);  // the loading screen would hide what is said about the connection
    co_await claimableRewards->StartClaimingUnclaimedRewardsTask();
    gotoMainMenu->Dispatch({.IsSessionStartEvent = true});
  }
  if (featureFlags->CheckIfNameUidNeedsSync()) CheckIfNameUidNeedsSync();
}

Task<> ContinueWithSession_Command::StartVideoAds() {
  MigrateVideoAdsConsentGiven();
  Completion<> done;
  initialiseVideoAds->Dispatch({Completes(done)});
  co_await done;
}

// Moves the player's age group from the device to the profile. Older versions stored it on the device.
void ContinueWithSession_Command::MigrateVideoAdsConsentGiven() {
  if (!deviceSettings->AgeConsentPlayerPrefExists()) return;
  auto audit = New<vantor::commands::SetVideoAdsConsentGiven_VexorAudit>(gameConfig->Root());
  audit->videoAdsConsentGiven =
      static_cast<decltype(audit->videoAdsConsentGiven)>(deviceSettings->GetAgeConsentPlayerPrefValue());
  if (!profile->videoAds || profile->videoAds->AgeProvidedState != audit->videoAdsConsentGiven) client->Execute(audit);
  deviceSettings->RemoveAgeConsentPlayerPref();
}

// Removes the help centre's account when another player is logged in now. Otherwise they would see the requests of the
// first player.
void ContinueWithSession_Command::HandleClideChanged() {
  const std::string& clide = client->Context().PlayerData().Clide();
  if (!AppProfile::IsMarketingBuild() && previousSession->HasClideChanged(clide)) {
    Logger::LogCh("Social", "Clide has changed");
    zendeskHelper->ClearLocalStoredAccount();
  }
  previousSession->SetClide(clide);
}

void ContinueWithSession_Command::StartOutsideServices() {
  firebaseController->EnsureInitialised();
  firebaseAnalyticsController->Initialise();
  notificationsService->Initialise();
  googlePlayGrouping->Initialise();
  appTime->SetCheatOffset(time->Timestamp() - time->TimestampWithoutCheatTime());
  liveOpsLoadingScreens->VantorTime = time.get();
  liveOpsLoadingScreens->RefreshScreens(Config::Handles().LiveOpsLoadingScreenConfigHandle->Data());
}

// When the server has changed the number after the player's name, sends the name again, so that friends see the new
// one.
void ContinueWithSession_Command::CheckIfNameUidNeedsSync() {
  if (!profile->nameUidNeedsSync) return;
  nameChanged->Dispatch({profile->name});
  Logger::WarnCh("Profile", "Name uid synced on session start.");
}

// Loads the sound bank that all music needs. Without it no song can be played.
Task<bool> ContinueWithSession_Command::LoadMusicSystem() {
  const Ptr<noxaudio::Settings> sounds = audioConfig->Settings;
  if (sounds->MusicSystemMetaBankAsset_id.empty()) co_return true;
  // The bank is not loaded by this task. So it is never left half loaded when the session ends meanwhile.
  Completion<AudioBankLoadResult> loaded;
  banks->LoadBank(sounds->MusicSystemMetaBankAsset(),
                  {this, [loaded](AudioBankLoadResult how) mutable { loaded.Set(std::move(how)); }});
  const AudioBankLoadResult result = co_await loaded;
  if (result.Success()) co_return true;
  std::string reason = result.Error.empty() ? "UNKNOWN" : result.Error;
  Logger::WarnCh("Audio", "MetaBank Load Error:", reason);
  errors->Throw(New<LumaroErrorIncident>(kMusicSystemFailed, "", "Failed to load MetaBank: " + reason));
  co_return false;
}

// The server publishes the databases one by one. If the grades do not know the difficulty of a song, the databases have
// different versions.
void ContinueWithSession_Command::CheckConfigsBelongTogether() const {
  if (songConfig->Beatmaps.size() == 0 || gameConfig->Grades.size() == 0) return;
  const config::BeatmapVariant* variant = (*songConfig->Beatmaps.begin()).BeatmapVariantReference();
  for (const auto& fraction : gameConfig->Grades[0].requiredScoreFractions)
    if (variant && fraction.Difficulty() == variant->Difficulty()) return;
  const std::string report = Concat(
      "SongConfig and GameConfig are out of sync - game ", gameConfig->version, " vs song ", songConfig->version);
  Logger::LogCh("Config", report);
  if (auto collector = LogstashLogger::Instance()) collector->SendWithStandardFields(report, {}, kConfigsOutOfSync);
}

}  // namespace lumaro
