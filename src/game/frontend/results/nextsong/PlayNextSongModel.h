#pragma once
#include "logic/Systems.h"
#include "model/vantor.model.h"

namespace lumaro::logic {
class IVexorTime;
class UserLiveOpsEvents;
}  // namespace lumaro::logic

namespace lumaro {

// Which songs to offer after one has ended: those that an event wants played, then what was not played lately, then
// what the player has done worst on. Of several charts of one song the first is enough, while there are other songs.
class PlayNextSongModel final : public Object {
 public:
  using Choices = std::vector<vantor::model::BeatmapTO*>;  // the best first
  Choices GetNextSongChoices(int maxNumSongs);
  Choices GetNextSongChoicesFullList();
  void BeatmapPlayed(const Ptr<config::BeatmapTemplate>& beatmap);

 private:
  void TrackBeatmapPlayed(const config::BeatmapTemplate& beatmap);
  void FindSongsToPrioritise();

  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents{optional};
  Inject<logic::IVexorTime> time;

  std::vector<std::uint32_t> recentlyPlayedBeatmapIds;  // of this session, each once
  std::unordered_set<std::uint32_t> songsToPrioritise;
};

}  // namespace lumaro
