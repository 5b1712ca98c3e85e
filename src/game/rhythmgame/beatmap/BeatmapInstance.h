#pragma once
#include "core/math/Color.h"
#include "game/rhythmgame/SongClasses.h"
#include "model/config/beatmaps.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

// Which kinds of swipes are replaced for players who have not learned them yet.
struct BeatmapInstanceSetup {
  bool ConvertSwipesToTaps = false;
  bool ConvertHoldSwipesToHolds = false;
};

// The beatmap that is being played. It copies the notes from the catalogue and changes them for this player. The
// catalogue itself never changes. Several services use the same instance, so it always contains the result of the last
// setup.
class BeatmapInstance final : public Object {
 public:
  struct StarMilestoneData {
    Ptr<config::ScoringStarMilestone> ScoringStarMilestone;
    OrderedMap<ScoreType, float> ThresholdModifierForScoreType;
  };

  void SetupWithBeatmap(config::BeatmapTemplate* beatmap, config::BeatmapOverrideTemplate* activeOverride,
                        const BeatmapInstanceSetup& beatmapSetup = {});
  void SetupWithSong(config::SongTemplate* song);  // for music without notes
  void Refresh() { Setup(); }                      // loads the same beatmap from the catalogue again

  // null after SetupWithSong
  const Ptr<config::BeatmapTemplate>& BeatmapTemplate() const { return beatmapTemplate; }
  const Ptr<config::SongTemplate>& SongTemplate() const { return songTemplate; }
  const Ptr<config::BeatmapOverrideTemplate>& ActiveOverrideTemplate() const { return activeOverrideTemplate; }
  Color SongBaseColor() const { return songBaseColor; }
  std::optional<std::uint32_t> Id() const;
  int NumLanes() const;

  // in the order of the catalogue
  const std::vector<Ptr<config::InteractionData>>& InteractionData() const { return interactionData; }
  const std::vector<Ptr<config::BeatmapVisualImpactBeatTemplate>>& VisualImpacts() const { return visualImpacts; }
  const std::vector<Ptr<config::BeatmapNumBeatsInHeightMultiplier>>& NumBeatsInHeightMultipliers() const {
    return numBeatsInHeightMultipliers;
  }
  const std::vector<Ptr<config::BeatmapMaxHitTimeOffsetMultiplier>>& MaxHitTimeOffsetMultipliers() const {
    return maxHitTimeOffsetMultipliers;
  }
  const StarMilestoneData* StarMilestoneDataForStarIndex(int starIndex) const;  // null: this star adds no score

  // The length of a beat in seconds, and the number of beats per second. Both are 0 without a song.
  float BeatIndexToSeconds() const;
  float SecondsToBeatIndex() const;

  // The playable range, in beats. A value counts as inside if it is at most MaxError outside.
  static constexpr float MaxError = 0.1f;
  float BeatmapStartIndex() const { return 0; }
  float BeatmapEndIndex() const { return beatmapEndIndex; }
  float BeatmapEndTime() const { return beatmapEndIndex * BeatIndexToSeconds(); }
  float BeatmapMusicStartTime() const { return 0; }  // the music time of beat 0, in seconds
  bool TestIndexWithinClip(float index) const;
  bool TestIndexWithinClip(float indexMin, float indexMax) const {
    return TestIndexWithinClip(indexMin) && TestIndexWithinClip(indexMax);
  }
  bool TestIndexWithinMusic(float index) const;
  bool TestIndexWithinMusic(float indexMin, float indexMax) const {
    return TestIndexWithinMusic(indexMin) && TestIndexWithinMusic(indexMax);
  }

  // Return the factor for this time of the song. It is 1 before the first entry.
  float GetTimeToTravelBetweenVisibleAndPerfectModifier(double songTime) const;
  float GetTimeToTravelBetweenVisibleAndPerfectModifierForBeatIndex(float beatIndex) const;
  float GetTapAreaModifier(double songTime) const;
  float GetTargetOffsetMultiplier(ScoreType scoreType, int stageIndex) const;  // stageIndex: the number of stars so far

  std::string GetBeatmapOverridableInfo() const;  // for developers

 private:
  void Setup();
  void SetupBeatmapModifiers();
  void ApplyOverride(const config::BeatmapVariant& variant, const config::SongDifficulty& difficulty);
  void SetupInteractions(const config::BeatmapVariant& variant);
  void RequirePossible(const List<config::InteractionData>& notes) const;
  const config::BeatmapVariant* Variant() const;

  BeatmapInstanceSetup setup;
  Ptr<config::BeatmapTemplate> beatmapTemplate;
  Ptr<config::SongTemplate> songTemplate;
  Ptr<config::BeatmapOverrideTemplate> activeOverrideTemplate;
  Color songBaseColor{0, 0, 0, 0};
  std::vector<Ptr<config::InteractionData>> interactionData;
  std::vector<Ptr<config::BeatmapVisualImpactBeatTemplate>> visualImpacts;
  std::vector<Ptr<config::BeatmapNumBeatsInHeightMultiplier>> numBeatsInHeightMultipliers;
  std::vector<Ptr<config::BeatmapMaxHitTimeOffsetMultiplier>> maxHitTimeOffsetMultipliers;
  std::vector<StarMilestoneData> starMilestones;  // the index is the star's index
  float beatmapEndIndex = 0;
};

}  // namespace lumaro
