#pragma once
#include "logic/liveevents/LiveOpsEvent.h"
#include "model/config/songs.h"
#include "model/vantor.model/events.h"

namespace lumaro::logic {

class DeluxeBeatmaps;
class SeasonCmds;
class UserBeatmaps;
class UserLiveOpsEvents;
class UserRandoms;
class UserRoosters;
class UserSeasons;
class UserVideoAds;

// The shuffle: some of the player's own songs, with a new selection every day. The player can play a few of them for
// more season points than usual.
class LiveOpsSongShuffleEvent final
    : public LiveOpsEventOf<liveopseventconfig::LiveOpsSongShuffleEventTemplate, model::LiveOpsSongShuffleEventTO> {
 public:
  int NumAttemptsGiven() const { return Template().numPlays + Data().videoAdsExtraTries; }
  int NumAttemptsDone() const;  // a few songs may be left without counting
  bool WillThisBeExtraVideoAdTry() const { return NumAttemptsDone() >= Template().numPlays; }
  float GetPointsMultiplierForSong(const config::BeatmapTemplate& beatmap) const;
  bool MultiplierDifferentToNormalDifficulty(float multiplier) const;  // also true if that difficulty has no multiplier
  bool CanWatchVideoAd() const;                                        // for one more attempt
  void Cmd_VideoAdWatched();

  bool CanPlayMore() const override { return NumAttemptsDone() < NumAttemptsGiven(); }
  assets::EngineAsset* ListElementAsset() const override { return settings->listElement(); }
  assets::EngineAsset* SongIntroOverlayAsset() const override { return settings->songIntroOverlay(); }
  EventsTabRoosterType GetEventTabRoosterType() const override;
  const char* AnalyticsType() const override { return "Shuffle"; }
  void Cmd_EventStarted() override { Cmd_RerollSongs(); }
  VexorResult CanStartSong(const config::BeatmapTemplate& song) const override;
  void Cmd_OnSongStarted(SongStartedData& play) override;
  void Cmd_OnSongEnded(SongCompletedData& play) override;

 private:
  std::optional<float> FindMultiplier(const config::SongDifficulty* difficulty) const;
  bool HasAdsLeft() const;
  int SlotId() const { return int(Data().incompleteBeatmaps_id.size() + Data().completedBeatmaps_id.size()); }
  void Cmd_RerollSongs();

  Inject<config::ShuffleLiveOpsEventSettings> settings;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<GameConfig> gameConfig;
  Inject<SeasonCmds> seasonCmds;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserLiveOpsEvents> events;
  Inject<UserRandoms> randoms;
  Inject<UserRoosters> roosters;
  Inject<UserSeasons> seasons;
  Inject<UserVideoAds> ads;
};

}  // namespace lumaro::logic
