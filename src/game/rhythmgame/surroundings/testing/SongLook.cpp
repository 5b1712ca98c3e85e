/*
 * Builds a still scene of a song from loaded meshes, sprites and materials, with fixed numbers for
 * the music. The constructor fills the track spline and publishes its bend, and the later calls
 * place their objects by that spline. Objects made through Add get their own copy of a material;
 * only the note haze goes back to the shared one, so that ShowStreak can light all haze at once.
 * ShowStreak also colours the glow that AddTrack creates, so it reaches the glow only if AddTrack
 * ran earlier.
 */
#include "game/rhythmgame/surroundings/testing/SongLook.h"

#include "engine/EngineComponents.h"
#include "engine/assets/Resources.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Shader.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshProvider.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisual.h"
#include "game/rhythmgame/visuals/track/LaneMesh.h"

namespace lumaro {

static MeshBuilder::Vertex Corner(Vec3 position, Vec2 uv, Color color = {}) {
  MeshBuilder::Vertex vertex;
  vertex.position = position;
  vertex.uv[0] = {uv.x, uv.y, 0, 0};
  vertex.color = color;
  return vertex;
}

static Ref<Mesh> Built(const MeshBuilder& builder) {
  Ref<Mesh> mesh = Mesh::Create();
  builder.Fill(*mesh);
  return mesh;
}

// The order matters: the camera goes to the origin before the track is generated, because the
// generator is given the camera, and PublishBend comes last because it reads the finished spline.
SongLook::SongLook(const Ref<Camera>& camera, DiContainer& services, const LightBox& cover)
    : camera(camera), cover(cover) {
  ProvideSongArt();
  RegisterEngineComponents();
  RegisterComponents<RhythmGameSplineMeshProvider>();
  Resources::AddFolder("content/resources");
  ShowPapers(*cover.papers);
  camera->Placement()->SetPosition({});
  camera->background = cover.papers->sheets[0];
  services.Resolve<TrackGeneratorFactory>()
      ->CreateForType(eTrackCreatorType::Rondel)
      ->PopulateTrackSplineData(*track, camera);
  PublishBend();
}

// Hands the bend and fade of the track to the shaders as global values, reduced to y and z. Each
// band holds the y and z where a stretch starts, then its extent in both. The extent is kept at
// 1e-4 or more, so a stretch without height can't give a zero.
void SongLook::PublishBend() {
  auto at = [&](float progress) { return track->CalculatePositionAndOrientOnSpline(progress).position; };
  auto band = [&](float from, float to) {
    Vec3 a = at(from), b = at(to);
    return Vec4{a.y, a.z, std::max(b.y - a.y, 1e-4f), std::max(b.z - a.z, 1e-4f)};
  };
  // Points from the near end (progress 1) to the far end (progress 0). Below it is turned by a
  // quarter in the y-z plane: a track straight along +z has along = (0, 0, 1) and gives the pair
  // (-1, 0).
  Vec3 along = Normalized(at(0) - at(1));
  ValueSet& globals = Shader::Globals();
  globals.Set(Property("_TrackBendDirection"), Vec4{-along.z, along.y, track->SplineBendStrengthMultiplier, 0});
  globals.Set(Property("_TrackBendData"), band(track->SplineProgressOfBendStart, track->SplineProgressOfBendEnd));
  globals.Set(Property("_TrackFadeData"), band(track->SplineProgressOfFadeStart, track->SplineProgressOfFadeEnd));
}

// Copies the material, so that a caller can change the colour, texture or shader of one object
// without touching the loaded resource. A queue of 0 keeps the queue of the material.
SceneObject* SongLook::Add(std::string name, const Ref<Mesh>& mesh, const Ref<Material>& material, int queue) {
  SceneObject* object = SceneObject::Create(std::move(name));
  auto* renderer = object->AddComponent<MeshRenderer>();
  object->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
  Ref<Material> own = Material::Copy(*material);
  if (queue) own->renderQueue = queue;
  renderer->SetSharedMaterial(own);
  return object;
}

// The box is made on the first call and reused afterwards. Its levels count from 0, so streak 1
// becomes 0 and streak 4 becomes 3.
void SongLook::ShowStreak(int streak) {
  if (!box) {
    box = SceneObject::Create("Box")->AddComponent<SongBox>();
    box->ShowSong(cover);
  }
  box->VisualIntensityChanged(streak - 1, /*instant=*/true);
  // This changes the loaded material itself, not a copy, and so reaches the haze of notes that
  // AddNote has already made. The haze has alpha 1 at streak 4 and is fully transparent at the
  // others.
  Resources::Load<Material>("NoteHazeMaterial")
      ->values.Set(Property("_TintColor"), Color{1, 0.85f, 0.53f, streak == 4 ? 1.0f : 0.0f});
  if (!bottomGlow) return;
  Color glow = cover.papers->sheets[3];
  // Alpha rises from 0.18 at streak 1 to 0.72 at streak 4.
  glow.a = 0.18f * static_cast<float>(streak);
  bottomGlow->GetComponent<MeshRenderer>()->SharedMaterial()->SetColor(glow);
}

void SongLook::AddTrack() {
  MeshBuilder builder;
  AddLanes(builder, track->GetPointsBestToVisuallyRepresentTrack(20), 3, track->FullTrackWidth(), kRailWidth);
  Add("Track", Built(builder), Resources::Load<Material>("TrackMaterial"), 3000);

  const Papers& papers = *cover.papers;
  // Gives seven lines, from 0.12 to 0.996. The sixth is at 0.12 + 5 * 0.146 = 0.85, so one beat
  // falls on the perfect line.
  for (float progress = 0.12f; progress < 1; progress += 0.146f) AddSprite("BeatLine", 1, progress, {3, 0.1f}, 3017);
  Color ground = papers[2];
  ground.a = 0.72f;
  AddSprite("PerfectIndent", 1, track->SplineProgressOfPerfect, {3, 1.2f}, 3018, ground);
  AddSprite("PerfectBar", 1, track->SplineProgressOfPerfect, {3, 1.2f}, 3019, papers[4]);
  // Covers 0.16 of the length of the track. The division by LaneWidth turns that length into lane
  // widths, the unit of AddSprite.
  bottomGlow = AddSprite("BottomGlow", 1, 0.94f, {3, 0.16f * track->Spline.TotalLength() / LaneWidth()}, 4999);
  // Only the glow changes its shader, because Add gave it a material of its own.
  bottomGlow->GetComponent<MeshRenderer>()->SharedMaterial()->program = Shader::Find("Lumaro/Track Additive");
  AddSprite("PerfectLine", 1, track->SplineProgressOfPerfect, {3, 0.094f}, 3020);
}

// Returns an outer object that carries the place on the track. The mesh hangs below it with its
// own turn, scale and lift, so a caller can move the note without disturbing these. Lane 0 lies
// one lane width to the left, lane 1 in the middle.
SceneObject* SongLook::AddNote(std::string_view mesh, int lane, float progress) {
  SceneObject* place = SceneObject::Create(std::string(mesh));
  track->PositionAndOrientTransformOnSpline(
      progress, static_cast<float>(lane - 1) * LaneWidth(), 0, *place->Transform());
  Ref<Mesh> body = Resources::Load<Mesh>(mesh);
  SceneObject* note = Add("Body", body, Resources::Load<Material>("NoteMaterial"), mesh == "NoteArrow" ? 3051 : 3050);
  note->Transform()->SetParent(place->Transform(), /*keepWorldPlacement=*/false);
  // The x axis of the mesh is the direction of the track.
  note->Transform()->SetLocalRotation(Quat::Euler({0, -90, 0}));
  note->Transform()->SetLocalScale({LaneWidth(), LaneWidth(), LaneWidth()});
  // An arrow is lifted off the track and gets no haze.
  if (mesh == "NoteArrow") {
    note->Transform()->SetLocalPosition({0, 0.13f * LaneWidth(), 0});
    return place;
  }
  // Moves the haze by half of its extra length, so that it grows only towards +x. For a mesh one
  // unit long around its origin, from = 0.7 and length = 1.6 give a centre of 1.0 and a span from
  // 0.2 to 1.8.
  auto shine = [&](const char* light, float from, float length) {
    SceneObject* haze = Add(light, Resources::Load<Mesh>(light), Resources::Load<Material>("NoteHazeMaterial"), 3051);
    // all of them use the same material
    haze->GetComponent<MeshRenderer>()->SetSharedMaterial(Resources::Load<Material>("NoteHazeMaterial"));
    haze->Transform()->SetParent(note->Transform(), /*keepWorldPlacement=*/false);
    haze->Transform()->SetLocalPosition({from + (length - 1) / 2, 0.14f, 0});
    haze->Transform()->SetLocalScale({length, 1, 1});
  };
  shine("NoteHaze", 0, 1);
  if (mesh.starts_with("NoteHold")) shine("NoteHoldHaze", 0.7f, 1.6f);
  return place;
}

// Describes the ribbon as a row of cuts across it, in lane widths from the start of the note. The
// meshes come ready made from the provider; the cuts reach the renderer through the property
// block. The length must be above zero, because middle divides by it.
SceneObject* SongLook::AddRibbon(int fromLane, int toLane, float progress, float length) {
  SceneObject* place = SceneObject::Create("Ribbon");
  track->PositionAndOrientTransformOnSpline(
      progress, static_cast<float>(fromLane - 1) * LaneWidth(), 0, *place->Transform());
  place->Transform()->SetLocalScale({LaneWidth(), LaneWidth(), LaneWidth()});
  // Straight for the first and last quarter, with a smooth change of lane between them. From lane
  // 0 to 2 with length 4, x is 0 at 1, 1 at 2 and 2 at 3.
  auto middle = [&](float along) {
    float t = std::clamp((along / length - 0.25f) * 2, 0.0f, 1.0f);
    return Vec2{static_cast<float>(toLane - fromLane) * t * t * (3 - 2 * t), along};
  };
  // Takes the direction from two points 0.02 apart and sets the edges at right angles to it. Width
  // 1 gives 0.45 to each side, so a ribbon is 0.9 of a lane wide even where it slants.
  auto cut = [&](float along, float width = 1) {
    const Vec2 way = middle(along + 0.01f) - middle(along - 0.01f),
               side = Vec2{-way.y, way.x} * (0.45f * width / way.Length());
    return RibbonCut{std::atan2(way.y, way.x), middle(along) + side, middle(along) - side};
  };
  // Continues in equal steps to the end of the note and adds one cut for the cap behind it. It
  // starts at i = 1 because the caller has already made the cut at from.
  auto lay = [&](RibbonLayer& layer, float from, int sections, float endLength) {
    for (int i = 1; i <= sections; ++i)
      layer.GoOnTo(cut(from + (length - from) * static_cast<float>(i) / static_cast<float>(sections)));
    layer.GoOnTo(cut(length + endLength));
  };
  const Ref<RhythmGameSplineMeshProvider> meshes = RhythmGameSplineMeshProvider::OfTheGame();
  auto show = [&](RibbonLayer& layer, RibbonPart part, const char* material, int queue) {
    layer.values.Set(Property("_TintColor"), Color{1, 0.85f, 0.53f, 0.8f});
    const Ref<Mesh>& mesh = meshes->MeshOf(part, /*isBasic=*/false);
    auto* renderer = Add(material, mesh, Resources::Load<Material>(material), queue)->GetComponent<MeshRenderer>();
    renderer->SetPropertyBlock(layer.values);
    renderer->Placement()->SetParent(place->Transform(), /*keepWorldPlacement=*/false);
  };
  using Factory = RhythmGameSplineMeshFactory;
  RibbonLayer base, inner, haze;
  base.Begin(cut(-0.45f));
  base.GoOnTo(cut(0));
  lay(base, 0, Factory::NumRepeatBaseSectionsToCreate(/*isBasic=*/false), 0.45f);
  inner.Begin(cut(-0.45f));
  inner.GoOnTo(cut(0.45f));
  lay(inner, 0.45f, Factory::NumRepeatInnerSectionsToCreate(/*isBasic=*/false), 0.17f);
  // The haze has two pieces: a patch around the start, 4 * 0.9 = 3.6 lanes wide, and then a strip
  // of normal width along the ribbon. JumpTo goes back to 0 without joining them.
  haze.Begin(cut(-0.65f, 4));
  haze.GoOnTo(cut(0.65f, 4));
  haze.JumpTo(cut(0));
  haze.GoOnTo(cut(0.45f));
  lay(haze, 0.45f, Factory::NumRepeatInnerSectionsToCreate(/*isBasic=*/false), 0.45f);
  show(base, RibbonPart::Body, "RibbonMaterial", 3050);
  show(inner, RibbonPart::Inner, "RibbonInnerMaterial", 3052);
  show(haze, RibbonPart::Haze, "RibbonHazeMaterial", 3054);
  return place;
}

SceneObject* SongLook::AddSprite(std::string_view sprite, float lane, float progress, Vec2 size, int queue, Color tint,
                                 float height) {
  Ref<Sprite> picture = Resources::Load<Sprite>(sprite);
  // Three rows for each unit of world length, rounded down, but at least 2. A length of 5 units
  // gives 15 rows, so a long picture has vertices all along the track instead of only at its ends.
  const int rows = std::max(2, static_cast<int>(size.y * LaneWidth() * 3));
  MeshBuilder builder;
  // The picture is centred on its place: across 0 and 1 are half the width to the left and right,
  // and row 0 is half the length before the middle.
  auto corner = [&](int row, float across) {
    float along = static_cast<float>(row) / static_cast<float>(rows);
    return Corner(
        {(across - 0.5f) * size.x * LaneWidth(), 0, (along - 0.5f) * size.y * LaneWidth()}, {across, along}, tint);
  };
  for (int row = 0; row < rows; ++row)
    builder.AddQuad(corner(row, 0), corner(row + 1, 0), corner(row + 1, 1), corner(row, 1));
  SceneObject* made = Add(std::string(sprite), Built(builder), Resources::Load<Material>("TrackSpriteMaterial"), queue);
  made->GetComponent<MeshRenderer>()->SharedMaterial()->SetMainTexture(picture->picture);
  // the normal is half a unit long
  track->PositionAndOrientTransformOnSpline(
      progress, (lane - 1) * LaneWidth(), 2 * height * LaneWidth(), *made->Transform());
  return made;
}

void SongLook::AddHit(int lane) {
  float at = static_cast<float>(lane), perfect = track->SplineProgressOfPerfect,
        length = track->Spline.TotalLength() / LaneWidth();
  // Centred at 0.5 and as long as the whole track, so it lights the full lane.
  AddSprite("LaneLight", at, 0.5f, {1, length}, 3025, Rgb(0xf7b659));
  AddSprite("HitGlow", at, perfect, {1.5f, 1.6f}, 3060, light::kLamp);
  AddSprite("HitSlot", at, perfect, {1, 1.2f}, 3061);
  // The second ring is larger and fainter: size 1.3 with alpha 0.7, then size 1.6 with alpha 0.35.
  for (int ring = 0; ring < 2; ++ring) {
    float size = 1.3f + 0.3f * static_cast<float>(ring);
    AddSprite(
        "HitRing", at, perfect, {size, size * 1.05f}, 3062, {1, 0.85f, 0.53f, 0.7f - 0.35f * static_cast<float>(ring)});
  }
  SceneObject* flakes = Instantiate(*Resources::Load<SceneObject>("HitFlakes"));
  flakes->Transform()->SetLocalScale({LaneWidth(), LaneWidth(), LaneWidth()});
  track->PositionAndOrientTransformOnSpline(perfect, (at - 1) * LaneWidth(), 0, *flakes->Transform());
  auto* particles = flakes->GetComponent<ParticleSystem>();
  particles->Play();          // otherwise it would only start in the next frame
  particles->Simulate(0.2f);  // 0.2 s after the hit
}

// Draws 84 bars on each side of the track in a single mesh. Their heights come from sine waves
// instead of music, so each run gives the same picture.
void SongLook::AddEqualiser(int streak) {
  MeshBuilder builder;
  float half = track->FullTrackWidth() / 2;
  for (int i = 0; i < 84; ++i) {
    // Bars start at the near end and are 1/90 of the track apart. Each is 0.0055 deep, about half
    // of that, which leaves gaps between them.
    float progress = 1 - static_cast<float>(i) / 90, wave = static_cast<float>(i);
    // The result stays between 0.18 and 1, so even the quietest bar can be seen.
    float loud = 0.18f + 0.82f * std::abs(std::sin(wave * 0.23f + 1) * std::sin(wave * 0.071f)) *
                             (0.6f + 0.4f * std::abs(std::sin(wave * 7.3f)));
    Color color = cover.papers->Between(4);
    // Fades the bars out towards the far end: full from progress 0.55, gone at 0.3. The streak
    // then scales this, from 0.5 at streak 1 to 0.95 at streak 4.
    color.a = std::clamp((progress - 0.3f) / 0.25f, 0.0f, 1.0f) * (0.35f + 0.15f * static_cast<float>(streak));
    auto near = track->CalculatePositionAndOrientOnSpline(progress),
         far = track->CalculatePositionAndOrientOnSpline(progress - 0.0055f);
    for (float way : {-1.0f, 1.0f}) {
      // Bars begin 0.07 of a lane outside the edge of the track and reach outwards by up to 0.42
      // of a lane. The sign of way mirrors them.
      float from = way * (half + LaneWidth() * 0.07f), to = from + way * LaneWidth() * 0.42f * loud;
      builder.AddQuad(
          Corner(near.position + near.side * from, {0, 1}, color),
          Corner(far.position + far.side * from, {1, 1}, color), Corner(far.position + far.side * to, {1, 0}, color),
          Corner(near.position + near.side * to, {0, 0}, color));
    }
  }
  Add("Equaliser", Built(builder), Resources::Load<Material>("EqualiserMaterial"), 3002);
}

}  // namespace lumaro
