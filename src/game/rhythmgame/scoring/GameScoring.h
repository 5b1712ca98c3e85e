#pragma once
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"
#include "game/rhythmgame/scoring/StreakTracker.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {
class GradingSystem;
}

namespace lumaro {

class DeviceSettings;
struct ScoreTypeData;

template <class V>
using GameInteractionTypeDictionary = OrderedMap<GameInteractionType, V>;

// What the song's result tells of one kind of note.
struct TrackedInteractionData {
  static constexpr int MaxStreakMultiplier = 10;
  std::array<int, MaxStreakMultiplier> CountForMultiplier{};  // judgements made while the multiplier was 0 to 9
  int ConsideredLateCount = 0;
  OrderedMap<ScoreType, int> ScoreTypeAndCounts;  // an entry for every type
};

// Judges how well a note was hit, gives it its points and keeps the streak and the song's totals.
// A note that is judged again, after the song was wound back, only changes the totals by the difference.
class GameScoring final : public Object {
 public:
  void Initialise();  // once the beatmap is set up, after ScoringData
  void InteractionsChanged(const std::vector<Ref<Interaction>>& interactions);
  void ResetScore();

  // ---- Judgements. Times are seconds of the song.
  ScoreInteractionResult ScoreTap(TapInteraction& tap, double timeOfComplete);
  ScoreInteractionResult ScoreFlickComplete(FlickInteraction& flick, double timeOfComplete);
  ScoreInteractionResult ScoreHoldStart(HoldInteraction& hold, double timeOfStart);
  void ScoreHoldIntermediateBeat(HoldInteraction& hold, int intermediateBeatIndex);
  ScoreInteractionResult ScoreHoldEndComplete(HoldInteraction& hold, double timeOfComplete);
  ScoreInteractionResult ScoreHoldFlickStart(HoldFlickInteraction& holdFlick, double timeOfStart);
  void ScoreHoldFlickIntermediateBeat(HoldFlickInteraction& holdFlick, int intermediateBeatIndex);
  ScoreInteractionResult ScoreHoldFlickFlickComplete(HoldFlickInteraction& holdFlick, double timeOfComplete);
  // Switch-holds have judged themselves.
  ScoreInteractionResult ScoreSwitchHoldStart(SwitchHoldInteraction& hold, double timeOfStart, ScoreType scoreType);
  void ScoreSwitchHoldIntermediateBeat(SwitchHoldInteraction& hold, int intermediateBeatIndex, ScoreType scoreType);
  ScoreInteractionResult ScoreSwitchHoldEndComplete(SwitchHoldInteraction& hold, double timeOfComplete);
  ScoreInteractionResult ScoreSwitchHoldFlickStart(
      SwitchHoldFlickInteraction& hold, double timeOfStart, ScoreType scoreType);
  void ScoreSwitchHoldFlickIntermediateBeat(
      SwitchHoldFlickInteraction& hold, int intermediateBeatIndex, ScoreType scoreType);
  ScoreInteractionResult ScoreSwitchHoldFlickFlickComplete(SwitchHoldFlickInteraction& hold, double timeOfComplete);

  ScoreInteractionResult InteractionMissed(Interaction& note, double timeOfComplete);
  ScoreInteractionResult IncorrectLaneHit(double songTime);  // a touch that hit nothing
  ReduceStreakResult ReduceStreak(double songTime);
  void StarCollected(int starIndex);
  void AddStageScore(int scoreToAdd);

  // ---- What has come of them
  int TotalScore() const { return interactionScore + stageScore; }
  int InteractionScore() const { return interactionScore; }  // of notes
  int StageScore() const { return stageScore; }              // of stars
  int StageCount() const { return stageCount; }              // stars reached
  int AbsoluteMaxScoreForStages() const { return absoluteMaxScoreForStages; }
  const OrderedMap<ScoreType, int>& ScoreTypeCounts() const { return scoreTypeCounts; }
  const GameInteractionTypeDictionary<TrackedInteractionData>& InteractionTypeCounts() const {
    return interactionTypeCounts;
  }
  int NumOfLateScores() const { return numOfLateScores; }
  int NumOfTooEarlyScores() const { return numOfTooEarlyScores; }
  int NumOfMissTaps = 0;  // counted by whoever hears of the touches
  const StreakTracker& ScoringStreakTracker() const { return scoringStreak; }
  const StreakTracker& UnblemishedStreakTracker() const { return unblemishedStreak; }  // lost by every break
  int MaxScoringStreak() const { return scoringStreak.MaxStreak(); }
  int MaxUnblemishedScoringStreak() const { return unblemishedStreak.MaxStreak(); }
  float MaxStreakMultiplier() const { return scoringStreak.MaxStreakMultiplier(); }

  static bool ScoreTypeConsideredLate(ScoreType scoreType, float timeFromPerfect);
  float GetStartStreakMultiplierForInteraction(const Interaction& note) const;
  static std::vector<Ptr<vantor::commands::ScoreTypeAndCount>> ConvertToScoreTypeCounts(
      const OrderedMap<ScoreType, int>& counts);

  void OnInjected() override;

 private:
  enum class Moment { Start, End };
  struct InteractionScoringData {  // what was last added for a note
    int Score = 0;
    std::optional<float> StartMultiplier, EndMultiplier;
  };
  struct Offset {
    float seconds = 0;   // from the perfect moment
    float fraction = 0;  // of half the scoring window
  };

  static Offset OffsetOf(const Interaction& note, Moment moment, double time);
  ScoreType GetScoreTypeForPerfectOffset(float fraction) const;
  ScoreType GetScoreTypeForFlickPerfectOffset(float fraction) const;
  const ScoreTypeData& RowOf(ScoreType scoreType) const;

  template <class GivePoints>  // void(int points, const ScoreTypeData& row), to the note
  ScoreInteractionResult Judge(std::string_view name, Interaction& note, Moment moment, double time, Offset offset,
                               ScoreType scoreType, std::optional<GameInteractionType> counted, GivePoints givePoints);
  ScoreInteractionResult JudgeEnd(Interaction& note, double time, GameInteractionType counted);
  template <class... Parts> void LogVerbose(const Parts&... parts) const;
  void RecordScoreType(ScoreType scoreType, float timeFromPerfect);
  void RecordInteractionType(GameInteractionType type, ScoreType scoreType, float timeFromPerfect);
  void UpdateScoreForInteraction(const Interaction& note);
  std::optional<float>& MultiplierOf(const Interaction& note, Moment moment);

  UpdateStreakResult UpdateStreak(ScoreType scoreType);
  ReduceStreakResult CheckForStreakCancel(ScoreType scoreType, double songTime);
  ScoreInteractionResult Result(Interaction* note, ScoreType scoreType, float timeFromPerfect,
                                UpdateStreakResult updated, ReduceStreakResult reduced) const;

  Inject<config::GameConfig> gameConfig;
  Inject<ScoringData> scoringData;
  Inject<GameScoringUtils> gameScoringUtils;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<DeviceSettings> deviceSettings;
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
