#include "engine/render/Material.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/surroundings/RhythmGameScene.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/surroundings/TrackEqualizer.h"
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG.h"
#include "game/rhythmgame/surroundings/visualizer/LumaroVisualizer.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisualBuilder.h"
#include "game/robot/GameForTests.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/song/GameSetup.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

// Tests the graphics of the game's songs and skins in the real game.
class SongSceneTest : public GameTest {
 protected:
  static GameController* Game() {
    const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
    return scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
  }
  std::vector<config::BeatmapTemplate*> DeluxeBeatmaps() {
    std::vector<config::BeatmapTemplate*> all;
    for (config::BeatmapTemplate& beatmap : Ask<songconfig::SongConfig>().Beatmaps)
      if (logic::GetBeatmapType(&beatmap) == config::BeatmapVariantType::Promode) all.push_back(&beatmap);
    return all;
  }
  auto& Skins() { return Ask<liveopstrackskinconfig::LiveOpsTrackSkinConfig>(); }
  void Load(config::BeatmapTemplate* beatmap, std::string_view skin = "Paper") {
    Own(beatmap->idLabel);
    const auto setup = logic::GameSetup::CreateSimple(beatmap, nullptr, &Ask<logic::FeatureFlags>());
    for (auto& row : Skins().LiveOpsTrackSkins)
      if (row.idLabel == skin && !setup->TrackSkinOverride) setup->TrackSkinOverride = &row;
    if (Game()) Ask<IRhythmGameFlowListener>().AbandonAttempt();
    Ask<Signal<GotoRhythmGame_Event>>().Dispatch({setup});
    ASSERT_TRUE(Until([&] {
      return Game() && &Ask<logic::GameSetup>() == setup.get() &&
             Game()->CurrentState() == GameController::StateType::SongIntro;
    }));
    Ask<SongIntro>().SetIntroEnabled(false);
    ASSERT_TRUE(Until([] { return Game()->CurrentState() == GameController::StateType::Playing; }));
  }
  // Plays without mistakes until the first visual highlight at the highest streak.
  void PlayToImpact(std::string_view picture) {
    Picture(Concat(picture, "-start"));
    finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    finger->PlaySong({});
    Ask<Signal<VisualIntensityChange_Event>>().Dispatch({3, /*Instant=*/false});
    ASSERT_TRUE(Until([] { return !FindComponents<VisualizerActionAnimation>().empty(); }, 90));
    const VisualizerActionAnimation& rings = *FindComponents<VisualizerActionAnimation>()[0];
    const SpriteRenderer& ring = *rings.Owner()->GetComponentInChildren<SpriteRenderer>();
    const Vec2 middle = Ask<GameCamera>().Cam()->WorldToScreenPoint(rings.Placement()->Position()).xy();
    EXPECT_LT((middle - Finger::MiddleOf(*FindAll("Central/Circle").at(0))).Length(), 2) << "they surround the score";
    Color colour = ring.tint;
    colour.a = 1;  // they fade out
    EXPECT_EQ(colour, FindComponents<LumaroVisualizer>().at(0)->CurrentImpactColor()) << "that of the streak";
    Ask<Signal<VisualIntensityChange_Event>>().Dispatch({3, /*Instant=*/true});
    EXPECT_EQ(ring.SharedMaterial()->values.Get<Color>(Property("_TopColor")), Rgb(0xffd887)) << "the colour of lamps";
    Wait(0.4f);
    Picture(picture);
  }
  static bool IsDrawn(std::string_view name) {
    return std::ranges::any_of(
        Renderer::Visible(), [&](Renderer* renderer) { return renderer->Owner()->Name() == name; });
  }

  Ref<ScriptedFinger> finger;
};

TEST_F(SongSceneTest, ADeluxeSongHasRimAndVortexInItsBox) {
  auto& effects = Ask<config::GameConfig>().BeatmapVisualImpacts;
  effects.ById(2)->set_lowLodAlternative(effects.ById(4));  // the rings' simpler form is for slow devices only
  Load(DeluxeBeatmaps().at(0));
  EXPECT_FALSE(IsDrawn("Vortex"));
  PlayToImpact("deluxe");
  for (const char* part : {"Box", "Rim", "Vortex", "Gold", "Shine"}) EXPECT_TRUE(IsDrawn(part)) << part;
  EXPECT_FALSE(IsDrawn("Petals"));
}

// A skin from the server can replace the box.
TEST_F(SongSceneTest, ASkinCanPutGradientsAndTheVisualiserInPlaceOfTheBox) {
  auto gradient = New<liveopstrackskinconfig::LiveOpsTrackSkinExtensionTemplate>(Skins().Root());
  gradient->Key = TrackSkinExtensions::BACKGROUND_TYPE_EXTENSION_KEY;
  gradient->stringValues = {"Gradient"};
  for (auto& skin : Skins().LiveOpsTrackSkins) skin.extensions.Add(gradient);
  Load(Beatmap("kites"), "Starlight");
  PlayToImpact("gradient");
  for (const char* part : {"Default", "Song", "Top", "Petals", "Cone", "Left"}) EXPECT_TRUE(IsDrawn(part)) << part;
  for (const char* part : {"Box", "Vortex", "Gold"}) EXPECT_FALSE(IsDrawn(part)) << part;
  EXPECT_EQ(FindComponents<TrackEqualizer>().size(), 1u);

  finger->Forget();
  Load(DeluxeBeatmaps().at(0), "Tide");
  PlayToImpact("gradient-deluxe");
  for (const char* part : {"Liquid", "Vortex", "Picture"}) EXPECT_TRUE(IsDrawn(part)) << part;
}

TEST_F(SongSceneTest, EachSkinOfTheGameKeepsTheBoxAndShowsItsPicturesInFront) {
  for (auto& skin : Skins().LiveOpsTrackSkins)
    EXPECT_EQ(TrackSkinExtensions::GetBackgroundType(&skin), eTrackSkinBackgroundType::Texture) << skin.idLabel;
  Load(Beatmap("kites"));
  PlayToImpact("box");
  for (const char* part : {"Cone", "Left"}) EXPECT_TRUE(IsDrawn(part)) << part;
  for (const char* part : {"Top", "Shine"}) EXPECT_FALSE(IsDrawn(part)) << part;

  finger->Forget();
  Load(Beatmap("kites"), "Starlight");
  PlayToImpact("starlight");
  for (const char* part : {"Box", "Top", "Cone", "Left"}) EXPECT_TRUE(IsDrawn(part)) << part;
  for (const SpriteRenderer* sprite : FindComponents<SpriteRenderer>())
    if (sprite->Owner()->Name() == "Cone") EXPECT_EQ(sprite->tint, Color()) << "the skin's picture in its own colours";
  for (const char* part : {"Default", "Petals"}) EXPECT_FALSE(IsDrawn(part)) << part;
}

// Checks each switch hold without a finger, and with a finger at each time.
TEST_F(SongSceneTest, EveryRibbonOfEveryChartStaysOnTheTrack) {
  int ribbons = 0;
  for (config::BeatmapTemplate* beatmap : DeluxeBeatmaps()) {
    Load(beatmap);
    for (const Ref<Interaction>& each : Ask<GameInteractionController>().Interactions()) {
      auto* note = As<BaseSwitchHoldInteraction>(each.get());
      if (!note) continue;
      ++ribbons;
      const InteractionInfo& info = note->Info();
      auto& path = const_cast<SwitchHoldSpline&>(note->InteractionSpline());
      float worst = 0;  // in lanes, from the centre of the track
      for (double time = -2; time < info.EndExecuteTime - info.StartExecuteTime; time += 0.03) {
        const double touch = time < 0 ? SwitchHoldSpline::NotTouched : time;
        path.GenerateActiveSpline(touch);
        RhythmGameSplineVisual ribbon;
        RhythmGameSplineVisualBuilder(ribbon, *note, path.Spline())
            .BuildSplineMesh(info.StartExecuteTime + time, touch);
        const std::vector<Vec4>& cuts = ribbon.base.values.List(Property("_Vectors"));
        for (std::size_t i = 2; i < cuts.size(); i += 3)
          for (float x : {cuts[i].x, cuts[i].z}) {
            const float lanes = std::abs(x + path.CenterOfFirstLane()) / path.LaneWidth();
            if (!(lanes <= worst)) worst = lanes;
          }
      }
      path.ResetActiveSpine();
      EXPECT_LE(worst, 1.55f) << beatmap->idLabel << " at " << info.StartExecuteTime << " s";
    }
  }
  EXPECT_GT(ribbons, 10);
}

}  // namespace lumaro
