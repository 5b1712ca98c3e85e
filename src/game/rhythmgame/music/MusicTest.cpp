#include <gtest/gtest.h>

#include "core/time/FrameClock.h"
#include "engine/app/EngineClock.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/PackWriter.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "game/app/contexts/CoroutineRunners.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/AudioBankLoader.h"
#include "game/rhythmgame/music/AudioExtensions.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/music/NoxAudio.h"
#include "game/rhythmgame/music/PlaybackSpeed.h"
#include "game/services/DeviceProfile.h"
#include "model/beatmapsconfig.h"
#include "model/config/game.h"
#include "model/config/sounds.h"
#include "model/config/gameplay.h"

namespace lumaro {

namespace {

class Updater final : public Component, public IDiUpdater {
 public:
  void AddUpdatable(IUpdatableBehaviour* listener) override { all.push_back(listener); }
  void RemoveUpdatable(IUpdatableBehaviour* listener) override { std::erase_if(all, [&](auto& each) { return each == listener; }); }
  void OnUpdate() override { for (const auto& each : std::vector(all)) if (each) each->Update(); }
  std::vector<Ref<IUpdatableBehaviour>> all;
  using Authored = Fields<Component>;
};

std::vector<std::uint8_t> Bank(std::string_view json) {
  PackWriter pack;
  pack.Add("bank.json", "", "TextAsset", {json.begin(), json.end()});
  return pack.Finish();
}

constexpr auto kMusic = R"({"music":{"switch":7,"none":0}, "params":[{"id":50,"drive":"musicPlaying"}],
  "events":[{"id":1,"do":[{"a":"music"}]},{"id":2,"do":[{"a":"part","to":"Game","unless":"Game"}]},{"id":3,"do":[{"a":"pause"}]},{"id":4,"do":[{"a":"resume"}]},
            {"id":9,"name":"GLOBAL_SYSTEM_KILL","do":[{"a":"stopAll"}]}]})";

// The real music system, without media: the frame loop moves it, and cues and positions are those of a song.
class MusicTest : public testing::Test {
 protected:
  void SetUp() override {
    audioConfig->Settings = New<noxaudio::Settings>();
    auto& sounds = config->Audio = New<config::AudioTemplate>();
    sounds->set_MusicSystemStart(Trigger(1));
    sounds->IsMusicPlayingRtpc = New<noxaudio::SoundRtpc>();
    sounds->IsMusicPlayingRtpc->rtpcId = 50;
    sounds->ResetMusicSwitch = Switch(0);
    config->Gameplay = New<config::Gameplay>();
    gameHandle->Set(*config);
    audioHandle->Set(*audioConfig);

    SceneObject* app = SceneObject::Create("app");
    auto* updater = app->AddComponent<Updater>();
    container.Bind<Updater>().FromInstance(updater).And<IDiUpdater>();
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<EventBus>();
    container.Bind<IPrefsStorage>().FromInstance(prefs);
    container.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(prefs));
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
    init->bytes = Bank(kMusic);
    container.Resolve<NoxAudio>()->Setup(init.get(), {});
    player = container.Resolve<MusicPlayer>();
    clock = container.Resolve<MusicPlayerPlaybackTime>();
    Provide("bank_kites", Bank(R"({"songs":[{"switch":[7,42],"bpm":120}]})"));
    Provide("bank_moths", Bank(R"({"songs":[{"switch":[7,43],"bpm":90}]})"));
    Provide("bank_broken", {1, 2, 3});
  }
  void TearDown() override { container.Destroy(); }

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
    asset->bytes = std::move(bytes);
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
  void Post(std::uint32_t event) { container.Resolve<NoxAudio>()->PostEvent(Trigger(event)); }
  static void Frames(int count) { for (; count > 0; --count) FrameLoop::Tick(1 / 60.f); }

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

struct Counter final : Object {
  int count = 0;
  void OnState(MusicPlayer::eMusicState) { ++count; }
  void OnSound(audio::Kind) { ++count; }
};

}  // namespace

TEST_F(MusicTest, TheClockFollowsTheSongThroughPauseAndSeek) {
  using State = MusicPlayer::eMusicState;
  using Type = MusicPlayer::eStateListenerType;
  auto started = New<Counter>(), arrived = New<Counter>();
  player->StartMusicSystem();
  player->PrepareNextMusic(Song(42, "kites", 120), /*playImmediately=*/false, {});
  Frames(5);
  player->PlayNextMusic();
  player->ListenForMusicPlayerStateChange(State::Game, Type::OneOff, {started, &Counter::OnState});
  EXPECT_EQ(clock->MusicSystemPlaybackTimeSeconds(), 0);
  Post(2);
  Frames(1);
  EXPECT_EQ(started->count, 1);
  Frames(120);
  EXPECT_NEAR(clock->MusicSystemPlaybackTimeSeconds(), 121 / 60.f, 0.001f) << "within a millisecond in steady play";

  Post(3);
  player->CheckForMusicPlaybackStateChange();
  Frames(2);
  const float stands = clock->MusicSystemPlaybackTimeSeconds();
  Frames(60);
  EXPECT_EQ(clock->MusicSystemPlaybackTimeSeconds(), stands);

  // As a resume does it: seek, go on, and only then wait for the music to be there.
  player->SetMusicToTime(1000);
  Post(4);
  player->ListenForSoundCallback(audio::MusicSyncPoint, Type::OneOff, {arrived, &Counter::OnSound});
  EXPECT_TRUE(clock->IsSeeking());
  EXPECT_EQ(clock->MusicSystemPlaybackTimeMS(), 1000);
  Frames(1);
  EXPECT_EQ(arrived->count, 1);
  EXPECT_FALSE(clock->IsSeeking());
  EXPECT_NEAR(clock->MusicSystemPlaybackTimeSeconds(), 1 + 1 / 60.f, 0.003f);
  Frames(60);
  EXPECT_NEAR(clock->MusicSystemPlaybackTimeSeconds(), 1 + 61 / 60.f, 0.001f);
  EXPECT_EQ(clock->DesyncedCount, 0);
  EXPECT_EQ(started->count, 1);
}

TEST_F(MusicTest, TheLastSongAskedForPlays) {
  player->StartMusicSystem();
  auto kites = Song(42, "kites", 120), moths = Song(43, "moths", 90);
  player->PrepareNextMusic(kites, true, {});
  player->PrepareNextMusic(moths, true, {});
  Frames(5);
  EXPECT_EQ(player->CurrentPlayingSongTemplate(), moths.get());
  auto* banks = container.Resolve<AudioBankLoader>();
  EXPECT_FALSE(banks->IsBankLoaded(kites->audioAsset()));
  EXPECT_TRUE(banks->IsBankLoaded(moths->audioAsset()));
  player->StopCurrentMusic();
  EXPECT_FALSE(banks->IsBankLoaded(moths->audioAsset()));
  EXPECT_FALSE(player->IsMusicPlaying(nullptr));
}

TEST_F(MusicTest, ABrokenBankIsToldAndTheSongRunsInSilence) {
  player->StartMusicSystem();
  struct Result final : Object { MusicPlayerDataLoadResult last; void On(MusicPlayerDataLoadResult result) { last = std::move(result); } };
  auto result = New<Result>();
  player->PrepareNextMusic(Song(44, "broken", 100), false, {result, &Result::On});
  Frames(5);
  EXPECT_FALSE(result->last.Success);
  EXPECT_EQ(result->last.Error, "\nBANK LOAD ERROR: Sound Result:BadBank");
  player->PlayNextMusic();
  Post(2);
  Frames(60);
  EXPECT_NEAR(clock->MusicSystemPlaybackTimeSeconds(), 1, 0.003f);
  result->last = {};
}

TEST_F(MusicTest, ABankIsUnloadedByItsLastUser) {
  auto* banks = container.Resolve<AudioBankLoader>();
  auto asset = Ptr<assets::EngineAsset>(Song(42, "kites", 120)->audioAsset());
  struct Results final : Object { std::string all; void On(AudioBankLoadResult result) { all += result.Success() ? "ok " : result.Error + " "; } };
  auto results = New<Results>();
  banks->LoadBank(asset, {results, &Results::On});
  banks->LoadBank(asset, {results, &Results::On});
  banks->LoadBank(nullptr, {results, &Results::On});
  Frames(5);
  EXPECT_EQ(results->all, "Null Bank ok ok ");
  banks->UnloadBank(asset.get());
  EXPECT_TRUE(banks->IsBankLoaded(asset.get()));
  banks->UnloadBank(asset.get());
  EXPECT_FALSE(banks->IsBankLoaded(asset.get()));

  prefs->SetInt("SoundEnabled", 0);
  results->all.clear();
  banks->LoadBank(asset, {results, &Results::On});
  EXPECT_EQ(results->all, "ok ") << "silence is no failure";
  EXPECT_FALSE(banks->IsBankLoaded(asset.get()));
}

TEST_F(MusicTest, BeatsAreToldOnceAndImpactsAll) {
  struct Impacts final : Object, IBeatmapVisualImpactListener {
    int count = 0;
    void VisualImpactOccurred(config::BeatmapVisualImpactBeatTemplate&) override { ++count; }
  };
  struct Beats final : Object {
    std::string story;
    void On(const BeatEvent& beat) { story += Concat(beat.BeatIndex, " "); }
  };
  auto beats = New<Beats>();
  auto impacts = New<Impacts>();
  auto* beatmapPlayer = container.Resolve<BeatmapPlayer>();
  container.Resolve<EventBus>()->AddListener<BeatEvent>(beats, &Beats::On);
  beatmapPlayer->VisualImpactWatcher().AddListener(impacts.get());

  auto beatmap = New<config::BeatmapTemplate>();
  auto song = Song(42, "kites", 120);
  beatmap->set_Song(song.get());
  auto variant = New<config::BeatmapVariant>();
  variant->id = 1;
  variant->set_Song(song.get());
  auto notes = New<beatmapsconfig::BeatmapInteractionsTemplate>();
  notes->id = 1;
  for (float beat : {1.f, 1.5f, 6.f}) {
    auto impact = New<config::BeatmapVisualImpactBeatTemplate>();
    impact->BeatIndex = beat;
    notes->VisualImpacts.Add(impact);
  }
  variant->set_InteractionsReference(notes.get());
  beatmap->set_BeatmapVariantReference(variant.get());
  auto instance = New<BeatmapInstance>();
  instance->SetupWithBeatmap(beatmap.get(), nullptr);
  beatmapPlayer->Setup(instance);
  EXPECT_EQ(beatmapPlayer->InteractionsEndTime, 150) << "music without notes";

  player->StartMusicSystem();
  Frames(2);
  Post(2);
  beatmapPlayer->SetPlaying(true);
  Frames(70);
  EXPECT_EQ(beats->story, "0 1 2 ");
  EXPECT_NEAR(beatmapPlayer->SongTime(), 70 / 60.0, 0.003);
  EXPECT_EQ(impacts->count, 2);
  beatmapPlayer->SkipToTime(3.6f);
  Frames(3);
  EXPECT_EQ(beats->story, "0 1 2 7 ") << "one for the frame, however many have passed";
  EXPECT_EQ(impacts->count, 2) << "what was skipped is not told";
  EXPECT_EQ(beatmapPlayer->TimeToZiduDiru(3.5), 3.5);
  EXPECT_EQ(beatmapPlayer->GetBeatSetIndex(3.6, 4), 1);
  EXPECT_EQ(beatmapPlayer->GetBeatSetIndex(-0.05, 1), -1);

  beatmapPlayer->SetPlaying(false);
  beatmapPlayer->RewindToTime(-2, 0.2f, {});
  Frames(20);
  EXPECT_EQ(beatmapPlayer->SongTime(), 0);
}

}  // namespace lumaro
