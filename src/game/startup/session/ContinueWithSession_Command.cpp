#include "game/startup/session/ContinueWithSession_Command.h"

#include "game/assets/streaming/GameAssetPreloader.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/rhythmgame/equaliser/IMusicEQController.h"
#include "game/rhythmgame/music/AudioBankLoader.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/noxaudio.h"
#include "model/songconfig.h"

namespace lumaro {

static constexpr int kMusicSystemFailed = 19;

Task<> ContinueWithSession_Command::Continue() {
  coroutineRunner->StartCoroutine(songAssetLoader->Initialise());
  if (!co_await LoadMusicSystem()) co_return;
  gameAssetPreloader->RefreshPreloading();
  coroutineRunner->StartCoroutine(loadingScreens->SetupSessionContextLoadingScreens());
  musicPlayer->StartMusicSystem();
  musicEQController->SetEQShouldBeActive(true);
  CheckConfigsBelongTogether();
  if (ftueTrigger) {
    FtueTriggerEvent started(FtueTriggerEventType::OnAfterSessionStarted, /*requiresOutputResult=*/true);
    ftueTrigger->Dispatch(started);
    co_await started.ResultOutput->ActionCoroutine();
    if (started.ResultOutput->ShouldCancelNormalFlow) co_return;
  }
  gotoMainMenu->Dispatch({.IsSessionStartEvent = true});
}

// Without it there is no music, and songs cannot be played.
Task<bool> ContinueWithSession_Command::LoadMusicSystem() {
  const std::string& bank = audioConfig->Settings->MusicSystemMetaBankAsset;
  if (bank.empty()) co_return true;
  Completion<AudioBankLoadResult> loaded;  // a task of the loader's own: a session that ends meanwhile leaves no bank half loaded
  banks->LoadBank(assets->GetAssetById(bank), {this, [loaded](AudioBankLoadResult how) mutable { loaded.Set(std::move(how)); }});
  const AudioBankLoadResult result = co_await loaded;
  if (result.Success()) co_return true;
  std::string reason = result.Error.empty() ? "UNKNOWN" : result.Error;
  Logger::WarnCh("Audio", "MetaBank Load Error: ", reason);
  errors->Throw(New<LumaroErrorIncident>(kMusicSystemFailed, "", "Failed to load MetaBank: " + reason));
  co_return false;
}

// They are published one by one: grades that do not know a song's difficulty come from another day.
void ContinueWithSession_Command::CheckConfigsBelongTogether() const {
  if (songConfig->Beatmaps.size() == 0 || gameConfig->Grades.size() == 0) return;
  const config::BeatmapVariant* variant = (*songConfig->Beatmaps.begin()).BeatmapVariantReference();
  for (const auto& fraction : gameConfig->Grades[0].requiredScoreFractions)
    if (variant && fraction.Difficulty() == variant->Difficulty()) return;
  Logger::LogCh("Config", Concat("SongConfig and GameConfig are out of sync - game ", gameConfig->version, " vs song ", songConfig->version));
}

}  // namespace lumaro
