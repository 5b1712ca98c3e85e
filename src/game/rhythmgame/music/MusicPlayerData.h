#pragma once
#include "data/ConfigHandle.h"
#include "model/config/game.fwd.h"
#include "model/config/songs.h"

namespace lumaro {

class AudioBankLoader;
class MusicPlayerData;
class NoxAudio;
struct AudioBankLoadResult;

struct MusicStarted {
  Ptr<config::SongTemplate> SongTemplate;
};

struct MusicPlayerDataLoadResult {
  bool Success = false;
  std::string Error;
  Ref<lumaro::MusicPlayerData> MusicPlayerData;
  void AppendError(std::string_view error);
};

// The music of one song. It keeps the song's sound bank loaded from Load to Unload.
class MusicPlayerData final : public Object {
 public:
  enum class LoadingState { NOT_LOADED, LOADED };
  enum class AfterLoadBehaviour { NOTHING, PLAY };

  explicit MusicPlayerData(Ptr<config::SongTemplate> song) : songTemplate(std::move(song)) {}
  void Load(AfterLoadBehaviour behaviour, Callback<MusicPlayerDataLoadResult> onLoaded);
  void Play();  // also works if the bank could not be loaded; the song is then silent
  void Stop() {}
  void Unload();

  config::SongTemplate& SongTemplate() const { return *songTemplate; }
  bool PlayAfterLoad() const { return afterLoadBehaviour == AfterLoadBehaviour::PLAY; }
  void SetAfterLoadBehaviour(AfterLoadBehaviour behaviour) { afterLoadBehaviour = behaviour; }

 private:
  Task<> DoLoad(Callback<MusicPlayerDataLoadResult> onLoaded);

  Inject<AudioBankLoader> audioBankLoader;
  Inject<NoxAudio> audio;
  Inject<ICoroutineRunner> runner;
  Inject<Signal<MusicStarted>> musicStarted;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Ptr<config::SongTemplate> songTemplate;
  LoadingState loadingState = LoadingState::NOT_LOADED;
  AfterLoadBehaviour afterLoadBehaviour = AfterLoadBehaviour::NOTHING;
};

}  // namespace lumaro
