#pragma once
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/beatmaps.h"
#include "model/config/boxes.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class ProgressSteps;
class UserBeatmaps;

struct BeatmapUnlockedSeasonData {
  Ptr<vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate> optionalSeason;
  int seasonId = 0;
  int optionalSeasonLevelIndex = 0;
};
struct BeatmapUnlockedEvent {
  Ptr<config::BeatmapTemplate> Template;
  config::BeatmapRewardSource rewardSource = config::BeatmapRewardSource::NA;
  Ptr<config::GachaBoxTemplate> optionalGachaSource;  // the box that contained the song
  std::optional<BeatmapUnlockedSeasonData> optionalSeasonData;
};
struct SongCollectionDataChanged {
  bool OwnedListChanged = false;
  bool SongDetailChanged = false;
};

// Gives a song to the player. Always use this function, because it updates all systems that depend on the player's
// songs. ProgressSteps lists them.
class UnlockSongProcess final : public Object {
 public:
  void Cmd_UnlockSong(config::BeatmapTemplate& song, config::BeatmapRewardSource rewardSource, Transaction* transaction,
                      TransactionStep* parentStep);

 private:
  Inject<DiContainer> container;
  Inject<ProgressSteps> progress;
  Inject<IVexorEventDispatcher> events;
  Inject<UserBeatmaps> beatmaps;
};

}  // namespace lumaro::logic
