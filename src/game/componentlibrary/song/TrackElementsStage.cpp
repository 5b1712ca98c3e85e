#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "game/componentlibrary/song/CentralHUDElement.h"
#include "game/componentlibrary/song/GuitarMaterialElement.h"
#include "game/componentlibrary/song/RhythmGameTrackMeshElement.h"
#include "game/componentlibrary/song/SplineFollowSprite.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetView.h"
#include "game/text/SwayText.h"

namespace lumaro {

namespace {

constexpr int kSongsLayer = 1;

// Plays a song, in which a sprite follows the note that comes next.
class SongWithSprite final : public Component {
 public:
  Ref<SeenSong> song;
  Ref<SplineFollowSprite> sprite;
  void OnUpdate() override {
    if (!song->ready) return;
    song->PlayFrame(FrameClock::Current().DeltaTime());
    song->services->Resolve<IRhythmGameAccuracyTarget>()->Tick(song->songTime);
    if (!sprite) return;
    for (const Ref<Interaction>& note : song->notes->Interactions())
      if (note->HasVisual() && !note->IsBeingHandled()) return sprite->UpdateMesh(*note, song->songTime);
  }
  using Authored = Fields<Component>;
};

// Arrowheads that lie flat, one behind the other. The mesh is 2 units long and wide, and its x axis is its length.
Ref<Mesh> Arrowheads() {
  constexpr int kCount = 4;
  constexpr float kLength = 0.3f, kTip = 0.5f, kStep = (2 - kLength - kTip) / (kCount - 1);
  MeshBuilder builder;
  for (int i = 0; i < kCount; ++i)
    for (float side : {-1.0f, 1.0f}) {
      const float start = -1 + static_cast<float>(i) * kStep;
      auto corner = [&](float x, float z) {
        MeshBuilder::Vertex vertex;
        vertex.position = {start + x, 0, z};
        vertex.color = light::kLamp;
        return vertex;
      };
      builder.AddQuad(corner(0, side), corner(kLength, side), corner(kTip + kLength, 0), corner(kTip, 0));
    }
  Ref<Mesh> mesh = Mesh::Create("Arrowheads");
  builder.Fill(*mesh);
  return mesh;
}

}  // namespace

static const AddStage trackElements("track elements for templates", [](Stage& stage) {
  Theme::TypeOf(TextRole::Body);  // loads the fonts
  UseWidgets();
  UiFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  auto song = New<SeenSong>(PapersNamed("lagoon"));
  std::string chart;
  for (int beat = 8; beat < 400; ++beat) chart += Concat(beat, " ", 1 + beat * beat % 3, " tap 0 -\n");
  song->AddChart(chart);
  song->songTime = 2.5;
  auto* player = SceneObject::Create("Player")->AddComponent<SongWithSprite>();
  player->song = song;
  Ref<Camera> camera = stage.Camera();
  camera->cullingMask = 1 << kSongsLayer;
  auto* box = SceneObject::Create("Box")->AddComponent<SongBox>();
  box->Owner()->layer = kSongsLayer;
  box->ShowSong(
      LightBox::FromSeed(3, PapersNamed("lagoon"), {.roof = LightBox::Roof::Petal, .ground = {}, .figure = {}}));
  Resources::Provide("stages/Arrowheads", Arrowheads());
  StartAsync(song->Start());
  stage.Expect("the song is ready", [=] { return song->ready; }, /*withinSeconds=*/5);

  SceneObject* caption = Widgets::Add("SmallText", stage.Canvas()->Transform());
  As<RectTransform>(caption->Transform())->SetSizeDelta({1000, 120});
  As<RectTransform>(caption->Transform())->SetAnchoredPosition({0, -840});
  caption->GetComponent<SwayText>()->SetAlignment(TextAlignment::Center);
  // Adds an object to the song, and shows the name of the component that it contains.
  auto put = [=](const char* component, const char* text, const Ref<Transform>& parent = nullptr) {
    caption->GetComponent<SwayText>()->SetText(component);
    ObjectTemplate::Provide(Concat("stages/", component), text);
    return Instantiate(
        *song->services->Resolve<DiInjector>(), Resources::Load<SceneObject>(Concat("stages/", component)), parent);
  };

  auto section = std::make_shared<Ref<RhythmGameTrackMeshElement>>();
  stage.Step("a mesh lies on a section of the track", [=] {
    *section = put("RhythmGameTrackMeshElement", R"({"components": [
      {"type": "MeshHolder", "fields": {"mesh": "stages/Arrowheads"}}, {"type": "MeshRenderer"},
      {"type": "RhythmGameTrackMeshElement", "fields": {"meshAnchor": [0.5, 0.5, 0], "tangentDirMultiplier": -1, "materialType": "TrackBeatLineBendy"}}]})")
                   ->GetComponent<RhythmGameTrackMeshElement>();
    (*section)->Setup(0.3f, 0.5f);
  });
  stage.Wait(0.3f);
  stage.Step("on a longer one, and its far end fades out", [=] {
    (*section)->GetComponent<MeshHolder>()->SetSharedMesh((*section)->CreateMeshForFade(0.5f, 0, /*fadeOnly=*/true));
    (*section)->Setup(0.3f, 0.8f);
  });
  stage.Wait(0.3f);

  stage.Step("the right tile has the material of the song's notes", [=] {
    SceneObject* tiles = put("GuitarMaterialElement", R"({"children": [
      {"components": [{"type": "MeshHolder", "fields": {"mesh": "NoteTap"}}, {"type": "MeshRenderer", "fields": {"materials": ["DecalMaterial"]}}]},
      {"components": [{"type": "MeshHolder", "fields": {"mesh": "NoteTap"}}, {"type": "MeshRenderer", "fields": {"materials": ["DecalMaterial"]}},
        {"type": "GuitarMaterialElement", "fields": {"materialType": "InteractionBendy"}}]}]})");
    const float lane = song->services->Resolve<TrackSplineBeatmapData>()->LaneWidth;
    for (int i : {0, 1}) {
      Transform& tile = *tiles->Transform()->Child(i);
      song->services->Resolve<TrackSplineData>()->PositionAndOrientTransformOnSpline(
          0.42f, lane * (i ? 2.1f : -2.1f), 0, tile);
      tile.SetLocalRotation(tile.LocalRotation() * Quat::Euler({0, -90, 0}));
      tile.SetLocalScale(Vec3{0.8f, 0.8f, 0.8f} * lane);
    }
  });
  stage.Wait(0.3f);

  stage.Step("a star stands on the note that comes next, but the track covers it", [=] {
    player->sprite = put("SplineFollowSprite", R"({"components": [
      {"type": "SpriteRenderer", "fields": {"sprite": "Star", "materials": ["TrackSpriteMaterial"]}},
      {"type": "SplineFollowSprite", "fields": {"spriteRenderer": "@.", "spriteAnchor": [0.5, 0]}}]})")
                         ->GetComponent<SplineFollowSprite>();
  });
  stage.Wait(0.4f);
  stage.Step("now it is drawn after the notes", [=] {
    Destroy(player->sprite->Owner());
    player->sprite = put("RenderQueueSetter", R"({"components": [
      {"type": "SpriteRenderer", "fields": {"sprite": "Star", "materials": ["TrackSpriteMaterial"]}}, {"type": "RenderQueueSetter", "fields": {"Queue": 3056}},
      {"type": "SplineFollowSprite", "fields": {"spriteRenderer": "@.", "spriteAnchor": [0.5, 0]}}]})")
                         ->GetComponent<SplineFollowSprite>();
  });
  stage.Wait(0.4f);

  stage.Step("a disc is where the score is", [=, &stage] {
    put("CentralHUDElement",
        R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [
      {"type": "CentralHUDElement", "fields": {"toPositionAtCentralHUDPosition": ["@Disc"]}}], "children": [
      {"name": "Disc", "use": "widgets/ScoreDisc", "set": {"Face": {"text": "412,860"}}}]})",
        stage.Canvas()->Transform());
  });
  stage.Expect("it is as high as the circle", [=, &stage] {
    const auto* disc = As<RectTransform>(FindInChildren(*stage.Canvas(), "Disc")->Transform());
    const float share = disc->Rect().height / As<RectTransform>(stage.Canvas()->Transform())->Rect().height;
    return std::abs(share - song->game->TopOfFunnelConfig->HUDCircleHeightToScreenHeight) < 1e-3f;
  });

  stage.Step("the slots rise", [=] {
    put("AnimatePerfectZoneIndentCustomAction", R"({"components": [{"type": "AnimatePerfectZoneIndentCustomAction"},
      {"type": "FlowMotion", "fields": {"Steps": [{"Target": "@.", "Duration": 1, "actions": [{"type": "UIAnimCustomAction", "fields": {"customActions": ["@."]}}]}]}}]})");
  });
  stage.Wait(0.5f);
  stage.Expect(
      "they are up", [] { return FindComponents<TrackAccuracyTargetView>().at(0)->PerfectZoneIndentLerpValue == 1; },
      /*withinSeconds=*/1);
});

}  // namespace lumaro
