#include "game/rhythmgame/music/MusicPlayerData.h"

#include "game/audio/AudioBankLoader.h"
#include "game/audio/NoxAudio.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr float kStandardBPM = 120;

void MusicPlayerDataLoadResult::AppendError(std::string_view error) {
  Error += Concat("\n", error.empty() ? "UNKNOWN ERROR" : error);
}

void MusicPlayerData::Load(AfterLoadBehaviour behaviour, Callback<MusicPlayerDataLoadResult> onLoaded) {
  afterLoadBehaviour = behaviour;
  runner->StartCoroutine(DoLoad(std::move(onLoaded)));
}

Task<> MusicPlayerData::DoLoad(Callback<MusicPlayerDataLoadResult> onLoaded) {
  MusicPlayerDataLoadResult result{/*Success=*/true, /*Error=*/"", this};
  if (loadingState == LoadingState::NOT_LOADED) {
    // This is shared, because the loader can call back after this task was stopped. If the bank was requested again,
    // the loader never calls back.
    auto bank = std::make_shared<AudioBankLoadResult>(AudioBankLoadResultType::InvalidBank);
    co_await audioBankLoader->LoadBankCoroutine(
        songTemplate->audioAsset(), {this, [bank](AudioBankLoadResult how) { *bank = std::move(how); }});
    if (!bank->Success()) {
      result.Success = false;
      result.AppendError(Concat("BANK LOAD ERROR: ", bank->Error.empty() ? "UNKNOWN" : bank->Error));
    }
    loadingState = LoadingState::LOADED;
  } else {
    co_await NextFrame();
  }
  if (onLoaded) onLoaded(result);
}

void MusicPlayerData::Play() {
  audio->PostSwitch(songTemplate->SoundSwitch.get());
  const auto& sounds = gameConfig->Data().Audio;
  if (sounds) {
    if (sounds->MusicBPM) audio->PostRtpc(sounds->MusicBPM->rtpcId, songTemplate->BPM);
    if (sounds->MusicBPMRatio) audio->PostRtpc(sounds->MusicBPMRatio->rtpcId, songTemplate->BPM / kStandardBPM);
    audio->PostEvent(sounds->AudioIsDownloadedStateTrigger());
  }
  musicStarted->Dispatch({songTemplate});
}

void MusicPlayerData::Unload() {
  if (loadingState != LoadingState::LOADED) return;
  audioBankLoader->UnloadBank(songTemplate->audioAsset());
  loadingState = LoadingState::NOT_LOADED;
}

}  // namespace lumaro
