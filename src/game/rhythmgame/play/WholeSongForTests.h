#pragma once
// A complete song for tests, with real music, clocks, touches, notes and judgement. The test advances it frame by
// frame. The track is flat and as large as the screen. The screens in front of the song write down all calls.
#include "engine/assets/PackWriter.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/graphics/ScalingForTests.h"
#include "game/rhythmgame/analytics/SongAnalyticsFeature.h"
#include "game/rhythmgame/beatmap/BeatmapInstanceSetupCreator.h"
#include "game/rhythmgame/beatmap/SongContentForTests.h"
#include "game/rhythmgame/feedback/HapticFeedback.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/input/InputControllerImplementation_NativeTouch.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/music/PlaybackSpeed.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/play/AppForTests.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/PlayFeature.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/rhythmgame/play/SilentHudForTests.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/play/SongStart.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/tutorials/SongTutorialsFeature.h"
#include "game/services/analytics/AnalyticContext.h"
#include "game/services/analytics/AnalyticsFeature.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "logic/features/FeatureFlags.h"
#include "logic/requirements/Conditions.h"
#include "logic/requirements/Requirements.h"
#include "logic/rules/RuleLists.h"

namespace lumaro {

// Writes a short text for everything that the player would see and hear.
class SongStory final
    : public Object,
      public SilentHud,
      public IRhythmGameScreens,
      public IRhythmGameAccuracyFeedback,
      public IRhythmGameIntroHUD,
      public IRhythmGameTutorialOverlay,
      public IRhythmGameFlowListener {
 public:
  std::string told;
  template <class... P> void Tell(const P&... words) { told += Concat(words..., " "); }
  std::string Told() { return std::exchange(told, {}); }

  void Setup() override {}
  void Show() override { Tell("hud"); }
  void Hide() override {}
  void ShowStarCollectedEvent(Vec3, int starIndex) override { Tell("star", starIndex); }

  void Tick(double) override {}
  void ShowFeedback(Interaction&, ScoreType scoreType, ScoreTypeTiming, int) override { Tell(EnumName(scoreType)); }
  void ShowWrongLaneFeedback() override { Tell("wrong-lane"); }
  void ShowCompletelyMissedInteractionFeedback(const std::vector<Ref<Interaction>>&) override { Tell("hit-nothing"); }
  void ShowFailedToCompleteInteractionFeedback(const std::vector<Ref<Interaction>>&) override { Tell("unfinished"); }
  void ShowStageComplete(int) override {}
  void ShowStreakMilestone(const StreakColorData&, int) override {}
  void ShowStreakReduction(const StreakColorData&) override {}
  void ShowStreakReset() override {}

  IRhythmGameAccuracyFeedback* AccuracyFeedback() override { return this; }
  IRhythmGameMissedUI* MissedUI() override { return nullptr; }
  IRhythmGameIntroHUD* IntroHUD() override { return hasIntro ? this : nullptr; }
  void Enter(Callback<> onTransitionComplete) override {
    if (onTransitionComplete) onTransitionComplete();
  }
  void Close(Callback<>) override {}
  bool CanEnter() const override { return true; }
  void AnimateSongIntro(float) override {}
  bool IsAnimatingSongIntro() const override { return false; }
  bool IsAnimatingOutToGameplay() const override { return false; }
  void SetThumbs(bool leftDown, bool rightDown) override {
    if (std::exchange(thumbs, leftDown + 2 * rightDown) != thumbs) Tell("thumbs", thumbs);
  }
  Signal<>& QuitButtonPressed() override { return quitIntro; }
  void Confirm(ConfirmationType, Callback<> onYes, Callback<>) override { onYes(); }
  Task<> ShowLoadingScreen() override { co_await Wait(0.1f); }
  Task<> HideLoadingScreen() override { co_await Wait(0.1f); }

  int Show(bool) override {
    if (!overlays++) Tell("[overlay");
    return 1;
  }
  void Hide(int) override {
    if (!--overlays) Tell("overlay]");
  }
  bool IsOverlayVisible() const override { return overlays > 0; }
  void ShowTextInstruction(TextInstruction text, bool) override { Say(std::string(EnumName(text))); }
  void ShowGenericTextInstruction(std::string_view textLoc, bool) override { Say(std::string(textLoc)); }
  void HideTextInstructions() override { Say({}); }
  const std::string& Instruction() const { return instruction; }

  void HandleGameIntro() override { Tell("intro"); }
  void HandleGameStart() override { Tell("start"); }
  void HandleGameOver(Ref<RhythmGameResult> results, Callback<Func<Task<>>> onRetry, Callback<>) override {
    Tell("over");
    result = results;
    retry = onRetry;
  }
  void ShowGameFailed(Callback<> onResumeGame, Callback<> onEndGame, int) override {
    Tell("failed");
    continueSong = onResumeGame;
    giveUp = onEndGame;
  }
  void QuitGameImmediately() override { Tell("quit"); }

  bool hasIntro = false;
  Signal<> quitIntro;
  Callback<> continueSong, giveUp;
  Callback<Func<Task<>>> retry;
  Ref<RhythmGameResult> result;

 private:
  int thumbs = 0;  // 1: left, 2: right, 3: both
  int overlays = 0;
  std::string instruction;
  void Say(std::string text) {
    if (text != instruction && !text.empty()) Tell("'", text, "'");
    instruction = std::move(text);
  }
};

// The whole screen is the track. It has three lanes from left to right. The height of a touch is its position along the
// track.
class FlatTrack final
    : public Object,
      public IRhythmGameTrack,
      public IRhythmGameAccuracyTarget,
      public IRhythmGameBeatLines,
      public IRhythmGameLanesFeedback,
      public ITrackCreator,
      public IInteractionVisualFactory {
 public:
  static constexpr float kWidth = 3, kLength = 10, kPerfect = 0.75f;
  void Tick(double) override {}
  TrackTouchResults GetTouchOnTrack(Vec3 at) override {
    float width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
    float side = (at.x / width - 0.5f) * kWidth, progress = 1 - at.y / height;
    return {
        at, {side, 0, kLength * (1 - progress)}, {0, 1, 0}, /*OnTrack=*/at.x >= 0 && at.x < width, progress, {}, side};
  }
  IRhythmGameLanesFeedback* LanesFeedback() override { return this; }
  void HighlightMissLane(int lane, double, Color) override { missedLanes.push_back(lane); }
  void HighlightLaneTemporarily(int, double, Color) override {}
  void StartLaneHighlight(int noteId, int, double, Color) override { litNotes.insert(noteId); }
  void HighlightDynamicLane(int noteId, float, double, Color) override { litNotes.insert(noteId); }
  void HighlightDynamicLanes(int, float, float, double, Color) override {}
  void StopHighlight(int noteId, double) override { litNotes.erase(noteId); }
  void ResetHighlights() override { litNotes.clear(); }
  float PerfectZoneBarHeightInSeconds() const override { return 0; }
  void SetPerfectZoneLerpValue(float value) override { perfectZoneRisen = value; }
  void SetPerfectZoneIndentLerpValue(float) override {}

  void PopulateTrackSplineData(TrackSplineData& track, const Ref<Camera>& = {}) override {
    track.Spline.AddPoints(std::array{Vec3{0, 0, kLength}, Vec3{0, 0, 0}});
    track.SplineProgressOfPerfect = kPerfect;
    track.SplineProgressOfVisibleEnd = 1;
    track.TimeForInteractionToTravelFromVisibleToPerfect = 1.5f;
    track.SetFullTrackWidth(kWidth);
    track.TrackCreator = this;
  }
  float InteractionVisualAreaHeightToWidthRatio() const override { return 0.5f; }
  TrackGenerationTimingType TimingType() const override { return TrackGenerationTimingType::TimeForTravel; }
  float NumberOfBeatsBetweenVisibleAndPerfect() const override { return 0; }
  float SpeedOfMovement() const override { return 0; }

  Ref<InteractionVisual> visual;  // of all notes; by default they have none
  InteractionVisual* GetInteractionVisual(Interaction&) override { return visual.get(); }
  void ReturnInteractionVisual(InteractionVisual&) override {}

  float perfectZoneRisen = 0;
  std::unordered_set<int> litNotes;  // the notes whose lanes are lit
  std::vector<int> missedLanes;      // those that were lit for a lost note
};

class WholeSongForTests : public SongContentForTests {
 public:
  static constexpr float kFrame = 1 / 60.f;
  using State = GameController::StateType;
  enum Sound : std::uint32_t { kMusicSystem = 1, kGame, kPause, kResume, kResults, kIntro, kHit };

  WholeSongForTests() {
    WriteSounds();
    EnableShippedFlags();
    setup->Behaviour = logic::GameSetup::GameBehaviour::AutoStart;
    BuildContext();
  }
  ~WholeSongForTests() { container.Destroy(); }

  // ---- Functions for tests
  void StartSong() {  // starts the song with the notes that were added
    ToItsEnd(start->Load());
    start->SetUp(container.Resolve<FlatTrack>());
    start->Begin();
    ReachState(State::Playing);
    story->Told();
  }
  void PlayAgain() {  // from the results screen
    story->retry({});
    ReachState(State::Playing);
    story->Told();
  }
  void ToItsEnd(Task<> task) {
    TaskHandle running = container.Resolve<ICoroutineRunner>()->StartCoroutine(std::move(task));
    for (int frame = 0; frame < 600 && !running.Done(); ++frame) FrameLoop::Tick(kFrame);
    if (!running.Done()) throw Error("The task does not end");
  }
  void ReachState(State state) {
    for (int frame = 0; frame < 1200 && controller->CurrentState() != state; ++frame) FrameLoop::Tick(kFrame);
    if (controller->CurrentState() != state)
      throw Error(Concat(
          "The song stays in ", EnumName(controller->CurrentState()), ", and does not come to ", EnumName(state)));
  }
  void PlayFor(double seconds, const std::vector<float>& frames = {kFrame}) {
    for (std::size_t i = 0; seconds > 0; seconds -= frames[i++ % frames.size()])
      FrameLoop::Tick(frames[i % frames.size()]);
  }
  void PlayUntil(double songTime, const std::vector<float>& frames = {kFrame}) {
    PlayFor(songTime - controller->SongTime(), frames);
  }

  std::string Score() const {
    return Concat(scoring->TotalScore(), " points, streak ", scoring->ScoringStreakTracker().Streak());
  }

  Ptr<noxaudio::AudioConfig> sounds = New<noxaudio::AudioConfig>(root);
  DiContainer container;
  Ref<RecordedEvents> reported;  // the events that were sent to analytics
  SongStory* story = nullptr;
  GameController* controller = nullptr;
  GameScoring* scoring = nullptr;
  SongStart* start = nullptr;
  ScriptedFinger* finger = nullptr;

 private:
  void WriteSounds() {
    game->Audio = New<config::AudioTemplate>(root);
    game->Audio->set_MusicSystemStart(Trigger(kMusicSystem).get());
    game->Audio->set_GameplayUnpause(Trigger(kResume).get());
    game->Audio->set_GameplayMusicFail(Trigger(kPause).get());
    game->Audio->set_TapInteraction(Trigger(kHit).get());
    game->Audio->PositiveFeedbackSoundThreshold = 1;
    game->Audio->MusicRewindTime = 0.2f;
    game->Audio->IsMusicPlayingRtpc = New<noxaudio::SoundRtpc>(root);
    game->Audio->IsMusicPlayingRtpc->rtpcId = 50;
    music->SoundSwitch = New<noxaudio::SoundSwitch>(root);
    music->SoundSwitch->switchId = 7;
    music->SoundSwitch->switchState = 42;
    auto bank = New<assets::EngineAsset>();
    bank->id = "song-bank";
    music->set_audioAsset(bank.get());
  }

  void EnableShippedFlags() {  // those that decide in the shipped game what a touch is worth
    using Flags = config::FeatureFlagsConfig;
    for (auto flag :
         {&Flags::set_DiagonalSwipeInteractionEnabled, &Flags::set_ApplyTouchTimestampOffsets,
          &Flags::set_EnableTapBelowFix, &Flags::set_EnableSingleTouchCanClaimAdjacentInteraction,
          &Flags::set_HoldScoreFix, &Flags::set_HoldScoreLenientEndFix, &Flags::set_HoldScoreGiveAllAtEndFix,
          &Flags::set_HoldScoreOnlyTickWhenTouchingFix, &Flags::set_HoldScoreDisregardExpiredPointsOnTouch,
          &Flags::set_HoldSwipeBugFix, &Flags::set_HoldSwipesAlwaysPerfectPlus,
          &Flags::set_StreakFailExploitFixEnabled})
      Enable(flag);
  }

  Ptr<noxaudio::AudioTrigger> Trigger(Sound sound) {
    auto event = New<noxaudio::AudioEvent>(root);
    event->id = sound;
    event->soundEvent = New<noxaudio::SoundEvent>(root);
    event->soundEvent->eventId = sound;
    sounds->AudioEvents.Add(event);
    auto trigger = New<noxaudio::AudioTrigger>(root);
    trigger->id = sound;
    trigger->set_audioEvent(event.get());
    sounds->AudioTriggers.Add(trigger);
    return trigger;
  }

  // The music is silent, but it has parts, cues and a position.
  void LoadSounds() {
    constexpr std::string_view kBank = R"({"music":{"switch":7,"none":0}, "params":[{"id":50,"drive":"musicPlaying"}],
      "events":[{"id":1,"do":[{"a":"music"}]}, {"id":2,"do":[{"a":"part","to":"Game","unless":"Game"}]}, {"id":3,"do":[{"a":"pause"}]}, {"id":4,"do":[{"a":"resume"}]},
        {"id":5,"do":[{"a":"part","to":"Results"}]}, {"id":6,"do":[{"a":"part","to":"Glue"}]}]})";
    container.Resolve<NoxAudio>()->Setup(Bank(kBank).get(), {});
    Resources::Provide("Managed/song-bank", Bank(R"({"songs":[{"switch":[7,42],"bpm":120}]})"));
  }
  static Ref<TextAsset> Bank(std::string_view json) {
    PackWriter pack;
    pack.Add("bank.json", "", "TextAsset", {json.begin(), json.end()});
    auto bank = New<TextAsset>();
    bank->bytes = std::make_shared<const Bytes>(pack.Finish());
    return bank;
  }

  // Changes the part of the music with the state of the song, like the app does.
  class MusicFollowsStates final : public Object {
   public:
    void OnInjected() override {
      eventBus->AddListener<GameControllerStateChangedEvent>(this, &MusicFollowsStates::OnChanged);
    }
    void OnChanged(const GameControllerStateChangedEvent& event) {
      if (event.NewState == State::TutorialPopups) Post(kIntro);
      if (event.NewState == State::WaitingForStart || event.PreviousState == State::SongIntro) Post(kGame);
      if (event.NewState == State::Paused) Post(kPause);
      if (event.NewState == State::SongCompleteWaitingForResults) Post(kResults);
    }

   private:
    void Post(Sound sound) { audio->PostEvent(sound, 0, {}, nullptr); }
    Inject<EventBus> eventBus;
    Inject<NoxAudio> audio;
  };

  void BuildContext() {
    SceneObject* scene = SceneObject::Create("song");
    BindAppForTests(container, *scene, *game, *sounds);
    container.Bind<config::GameConfig>().FromInstance(game);
    container.Bind<logic::GameSetup>().FromInstance(setup);
    container.Bind<logic::Conditions>().FromInstance(logic::ListConditions());
    container.Bind<logic::Requirements>();
    container.Bind<AppContextFeatureFlags>();
    container.Bind<logic::FeatureFlags>().FromMethod([](DiContainer& from) {
      return Ref<logic::FeatureFlags>(&from.Resolve<AppContextFeatureFlags>()->FeatureFlags());
    });
    container.Bind<IDiUpdater>().FromInstance(scene->AddComponent<DiEngineBehaviour>());

    BindFullFeatureScaling(container);
    container.Bind<PlaybackSpeed>();
    container.Bind<Signal<MusicStarted>>();
    container.Bind<MusicPlayer>();
    container.Bind<MusicPlayerPlaybackTime>();
    container.Bind<BeatmapInstance>();
    container.Bind<BeatmapPlayer>();
    container.Bind<BeatmapInstanceSetupCreator>();
    container.Bind<MusicFollowsStates>();
    container.Bind<iInputControllerImplementation>().From<InputControllerImplementation_NativeTouch>();
    container.Bind<InputController>();
    container.Bind<HapticFeedback>();
    container.Bind<Signal<RestartEvent>>();
    container.Bind<Signal<PauseResumeOrRestartEvent>>();
    container.Bind<AppPauseResumeRestartDetection>().FromInstanceInjected(
        scene->AddComponent<AppPauseResumeRestartDetection>());

    container.Bind<SongStory>()
        .And<IRhythmGameHUD>()
        .And<IRhythmGameScreens>()
        .And<IRhythmGameFlowListener>()
        .And<IRhythmGameTutorialOverlay>();
    container.Bind<FlatTrack>()
        .And<IRhythmGameTrack>()
        .And<IRhythmGameAccuracyTarget>()
        .And<IRhythmGameBeatLines>()
        .And<IInteractionVisualFactory>();
    container.Bind<RhythmGameAsset>().FromInstance(scene->AddComponent<RhythmGameAsset>());
    PlayFeature::BindSong(container);
    container.Bind<IClock>().FromInstance(Clock::CreateSystemClock());
    AnalyticsFeature::BindApp(container);
    SongTutorialsFeature::BindSong(container);
    SongAnalyticsFeature::BindSong(container);
    container.Bind<ScriptedFinger>();
    container.Initialize();
    container.Resolve<AnalyticContext>()->StartSession(New<v2::AnalyticsSessionTO>(), nullptr, nullptr);
    reported = RecordedEvents::Of(*container.Resolve<AnalyticsLoggerManager>());
    LoadSounds();
    story = container.Resolve<SongStory>();
    controller = container.Resolve<GameController>();
    scoring = container.Resolve<GameScoring>();
    start = container.Resolve<SongStart>();
    finger = container.Resolve<ScriptedFinger>();
    container.Resolve<MusicPlayer>()->StartMusicSystem();
  }
};

}  // namespace lumaro
