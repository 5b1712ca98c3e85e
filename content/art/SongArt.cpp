/*
 * Fills Resources with the meshes, sprites, textures and materials of a song, and draws the light
 * box behind it. In ProvideSongArt, shaders and textures come before the materials, which look
 * them up by name. ShowPapers later recolours the same art through shader globals and the shared
 * fire ramp. For boxes, ShapesOf turns a LightBox into shader values and ColouredShapesOf adds the
 * colours; the drawing functions render such materials into textures. Box units are shares of the
 * picture's shorter side.
 */
#include "art/SongArt.h"

#include "art/Effects.h"
#include "art/NoteMeshes.h"
#include "art/RibbonMeshes.h"
#include "art/Shaders.h"
#include "art/TrackPictures.h"
#include "engine/assets/Resources.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

namespace {

// A material, its shader and its picture. Most renderers set a picture of their own. `queue` 0 means the shader's
// queue.
struct Look {
  const char* material;
  const char* shader;
  const char* picture = "";
  const char* property = "_MainTex";
  int queue = 0;
};

// The queues set here fit around those of the shaders: glow at 3041 and sparks at 3045 lie between
// the track's 3000 and the notes' 3050, and flakes have 3070.
constexpr Look kLooks[] = {
    {"TrackMaterial", "Lumaro/Track"},
    {"DeluxeTrackMaterial", "Lumaro/Track"},
    {"TrackSpriteMaterial", "Lumaro/Track Sprite"},
    {"TrackAdditiveMaterial", "Lumaro/Track Additive"},
    {"FlakesMaterial", "Lumaro/Track Sprite", "PaperFlake", "_MainTex", 3070},
    {"ShineMaterial", "Lumaro/Track Additive", "", "_MainTex", 3001},
    {"TrackShadowMaterial", "Lumaro/Track Sprite", "TrackShadow"},
    {"SparksMaterial", "Lumaro/Track Additive", "PaperFlake", "_MainTex", 3045},
    {"NoteGlowMaterial", "Lumaro/Track Additive", "", "_MainTex", 3041},
    {"EqualiserMaterial", "Lumaro/Equaliser", "EqualiserBar"},
    {"NoteMaterial", "Lumaro/Note", "NoteLight", "_MatCap"},
    {"DeluxeNoteMaterial", "Lumaro/Note", "NoteLight", "_MatCap"},
    {"NoteHazeMaterial", "Lumaro/Haze", "NoteHaze"},
    {"RibbonMaterial", "Lumaro/Ribbon", "RibbonPaint"},
    {"RibbonDepthMaterial", "Lumaro/Ribbon Depth", "RibbonPaint"},
    {"RibbonRimMaterial", "Lumaro/Ribbon Rim", "RibbonPaint"},
    {"RibbonRimDepthMaterial", "Lumaro/Ribbon Rim Depth", "RibbonPaint"},
    {"RibbonInnerMaterial", "Lumaro/Ribbon Inner", "RibbonPaint"},
    {"RibbonHazeMaterial", "Lumaro/Ribbon Haze", "NoteHaze"},
    {"LaidRibbonMaterial", "Lumaro/Laid Ribbon", "RibbonPaint"},
    {"LaidRibbonDepthMaterial", "Lumaro/Laid Ribbon Depth", "RibbonPaint"},
    {"LaidRibbonRimMaterial", "Lumaro/Laid Ribbon Rim", "RibbonPaint"},
    {"LaidRibbonRimDepthMaterial", "Lumaro/Laid Ribbon Rim Depth", "RibbonPaint"},
    {"LaidRibbonInnerMaterial", "Lumaro/Laid Ribbon Inner", "RibbonPaint"},
    {"LaidRibbonHazeMaterial", "Lumaro/Laid Ribbon Haze", "NoteHaze"},
    {"FlamesMaterial", "Lumaro/Flames", "FireRamp", "_ColorRamp"},
    {"EmbersMaterial", "Lumaro/Embers", "FireRamp", "_ColorRamp"},
    {"GradientMaterial", "Lumaro/Radial Gradient"},
    {"LiquidMaterial", "Lumaro/Liquid Gradient", "FireRamp"},
    {"WavesMaterial", "Lumaro/Waves"},
    {"TwoColoursMaterial", "Lumaro/Two Colours"},
    {"ImpactMaterial", "Lumaro/Two Colours"},
    {"RoundBarMaterial", "Lumaro/Two Colours", "RoundBar"},
    {"SkinPictureMaterial", "Lumaro/Two Colours", "", "_MainTex", 1001},
    {"VortexMaterial", "Lumaro/Vortex"},
    {"GlimmerMaterial", "Lumaro/Glimmer"},
    {"BoxMaterial", "Lumaro/Box"},
    {"DecalMaterial", "Lumaro/Decal"},
};

// The ending keeps a texture apart from the sprite of the same name: "Disc" is the sprite,
// "DiscTexture" its picture.
void ProvideTexture(const Ref<Texture2D>& texture) { Resources::Provide(texture->Name() + "Texture", texture); }

void ProvideMaterial(const Look& look) {
  Ref<Material> material = Material::Create(Shader::Find(look.shader));
  material->SetName(look.material);
  if (look.queue) material->renderQueue = look.queue;
  if (*look.picture)
    material->values.Set(
        Property(look.property), Ref<Texture>(Resources::Load<Texture2D>(Concat(look.picture, "Texture"))));
  // The prefix also matches variants such as "Lumaro/Ribbon Rim". The picture of these looks
  // already fills _MainTex, so the light is set as a second texture.
  for (const char* lit : {"Lumaro/Ribbon", "Lumaro/Laid Ribbon"})
    if (std::string_view(look.shader).starts_with(lit))
      material->values.Set(Property("_MatCap"), Ref<Texture>(Resources::Load<Texture2D>("NoteLightTexture")));
  Resources::Provide(look.material, material);
}

// A square of one unit that faces the camera. With several cells it looks like crumpled paper: triangles in many greys.
Ref<Mesh> MakeSquare(const char* name, int cells) {
  MeshBuilder builder;
  auto addTriangle = [&](std::array<std::pair<int, int>, 3> corners) {
    const int first = static_cast<int>(builder.vertices.size());
    // The index of the first vertex is a fixed seed, so the pattern is the same on each run. Index
    // 0 gives grey 0.5, and index 3 about 0.17.
    const auto seed = static_cast<float>(first);
    const float grey = 0.5f + 0.5f * std::sin(seed * 1.3f) * std::cos(seed * 0.11f);
    for (auto [x, y] : corners) {
      const Vec2 uv = Vec2{static_cast<float>(x), static_cast<float>(y)} * (1 / static_cast<float>(cells));
      // Corners on the outer edge stay, so the outline remains an exact square. With one cell, all
      // corners are there.
      const bool isInside = x % cells != 0 && y % cells != 0;
      // Depends only on the corner, so triangles that share it move it alike and no gaps open.
      // Corner (1, 1) of 18 cells moves by about 0.016, less than 0.3 of a cell.
      const float shift = isInside ? 0.3f * std::sin(static_cast<float>(x * 5 + y * 3)) / static_cast<float>(cells) : 0;
      builder.AddVertex(
          Vec3{uv.x - 0.5f + shift, uv.y - 0.5f - shift, 0}, cells > 1 ? Color{grey, grey, grey, 0.05f} : Color{}, uv);
    }
    builder.AddTriangle(first, first + 1, first + 2);
  };
  for (int y = 0; y < cells; ++y)
    for (int x = 0; x < cells; ++x) {
      addTriangle({{{x, y}, {x, y + 1}, {x + 1, y + 1}}});
      addTriangle({{{x + 1, y + 1}, {x + 1, y}, {x, y}}});
    }
  Ref<Mesh> mesh = Mesh::Create(name);
  builder.Fill(*mesh);
  return mesh;
}

// Only the corners of a square, lying flat. It is the outline for an equaliser's bars.
Ref<Mesh> MakeSquareOutline() {
  Ref<Mesh> mesh = Mesh::Create("Square");
  mesh->SetVertices(std::array{Vec3{-1, 0, -1}, Vec3{1, 0, -1}, Vec3{1, 0, 1}, Vec3{-1, 0, 1}});
  mesh->RecalculateBounds();
  return mesh;
}

}  // namespace

void ProvideSongArt() {
  ProvideShaders();
  for (const Ref<Mesh>& square : {MakeSquare("Quad", 1), MakeSquare("Facets", 18), MakeSquareOutline()})
    Resources::Provide(square->Name(), square);
  for (const NoteMesh& note : MakeNoteMeshes()) Resources::Provide(note.mesh->Name(), note.mesh);
  for (const RibbonPiece& piece : MakeRibbonPieces()) Resources::Provide(piece.mesh->Name(), piece.mesh);
  for (const Ref<Sprite>& sprite : MakeTrackSprites()) {
    Resources::Provide(sprite->Name(), sprite);
    ProvideTexture(As<Texture2D>(sprite->picture));
  }
  for (const auto& all : {MakeNoteTextures(), {MakeFireRamp(), MakeRibbonPaint()}})
    for (const Ref<Texture2D>& texture : all) ProvideTexture(texture);
  // By now the pictures named in kLooks are textures in Resources; some of them, such as
  // PaperFlake, come from the sprites.
  for (const Look& look : kLooks) ProvideMaterial(look);
  Resources::Load<Material>("DeluxeNoteMaterial")
      ->values.Set(Property("_RimColor"), Mixed(light::kLampEdge, light::kLamp, 0.3f));
  // In the track shader, the alpha of _Rail is the share of the rail's colour where uv0.z is 1:
  // 0.9 here instead of the default 0.55.
  Color goldenRail = light::kLamp;
  goldenRail.a = 0.9f;
  Resources::Load<Material>("DeluxeTrackMaterial")->values.Set(Property("_Rail"), goldenRail);
  // Gives the lanes their first colours, and repaints the ramp, which MakeFireRamp made from
  // "ember".
  ShowPapers(PapersNamed("dusk"));
  for (const Ref<SceneObject>& effect : MakeEffects()) Resources::Provide(effect->Name(), effect);
}

void ShowPapers(const Papers& papers) {
  ShowLanes(papers[0], papers[2]);
  // The ramp is painted in place, so materials that refer to it, such as FlamesMaterial, need no
  // new texture. Without a ramp, only the lanes change.
  if (Ref<Texture2D> ramp = Resources::Load<Texture2D>("FireRampTexture")) PaintFireRamp(*ramp, papers);
}

// The lanes are darker than the paper, and the middle one is a little lighter again. A front
// channel of 0.8 becomes 0.52; with 0.9 inside, the middle lane gets 0.52 + 0.26 * 0.38, about
// 0.62.
void ShowLanes(Color front, Color inside) {
  Color lane = Mixed(front, {0, 0, 0, 1}, 0.35f);
  lane.a = 0.94f;
  Color middle = Mixed(lane, inside, 0.26f);
  // Mixing changes the alpha too, so the middle lane gets that of the others back.
  middle.a = lane.a;
  Shader::Globals().Set(Property("_LanePaper"), lane);
  Shader::Globals().Set(Property("_MiddleLanePaper"), middle);
}

LightBox BoxOfSong(const LightBox& cover, float circleHeight, float aspect) {
  // On a wide screen, the holes reach to its sides, and the ground is lower.
  const float wide = std::max(aspect, 1.0f);
  LightBox box = cover;
  box.x = 0.5f;
  // Box y runs downwards from the top: a circle at 0.7 of the screen's height gets 0.3.
  box.y = 1 - circleHeight;
  box.radius = 0.252f;
  // Portrait screens count as 1 and get 1.42. At 16:9 this is about 1.79 and the floor about 0.85;
  // the floor reaches its limit of 0.9 near an aspect of 1.98.
  box.grow = 1.42f * std::pow(wide, 0.4f);
  box.near = 0.2f;
  box.floor = std::min(0.64f * std::pow(wide, 0.5f), 0.9f);
  box.figure = LightBox::Figure::None;  // SongFigures puts it beside the track
  return box;
}

// A texture with the height of the ground for each column. Each height has two bytes, so it is more exact than a pixel.
static Ref<Texture2D> GroundOf(const LightBox& box, int width, Vec2 size) {
  Ref<Texture2D> heights = Texture2D::Create(width, 5);
  heights->filter = TextureFilter::Point;
  for (int sheet = 0; sheet < 5; ++sheet)
    for (int column = 0; column < width; ++column) {
      const float at = (static_cast<float>(column) + 0.5f) / static_cast<float>(width) * size.x;
      // Maps heights from -1 to 3 onto 16 bits and cuts off what lies beyond. The limit 0.9999
      // keeps the number below 65536, so that it fits in two bytes. Height 0.7 gives 0.425 *
      // 65536, stored as 27852.
      const auto height =
          static_cast<std::uint32_t>(std::clamp((box.RidgeAt(at, sheet, size) + 1) / 4, 0.0f, 0.9999f) * 65536);
      // The high byte goes into the lowest channel and the low byte into the next: 27852 becomes
      // 108 and 204.
      heights->Pixels()[static_cast<std::size_t>(sheet) * width + column] =
          height >> 8 | (height & 255) << 8 | 0xff000000;
    }
  heights->Apply();
  return heights;
}

// Returns a material that draws the shapes of a box.
static Ref<Material> ShapesOf(const LightBox& box, const char* shader, int width, int height) {
  Ref<Material> material = Material::Create(Shader::Find(shader));
  const float shorter = static_cast<float>(std::min(width, height));
  // The shorter side is 1, so 1920 by 1080 pixels give about 1.78 by 1.
  const Vec2 size{static_cast<float>(width) / shorter, static_cast<float>(height) / shorter};
  ValueSet& values = material->values;
  values.Set(Property("_BoxSize"), Vec4{size.x, size.y, 0.7f / shorter, 0});
  values.Set(Property("_BoxLamp"), Vec4{box.x, box.y, box.radius, box.grow});
  values.Set(Property("_BoxRoof"), Vec4{static_cast<float>(box.roof), box.roofCount, box.roofDepth, box.roofPhase});
  // Without a ground, _BoxGround and _GroundTex stay unset, and no heights are computed.
  if (box.ground == LightBox::Ground::None) return material;
  values.Set(Property("_BoxGround"), 1.0f);
  values.Set(Property("_GroundTex"), Ref<Texture>(GroundOf(box, width, size)));
  return material;
}

static Ref<Texture2D> PaintedFigure(const LightBox& box, int width, int height) {
  Ref<Texture2D> figure = Texture2D::Create(width, height);
  std::ranges::copy(box.PaintFigure(width, height), figure->Pixels().begin());
  figure->Apply();
  return figure;
}

Ref<Texture2D> DrawFigure(LightBox::Figure figure, int height) {
  LightBox box;
  box.figure = figure;
  box.figureSize = 1;
  const core::Rect place = box.FigureIn({1, 1});
  return PaintedFigure(
      box, std::max(static_cast<int>(static_cast<float>(height) * place.width / place.height), 1), height);
}

Ref<RenderTexture> DrawSheets(const LightBox& box, int width, int height) {
  Ref<RenderTexture> picture = RenderTexture::Create(width, height);
  picture->filter = TextureFilter::Point;  // a blend of two sheets would be a third one
  Graphics::Copy(picture, picture, ShapesOf(box, "Lumaro/Sheets", width, height));
  return picture;
}

// Returns a material that draws a box without its figure.
static Ref<Material> ColouredShapesOf(const LightBox& box, int width, int height) {
  Ref<Material> material = ShapesOf(box, "Lumaro/Light Box", width, height);
  std::vector<Vec4> tones;
  auto add = [&](Color color) { tones.push_back({color.r, color.g, color.b, 1}); };
  // The order is fixed: tones 0 to 5 are the sheets, and tone 6 is the lamp.
  for (int sheet = 0; sheet < 6; ++sheet) add(box.Tone(sheet));
  add(box.LampTone());
  material->values.Set(Property("_BoxTones"), tones);
  const Color dark = Mixed((*box.papers)[1], (*box.papers)[0], 0.35f);
  material->values.Set(Property("_BoxDark"), Vec4{dark.r, dark.g, dark.b, 1});
  return material;
}

// Returns the place of a box's figure in pixels, from the top left; empty without a figure.
static core::Rect FigurePixels(const LightBox& box, int width, int height) {
  // FigureIn works in box units, so its result is scaled back to pixels, without rounding. With a
  // shorter side of 1080, a width of 0.2 gives 216.
  const float shorter = static_cast<float>(std::min(width, height));
  const core::Rect place = box.FigureIn({static_cast<float>(width) / shorter, static_cast<float>(height) / shorter});
  return {place.x * shorter, place.y * shorter, place.width * shorter, place.height * shorter};
}

// Paints the figure at its size in the picture. Each side is limited on its own: 1500 by 900
// pixels become 1024 by 900, and a side below one pixel still gets one.
static Ref<Texture> FigureFor(const LightBox& box, core::Rect pixels) {
  return PaintedFigure(
      box, std::clamp(static_cast<int>(pixels.width), 1, 1024), std::clamp(static_cast<int>(pixels.height), 1, 1024));
}

Ref<RenderTexture> DrawBox(const LightBox& box, int width, int height) {
  Ref<RenderTexture> picture = RenderTexture::Create(width, height);
  Ref<Material> material = ColouredShapesOf(box, width, height);
  if (const core::Rect place = FigurePixels(box, width, height); place.width > 0) {
    const float pixel = 1 / static_cast<float>(std::min(width, height));
    material->values.Set(
        Property("_BoxFigure"), Vec4{place.x * pixel, place.y * pixel, place.width * pixel, place.height * pixel});
    material->values.Set(Property("_FigureTex"), FigureFor(box, place));
  }
  Graphics::Copy(picture, picture, material);
  return picture;
}

LooseFigure DrawLooseFigure(const LightBox& box, int width, int height) {
  const core::Rect pixels = FigurePixels(box, width, height);
  if (pixels.width <= 0) return {};
  const Vec2 size{static_cast<float>(width), static_cast<float>(height)};
  LooseFigure figure;
  // Counts y from the bottom instead of the top: in a picture 540 high, a figure from 300 to 420
  // starts at 120.
  figure.place = {pixels.x, size.y - pixels.Max().y, pixels.width, pixels.height};
  const float margin = 0.15f * std::max(pixels.width, pixels.height);
  // Whole pixels, so that the shade has one texel for each pixel of the room. A place from 200.4
  // to 300.4 with a margin of 18 gets a room from 182 to 319.
  const Vec2 low{std::floor(figure.place.x - margin), std::floor(figure.place.y - margin)},
      high{std::ceil(figure.place.Max().x + margin), std::ceil(figure.place.Max().y + margin)};
  figure.room = {low.x, low.y, high.x - low.x, high.y - low.y};

  // The box as if the figure were everywhere: only the papers in front of it and their shadows are left.
  Ref<Material> covered = ColouredShapesOf(box, width, height);
  covered->values.Set(Property("_BoxFigure"), Vec4{-10, -10, 20, 20});
  // The shapes keep the scale of the whole picture, and this selects the room's part of them, in
  // shares of the picture from its bottom left.
  covered->values.Set(Property("_BoxPart"),
                      Vec4{low.x / size.x, low.y / size.y, figure.room.width / size.x, figure.room.height / size.y});
  Ref<RenderTexture> shade =
      RenderTexture::Create(static_cast<int>(figure.room.width), static_cast<int>(figure.room.height));
  Graphics::Copy(shade, shade, covered);

  figure.material = Material::Create(Shader::Find("Lumaro/Moving Figure"));
  figure.material->SetMainTexture(FigureFor(box, pixels));
  // The shade belongs to the room and not to the figure, so the papers in front keep their place
  // while the figure moves.
  figure.material->values.Set(Property("_ShadeTex"), Ref<Texture>(shade));
  return figure;
}

}  // namespace lumaro
