#pragma once
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

class DeluxeBeatmaps;
class FrontendStateData;
class GradingSystem;
class IVexorEventDispatcher;
class StarMilestonesSystem;
class UnlockSongProcess;
class UserGrades;

// Gives songs, scores and stars without playing. All consequences are the same as after a real play.
class SongCheats final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;

  void Unlock(BeatmapTemplate* song, Transaction& transaction);  // does nothing if the player owns it
  void UnlockFirst(const Beatmaps& songs, int count, Transaction& transaction);
  // genreTag 0 means all genres.
  void UnlockAllButFirst(int countToLeaveLocked, std::uint32_t genreTag, bool onlyInUserRank, Transaction& transaction);
  void Lock(std::uint32_t song);

  void Complete(const BeatmapTemplate* song, int gradeRank, bool perfectScore, Transaction& transaction);
  // Adds the stars one by one. When all songs have their stars, unlocks another song.
  void AddStars(int count, Transaction& transaction);
  void SetBestScore(const BeatmapTemplate* song, int absoluteScore);

 private:
  config::Grade* FindGrade(const BeatmapTemplate& song, auto isWanted);
  void TellOfChange();

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<FrontendStateData> frontend;
  Inject<GameConfig> gameConfig;
  Inject<GradingSystem> grading;
  Inject<IVexorEventDispatcher> events;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserGrades> grades;
  Inject<StarMilestonesSystem> starMilestones;
};

}  // namespace lumaro::logic
