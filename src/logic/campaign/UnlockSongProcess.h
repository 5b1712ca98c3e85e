#pragma once
#include "logic/transactions/TransactionStep.h"
#include "model/config/beatmaps.h"
#include "model/config/boxes.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class UserBeatmaps;

struct BeatmapUnlockedSeasonData {
  Ptr<vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate> optionalSeason;
  int seasonId = 0;
  int optionalSeasonLevelIndex = 0;
};
struct BeatmapUnlockedEvent {
  Ptr<config::BeatmapTemplate> Template;
  config::BeatmapRewardSource rewardSource = config::BeatmapRewardSource::NA;
  Ptr<config::GachaBoxTemplate> optionalGachaSource;  // the box that it came out of
  std::optional<BeatmapUnlockedSeasonData> optionalSeasonData;
};
struct SongCollectionDataChanged {
  bool OwnedListChanged = false;
  bool SongDetailChanged = false;
};

// The one way to give a song. Everything that depends on what the player owns hears of it: a line each in the .cpp.
class UnlockSongProcess final : public Object {
 public:
  void Cmd_UnlockSong(config::BeatmapTemplate& song, config::BeatmapRewardSource rewardSource, Transaction* transaction,
                      TransactionStep* parentStep);

 private:
  Inject<DiContainer> container;
  Inject<IVexorEventDispatcher> events;
  Inject<UserBeatmaps> beatmaps;
};

}  // namespace lumaro::logic
