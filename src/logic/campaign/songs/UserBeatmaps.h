#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/profile/RoosterQuery.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/campaign.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class IRewardSystem;
class UserRoosters;
class UserTransactions;

enum class BeatmapRemovedFromCampaignReason { NotInLocalisedCampaign, SongIsInternal, BeatmapNull, SongNull };
struct TutorialBeatmapRemovedEvent {};
struct BeatmapRestoredToCampaignEvent {
  Ptr<config::BeatmapTemplate> BeatmapTemplate;
};
struct BeatmapReenabledEvent {
  Ptr<config::BeatmapTemplate> BeatmapTemplate;
};
struct BeatmapDisabledEvent {
  Ptr<config::BeatmapTemplate> BeatmapTemplate;
};
struct BeatmapRemovedFromCampaignEvent {
  Ptr<config::BeatmapTemplate> BeatmapTemplate;  // null if the row no longer exists
  BeatmapRemovedFromCampaignReason ReasonForRemoval = BeatmapRemovedFromCampaignReason::NotInLocalisedCampaign;
};
struct BeatmapSilentlyReplacedEvent {
  Ptr<config::BeatmapReplacementTemplate> BeatmapReplacementTemplate;
};

// Finds a song of a list by the id of its beatmap. Of two songs with the same id it finds the newer one.
class SongIndex {
 public:
  model::BeatmapTO* Find(const List<model::BeatmapTO>& songs, const BeatmapTemplate* beatmap);

 private:
  std::unordered_map<std::uint32_t, model::BeatmapTO*> songsById;  // the first `count` songs of the list
  std::size_t count = 0;
  Ptr<model::BeatmapTO> last;  // of these. It moves if a song before it is removed.
};

// The songs that the player owns, with their scores. Songs that were removed from the game are kept in a separate list
// with their scores, because they may return.
class UserBeatmaps final : public Object {
 public:
  using Song = model::BeatmapTO;

  void OnInjected() override;

  const List<Song>& Songs() const { return Data->beatmaps; }  // the oldest first
  const List<Song>& RemovedSongs() const { return Data->removedBeatmaps; }
  const List<Song>& DisabledSongs() const { return Data->disabledBeatmaps; }
  Song* GetOwnedBeatmap(const BeatmapTemplate* beatmap) const;  // null if the player does not own it
  Song* GetDisabledBeatmap(const BeatmapTemplate* beatmap) const;
  bool IsOwned(const BeatmapTemplate* beatmap) const { return GetOwnedBeatmap(beatmap) != nullptr; }
  int NumUnlockedSongs() const { return int(Songs().size()); }
  int NumUnlockedSongsWithoutFtueSongs() const;  // the tutorial's songs are at the start of the list
  int GetDisabledBeatmapCount() const { return int(DisabledSongs().size()); }
  int GetScoredBeatmapCount() const;
  int TotalStartedCount() const { return Data->totalStartedCount; }
  int TotalPlayedCount() const { return Data->totalPlayedCount; }
  Ptr<config::BeatmapScore> CalculateTotalSongsScore(BeatmapVariantType type) const;
  // The same for another player's profile, without its rules. Songs that are banned in that player's country do not
  // count. Disabled songs may count.
  static Ptr<config::BeatmapScore> CalculateTotalSongsScoreFromProfile(
      const MyProfileTO& profileTo, BeatmapVariantType type);

  struct ValidationNumbers {
    int NumOwnedSongs = 0;
    double TotalSongScore = 0;
    BeatmapTemplate* LastSong = nullptr;
  };
  ValidationNumbers PopulateValidationNumbers() const;  // for the header of every command

  static RoosterQuery GetRoosterQueryFor(const BeatmapTemplate& beatmap);  // for the beatmap's "new" badge
  static RoosterQuery GetRoosterQueryForAllSongs();

  // ---- Call these only while a command runs
  void Cmd_SongStarted() { ++Data->totalStartedCount; }
  void Cmd_SongPlayed() { ++Data->totalPlayedCount; }
  void Cmd_SelectFtueBeatmap(BeatmapTemplate* beatmap) { Data->set_selectedFtueBeatmap(beatmap); }
  // Returns the existing record if there is one.
  Song& Cmd_CreateBeatmapTO(BeatmapTemplate& beatmap, config::BeatmapRewardSource rewardSource);
  void SubCmd_UnlockSong(BeatmapTemplate* song, config::BeatmapRewardSource rewardSource, Transaction* transaction,
                         TransactionStep* parentStep);
  void SubCmd_LockSong(std::uint32_t songId);
  void SubCmd_RemoveSongAt(int index);
  void SubCmd_RemoveDisabledSongAt(int index);
  void SubCmd_RemoveFTUETempSongs();  // called when a real song was played
  void SubCmd_ForceRemoveFTUETempSongs();
  static void ResetAllScoring(Song& song);

  // The result of a changed song configuration.
  struct RemovalResolveComplete {
    bool BeatmapsRemoved = false;
    bool BeatmapsDisabled = false;
    std::vector<Ptr<Song>> ActiveBeatmapsWithChangedVersion, RemovedBeatmapsWithChangedVersion,
        DisabledBeatmapsWithChangedVersion;
    std::vector<Ptr<Song>> ReinstatedBeatmaps, ReenabledBeatmaps;
    std::vector<Ptr<config::BeatmapReplacementTemplate>> BeatmapReplacementsPerformed;
  };
  // Called once in each session. If a chart has changed, its score is lost. Removed songs leave the player's
  // collection, and songs that are back return to it. The player is compensated for lost songs.
  RemovalResolveComplete ResolveBeatmapAndSongRemoval(
      const BeatmapUsageData& playableSongs, const BeatmapUsageData& disabledSongs);
  Ref<Transaction> CreateSongRemovedTransaction(std::uint32_t beatmapId);

 private:
  void LogRemoval(const Song& song);
  void ReplaceRemoved(const Song& song, RemovalResolveComplete& outcome);
  config::BeatmapReplacementTemplate* GetReplacement(std::uint32_t beatmapId);
  template <class TStep> void TellOfSongs(const std::vector<std::uint32_t>& ids);

  Inject<MyProfileTO> profileTO;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserRoosters> roosters;
  Inject<UserTransactions> transactions;
  Ptr<model::BeatmapsTO> Data;
  mutable SongIndex indexOfSongs, indexOfDisabledSongs;
  std::optional<std::unordered_map<std::uint32_t, Ptr<config::BeatmapReplacementTemplate>>> beatmapReplacementsById;
};

}  // namespace lumaro::logic
