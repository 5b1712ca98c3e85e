#pragma once
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

class AppMusicSelector;
class PlaySongScreen;
class ScreenManager;
struct GotoRhythmGame_Event;

enum class PlaySongTransitionInType { Normal, ForceShowRewards, TriggerNothing };

// The home screen as a flow: a song is chosen, heard, and started.
class PlaySongScreenController final : public Object {
 public:
  Task<> ShowCoroutine(PlaySongTransitionInType transitionInType);
  void Shutdown();
  bool Active() const { return active; }
  bool ShowSilently = false;  // the next time, without a new song and its music

  void SetSong(const Ptr<config::BeatmapTemplate>& beatmap, SongSelectSourceType source, bool playAudio);
  void PlayCurrentSong();  // as the music of the menus
  void TryPlaySong();  // the current one

 private:
  void ToRhythmGame();

  Inject<ScreenManager> screenManager;
  Inject<PlaySongScreenModel> model;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<GotoRhythmGame_Event>> gotoRhythmGame;

  bool active = false;
  Ref<PlaySongScreen> screen;
};

}  // namespace lumaro
