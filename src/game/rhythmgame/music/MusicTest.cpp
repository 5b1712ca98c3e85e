#include "game/rhythmgame/music/MusicForTests.h"

#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "game/ui/widgets/AudioButton.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

namespace {

class MusicTest : public testing::Test, protected MusicForTests {};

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
  auto stopped = New<Counter>();
  player->ListenForMusicPlayerStateChange(State::Game, Type::OneOff, {stopped, &Counter::OnState});
  player->ListenForSoundCallback(audio::MusicSyncPoint, Type::OneOff, {stopped, &Counter::OnSound});
  player->StopListeningForMusicPlayerStateChange(State::Game, Type::OneOff, {stopped, &Counter::OnState});
  player->StopListeningForSoundCallback(audio::MusicSyncPoint, Type::OneOff, {stopped, &Counter::OnSound});
  EXPECT_EQ(clock->MusicSystemPlaybackTimeSeconds(), 0);
  Post(kGame);
  Frames(1);
  EXPECT_EQ(started->count, 1);
  Frames(120);
  EXPECT_NEAR(clock->MusicSystemPlaybackTimeSeconds(), 121 / 60.f, 0.001f) << "within a millisecond in steady play";

  Post(kPause);
  player->CheckForMusicPlaybackStateChange();
  Frames(2);
  const float stands = clock->MusicSystemPlaybackTimeSeconds();
  Frames(60);
  EXPECT_EQ(clock->MusicSystemPlaybackTimeSeconds(), stands);

  // Like after a pause: seek, continue, and then wait until the music is at the right position.
  player->SetMusicToTime(1000);
  Post(kResume);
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
  EXPECT_EQ(stopped->count, 0);

  // The sound bank defines the effect of a change of speed. The bank of this test pauses the music and continues it.
  config->Audio->set_PlaybackSpeedDecrease(Trigger(kPause));
  config->Audio->set_PlaybackSpeedIncrease(Trigger(kResume));
  player->DecreasePlaybackSpeed();
  player->CheckForMusicPlaybackStateChange();
  Frames(2);
  const float halted = clock->MusicSystemPlaybackTimeSeconds();
  Frames(30);
  EXPECT_EQ(clock->MusicSystemPlaybackTimeSeconds(), halted);
  player->IncreasePlaybackSpeed();
  player->CheckForMusicPlaybackStateChange();
  Frames(30);
  EXPECT_GT(clock->MusicSystemPlaybackTimeSeconds(), halted);
}

TEST_F(MusicTest, AButtonIsHeardWhenItCanBePressed) {
  audio::BankId bank = 0;
  audio::LoadBank(
      Bank(
          R"({"params":[{"id":60,"default":0}],"events":[{"id":21,"name":"ButtonDown","do":[{"a":"setParam","id":60,"value":1}]}]})"),
      bank);
  RegisterComponents<UIButton, AudioButton>();
  std::vector<TemplateProblem> problems;
  const SceneObject* object = Instantiate(*ObjectTemplate::Read(
      R"({"components": [{"type": "UIButton"}, {"type": "AudioButton", "fields": {"downSound": "ButtonDown"}}]})",
      "button", problems));
  auto* button = object->GetComponent<UIButton>();
  auto* sound = object->GetComponent<AudioButton>();
  PointerEvent press;
  auto heard = [&] {
    sound->OnPointerDown(press);
    float value = 0;
    audio::GetParameter(60, 0, audio::Scope::Global, value);
    return value == 1;
  };
  button->SetInteractable(false);
  EXPECT_FALSE(heard());
  button->SetInteractable(true);
  container.Resolve<NoxAudio>()->SetSoundEnabled(false);
  EXPECT_FALSE(heard());
  container.Resolve<DeviceSettings>()->Reset();
  EXPECT_TRUE(heard());
}

TEST_F(MusicTest, TheLastSongAskedForPlays) {
  player->StartMusicSystem();
  auto kites = Song(42, "kites", 120), moths = Song(43, "moths", 90);
  player->PrepareNextMusic(kites, /*playImmediately=*/true, {});
  player->PrepareNextMusic(moths, /*playImmediately=*/true, {});
  Frames(5);
  EXPECT_EQ(player->CurrentPlayingSongTemplate(), moths.get());
  auto* banks = container.Resolve<AudioBankLoader>();
  EXPECT_FALSE(banks->IsBankLoaded(kites->audioAsset()));
  EXPECT_TRUE(banks->IsBankLoaded(moths->audioAsset()));
  player->StopCurrentMusic();
  EXPECT_FALSE(banks->IsBankLoaded(moths->audioAsset()));
  EXPECT_FALSE(player->IsMusicPlaying(nullptr));

  player->PrepareNextMusic(kites, /*playImmediately=*/true, {});
  player->StopCurrentMusic();
  Frames(5);
  EXPECT_FALSE(player->CurrentPlayingSongTemplate()) << "it was stopped while it loaded";
  EXPECT_FALSE(banks->IsBankLoaded(kites->audioAsset()));
}

TEST_F(MusicTest, ASongThatLoadsSlowlyDoesNotStopTheNextOne) {
  player->StartMusicSystem();
  auto* banks = container.Resolve<AudioBankLoader>();
  auto kites = Song(42, "kites", 120), moths = Song(43, "moths", 90);
  banks->LoadBank(moths->audioAsset(), {});
  Frames(5);
  player->PrepareNextMusic(kites, /*playImmediately=*/true, {});
  player->PrepareNextMusic(moths, /*playImmediately=*/true, {});
  ASSERT_EQ(player->CurrentPlayingSongTemplate(), moths.get()) << "its sound bank is there already";
  Frames(5);
  EXPECT_EQ(player->CurrentPlayingSongTemplate(), moths.get());
  EXPECT_FALSE(banks->IsBankLoaded(kites->audioAsset()));
}

TEST_F(MusicTest, ASeekLeadsToTheSameNotesWithEachCalibration) {
  auto* beatmapPlayer = container.Resolve<BeatmapPlayer>();
  auto* device = container.Resolve<DeviceSettings>();
  player->StartMusicSystem();
  Frames(2);
  Post(kGame);
  beatmapPlayer->SetPlaying(true);
  device->SpeakerAudioCalibrationChangedByUser.SetValue(true);
  for (const float calibration : {-0.35f, 0.f, 0.1f}) {
    device->SpeakerAudioCalibrationSeconds.SetValue(calibration);
    beatmapPlayer->SkipToTime(3);
    Frames(3);
    EXPECT_NEAR(beatmapPlayer->SongTime(), 3 + 3 / 60.0, 0.02) << calibration;
    beatmapPlayer->SkipToTime(0);
    Frames(3);
    EXPECT_NEAR(beatmapPlayer->SongTime(), std::max(0.f, calibration) + 3 / 60.0, 0.02)
        << "no music before its start: " << calibration;
  }
}

TEST_F(MusicTest, ASongThatIsReplacedBeforeItPlaysFreesItsSoundBank) {
  player->StartMusicSystem();
  auto* banks = container.Resolve<AudioBankLoader>();
  auto kites = Song(42, "kites", 120), moths = Song(43, "moths", 90);
  player->PrepareNextMusic(kites, /*playImmediately=*/false, {});
  Frames(5);
  ASSERT_TRUE(banks->IsBankLoaded(kites->audioAsset()));
  player->PrepareNextMusic(moths, /*playImmediately=*/false, {});
  Frames(5);
  EXPECT_FALSE(banks->IsBankLoaded(kites->audioAsset()));

  for (const bool playImmediately : {false, true}) {  // while the first one loads
    player->PrepareNextMusic(kites, playImmediately, {});
    player->PrepareNextMusic(kites, playImmediately, {});
    player->PrepareNextMusic(moths, /*playImmediately=*/true, {});
    Frames(5);
    EXPECT_FALSE(banks->IsBankLoaded(kites->audioAsset()));
    EXPECT_EQ(player->CurrentPlayingSongTemplate(), moths.get());
  }
  player->StopMusicSystem();
  EXPECT_FALSE(banks->IsBankLoaded(moths->audioAsset()));
}

TEST_F(MusicTest, ABrokenBankIsToldAndTheSongRunsInSilence) {
  player->StartMusicSystem();
  struct Result final : Object {
    MusicPlayerDataLoadResult last;
    void On(MusicPlayerDataLoadResult result) { last = std::move(result); }
  };
  auto result = New<Result>();
  player->PrepareNextMusic(Song(44, "broken", 100), /*playImmediately=*/false, {result, &Result::On});
  Frames(5);
  EXPECT_FALSE(result->last.Success);
  EXPECT_EQ(result->last.Error, "\nBANK LOAD ERROR: Sound Result:BadBank");
  player->PlayNextMusic();
  Post(kGame);
  Frames(60);
  EXPECT_NEAR(clock->MusicSystemPlaybackTimeSeconds(), 1, 0.003f);
  result->last = {};
}

TEST_F(MusicTest, ABankIsUnloadedByItsLastUser) {
  auto* banks = container.Resolve<AudioBankLoader>();
  auto asset = Ptr<assets::EngineAsset>(Song(42, "kites", 120)->audioAsset());
  struct Results final : Object {
    std::string all;
    void On(AudioBankLoadResult result) { all += result.Success() ? "ok " : result.Error + " "; }
  };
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
  int heard = 0;
  const BeatmapPlayer::OnBeatCallback count{beats, [&heard](auto&&...) { ++heard; }};
  beatmapPlayer->AddOnBeat(count);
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
  Post(kGame);
  beatmapPlayer->SetPlaying(true);
  Frames(70);
  EXPECT_EQ(beats->story, "0 1 2 ");
  EXPECT_EQ(heard, 3);
  beatmapPlayer->RemoveOnBeat(count);
  EXPECT_NEAR(beatmapPlayer->SongTime(), 70 / 60.0, 0.003);
  EXPECT_EQ(impacts->count, 2);
  beatmapPlayer->SkipToTime(3.6f);
  Frames(3);
  EXPECT_EQ(beats->story, "0 1 2 7 ") << "one for the frame, however many have passed";
  EXPECT_EQ(impacts->count, 2) << "what was skipped is not told";
  EXPECT_EQ(heard, 3) << "it no longer listens";
  EXPECT_NEAR(beatmapPlayer->SongTimeInBeats(), 7.3, 0.1);
  EXPECT_EQ(beatmapPlayer->TimeToUpcomingBeat(3.5), 3.5);
  EXPECT_EQ(beatmapPlayer->GetBeatSetIndex(3.6, 4), 1);
  EXPECT_EQ(beatmapPlayer->GetBeatSetIndex(-0.05, 1), -1);

  beatmapPlayer->SetPlaying(false);
  beatmapPlayer->RewindToTime(-2, 0.2f);
  Frames(20);
  EXPECT_EQ(beatmapPlayer->SongTime(), 0);

  instance->SetupWithSong(song.get());
  beatmapPlayer->Setup(instance);
  EXPECT_FALSE(beatmapPlayer->BeatmapTemplate());
  EXPECT_EQ(beatmapPlayer->BeatIndexToSeconds(), 0.5f) << "a song without a beatmap has a beat all the same";
}

}  // namespace lumaro
