#pragma once
// A song for tests of notes. It contains real notes from a beatmap with 120 beats per minute, a flat track and one
// finger. Its judge writes down all calls. The screen shows the track from above: x goes across the track, and y is the
// distance from the perfect line in world units.
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/SongContentForTests.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/HoldFlickInteraction.h"
#include "game/rhythmgame/notes/HoldInteraction.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "game/rhythmgame/play/IntroInteractionListener.h"
#include "game/rhythmgame/play/PlayFeature.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/track/BendyTrackCreator.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/features/FeatureFlags.h"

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
  std::optional<std::string> EnvironmentName() const override { return ""; }
  std::optional<std::string> CountryCode() const override { return ""; }
};

class SongForTests : public SongContentForTests {
 public:
  static constexpr float kLane = 3;  // world units; lane 2 is in the middle of the track, at 0

  // Binds the notes of the song. Tests can use another judge, track or visual.
  void BindSong(DiContainer& song) {
    song.Bind<config::GameConfig>().FromInstance(game);
    song.Bind<DeviceSettings>().FromInstance(deviceSettings).And<DeveloperSettings>();
    song.Bind<logic::GameSetup>().FromInstance(setup);
    song.Bind<logic::FeatureFlags>().FromInstance(
        New<logic::FeatureFlags>(nullptr, game->FeatureFlags, New<EveryDevice>()));
    song.Bind<BeatmapInstance>();
    PlayFeature::BindNotes(song);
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

  Ref<DeviceSettings> deviceSettings = New<DeviceSettings>(New<MemoryPrefsStorage>());
  DiContainer container;
  Judge* judge = nullptr;
  TrackSplineData* spline = nullptr;
  GameInteractionController* notes = nullptr;
  Ref<TouchInput> finger = New<TouchInput>(0);
  double songTime = 0;
};

}  // namespace lumaro
