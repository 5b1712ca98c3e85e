#pragma once
#include "game/devtools/autorunner/GachaAutoRunner.h"
#include "game/devtools/autorunner/remote/VantorAutoRunnerSetup.h"

namespace lumaro {

class UserBeatmaps;
struct FtueTriggerEvent;

// Plays the whole game by itself: through the introduction, then song after song, and opens boxes between them, until
// the target of its setup is reached. Beside the script a second task closes what the game tells newcomers.
class VantorAutoRunner final : public GachaAutoRunner {
 public:
  void Setup(VantorAutoRunnerSetup newSetup) { setup = std::move(newSetup); }
  const VantorAutoRunnerSetup& GetSetup() const { return setup; }
  void Stop() override;
  static int TotalStars();

  // Whether boxes are opened after this song. Not after each, so that slots fill up as they do for players.
  struct Slots {
    int count = 0, withBox = 0, boxesAllocated = 0;
    bool canContribute = true;  // coins still go into a slot
  };
  static bool ShouldOpenBoxes(const Slots& slots, int everySoMany);

 private:
  Task<> Run() override;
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
  VantorAutoRunnerSetup setup;
  int TestTempValue = 3;  // songs, roughly, between two openings of boxes
  bool DealingWithFtue = false;
  std::vector<FtueTriggerEvent> ftueEvents;  // that are under way, oldest first
  Weak<Object> subscribedTo;                 // the signal of the session that was last seen
  TaskHandle ftueClearer;
  std::exception_ptr clearerFailure;
  std::optional<bool> wasAllFlawless;  // the device's setting before the run
  int songsPlayed = 0, songsWithoutProgress = 0;
};

}  // namespace lumaro
