#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "model/config/gameplay.h"

namespace lumaro {

// The size of a note's tile, and when it is on the screen. Times are seconds of the song.
struct InteractionVisualSizeInformation {
  float VisualWidthInWorldUnits = 0, VisualHeightInWorldUnits = 0;  // height: along the track
  float TrackSplineProgressPerSecond = 0;
  float TrackSplineDistancePerSecondWorldUnits = 0;
  double VisualStartTimeInSeconds = 0, VisualEndTimeInSeconds = 0;  // the tile stands for this stretch of the song
  double TimeToTravelFromVisibleToPerfect = 0, TimeToTravelFromPerfectToHidden = 0;
  double VisualLengthInSeconds = 0;
  double TimeWhenVisible = 0, TimeWhenHidden = 0;
  double TimeForDefaultHeight = 0;  // how long a tile of ordinary height takes to pass
};

// One note in this play: when it is due, how exactly it must be hit, and how large it is. Times are seconds of the
// song, beats count from its start. The controller fills it in one go; afterwards it is only read.
struct InteractionInfo {
  int Id = 0;  // in the order of the beatmap, from 0; those of the intro are negative
  Ptr<config::InteractionData> Data;
  double StartExecuteTime = 0, EndExecuteTime = 0;  // the perfect moments; one and the same for taps and flicks
  float IntermediateBeatsStartIndex = 0, IntermediateBeatsEndIndex = 0;  // of the beats that score while holding
  double HapticBeatsEndIndex = 0;
  std::vector<double> IntermediateBeatTimes;
  float StartBeatIndex = 0, EndBeatIndex = 0;
  float BeatsInHeightModifier = 1;  // larger: the note travels longer
  double HalfTimeForHit = 0;        // a touch counts so long before and after
  double HalfTimeForScoring = 0;    // and is judged as a fraction of this
  GameInteractionType InteractionType{};
  double TimePerBeat = 0;
  // where tiles would overlap; the latter: with the next
  std::optional<double> BorderWithPreviousBeatOnLane, BorderWithZiduDiruOnLane;
  double SquaredBorderWithPreviousBeatOnLane = 0, SquaredBorderWithZiduDiruOnLane = 0;  // the tile stays between them
  float FractionOfSong = 0;
  bool SwitchHoldOverlapsWithAnother = false;
  float BeatIndexAsProgressOfSong = 0;  // of overlapping switch-holds, for the order of drawing
  InteractionVisualSizeInformation VisualSizeInformation;
  int AdjacentInteractionId = -1;  // a note on the same beat; -1: none
  int StarIndex = 0;               // the stage of the song

  int FirstLaneIndex() const { return Data->Track - 1; }  // from 0
  void SetupIntermediateBeatTimes(const config::SongTemplate* song, const config::GameConfig& gameConfig);
  void AddScoringTimes(std::vector<double>& times) const;  // when the note's logic must have its turn

  // Comparisons of beats and times. Their tolerance is the smallest positive number.
  static float RoundBeatToWhole(float beat) { return std::floor(beat + kBeatTolerance); }
  static bool TestIsWholeBeat(float beat) { return TestBeatTimesAreTheSame(beat, RoundBeatToWhole(beat)); }
  static bool TestBeatTimesAreTheSame(float a, float b) { return std::abs(a - b) < kBeatTolerance; }
  static bool TestBeatIsAhead(float a, float b) { return a - b > kBeatTolerance; }
  static bool TestSongTimesAreTheSame(double a, double b) {
    return std::abs(a - b) < std::numeric_limits<double>::denorm_min();
  }
  static constexpr float kBeatTolerance = std::numeric_limits<float>::denorm_min();
};

struct InteractionSetup {
  InteractionInfo interactionInfo;
};

// A moment of a note that can earn points, for reports.
struct ScorePoint {
  double Time = 0;
  int Score = 0, MaxScore = 0;
  bool IncrementsStreak = false, HasStar = false;
};

}  // namespace lumaro
