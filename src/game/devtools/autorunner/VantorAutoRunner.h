#pragma once
#include "game/devtools/autorunner/GachaAutoRunner.h"
#include "game/devtools/autorunner/remote/VantorAutoRunnerSetup.h"

namespace lumaro {

class AppContextUtils;
class DeveloperSettings;
class LocalSaves;
struct FtueTriggerEvent;

// Plays the whole game automatically: first the introduction, then one song after another. Between songs it opens
// boxes. It stops when the target of its setup is reached. A second task closes the screens that the game shows to new
// players.
class VantorAutoRunner final : public GachaAutoRunner, public IDiDestroyedHandler {
 public:
  void Setup(VantorAutoRunnerSetup newSetup) { setup = std::move(newSetup); }
  const VantorAutoRunnerSetup& GetSetup() const { return setup; }
  void Stop() override;
  // When the game quits during a run. Otherwise the songs of the next start would play themselves.
  void OnDiDestroyed() override { RestoreSetting(); }
  static int TotalStars();

  // Returns whether to open boxes after this song. Boxes are not opened after every song, so that the slots fill up as
  // they do for players.
  struct Slots {
    int count = 0, withBox = 0, boxesAllocated = 0;
    bool canContribute = true;  // true: coins can still be added to a slot
  };
  static bool ShouldOpenBoxes(const Slots& slots, int everySoMany);

 private:
  Task<> Run() override;
  void RestoreSetting();
  Task<> WipeProfile();
  Task<> GetThroughIntro();
  void LikeEveryCampaignSong();
  Ptr<config::BeatmapTemplate> ChooseSong() const;
  bool TestAutoRunnerComplete() const;
  void CheckProgress(int starsBefore);
  Task<> PlayOneSong(Ptr<config::BeatmapTemplate> song);
  Task<> EnterSong();
  Task<> PlaySongToEnd();
  Task<> MoveFromResultsToHomescreen();
  Task<> NavigateToDestination(VantorAutoRunnerDestination destination);
  Task<> ForceOpenRecordBoxes();

  Task<> FtueClearer();
  UIScreen* FindFirstTimeScreen() const;
  Task<> CloseFirstTimeScreen(Ref<UIScreen> screen);
  void Subscribe();
  void HandleFtueEvent(const FtueTriggerEvent& event);
  static bool IsFtueEventComplete(const FtueTriggerEvent& event);
  Task<> WaitOnFtueEvents();

  Inject<AppCoroutineRunner> tasks;
  Inject<AppContextUtils> appContextUtils;
  Inject<DeveloperSettings> developerSettings;
  Inject<LocalSaves> localSaves;
  VantorAutoRunnerSetup setup;
  int TestTempValue = 3;  // boxes are opened after about this many songs
  bool DealingWithFtue = false;
  std::vector<FtueTriggerEvent> ftueEvents;  // unfinished events, oldest first
  Weak<Object> subscribedTo;                 // the signal of the last known session
  TaskHandle ftueClearer;
  std::exception_ptr clearerFailure;
  std::optional<bool> wasAllFlawless;  // value of the device setting before the run
  int songsPlayed = 0, songsWithoutProgress = 0;
};

}  // namespace lumaro
