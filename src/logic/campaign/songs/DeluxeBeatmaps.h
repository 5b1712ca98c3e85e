#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class ProgressSteps;
class Requirements;
class UserBeatmaps;
class VexorAnalyticEvent;
struct RhythmGameEndedEvent;

// Pairs each beatmap of the campaign with its deluxe beatmap. These are two charts of one song.
struct DeluxeBeatmapDataUsage {
  struct Issue {
    int ErrorCode = 0;
    std::string ErrorMessage;
  };

  // Both beatmaps of a pair have the same index.
  std::vector<BeatmapTemplate*> DeluxeBeatmaps, CampaignBeatmaps;
  std::unordered_map<const BeatmapTemplate*, BeatmapTemplate*> Companions;  // contains both directions
  std::vector<Issue> Issues;                                                // why beatmaps were left out

  static DeluxeBeatmapDataUsage Create(const std::vector<BeatmapTemplate*>& beatmapList);
};

// The deluxe beatmap of a song has a harder chart. It can be won after the player has done well on the song's usual
// chart, and is then owned like any other song.
class DeluxeBeatmaps final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;

  bool IsValidDeluxeBeatmap(const BeatmapTemplate* beatmap);
  const Beatmaps& DeluxeBeatmapsList() { return Usage().DeluxeBeatmaps; }
  BeatmapTemplate* GetDeluxeVersion(const BeatmapTemplate* campaignBeatmap);        // null if there is none
  BeatmapTemplate* GetDeluxeVersion(const config::BeatmapVariant& beatmapVariant);  // for the beatmap with this variant
  BeatmapTemplate* GetCampaignVersion(const BeatmapTemplate* deluxeBeatmap);
  BeatmapTemplate* GetCompanionVersion(const BeatmapTemplate* sourceBeatmap);  // the other beatmap of the pair

  const Beatmaps& UnlockableDeluxeBeatmaps() { return Player().unlockable; }  // the ones that a box may contain now
  const Beatmaps& DeluxeBeatmapsUnlockableInFuture() { return Player().later; }
  bool IsDeluxeBeatmapUnlockable(const BeatmapTemplate* deluxeBeatmap);
  bool IsUnlockableInFuture(const BeatmapTemplate* beatmap);
  int NumOwnedDeluxeBeatmaps() { return int(Player().owned.size()); }
  int GetNumDeluxeSongsLeftToUnlock();
  config::Grade* GradeToAddSongToBox() const;  // required on the usual chart
  bool IsDeluxeFeatureUnlocked();

  void Cmd_SongUnlocked(BeatmapTemplate& beatmap);
  void Cmd_HandleRhythmGameEnded(const RhythmGameEndedEvent& play);
  void Cmd_NewVenueUnlocked() { RefreshFeatureUnlockStatus(); }

  int CalcualteNumDeluxeCards();
  void PopulateRhythmGameEndedAnalytics(VexorAnalyticEvent& event);
  void PopulateCollectAnalytics(VexorAnalyticEvent& event);
  void PopulateFullBalanceAnalytics(VexorAnalyticEvent& event);

 private:
  // Computed from the profile, not stored.
  struct Lists {
    Beatmaps unlockable, later, owned;
  };

  const DeluxeBeatmapDataUsage& Usage();
  Lists& Player();
  // Returns the list to which the deluxe version of a beatmap belongs.
  Beatmaps Lists::* ListFor(const BeatmapTemplate& beatmap, const BeatmapTemplate& deluxe) const;
  bool Sort(Lists& lists, BeatmapTemplate& beatmap);  // returns whether the deluxe version can be won now
  void RefreshFeatureUnlockStatus();

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<ProgressSteps> progress;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> userBeatmaps;
  std::optional<DeluxeBeatmapDataUsage> usage;
  std::optional<Lists> player;
  std::optional<bool> isFeatureUnlocked;
};

}  // namespace lumaro::logic
