#pragma once
#include "logic/profile/UserBeatmaps.h"
#include "logic/transactions/Transaction.h"

namespace lumaro::logic {

class DeluxeBeatmaps;
class FrontendStateData;
class GradingSystem;
class IVexorEventDispatcher;
class UnlockSongProcess;
class UserGrades;
class UserStarMilestones;

// Songs, scores and stars that nobody has played for. What follows from them follows as after a real play.
class SongCheats final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;

  void Unlock(BeatmapTemplate* song, Transaction& transaction);  // nothing when it is owned
  void UnlockFirst(const Beatmaps& songs, int count, Transaction& transaction);
  // genre 0: every one
  void UnlockAllButFirst(int countToLeaveLocked, std::uint32_t genreTag, bool onlyInUserRank, Transaction& transaction);
  void Lock(std::uint32_t song);

  void Complete(const BeatmapTemplate* song, int gradeRank, bool perfectScore, Transaction& transaction);
  // one by one; when all songs are full, another is unlocked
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
  Inject<UserStarMilestones> starMilestones;
};

}  // namespace lumaro::logic
