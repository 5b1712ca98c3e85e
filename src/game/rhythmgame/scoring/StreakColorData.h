#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/scoring/GameStreakColors.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

using liveopstrackskinconfig::LiveOpsTrackSkinTemplate;

// The data of one streak milestone: its score multiplier and its colours. Copies do not change when the streak changes.
// Index -1 means that no milestone has been reached yet.
class StreakColorData {
 public:
  static constexpr GameStreakColors kDefaultColors{
      {1, 1, 1, 1}, {0, 0, 0, 1}, {1, 1, 1, 1}, {0, 0, 0, 1}, {1, 1, 1, 1},
      {1, 1, 1, 1}, {1, 1, 1, 1}, {1, 1, 1, 1}, {1, 1, 1, 1}, false};
  static constexpr Color DefaultPerfectInvertTextColor{1, 1, 1, 1};

  // The records for this data. Only "settings" is required.
  struct Sources {
    Ptr<config::TopOfFunnelConfigTemplate> settings;
    Ptr<config::SongTemplate> song;
    Ptr<LiveOpsTrackSkinTemplate> trackSkin;
    const List<config::ScoringStreakMilestone>* milestones = nullptr;             // for the difficulty of the beatmap
    const List<config::RhythmGameVisualStreakTemplate>* visualStreaks = nullptr;  // one for each milestone
    Ptr<config::RhythmGameVisualStreakTemplate> defaultVisualStreak;  // before them, and for those that the list lacks
    int forcePerfectBarColorToStreakIndex = -1;                       // set by the track
  };

  StreakColorData() = default;
  StreakColorData(int streakMilestoneIndex, const Sources& sources);
  void Clear();  // sets "no milestone" and the default colours

  // The streak that is needed for this milestone.
  std::uint32_t StreakCount() const { return milestone ? milestone->StreakCount : 0; }
  float ScoreMultiplier() const { return milestone ? milestone->ScoreMultiplier : 1; }
  float StreakMilestoneSizeExaggeration() const { return milestone ? milestone->StreakMilestoneSizeExaggeration : 0; }
  bool ShowStreakText() const { return !milestone || milestone->ShowStreakText; }
  bool ShowStreakAsFull() const { return milestone && milestone->ShowStreakAsFull; }
  noxaudio::AudioEvent* AudioEvent() const { return milestone ? milestone->ActivationAudio() : nullptr; }
  int VisualIntensityLevel() const { return visualStreak ? visualStreak->visualIntensityLevel : 0; }
  bool HasMilestoneData() const { return bool(milestone); }
  bool IsFirstMilestone() const { return !milestone; }
  bool HasData() const { return milestone || songSetup; }
  bool CanTintPerfectBarColor() const { return !trackSkin || trackSkin->perfectBarTintable; }

  const GameStreakColors& Colors() const { return colors; }
  bool IsEqualTo(const StreakColorData& other) const { return colors.IsEqualTo(other.colors); }
  std::string ToString() const;

 private:
  void InitColors();
  void ApplySkinBaseColor(int streakMilestoneIndex);
  void ApplySongColors(int streakMilestoneIndex, const Sources& sources);

  Ptr<config::ScoringStreakMilestone> milestone;
  Ptr<config::RhythmGameVisualStreakTemplate> visualStreak;
  Ptr<config::SongStreakColorTemplate> songSetup;
  Ptr<LiveOpsTrackSkinTemplate> trackSkin;
  Ptr<config::SongStreakColorDefaultsTemplate> defaults;
  GameStreakColors colors = kDefaultColors;
};

}  // namespace lumaro
