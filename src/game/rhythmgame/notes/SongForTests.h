#pragma once
// A song for tests of notes. It contains real notes from a beatmap with 120 beats per minute, a flat track and one
// finger. Its judge writes down all calls. The screen shows the track from above: x goes across the track, and y is the
// distance from the perfect line in world units.
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/HoldFlickInteraction.h"
#include "game/rhythmgame/notes/HoldInteraction.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "game/rhythmgame/play/IntroInteractionListener.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/track/BendyTrackCreator.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/features/FeatureFlags.h"
#include "logic/song/GameSetup.h"
#include "model/beatmapsconfig.h"
#include "model/config/common.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"
#include "model/songconfig.h"

namespace lumaro {

// Writes times in milliseconds. It judges each start as perfect. All other judgements come from the notes.
class Judge final
    : public IntroInteractionListener,
      public IVisibleInteractionHandler,
      public IInteractionVisualFactory {
 public:
  std::string heard;
  bool snapsToPerfect = false;
  std::string Heard() { return std::exchange(heard, ""); }
  bool deaf = false;
  void Hear(std::string_view what, double value) {
    if (!deaf) heard += Concat(heard.empty() ? "" : " ", what, " ", std::lround(value * 1000));
  }

  void OnNoteEvent(const NoteEvent& event) override {
    Interaction& note = *event.note;
    const NoteKind& kind = note.Info().Kind();
    const std::string type = event.scoreType == ScoreType::None ? "" : Name(event.scoreType);
    switch (event.moment) {
      case NoteMoment::Touched: return Hear("touched", event.songTime);
      case NoteMoment::Start:
        note.SetScore(NoteMoment::Start, {.points = 100, .type = ScoreType::APLUS});
        note.SnapStartToPerfect = snapsToPerfect;
        return Hear(kind.isHeld ? "start" + type : kind.hasFlick ? "flicked" : "tap", event.songTime);
      case NoteMoment::Beat:
        Cast<HeldInteraction>(&note)->SetIntermediateBeatScore(event.beat, 10);
        return Hear("beat" + type, event.songTime);
      case NoteMoment::End: return Hear(kind.hasFlick ? "flicked" : "end", event.songTime);
      case NoteMoment::Missed: return Hear("missed", event.songTime);
      case NoteMoment::WronglySwiped: return Hear("wrong", event.songTime);
      case NoteMoment::BeatMissed: return Hear("lost", event.songTime);
      case NoteMoment::Held:
      case NoteMoment::HapticBeat: return;
    }
  }
  void CollectableCollected(const CollectableCollectionData& data) override {
    starPlace = data.ScreenPosition;
    if (!deaf) heard += Concat(" *", data.BeatNum, "/", data.NumTotalBeats);
  }
  Vec3 starPlace;  // on the screen

  std::vector<Interaction*> visible;
  void InteractionVisibleStart(Interaction& note) override { visible.push_back(&note); }
  void InteractionVisibleEnd(Interaction& note) override { std::erase(visible, &note); }
  Ref<InteractionVisual> tile;  // the visual for notes; null in most tests
  InteractionVisual* GetInteractionVisual(Interaction&) override { return tile.get(); }
  void ReturnInteractionVisual(InteractionVisual&) override { heard += " tile returned"; }

 private:
  static std::string Name(ScoreType type) {
    return type == ScoreType::APLUS ? "(A+)" : Concat("(", EnumName(type), ")");
  }
};

class TrackFromAbove final : public Object, public IRhythmGameTrack {
 public:
  Inject<TrackSplineData> track;
  void Tick(double) override {}
  IRhythmGameLanesFeedback* LanesFeedback() override { return nullptr; }
  TrackTouchResults GetTouchOnTrack(Vec3 screen) override {
    float perfect = track->CalculatePositionAndOrientOnSpline(track->SplineProgressOfPerfect).position.z;
    return {.ScreenPosition = screen,
            .WorldPosition = {screen.x, 0, perfect + screen.y},
            .Normal = {0, 1, 0},
            .OnTrack = true};
  }
};

class EveryDevice final : public Object, public logic::IDeviceFilterInfoProvider {
 public:
  logic::Platform DevicePlatform() const override { return {}; }
  std::string EnvironmentName() const override { return {}; }
  std::string CountryCode() const override { return {}; }
};

class SongForTests {
 public:
  static constexpr float kLane = 3;  // world units; lane 2 is in the middle of the track, at 0

  SongForTests() {
    game->TopOfFunnelConfig = New<config::TopOfFunnelConfigTemplate>(root);
    config::TopOfFunnelConfigTemplate& rules = *game->TopOfFunnelConfig;
    rules.HitAreaDefaultTime = 0.3f;
    rules.DefaultHoldScoringBeatType = rules.DefaultHoldHapticBeatType = config::BeatTimeFrequencyType::EveryFullBeat;
    rules.FlickSettings = New<config::FlickSettings>(root);
    rules.FlickSettings->VerticalAndHorizontalThresholdAngle = 60;
    rules.FlickSettings->DiagonalThresholdAngle = 45;
    const struct {
      ScoreType type;
      float fraction, straight, laneChange;
    } judgements[] = {
        {ScoreType::APLUS, 0.25f, 0.5f, 0.75f},
        {ScoreType::A, 0.5f, 1, 1.25f},
        {ScoreType::B, 0.75f, 1.5f, 1.75f},
        {ScoreType::C, 1, 2, 2.5f}};
    for (auto& judgement : judgements) {
      auto row = [&](float value) {
        auto made = New<config::FloatForScoreType>(root);
        made->ScoreType = judgement.type;
        made->Value = value;
        return made;
      };
      rules.DefaultTargetAreaFractionForScores.Add(row(judgement.fraction));
      rules.SwitchHoldScoreInteractionDistanceMultipliersStraight.Add(row(judgement.straight));
      rules.SwitchHoldScoreInteractionDistanceMultipliersLaneChange.Add(row(judgement.laneChange));
    }
    game->Gameplay = New<config::Gameplay>(root);
    game->FeatureFlags = New<config::FeatureFlagsConfig>(root);
    everywhere->id = "on";
    everywhere->matches.Add(New<config::DeviceFilter>(root));
    game->FeatureFlagGroups.Add(everywhere);
    Enable(&config::FeatureFlagsConfig::set_SwitchHoldInteractionEnabled);

    music->id = variant->id = beatmap->id = chart->id = 1;
    music->BPM = 120;
    variant->MaxNumLanes = 3;
    variant->set_InteractionsReference(chart.get());
    beatmap->set_Song(music.get());
    beatmap->set_BeatmapVariantReference(variant.get());
  }

  // ---- The beatmap. Lanes start at 1.
  using FlickDirection = config::FlickDirection;
  struct Point {
    float beat;
    int lane;
  };
  void AddTap(float beat, int lane, FlickDirection flick = {}) {
    auto note = Add(config::InteractionType::Tap, lane);
    note->TapInteractionData = New<config::TapInteractionData>(root);
    note->TapInteractionData->InteractionPoint = Make({beat, lane});
    note->TapInteractionData->FlickDirection = flick;
  }
  void AddHold(float from, float to, int lane, FlickDirection flick = {}) {
    auto note = Add(config::InteractionType::Drag, lane);
    note->DragInteractionData = New<config::DragInteractionData>(root);
    for (float beat : {from, to}) note->DragInteractionData->InteractionPoints.Add(Make({beat, lane}));
    note->DragInteractionData->FlickDirection = flick;
  }
  void AddSwitchHold(const std::vector<Point>& points, FlickDirection flick = {}) {
    auto note = Add(config::InteractionType::SwitchHold, points[0].lane);
    note->SwitchHoldInteractionData = New<config::SwitchHoldInteractionData>(root);
    for (Point point : points) note->SwitchHoldInteractionData->InteractionPoints.Add(Make(point));
    note->SwitchHoldInteractionData->FlickDirection = flick;
  }
  void AddStar(float beat) {
    auto star = New<config::BeatmapStar>(root);
    star->BeatIndex = beat;
    chart->Stars.Add(star);
  }
  void Enable(void (config::FeatureFlagsConfig::*flag)(config::FeatureFlagGroup*)) {
    ((*game->FeatureFlags).*flag)(everywhere.get());
  }

  // Binds the services of a song. Tests can use another judge, track or visual.
  void BindSong(DiContainer& song) {
    setup->BeatMap = beatmap;
    song.Bind<config::GameConfig>().FromInstance(game);
    song.Bind<DeviceSettings>().FromInstance(deviceSettings.get()).And<DeveloperSettings>();
    song.Bind<logic::GameSetup>().FromInstance(setup.get());
    song.Bind<logic::FeatureFlags>().FromInstance(
        New<logic::FeatureFlags>(nullptr, game->FeatureFlags, New<EveryDevice>()).get());
    song.Bind<RhythmGameTweakables>();
    song.Bind<BeatmapInstance>();
    song.Bind<TrackSplineData>();
    song.Bind<TrackSplineBeatmapData>();
    song.Bind<GameInteractionData>();
    song.Bind<RhythmGameTotaliserEventTilesSystem>();
    song.Bind<GameInteractionController>();
  }

  void Start() {
    BindSong(container);
    container.Bind<TrackFromAbove>().And<IRhythmGameTrack>();
    container.Bind<Judge>()
        .And<IInteractionListener>()
        .And<IVisibleInteractionHandler>()
        .And<IInteractionVisualFactory>();
    container.Initialize();

    auto* instance = container.Resolve<BeatmapInstance>();
    instance->SetupWithBeatmap(beatmap.get(), nullptr);
    spline = container.Resolve<TrackSplineData>();
    auto* track = spline;
    track->Spline.AddPoints(std::array{Vec3{0, 0, 20}, Vec3{0, 0, 0}});
    track->SplineProgressOfPerfect = 0.75f;
    track->SplineProgressOfVisibleEnd = 1;
    // this gives 7.5 world units per second, and 0.67 s from the line to the end of the screen
    track->TimeForInteractionToTravelFromVisibleToPerfect = 2;
    track->SetFullTrackWidth(3 * kLane);
    track->TrackCreator = New<BendyTrackCreator>(TrackLayout());
    container.Resolve<TrackSplineBeatmapData>()->PopulateTrackSplineBeatmapData(*track, *instance);
    judge = container.Resolve<Judge>();
    notes = container.Resolve<GameInteractionController>();
    notes->CreateInteractions();
  }

  // ---- Playing
  template <class T = Interaction> T& Note(int index = 0) { return *Cast<T>(notes->Interactions().at(index)); }
  void PlayUntil(double until, double frame = 1 / 60.0) {
    for (; songTime < until; songTime = std::min(until, songTime + frame)) Tick();
    Tick();
  }
  void Tick() {
    notes->TickLogic(songTime);
    notes->TickVisuals(songTime);
  }
  // Touches the note's lane. By default, the finger is at the perfect line. The note gets only the touches that it
  // would get in the game.
  bool Touch(Interaction& note, Vec2 at = {}) {
    if (!TouchRouting::CanBeTouched(note)) return false;
    finger->Activate(at, 0, 0);
    const double ahead = at.y / note.Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;  // seconds
    const float progress = spline->SplineProgressOfPerfect - static_cast<float>(ahead) * note.SplineProgressPerSecond();
    return TouchRouting::Offer(
               note,
               {.finger = finger.get(),
                .songTime = songTime,
                .perfectBarStartTime = songTime,
                .songTimeOfTouchPoint = songTime + ahead,
                .splineProgress = progress,
                .lane = note.Info().FirstLaneIndex()}) == TouchRouting::Answer::Takes;
  }
  void Drag(Interaction& note, Vec2 to) {
    finger->Update(to, 0, 0);
    note.OnDragUpdate(finger.get(), songTime);
  }
  void Lift(Interaction& note) {
    note.OnDragEnd(finger.get(), songTime);
    note.OnTouchEnd(finger.get(), songTime);
  }
  std::string Heard() { return judge->Heard(); }

  DrovikRoot root;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  Ref<logic::GameSetup> setup = New<logic::GameSetup>();
  Ref<DeviceSettings> deviceSettings = New<DeviceSettings>(New<MemoryPrefsStorage>());
  DiContainer container;
  Judge* judge = nullptr;
  TrackSplineData* spline = nullptr;
  GameInteractionController* notes = nullptr;
  Ref<TouchInput> finger = New<TouchInput>(0);
  double songTime = 0;
  Ptr<config::SongTemplate> music = New<config::SongTemplate>(root);
  Ptr<config::BeatmapTemplate> beatmap = New<config::BeatmapTemplate>(root);

 private:
  Ptr<config::InteractionData> Add(config::InteractionType type, int lane) {
    auto note = New<config::InteractionData>(root);
    note->InteractionType = type;
    note->Track = lane;
    chart->InteractionData.Add(note);
    return note;
  }
  Ptr<config::InteractionPoint> Make(Point at) {
    auto point = New<config::InteractionPoint>(root);
    point->BeatOffset = at.beat;
    point->Lane = at.lane;
    return point;
  }
  Ptr<config::FeatureFlagGroup> everywhere = New<config::FeatureFlagGroup>(root);
  Ptr<config::BeatmapVariant> variant = New<config::BeatmapVariant>(root);
  Ptr<beatmapsconfig::BeatmapInteractionsTemplate> chart = New<beatmapsconfig::BeatmapInteractionsTemplate>(root);
};

}  // namespace lumaro
