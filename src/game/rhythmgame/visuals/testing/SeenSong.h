#pragma once
// A song for stages and benchmarks of the graphics. It has real notes and the real track, but no music, screens or
// score. It is played automatically without mistakes.
#include <sstream>

#include "art/SongArt.h"
#include "core/callbacks/EventBus.h"
#include "core/injection/DiInjector.h"
#include "engine/EngineComponents.h"
#include "engine/assets/Resources.h"
#include "engine/render/Camera.h"
#include "game/app/contexts/DiContext.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/assets/templates/TemplateCopies.h"
#include "game/graphics/ScalingForTests.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/notes/SongForTests.h"
#include "game/rhythmgame/play/MutatorController.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"
#include "game/rhythmgame/surroundings/SongRehearsal.h"
#include "game/rhythmgame/surroundings/SurroundingsFeature.h"
#include "game/rhythmgame/surroundings/TrackVFX.h"
#include "game/rhythmgame/track/GenerateTrack_Command.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/rhythmgame/visuals/VisualsFeature.h"

namespace lumaro {

class SeenSong : public Object, public SongForTests {
 public:
  explicit SeenSong(const Papers& papers) {
    RegisterEngineComponents();
    Resources::AddFolder("content/resources");
    ProvideSongArt();
    ShowPapers(papers);
    VisualsFeature::RegisterTypes();
    SurroundingsFeature::RegisterTypes();
    auto hex = [&](int sheet) { return ToHex(papers[sheet]); };
    music->BaseColor = hex(3);
    music->DarkColor = hex(1);
    music->TrackIntensityGlow = hex(3);
    music->CheckpointOutlineColour = hex(5);
    music->VFXColor = hex(4);
    auto streak = New<config::SongStreakColorDefaultsTemplate>(root);
    streak->DefaultPerfectBarColor = hex(4);
    streak->DefaultPerfectTextColor = ToHex(light::kChalk);
    streak->DefaultGlowColor = ToHex(light::kLamp);
    game->TopOfFunnelConfig->DefaultSongStreakColors = streak;
    game->TopOfFunnelConfig->HUDCircleHeightToScreenHeight = 0.2f;
    game->TopOfFunnelConfig->HUDCircleCenterYScreenHeightFraction = 0.8f;
    NameTemplates();
    Enable(&config::FeatureFlagsConfig::set_HoldSwipeBugFix);
    setup->IsProMode = true;  // allows notes that change lanes
  }

  // Each line is a note, in the format of the sound generator:  beat lane kind length direction [beats:lane ...] [star]
  void AddChart(const std::string& text) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
      std::istringstream words(line);
      std::string kind, direction;
      float beat = 0, length = 0;
      int lane = 0;
      if (!(words >> beat >> lane >> kind >> length >> direction)) continue;
      direction[0] = static_cast<char>(std::toupper(direction[0]));
      const FlickDirection flick = EnumParse<FlickDirection>(direction).value_or(FlickDirection());
      std::vector<TemporaryBeatmapCreator::Point> path{{lane, beat}};
      for (std::string word; words >> word;) {
        if (word == "star") AddStar(beat);
        else path.push_back({word.back() - '0', beat + std::stof(word)});
      }
      if (kind == "hold") Notes().AddHoldFlick(lane, beat, beat + length, flick);
      else if (kind == "switch") Notes().AddSwitchHoldSwipe(path, flick);
      else Notes().AddFlick(lane, beat, flick);
    }
  }

  Task<> Start() {
    context =
        DiContext::Create<DiContext>("Song", {New<Installer>([this](DiEngineContainer& song) { InstallTo(song); })});
    services = context->Container();
    auto* instance = services->Resolve<BeatmapInstance>();
    instance->SetupWithBeatmap(beatmap.get(), nullptr);
    services->Resolve<Signal<GenerateTrack_Event>>()->Dispatch(
        {services->Resolve<TrackGeneratorFactory>()->CreateForType(eTrackCreatorType::Rondel), instance});
    judge = services->Resolve<Judge>();
    spline = services->Resolve<TrackSplineData>();
    judge->deaf = true;
    notes = services->Resolve<GameInteractionController>();
    notes->CreateInteractions();
    auto* visuals = services->Resolve<IInteractionVisualFactory>();
    co_await visuals->Initialise();
    co_await visuals->PrepareVisualsForInteractions(notes->Interactions());
    services->Resolve<IRhythmGameAccuracyTarget>()->SetPerfectZoneLerpValue(1);
    services->Resolve<IRhythmGameAccuracyTarget>()->SetPerfectZoneIndentLerpValue(1);
    services->Resolve<IRhythmGameAccuracyTarget>()->Tick(0);
    services->Resolve<GameStreakColorController>()->SetStreakColor(
        StreakColorData(
            -1, {.settings = game->TopOfFunnelConfig, .song = music, .trackSkin = {}, .defaultVisualStreak = {}}),
        /*instant=*/true);
    track = services->Resolve<IRhythmGameTrack>();
    beatLines = services->Resolve<IRhythmGameBeatLines>();
    misses = services->Resolve<IRhythmGameMissMarkers>();
    ready = true;
  }

  // level: 0 to 3
  void ShowStreak(int level) {
    services->Resolve<Signal<VisualIntensityChange_Event>>()->Dispatch({level, /*Instant=*/false});
  }

  void End() { Destroy(context->Owner()); }

  void PlayFrame(double seconds) {
    songTime += seconds;
    if (fingersPlay)
      for (std::size_t i = 0; i < judge->visible.size(); ++i) Play(*judge->visible[i]);
    notes->TickLogic(songTime);
    notes->TickVisuals(songTime);
    track->Tick(songTime);
    beatLines->Tick(songTime);
    misses->Tick(songTime);
  }

  bool ready = false, fingersPlay = true;
  // true: also shows the scene behind the track and the effects beside it; set it before Start.
  bool hasSurroundings = false;
  std::function<void(DiContainer&)> bindMore;  // binds further services or replaces existing ones; set it before Start
  Ref<DiContext> context;
  DiContainer* services = nullptr;
  IRhythmGameTrack* track = nullptr;
  IRhythmGameBeatLines* beatLines = nullptr;
  IRhythmGameMissMarkers* misses = nullptr;

 private:
  class Installer final : public Object, public IDiInstaller {
   public:
    explicit Installer(std::function<void(DiEngineContainer&)> install) : install(std::move(install)) {}
    void InstallTo(DiEngineContainer& container) override { install(container); }
    std::function<void(DiEngineContainer&)> install;
  };

  static std::string ToHex(Color color) {
    std::string text;
    for (float part : {color.r, color.g, color.b}) {
      const int value = static_cast<int>(std::lround(part * 255));
      for (int digit : {value >> 4, value & 15}) text += "0123456789ABCDEF"[digit];
    }
    return text;
  }

  void InstallTo(DiEngineContainer& song) {
    auto* assets = song.Context().Owner()->AddComponent<DrovikAssetLoader>();
    BindSong(song);
    song.Bind<DrovikAssetLoader>().FromInstance(assets);
    song.Bind<DiEngineBehaviour>().And<IDiUpdater>();
    BindFullFeatureScaling(song);
    song.Bind<Signal<VisualIntensityChange_Event>>();
    song.Bind<Signal<RhythmGameDataChange_Event>>();
    BindCommand<Signal<GenerateTrack_Event>, GenerateTrack_Command>(song);
    song.Bind<VisualIntensityChangeNotifier>();
    song.Bind<RhythmGameDataChangeNotifier>();
    song.Bind<GameStreakColorController>();
    song.Bind<MutatorController>();
    song.Bind<TrackGeneratorFactory>();
    song.Bind<Judge>().And<IInteractionListener>().And<IVisibleInteractionHandler>();
    auto copies = New<TemplateCopies>(*assets);
    VisualsFeature::BindSong(song, *setup, *game, *copies);
    song.Bind<SongRehearsal>();
    if (hasSurroundings) {
      song.Bind<EventBus>();
      copies->Bind<GameCamera>(song, Asset("song_behind").get());
      copies->Bind<TrackVFX>(song, Asset("song_vfx").get());
    }
    song.Bind<TemplateCopies>().FromInstanceInjected(copies);
    if (bindMore) bindMore(song);
  }

  Ptr<assets::EngineAsset> Asset(const char* id) {
    auto asset = New<assets::EngineAsset>(root);
    asset->id = id;
    return asset;
  }
  void NameTemplates() {
    auto set = New<config::RhythmGameInteractionPrefabSet>(root);
    set->id = 1;
    set->set_tap(Asset("note_tap").get());
    set->set_hold(Asset("note_hold").get());
    set->set_flick(Asset("note_flick").get());
    set->set_holdflick(Asset("note_holdflick").get());
    set->set_switchhold(Asset("note_switchhold").get());
    set->set_switchholdflick(Asset("note_switchholdflick").get());
    set->set_star(Asset("note_star").get());
    set->set_totaliserEventTile(Asset("note_eventtile").get());
    game->GameplayAssets = New<config::GameplayAssets>(root);
    game->GameplayAssets->set_standardInteractions(set.get());
    game->GameplayAssets->set_deluxeInteractions(set.get());
    game->GameplayAssets->set_RhythmGameMaterialProvider(Asset("song_materials").get());
    game->GameplayAssets->set_MissInteractionVisual(Asset("song_misses").get());
    game->GameModeTemplates = New<config::GameModeTemplates>(root);
    game->GameModeTemplates->set_GameModeAsset(Asset("song_camera").get());
    game->GameModeTemplates->set_TrackViewBendy(Asset("song_track").get());
    game->GameModeTemplates->set_TrackAccuracyView(Asset("song_target").get());
    game->GameModeTemplates->set_TrackBeatLineView(Asset("song_beatlines").get());
    auto size = New<config::CheckpointSizeTemplate>(root);
    size->MaxAspectRatio = 100;
    game->GameModeTemplates->CheckpointSizes.Add(size);
  }

  // Returns the point on the screen at which the note must be touched now. For switch holds, it follows the path.
  Vec3 PlaceOnScreen(const Interaction& note) const {
    const auto* ribbon = dynamic_cast<const BaseSwitchHoldInteraction*>(&note);
    if (!ribbon) return {};
    const auto* trackData = services->Resolve<TrackSplineData>();
    const SwitchHoldSpline& path = ribbon->InteractionSpline();
    const float side =
        path.CenterOfFirstLane() +
        path.ReferenceSpline().CreatePositionAtTime(path.CalculateSplineTimeFromSongTime(songTime))->Point.pos.x;
    const Vec3 line = trackData->CalculatePositionAndOrientOnSpline(trackData->SplineProgressOfPerfect).position;
    return services->Resolve<RhythmGameAsset>()->InteractionCamera()->WorldToScreenPoint(line + Vec3{side, 0, 0});
  }

  // Touches the note at the perfect time and lifts the finger at its end.
  void Play(Interaction& note) {
    const InteractionInfo& info = note.Info();
    TouchInput& touch = *fingers[static_cast<std::size_t>(info.Id) % fingers.size()];
    if (note.LogicComplete()) return;
    if (!note.IsBeingHandled()) {
      if (songTime < info.StartExecuteTime) return;
      touch.Activate(PlaceOnScreen(note), 0, 0);
      note.OnTouchStart(&touch, songTime, info.StartExecuteTime);
      if (IRhythmGameLanesFeedback* lanes = track->LanesFeedback())
        lanes->HighlightLaneTemporarily(info.FirstLaneIndex(), songTime, Rgb(0xf7b659));
    }
    if (!note.HasFlick() || songTime < info.EndExecuteTime) {
      touch.Update(PlaceOnScreen(note), 0, 0);
      return note.OnDragUpdate(&touch, songTime);
    }
    const float radians = InteractionUtils::CalculateFlickData(DirectionOf(info), *game).AngleInDegrees * 0.0174533f;
    touch.Update(PlaceOnScreen(note) + Vec3{std::sin(radians), std::cos(radians), 0} * 200, 0, 0);
    note.OnDragUpdate(&touch, songTime);
  }
  static FlickDirection DirectionOf(const InteractionInfo& info) {
    const config::InteractionData& data = *info.Data;
    if (data.TapInteractionData) return data.TapInteractionData->FlickDirection;
    return data.DragInteractionData
               ? data.DragInteractionData->FlickDirection
               : data.SwitchHoldInteractionData->FlickDirection;
  }

  std::vector<Ref<TouchInput>> fingers{New<TouchInput>(0), New<TouchInput>(1), New<TouchInput>(2), New<TouchInput>(3)};
};

}  // namespace lumaro
