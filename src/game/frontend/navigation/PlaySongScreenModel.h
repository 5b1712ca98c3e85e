#pragma once
#include "logic/Systems.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro {

namespace model = vantor::model;

using model::SongSelectSourceType;

class UserRoostersClient;
struct FtueStateInvalidatedEvent;

struct PlaySongScreenSetSongEvent {
  Ptr<config::BeatmapTemplate> Beatmap;
  bool ForceRefreshLeaderboard = true;  // false: the cached friends' leaderboard is sufficient
};

struct PlaySongScreenAnimationStart {};  // the home screen starts to animate a song's rewards
struct PlaySongScreenAnimationEnd {};

// The song of the home screen, and the player's result on it.
class PlaySongScreenModel final : public Object {
 public:
  void SetSong(Ptr<config::BeatmapTemplate> beatmap, SongSelectSourceType source, bool forceRefreshLeaderboard = true);

  // Null if the player owns no songs.
  const Ptr<config::BeatmapTemplate>& CurrentBeatmapTemplate() const { return currentBeatmapTemplate; }
  // Null if the player does not own the current song.
  model::BeatmapTO* CurrentBeatmapTO() const { return currentBeatmapTO.get(); }
  lumaro::SongSelectSourceType SongSelectSourceType() const { return source; }
  config::Grade* Grade() const;
  int Score() const;
  bool HasPerfectScore() const;
  void BeatmapAchievementsSeen();
  Ptr<config::BeatmapTemplate> CollectedBeatmapTemplate;  // a newly won song, which will become the current song

  void OnInjected() override;

 private:
  Inject<logic::FrontendStateData> frontendStateData;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<PlaySongScreenSetSongEvent>> setSong;
  Inject<Signal<FtueStateInvalidatedEvent>> ftueInvalidated;
  Inject<UserRoostersClient> roosters;

  Ptr<config::BeatmapTemplate> currentBeatmapTemplate;
  Ptr<model::BeatmapTO> currentBeatmapTO;
  lumaro::SongSelectSourceType source = lumaro::SongSelectSourceType::Unknown;
};

}  // namespace lumaro
