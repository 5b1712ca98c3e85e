#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "model/config/notes.h"

namespace lumaro {

struct NoteKind;

// The size of a note's tile, and when it is visible. Times are in seconds of the song.
struct InteractionVisualSizeInformation {
  float VisualWidthInWorldUnits = 0, VisualHeightInWorldUnits = 0;  // the height is measured along the track
  float TrackSplineProgressPerSecond = 0;
  float TrackSplineDistancePerSecondWorldUnits = 0;
  double VisualStartTimeInSeconds = 0, VisualEndTimeInSeconds = 0;  // the times at the start and at the end of the tile
  double TimeToTravelFromVisibleToPerfect = 0, TimeToTravelFromPerfectToHidden = 0;
  double VisualLengthInSeconds = 0;
  double TimeWhenVisible = 0, TimeWhenHidden = 0;
  double TimeForDefaultHeight = 0;  // the time for the height of a normal tile
};

// The data of a note for this song: its time, its time window and its size. Times are in seconds and beats are counted
// from the start of the song. The InteractionInfoBuilder creates it. After that, it does not change.
struct InteractionInfo {
  int Id = 0;  // starts at 0 in the order of the beatmap; the notes of the intro have negative ids
  Ptr<config::InteractionData> Data;
  double StartExecuteTime = 0, EndExecuteTime = 0;  // the perfect times; both are the same for taps and flicks
  float IntermediateBeatsStartIndex = 0, IntermediateBeatsEndIndex = 0;  // the beats that give points during a hold
  double HapticBeatsEndIndex = 0;
  std::vector<double> IntermediateBeatTimes;
  float StartBeatIndex = 0, EndBeatIndex = 0;
  float BeatsInHeightModifier = 1;  // higher values make the note move slower
  double HalfTimeForHit = 0;        // the maximum difference for a hit
  double HalfTimeForScoring = 0;    // the difference that counts as 100 % for the judgement
  GameInteractionType InteractionType{};
  double TimePerBeat = 0;
  // The borders between tiles that would otherwise overlap: with the previous and with the next note on the lane.
  std::optional<double> BorderWithPreviousBeatOnLane, BorderWithUpcomingBeatOnLane;
  double SquaredBorderWithPreviousBeatOnLane = 0, SquaredBorderWithUpcomingBeatOnLane = 0;  // the tile's final limits
  float FractionOfSong = 0;
  bool SwitchHoldOverlapsWithAnother = false;
  float BeatIndexAsProgressOfSong = 0;  // only for overlapping switch holds; defines which one is drawn in front
  InteractionVisualSizeInformation VisualSizeInformation;
  int AdjacentInteractionId = -1;  // another note on the same beat; -1: none
  int StarIndex = 0;               // the stage of the song

  const NoteKind& Kind() const;
  int FirstLaneIndex() const { return Data->Track - 1; }  // starts at 0
  void SetupIntermediateBeatTimes(const config::SongTemplate* song, const config::GameConfig& gameConfig);
  void AddScoringTimes(std::vector<double>& times) const;  // adds the times at which the note's logic must be ticked

  // Beats and times are compared exactly. Notes on the same beat get the same time, because it is calculated alike.
  static float RoundBeatToWhole(float beat) { return std::floor(beat); }
  static bool TestIsWholeBeat(float beat) { return beat == std::floor(beat); }
  static bool TestBeatTimesAreTheSame(float a, float b) { return a == b; }
  static bool TestBeatIsAhead(float a, float b) { return a > b; }
  static bool TestSongTimesAreTheSame(double a, double b) { return a == b; }
};

struct InteractionSetup {
  InteractionInfo interactionInfo;
};

// A time at which a note can give points, for reports.
struct ScorePoint {
  double Time = 0;
  int Score = 0, MaxScore = 0;
  bool IncrementsStreak = false, HasStar = false;
};

}  // namespace lumaro
