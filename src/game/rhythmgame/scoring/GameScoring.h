#pragma once
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"
#include "game/rhythmgame/scoring/StreakTracker.h"
#include "model/vantor.commands/song.fwd.h"

namespace lumaro::logic {
class GradingSystem;
}

namespace lumaro {

class DeveloperSettings;
struct ScoreTypeData;

template <class V>
using GameInteractionTypeDictionary = OrderedMap<GameInteractionType, V>;

// The statistics for one kind of note in the result of a song.
struct TrackedInteractionData {
  static constexpr int MaxStreakMultiplier = 10;
  // The number of judgements for each multiplier from 0 to 9.
  std::array<int, MaxStreakMultiplier> CountForMultiplier{};
  int ConsideredLateCount = 0;
  OrderedMap<ScoreType, int> ScoreTypeAndCounts;  // has an entry for each type
};

// Judges notes, calculates their points, and keeps the streak and the totals. If a note is judged again after a rewind,
// only the difference is added.
class GameScoring final : public Object {
 public:
  void Initialise();  // called after the setup of the beatmap and of ScoringData
  void InteractionsChanged(const std::vector<Ref<Interaction>>& interactions);
  void ResetScore();

  // ---- Judgements. Times are in seconds of the song.
  ScoreInteractionResult Judge(const NoteEvent& event);  // the start or the end of a note
  void ScoreBeat(const NoteEvent& event);
  ScoreInteractionResult InteractionMissed(Interaction& note, double timeOfComplete);
  ScoreInteractionResult IncorrectLaneHit(double songTime);  // for a touch that hit no note
  ReduceStreakResult ReduceStreak(double songTime);
  void StarCollected(int starIndex);
  void AddStageScore(int scoreToAdd);

  // ---- Results
  int TotalScore() const { return interactionScore + stageScore; }
  int InteractionScore() const { return interactionScore; }  // the points for notes
  int StageScore() const { return stageScore; }              // the points for stars
  int StageCount() const { return stageCount; }              // the number of stars
  int AbsoluteMaxScoreForStages() const { return absoluteMaxScoreForStages; }
  const OrderedMap<ScoreType, int>& ScoreTypeCounts() const { return scoreTypeCounts; }
  const GameInteractionTypeDictionary<TrackedInteractionData>& InteractionTypeCounts() const {
    return interactionTypeCounts;
  }
  int NumOfLateScores() const { return numOfLateScores; }  // includes missed notes
  int NumOfTooEarlyScores() const { return numOfTooEarlyScores; }
  int NumOfMissTaps = 0;  // counted by the code that handles touches
  const StreakTracker& ScoringStreakTracker() const { return scoringStreak; }
  const StreakTracker& UnblemishedStreakTracker() const { return unblemishedStreak; }  // each mistake ends this streak
  int MaxScoringStreak() const { return scoringStreak.MaxStreak(); }
  int MaxUnblemishedScoringStreak() const { return unblemishedStreak.MaxStreak(); }
  float MaxStreakMultiplier() const { return scoringStreak.MaxStreakMultiplier(); }

  static bool ScoreTypeConsideredLate(ScoreType scoreType, float timeFromPerfect);
  float GetStartStreakMultiplierForInteraction(const Interaction& note) const;
  static std::vector<Ptr<vantor::commands::ScoreTypeAndCount>> ConvertToScoreTypeCounts(
      const OrderedMap<ScoreType, int>& counts);

  void OnInjected() override;

 private:
  struct InteractionScoringData {  // the values that were last added for a note
    int Score = 0;
    std::optional<float> StartMultiplier, EndMultiplier;
  };
  struct Offset {
    float seconds = 0;   // seconds from the perfect time
    float fraction = 0;  // as a share of half the time window
  };

  static Offset OffsetOf(const Interaction& note, NoteMoment moment, double time);
  ScoreType GetScoreTypeForPerfectOffset(float fraction) const;
  ScoreType GetScoreTypeForFlickPerfectOffset(float fraction) const;
  const ScoreTypeData& RowOf(ScoreType scoreType) const;

  ScoreInteractionResult EndWithoutPoints(const NoteEvent& event);
  template <class... Parts> void LogVerbose(const Parts&... parts) const;
  void RecordScoreType(ScoreType scoreType, float timeFromPerfect);
  void RecordInteractionType(GameInteractionType type, ScoreType scoreType, float timeFromPerfect);
  void UpdateScoreForInteraction(const Interaction& note);
  std::optional<float>& MultiplierOf(const Interaction& note, NoteMoment moment);

  UpdateStreakResult UpdateStreak(ScoreType scoreType);
  ReduceStreakResult CheckForStreakCancel(ScoreType scoreType, double songTime);
  ScoreInteractionResult Result(Interaction* note, ScoreType scoreType, float timeFromPerfect,
                                UpdateStreakResult updated, ReduceStreakResult reduced) const;

  Inject<config::GameConfig> gameConfig;
  Inject<ScoringData> scoringData;
  Inject<GameScoringUtils> gameScoringUtils;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<DeveloperSettings> developerSettings;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GradingSystem> gradingSystem{optional};
  Inject<EventBus> eventBus;
  StreakTracker unblemishedStreak, scoringStreak;

  int stageCount = 0, stageScore = 0, interactionScore = 0, absoluteMaxScoreForStages = 0;
  int numOfLateScores = 0, numOfTooEarlyScores = 0;
  std::unordered_map<const Interaction*, InteractionScoringData> scoreDataForInteractions;
  OrderedMap<ScoreType, int> scoreTypeCounts;
  GameInteractionTypeDictionary<TrackedInteractionData> interactionTypeCounts;
};

}  // namespace lumaro
