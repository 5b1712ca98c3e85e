#include "game/rhythmgame/soundscape/AppMusicSelector.h"

#include "game/audio/NoxAudio.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "model/config/game.h"
#include "model/config/songs.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr auto kSelectorChannel = "SongAssets";

static bool IsSame(const Ptr<config::SongTemplate>& a, const Ptr<config::SongTemplate>& b) {
  return a && b && a->id == b->id;
}

void AppMusicSelector::OnInjected() {
  developerSettings->DebugSettings_PretendSongNotDownloaded.AddListener(this, /*fireImmediately=*/true);
  menuSubFlowChanged->Add(this, &AppMusicSelector::OnMenuSubFlow);
}

void AppMusicSelector::OnDiDestroyed() { songAssetLoader->StopCaringAboutSongAudioDownload(songTemplate.get(), this); }

AppMusicSelector::SelectMusicResponse AppMusicSelector::SelectMusic(const Ptr<config::SongTemplate>& song) {
  if (IsSame(song, songTemplate)) return SelectMusicResponse::AlreadyRequestedOrPlaying;
  songAssetLoader->StopCaringAboutSongAudioDownload(songTemplate.get(), this);
  songTemplate = song;
  const auto& sounds = gameConfig->Audio;
  if (sounds) audio->PostEvent(sounds->MainMenuSongChange());
  if (!simulateSongNotDownloaded && songAssetLoader->HasDownloadedAudioForSong(song.get())) {
    songTemplatePlaying = song;
    musicPlayer->PrepareNextMusic(song, /*playImmediately=*/true, {});
    return SelectMusicResponse::DownloadedPlayingNow;
  }
  musicPlayer->ForgetNextMusic();  // the song chosen before may still be loading
  if (sounds) audio->PostEvent(sounds->AudioNotDownloadedStateTrigger());
  Logger::LogCh(
      kSelectorChannel, Concat("AppMusicSelector::SelectMusic ", song->idLabel, " but not downloaded so waiting"));
  songAssetLoader->RequestSongAudioDownloadUpdates(song, this, /*activateDownload=*/true, /*notifyImmediately=*/true);
  return SelectMusicResponse::DownloadPending;
}

void AppMusicSelector::PlaySelected() {
  songTemplatePlaying = songTemplate;
  musicPlayer->PrepareNextMusic(songTemplate, /*playImmediately=*/true, {});
  Logger::LogCh(kSelectorChannel,
                Concat("AppMusicSelector::SelectMusic ", songTemplate->idLabel, " is now downloaded so playing"));
  songAssetLoader->StopCaringAboutSongAudioDownload(songTemplate.get(), this);
}

void AppMusicSelector::SongAudioLoadUpdate(SongAudioLoadState loadState, const SongAudioLoadData& loadData) {
  if (loadState != SongAudioLoadState::AudioAvailable || simulateSongNotDownloaded ||
      !IsSame(loadData.SongTemplate, songTemplate))
    return;
  if (!IsSame(songTemplatePlaying, songTemplate) &&
      musicPlayer->CurrentPlayingSongTemplate() != loadData.SongTemplate.get())
    PlaySelected();
}

void AppMusicSelector::PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) {
  simulateSongNotDownloaded = item.Value();
  if (!simulateSongNotDownloaded && songTemplate && !IsSame(songTemplate, songTemplatePlaying)) PlaySelected();
}

void AppMusicSelector::ToggleMusic(const Ptr<config::SongTemplate>& song) {
  if (IsSame(song, songTemplate)) StopMusic();
  else SelectMusic(song);
}

void AppMusicSelector::StopMusic() {
  musicPlayer->StopCurrentMusic();
  MarkMusicAsStopped();
}

void AppMusicSelector::MarkMusicAsStopped() {
  songAssetLoader->StopCaringAboutSongAudioDownload(songTemplate.get(), this);
  songTemplate = songTemplatePlaying = nullptr;
}

void AppMusicSelector::OnMenuSubFlow(const VantorAudioStateMenuSubFlowChangedEvent& event) {
  using Menu = VantorAudioState::eMenuAudioSubFlowState;
  if (event.State != Menu::LiveOpsEventWheel && event.State != Menu::EventsTab) return;
  StopMusic();
  musicPlayer->SetMusicPreviewEnabled(true);
}

}  // namespace lumaro
