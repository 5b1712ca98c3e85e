#pragma once
#include "logic/Systems.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {
class IVexorTime;
class UserLiveOpsEvents;
}  // namespace lumaro::logic

namespace lumaro {

// Chooses the songs that are offered after a song. First come songs for running events, then songs that were not played
// recently, those with the lowest scores first, and then the song that was played the longest time ago. If a song has
// several beatmaps, only the first is offered, unless there are too few other songs.
class PlayNextSongModel final : public Object {
 public:
  using Choices = std::vector<vantor::model::BeatmapTO*>;  // the best choice first
  int NUM_PLAYS_TO_NOT_REPEAT_SONG = -1;  // how many songs count as recently played; -1: all songs of the session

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

  std::vector<std::uint32_t> recentlyPlayedBeatmapIds;  // the oldest first, without duplicates
  std::unordered_set<std::uint32_t> songsToPrioritise;
};

}  // namespace lumaro
