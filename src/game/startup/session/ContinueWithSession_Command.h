#pragma once
#include "core/injection/SignalCommand.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "model/noxaudio.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class MainMenuScenePreloader;

namespace logic {
class FeatureFlags;
class VantorTime;
class VexorLegacyClient;
struct NameChangedEvent;
}  // namespace logic
class AppPreviousSessionData;
class AudioBankLoader;
class ClaimableRewardsClientManager;
class CommsBootstrap;
class DeviceSettings;
class ErrorHandling;
class FirebaseAnalyticsController;
class FirebaseController;
class FontFallbackHandler;
class GameAssetPreloader;
class GooglePlayGroupingClientController;
class IMusicEQController;
class LoadingScreenControllerSessionContext;
class LoadingScreenLiveOpsController;
class LocalisationSystem;
class LumaroNotificationsService;
class MusicPlayer;
class SongAssetLoader;
class VantorAppTime;
class VantorFeatureScaling;
class ZendeskHelper;
struct FtueTriggerEvent;
struct InitialiseVideoAdsWithoutConsentEvent;

// Prepares the game after a session has started, and then opens the menus.
class ContinueWithSession_Command final : public SignalCommand<ContinueWithSession_Event> {
 public:
  void Execute(const ContinueWithSession_Event&) override { coroutineRunner->StartCoroutine(Continue()); }

 private:
  Task<> Continue();
  Task<bool> LoadMusicSystem();
  Task<> StartVideoAds();
  void MigrateVideoAdsConsentGiven();
  void HandleClideChanged();
  void StartOutsideServices();
  void CheckConfigsBelongTogether() const;
  void CheckIfNameUidNeedsSync();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<CommsBootstrap> comms;
  Inject<MainMenuScenePreloader> mainMenuScenePreloader;
  Inject<LoadingScreenControllerSessionContext> loadingScreens;
  Inject<ClaimableRewardsClientManager> claimableRewards;
  Inject<SongAssetLoader> songAssetLoader;
  Inject<GameAssetPreloader> gameAssetPreloader;
  Inject<MusicPlayer> musicPlayer;
  Inject<IMusicEQController> musicEQController;
  Inject<AppPreviousSessionData> previousSession;
  Inject<ErrorHandling> errors;
  Inject<AudioBankLoader> banks;
  Inject<noxaudio::AudioConfig> audioConfig;
  Inject<config::GameConfig> gameConfig;
  Inject<songconfig::SongConfig> songConfig;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<InitialiseVideoAdsWithoutConsentEvent>> initialiseVideoAds;

  Inject<FontFallbackHandler> fontFallbackHandler;
  Inject<LocalisationSystem> localisationSystem;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<DeviceSettings> deviceSettings;
  Inject<FirebaseController> firebaseController;
  Inject<LumaroNotificationsService> notificationsService;
  Inject<GooglePlayGroupingClientController> googlePlayGrouping;
  Inject<FirebaseAnalyticsController> firebaseAnalyticsController;
  Inject<LoadingScreenLiveOpsController> liveOpsLoadingScreens;
  Inject<VantorAppTime> appTime;
  Inject<ZendeskHelper> zendeskHelper;

  Inject<logic::VexorLegacyClient> client;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VantorTime> time;
  Inject<vantor::model::MyProfileTO> profile;
  Inject<Signal<logic::NameChangedEvent>> nameChanged;
};

}  // namespace lumaro
