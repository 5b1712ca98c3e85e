#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/play/IRhythmGameTrack.h"

namespace lumaro {

class BeatmapPlayer;
class MusicPlayer;
class TouchRouting;
struct GameBehaviourOptions;

// Some notes must be under a finger before the song starts or goes on: those of the intro, the next one while a new
// player learns to tap, and one that was missed. Each finger holds one note.
class WaitForInput final : public Object {
 public:
  using Interactions = std::vector<Ref<Interaction>>;

  void Require(const Interactions& interactions);
  const Interactions& InteractionsRequiringInput() const { return interactionsRequiringInput; }
  bool AllHeld() const {
    return !interactionsRequiringInput.empty() && HeldCount() == interactionsRequiringInput.size();
  }
  bool IsHeld(const Interaction& note) const;
  std::size_t HeldCount() const { return fingers.size(); }
  void Clear();  // forgets the required notes and the fingers on them
  void Reset();  // for a new attempt: also forgets the notes to stop on

  // ---- While the song stands still until they are held
  void EnterWaitForInputState(const Interactions& interactions, double resumeTime);
  void TickWaitingForInputOnInteractions();

  // ---- Stopping the song just before its next note
  bool StopForBlockAndStop(double songTime);  // true: it stands still now

  void OnTouchStart(TouchInput& touch);
  void OnTouchMoved(TouchInput& touch);
  void OnTouchEnd(TouchInput& touch);

  // Gives each held note its touch, as if it had just begun.
  void PlayHeldNotes(double songTime);
  void PlayAllNotes(double songTime);  // without a touch

 private:
  struct Finger {
    Ref<TouchInput> touch;
    Ref<Interaction> holds;
  };
  void SetupBlockAndDrop(double songTime);
  bool WillTouchBeTaken(const TrackTouchResults& where, const Interaction& note, double songTime) const;

  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<TouchRouting> touches;
  Inject<IRhythmGameTrack> trackView;
  Inject<IRhythmGameAccuracyTarget> targetView;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;

  Interactions interactionsRequiringInput, interactionsToStopOn;
  std::vector<Finger> fingers;  // only those that hold a note
  double resumeTimeForWaitingForInputState = 0;
};

}  // namespace lumaro
