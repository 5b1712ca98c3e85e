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
  int NUM_PLAYS_TO_NOT_REPEAT_SONG = -1;  // how many songs count as recently played; -1: all of the session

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

  std::vector<std::uint32_t> recentlyPlayedBeatmapIds;  // the oldest first, each once
  std::unordered_set<std::uint32_t> songsToPrioritise;
};

}  // namespace lumaro
