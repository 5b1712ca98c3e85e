#pragma once
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/config/PlayerPrefKeyItem.h"

namespace lumaro {

class DeveloperSettings;
class MusicPlayer;
class NoxAudio;
struct VantorAudioStateMenuSubFlowChangedEvent;

// Plays the selected song in the menus. If the song is not on the device yet, it starts after the download.
class AppMusicSelector final
    : public Object,
      public IDiDestroyedHandler,
      public iSongAudioDownloadListener,
      public iPlayerPrefChangedListener<bool> {
 public:
  enum class SelectMusicResponse { AlreadyRequestedOrPlaying, DownloadedPlayingNow, DownloadPending };
  SelectMusicResponse SelectMusic(const Ptr<config::SongTemplate>& song);
  void ToggleMusic(const Ptr<config::SongTemplate>& song);
  void StopMusic();
  // For other music that starts now. The selected song neither starts after its download any more, nor counts as
  // playing.
  void MarkMusicAsStopped();
  // For a song that is already playing.
  void SetSongFromFtue(const Ptr<config::SongTemplate>& song) { songTemplate = song; }
  const Ptr<config::SongTemplate>& SongTemplate() const { return songTemplate; }

  void SongAudioLoadUpdate(SongAudioLoadState loadState, const SongAudioLoadData& loadData) override;
  void PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) override;
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void PlaySelected();
  void OnMenuSubFlow(const VantorAudioStateMenuSubFlowChangedEvent& event);

  Inject<SongAssetLoader> songAssetLoader;
  Inject<MusicPlayer> musicPlayer;
  Inject<config::GameConfig> gameConfig;
  Inject<NoxAudio> audio;
  Inject<DeveloperSettings> developerSettings;
  Inject<Signal<VantorAudioStateMenuSubFlowChangedEvent>> menuSubFlowChanged;
  Ptr<config::SongTemplate> songTemplate;         // the selected song
  Ptr<config::SongTemplate> songTemplatePlaying;  // the last song that was passed to the music player
  bool simulateSongNotDownloaded = false;
};

}  // namespace lumaro
