#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class CasesSystem;
class GachaBoxSystem;
class LiveOpsBundlesSystem;
class Requirements;
class UserBeatmaps;
class UserCases;
class VexorAnalyticEvent;
struct RhythmGameEndedEvent;

// Which deluxe beatmap belongs to which beatmap of the campaign: two charts of one song.
struct DeluxeBeatmapDataUsage {
  struct Issue {
    int ErrorCode = 0;
    std::string ErrorMessage;
  };

  std::vector<BeatmapTemplate*> DeluxeBeatmaps, CampaignBeatmaps;           // a pair has the same place in both
  std::unordered_map<const BeatmapTemplate*, BeatmapTemplate*> Companions;  // both ways
  std::vector<Issue> Issues;                                                // of beatmaps that were left out

  static DeluxeBeatmapDataUsage Create(const std::vector<BeatmapTemplate*>& beatmapList);
};

// The harder chart of a song is a prize of its own. It may be won once the player has done well on the song's usual
// chart, and owned like any other song.
class DeluxeBeatmaps final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;

  bool IsValidDeluxeBeatmap(const BeatmapTemplate* beatmap);
  const Beatmaps& DeluxeBeatmapsList() { return Usage().DeluxeBeatmaps; }
  BeatmapTemplate* GetDeluxeVersion(const BeatmapTemplate* campaignBeatmap);        // none when it has none
  BeatmapTemplate* GetDeluxeVersion(const config::BeatmapVariant& beatmapVariant);  // of the beatmap built on it
  BeatmapTemplate* GetCampaignVersion(const BeatmapTemplate* deluxeBeatmap);
  BeatmapTemplate* GetCompanionVersion(const BeatmapTemplate* sourceBeatmap);  // the other of the pair

  const Beatmaps& UnlockableDeluxeBeatmaps() { return Player().unlockable; }  // may come out of a box now
  const Beatmaps& DeluxeBeatmapsUnlockableInFuture() { return Player().later; }
  bool IsDeluxeBeatmapUnlockable(const BeatmapTemplate* deluxeBeatmap);
  bool IsUnlockableInFuture(const BeatmapTemplate* beatmap);
  int NumOwnedDeluxeBeatmaps() { return int(Player().owned.size()); }
  int GetNumDeluxeSongsLeftToUnlock();
  config::Grade* GradeToAddSongToBox() const;  // on the usual chart
  bool IsDeluxeFeatureUnlocked();

  void Cmd_SongUnlocked(BeatmapTemplate& beatmap);
  void Cmd_HandleRhythmGameEnded(const RhythmGameEndedEvent& play);
  void Cmd_NewVenueUnlocked() { RefreshFeatureUnlockStatus(); }

  int CalcualteNumDeluxeCards();
  void PopulateRhythmGameEndedAnalytics(VexorAnalyticEvent& event);
  void PopulateCollectAnalytics(VexorAnalyticEvent& event);
  void PopulateFullBalanceAnalytics(VexorAnalyticEvent& event);

 private:
  // Follows from the profile; nothing of it is stored.
  struct Lists {
    Beatmaps unlockable, later, owned;
  };

  const DeluxeBeatmapDataUsage& Usage();
  Lists& Player();
  bool Sort(Lists& lists, BeatmapTemplate& beatmap);  // whether its deluxe version may be won now
  void RefreshFeatureUnlockStatus();

  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CasesSystem> cases;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<LiveOpsBundlesSystem> bundles;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserCases> userCases;
  std::optional<DeluxeBeatmapDataUsage> usage;
  std::optional<Lists> player;
  std::optional<bool> isFeatureUnlocked;
};

}  // namespace lumaro::logic
