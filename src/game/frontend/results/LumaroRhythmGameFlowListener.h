#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "logic/Systems.h"
#include "model/vantor.commands/song.fwd.h"

namespace lumaro::logic {
class DeluxeBeatmaps;
class HardGates;
class MetaAudioInfoDataProvider;
class UserLiveOpsEvents;
class UserSeasons;
class UserVideoAds;
}  // namespace lumaro::logic

namespace lumaro {

class DeviceProfile;
class DeviceSettings;
class ExternalAppEventDispatcher;
class FriendsOfPlay;
class GameInteractionController;
class GameScoring;
class LumaroVideoAdController;
class ShufflePlayModel;
class RhythmGameTotaliserEventTilesSystem;
class ScreenManager;
class SongResultsScreen;
class TouchBugDataRecorder;
class WriteAccessGameService;
struct FtueTriggerEvent;
struct GotoMainMenu_Event;
struct RhythmGameContinueScreenResult;

// Handles an ordinary play: records it in the player's profile, offers to continue a failed song, grades a finished
// song and shows its results. Then the game returns to the menus or restarts the song.
class LumaroRhythmGameFlowListener final : public Object, public IRhythmGameFlowListener {
 public:
  void HandleGameIntro() override;
  void HandleGameStart() override;
  void HandleGameOver(Ref<RhythmGameResult> results, Callback<Func<Task<>>> onRetry, Callback<> onEnd) override;
  void ShowGameFailed(Callback<> onResumeGame, Callback<> onEndGame, int numStars) override;
  void QuitGameImmediately() override;
  bool CanRestart() const override;
  void AbandonAttempt() override;

  Ref<GameResultPlayerData> LastResult;

 private:
  Ptr<vantor::commands::RhythmGameEnded_VexorAudit> EndAudit(const RhythmGameResult& results) const;
  void GradePlay(const RhythmGameResult& results);
  void CheckPerfectScore(const RhythmGameResult& results) const;
  bool CalculateIfDeluxeSongNowInBox(const config::BeatmapTemplate& beatmap, const config::Grade* grade) const;
  Task<> ShowResults();
  void HandleResultsComplete();
  void HandleRetry();
  void HandleShare();
  Task<> CloseResults();
  void GotoMainMenu();

  Task<> OfferToContinue(int numStars);
  void OnContinueScreenComplete(const RhythmGameContinueScreenResult& result);
  void PayToContinue(const RhythmGameContinueScreenResult& result);
  Task<> ResumeOrTriggerFTUETask();
  void Reset() { attempt = {}; }

  Inject<ExternalAppEventDispatcher> externalEvents{optional};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::VexorLegacyClient> client;
  Inject<WriteAccessGameService> gameService;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GradingSystem> grading;
  Inject<logic::HardGates> hardGates;
  Inject<logic::MetaAudioInfoDataProvider> audioInfo;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserActiveRhythmGame> activeGame;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserSeasons> seasons;
  Inject<FriendsOfPlay> friends{optional};
  Inject<DeviceProfile> deviceProfile;
  Inject<DeviceSettings> deviceSettings;
  Inject<GameScoring> gameScoring;
  Inject<GameInteractionController> gameInteractionController;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTiles;
  Inject<TouchBugDataRecorder> touchBugDataRecorder{optional};
  Inject<ScreenManager> screenManager;
  Inject<config::GameConfig> gameConfig;
  Inject<ShufflePlayModel> shuffle;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<LumaroVideoAdController> videoAdController{optional};
  Inject<logic::UserVideoAds> userVideoAds;

  Ref<SongResultsScreen> resultsScreen;  // null while it is not shown
  Callback<> onResumeGame, onEndGame;    // callbacks of the last fail
  Callback<Func<Task<>>> onRetry;
  Callback<> onGameOverComplete;
  struct Attempt {
    int failCount = 1;   // decides the price of the next offer to continue
    int retryCount = 0;  // how often the player has continued
  } attempt;
};

}  // namespace lumaro
