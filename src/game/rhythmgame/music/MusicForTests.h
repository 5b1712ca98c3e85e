#pragma once
#include "core/time/FrameClock.h"
#include "engine/app/EngineClock.h"
#include "engine/assets/PackWriter.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/contexts/CoroutineRunners.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/device/AudioExtensions.h"
#include "game/app/device/DeviceProfile.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/audio/AudioBankLoader.h"
#include "game/audio/NoxAudio.h"
#include "game/config/DeviceSettings.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/music/PlaybackSpeed.h"
#include "model/beatmapsconfig.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/sounds.h"

namespace lumaro {

inline std::vector<std::uint8_t> Bank(std::string_view json) {
  PackWriter pack;
  pack.Add("bank.json", "", "TextAsset", {json.begin(), json.end()});
  return pack.Finish();
}

enum MusicEvent : std::uint32_t { kMusicSystem = 1, kGame = 2, kPause = 3, kResume = 4 };
inline constexpr auto kMusic = R"({"music":{"switch":7,"none":0}, "params":[{"id":50,"drive":"musicPlaying"}],
  "events":[{"id":1,"do":[{"a":"music"}]}, {"id":2,"do":[{"a":"part","to":"Game","unless":"Game"}]},
            {"id":3,"do":[{"a":"pause"}]}, {"id":4,"do":[{"a":"resume"}]},
            {"id":9,"name":"GLOBAL_SYSTEM_KILL","do":[{"a":"stopAll"}]}]})";

// The real music system without music files. The frame loop advances it. Its cues and positions are those of a real
// song.
class MusicForTests {
 protected:
  MusicForTests() {
    audioConfig->Settings = New<noxaudio::Settings>();
    auto& sounds = config->Audio = New<config::AudioTemplate>();
    sounds->set_MusicSystemStart(Trigger(kMusicSystem));
    sounds->IsMusicPlayingRtpc = New<noxaudio::SoundRtpc>();
    sounds->IsMusicPlayingRtpc->rtpcId = 50;
    sounds->ResetMusicSwitch = Switch(0);
    config->Gameplay = New<config::Gameplay>();
    gameHandle->Set(*config);
    audioHandle->Set(*audioConfig);

    SceneObject* app = SceneObject::Create("app");
    container.Bind<IDiUpdater>().FromInstance(app->AddComponent<DiEngineBehaviour>());
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<EventBus>();
    container.Bind<IPrefsStorage>().FromInstance(prefs);
    container.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(prefs)).And<DeveloperSettings>();
    container.Bind<ConfigHandle<config::GameConfig>>().FromInstance(gameHandle);
    container.Bind<ConfigHandle<noxaudio::AudioConfig>>().FromInstance(audioHandle);
    container.Bind<DeviceProfile>();
    container.Bind<VantorFeatureScaling>();
    container.Bind<AudioExtensions>();
    container.Bind<AudioBankLoader>();
    container.Bind<DrovikAssetLoader>().FromInstance(app->AddComponent<DrovikAssetLoader>());
    container.Bind<NoxAudio>().FromInstanceInjected(app->AddComponent<NoxAudio>());
    container.Bind<PlaybackSpeed>();
    container.Bind<MusicPlayerPlaybackTime>();
    container.Bind<Signal<MusicStarted>>();
    container.Bind<MusicPlayer>();
    container.Bind<BeatmapPlayer>();
    container.Initialize();

    auto init = New<TextAsset>();
    init->bytes = std::make_shared<const Bytes>(Bank(kMusic));
    container.Resolve<NoxAudio>()->Setup(init.get(), {});
    player = container.Resolve<MusicPlayer>();
    clock = container.Resolve<MusicPlayerPlaybackTime>();
    Provide("bank_kites", Bank(R"({"songs":[{"switch":[7,42],"bpm":120}]})"));
    Provide("bank_moths", Bank(R"({"songs":[{"switch":[7,43],"bpm":90}]})"));
    Provide("bank_broken", {1, 2, 3});
  }
  ~MusicForTests() { container.Destroy(); }

  Ptr<noxaudio::AudioTrigger> KeepTrigger(std::uint32_t event) {
    auto row = New<noxaudio::AudioEvent>();
    row->id = event;
    row->soundEvent = New<noxaudio::SoundEvent>();
    row->soundEvent->eventId = event;
    auto trigger = New<noxaudio::AudioTrigger>();
    trigger->id = event;
    trigger->set_audioEvent(row.get());
    triggers.push_back(trigger);
    return trigger;
  }
  noxaudio::AudioTrigger* Trigger(std::uint32_t event) { return KeepTrigger(event).get(); }
  static Ptr<noxaudio::SoundSwitch> Switch(std::uint32_t state) {
    auto row = New<noxaudio::SoundSwitch>();
    row->switchId = 7;
    row->switchState = state;
    return row;
  }
  static void Provide(const std::string& id, std::vector<std::uint8_t> bytes) {
    auto asset = New<TextAsset>();
    asset->bytes = std::make_shared<const Bytes>(std::move(bytes));
    Resources::Provide("Managed/" + id, asset);
  }
  Ptr<config::SongTemplate> Song(std::uint32_t id, const char* label, float bpm) {
    auto song = New<config::SongTemplate>();
    song->id = id;
    song->idLabel = label;
    song->BPM = bpm;
    song->SoundSwitch = Switch(id);
    auto asset = New<assets::EngineAsset>();
    asset->id = Concat("bank_", label);
    song->set_audioAsset(asset.get());
    return song;
  }
  void Post(MusicEvent event) { container.Resolve<NoxAudio>()->PostEvent(Trigger(event)); }
  static void Frames(int count) {
    for (; count > 0; --count) FrameLoop::Tick(1 / 60.f);
  }

  Ref<IPrefsStorage> prefs = New<MemoryPrefsStorage>();
  DrovikRoot root, bakedRoot;
  Ptr<config::GameConfig> config = New<config::GameConfig>();
  Ptr<noxaudio::AudioConfig> audioConfig = New<noxaudio::AudioConfig>();
  Ref<ConfigHandle<config::GameConfig>> gameHandle = New<ConfigHandle<config::GameConfig>>(root, bakedRoot);
  Ref<ConfigHandle<noxaudio::AudioConfig>> audioHandle = New<ConfigHandle<noxaudio::AudioConfig>>(root, bakedRoot);
  std::vector<Ptr<noxaudio::AudioTrigger>> triggers;
  DiContainer container;
  MusicPlayer* player = nullptr;
  MusicPlayerPlaybackTime* clock = nullptr;
};

}  // namespace lumaro
