#include "game/frontend/playsong/PlaySongScreenController.h"

#include "engine/input/TouchDevice.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/startup/scenes/SceneEvents.h"
#include "game/ui/ScreenManager.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

Task<> PlaySongScreenController::ShowCoroutine(PlaySongTransitionInType) {
  if (active) {
    Logger::ErrorCh("MainFlow", 0, "PlaySongScreenController.StartFlow() called while previous flow was still active.");
    co_return;
  }
  active = true;
  screen = co_await screenManager->GetScreen<PlaySongScreen>();
  if (!screen) co_return;
  if (!ShowSilently && model->CurrentBeatmapTemplate()) SetSong(model->CurrentBeatmapTemplate(), model->SongSelectSourceType(), /*playAudio=*/true);
  ShowSilently = false;
  screen->Enter();
}

void PlaySongScreenController::Shutdown() {
  active = ShowSilently = false;
  if (screen) screen->Close();
}

void PlaySongScreenController::SetSong(const Ptr<config::BeatmapTemplate>& beatmap, SongSelectSourceType source, bool playAudio) {
  bool isOwned = userBeatmaps->IsOwned(beatmap.get());
  if (!isOwned && userBeatmaps->Songs().empty()) return;
  model->SetSong(isOwned ? beatmap : Ptr<config::BeatmapTemplate>(userBeatmaps->Songs()[0].template_()), source);
  if (playAudio) PlayCurrentSong();
  if (screen) screen->SetSong();
}

void PlaySongScreenController::PlayCurrentSong() {
  if (const auto& beatmap = model->CurrentBeatmapTemplate()) appMusicSelector->SelectMusic(beatmap->Song());
}

void PlaySongScreenController::TryPlaySong() {
  if (model->CurrentBeatmapTemplate()) ToRhythmGame();
}

void PlaySongScreenController::ToRhythmGame() {
  config::BeatmapTemplate* beatmap = model->CurrentBeatmapTemplate().get();
  if (!campaignSongs->IsUserPlayable(beatmap)) return;
  Ref<logic::GameSetup> setup = logic::GameSetup::CreateSimple(beatmap, gameConfig->Gameplay->activeBeatmapOverride(), featureFlags.get());
  setup->BeatmapTO = model->CurrentBeatmapTO();
  setup->SongSelectSource = model->SongSelectSourceType();
  if (!TouchDevice::IsTouchedByFingers()) setup->Behaviour = logic::GameSetup::GameBehaviour::AutoStart;  // a mouse has no second thumb
  gotoRhythmGame->Dispatch({setup, eGotoRhythmGameType::MainMenuToGame});
}

}  // namespace lumaro
