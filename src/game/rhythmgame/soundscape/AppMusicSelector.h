#pragma once
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/config/DeviceSettings.h"

namespace lumaro {

class MusicPlayer;
class NoxAudio;
struct VantorAudioStateMenuSubFlowChangedEvent;

// The song that plays in the menus: at once when it is on the device, else as soon as it has come.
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
  void MarkMusicAsStopped() { songTemplate = nullptr; }
  void SetSongFromFtue(const Ptr<config::SongTemplate>& song) { songTemplate = song; }  // it plays already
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
  Inject<DeviceSettings> deviceSettings;
  Inject<Signal<VantorAudioStateMenuSubFlowChangedEvent>> menuSubFlowChanged;
  Ptr<config::SongTemplate> songTemplate;         // selected
  Ptr<config::SongTemplate> songTemplatePlaying;  // last given to the music player
  bool simulateSongNotDownloaded = false;
};

}  // namespace lumaro
