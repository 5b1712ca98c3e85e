#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"

namespace lumaro {

class BeatmapPlayer;
class IRhythmGameScreens;
class MusicPlayer;
class NoxAudio;
class SongTouches;
class TouchRouting;
struct GameBehaviourOptions;
struct PlayAgainEvent;

// Waits until the player holds certain notes. These are the notes of the intro, the next note while a new player learns
// to tap, or a missed note. Each finger holds one note.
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
  void Clear();  // removes the notes and the fingers

  // ---- While the song waits
  void EnterWaitForInputState(const Interactions& interactions, double resumeTime);
  void TickWaitingForInputOnInteractions();
  void GoOnWithoutInput();  // continues the song without the notes
  void StopAgainLater();    // before a pause: afterwards the song stops at the same notes again

  // ---- Stopping the song at its next note
  bool StopForBlockAndStop(double songTime);  // returns true if the song has stopped

  void OnTouchStart(TouchInput& touch);
  void OnTouchMoved(TouchInput& touch);
  void OnTouchEnd(TouchInput& touch);

  // Starts all held notes as if they had just been touched.
  void PlayHeldNotes(double songTime);
  void PlayAllNotes(double songTime);  // also without a touch
  void OnInjected() override;

 private:
  struct Finger {
    Ref<TouchInput> touch;
    Ref<Interaction> holds;
  };
  void OnPlayAgain(const PlayAgainEvent& event);
  void GoOn(const std::vector<Finger>& held);
  void SetupBlockAndDrop(double songTime);
  void AnswerWrongLane(int lane) const;
  bool WillTouchBeTaken(const TrackTouchResults& where, const Interaction& note, double songTime) const;

  Inject<GameController> gameController;
  Inject<SongTouches> songTouches;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<NoxAudio> noxAudio{optional};
  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<TouchRouting> touches;
  Inject<IRhythmGameScreens> screens;
  Inject<IRhythmGameTrack> trackView;
  Inject<IRhythmGameAccuracyTarget> targetView;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;

  Interactions interactionsRequiringInput, interactionsToStopOn;
  std::vector<Finger> fingers;  // only fingers that hold a note
  double resumeTimeForWaitingForInputState = 0;
};

}  // namespace lumaro
