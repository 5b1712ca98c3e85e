#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"

namespace lumaro {

class RhythmGameColours;
struct PlayAgainEvent;

// Lights up lanes in the colour of a judgement. Times are in seconds of the song.
class LaneFeedback final : public Object {
 public:
  void ShowLaneMissFeedback(double songTime, int laneIndex);  // called when a note has left the screen
  void ShowLaneTemporaryFeedback(double songTime, int laneIndex, Color color);
  void ShowLaneTemporaryFeedback(double songTime, int laneIndex, ScoreType scoreType) {
    ShowLaneTemporaryFeedback(songTime, laneIndex, ColorOf(scoreType));
  }
  void StartLaneFeedback(int noteId, ScoreType scoreType, double songTime, int laneIndex);
  void ShowDynamicLaneFeedback(int noteId, float laneX, ScoreType scoreType, double songTime);
  void ShowDynamicLanesFeedback(int noteId, float laneX, float scaleX, ScoreType scoreType, double songTime);
  void StopLaneFeedback(int noteId, double songTime);
  void OnInjected() override;

 private:
  void OnPlayAgain(const PlayAgainEvent&);
  Color ColorOf(ScoreType scoreType) const;
  Inject<IRhythmGameTrack> trackView;
  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<RhythmGameColours> rhythmGameColours;
  Inject<EventBus> eventBus;
};

}  // namespace lumaro
