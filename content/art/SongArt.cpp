#include "art/SongArt.h"

#include "art/NoteMeshes.h"
#include "art/TrackPictures.h"
#include "art/TrackShaders.h"
#include "engine/assets/Resources.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

static void ProvideMaterial(const char* name, const char* shader, std::string_view texture = {}, const char* property = "_MainTex") {
  Ref<Material> material = Material::Create(Shader::Find(shader));
  material->SetName(name);
  if (!texture.empty()) material->values.Set(Property(property), Ref<Texture>(Resources::Load<Texture2D>(texture)));
  Resources::Provide(name, material);
}

void ProvideSongArt() {
  ProvideTrackShaders();
  for (const NoteMesh& note : MakeNoteMeshes()) Resources::Provide(note.mesh->Name(), note.mesh);
  for (const Ref<Sprite>& sprite : MakeTrackSprites()) Resources::Provide(sprite->Name(), sprite);
  for (const Ref<Texture2D>& texture : MakeNoteTextures()) Resources::Provide(texture->Name() + "Texture", texture);
  Resources::Provide("TrackLanes", MakeTrackLanes());

  ProvideMaterial("TrackMaterial", "Lumaro/Track", "TrackLanes");
  ProvideMaterial("TrackSpriteMaterial", "Lumaro/Track Sprite");
  ProvideMaterial("TrackAdditiveMaterial", "Lumaro/Track Additive");
  ProvideMaterial("EqualiserMaterial", "Lumaro/Equaliser");
  Resources::Load<Material>("EqualiserMaterial")->SetMainTexture(Resources::Load<Sprite>("EqualiserBar")->picture);
  ProvideMaterial("NoteMaterial", "Lumaro/Note", "NoteLightTexture", "_MatCap");
  ProvideMaterial("NoteHazeMaterial", "Lumaro/Haze", "NoteHazeTexture");
  ProvideMaterial("NoteHoldHazeMaterial", "Lumaro/Haze", "NoteHoldHazeTexture");
}

void ShowPapers(const Papers& papers) {
  if (Ref<Texture2D> lanes = Resources::Load<Texture2D>("TrackLanes")) PaintTrackLanes(*lanes, papers);
}

LightBox BoxOfSong(const LightBox& cover, int streak) {
  LightBox box = cover;
  box.x = 0.5f;
  box.y = 0.2f;
  box.radius = 0.252f;
  box.grow = 1.25f;
  box.ground = LightBox::Ground::None;
  box.figure = LightBox::Figure::None;
  const struct { int sheets; float dimmed; } levels[] = {{0, 0}, {1, 1.5f}, {3, 1.15f}, {5, 0.8f}};
  const auto& level = levels[std::clamp(streak, 1, 4) - 1];
  box.litSheets = level.sheets;
  box.dimmedBy = level.dimmed;
  return box;
}

Ref<RenderTexture> DrawBox(const LightBox& box, int width, int height) {
  Ref<RenderTexture> picture = RenderTexture::Create(width, height);
  Ref<Material> material = Material::Create(Shader::Find("Lumaro/Light Box"));
  const float shorter = static_cast<float>(std::min(width, height));
  std::vector<Vec4> tones;
  auto add = [&](Color color) { tones.push_back({color.r, color.g, color.b, 1}); };
  for (int sheet = 0; sheet < 6; ++sheet) add(box.Tone(sheet));
  add(box.LampTone());
  ValueSet& values = material->values;
  values.Set(Property("_BoxTones"), tones);
  values.Set(Property("_BoxSize"), Vec4{static_cast<float>(width) / shorter, static_cast<float>(height) / shorter, 0.7f / shorter, 0});
  values.Set(Property("_BoxLamp"), Vec4{box.x, box.y, box.radius, box.grow});
  values.Set(Property("_BoxRoof"), Vec4{static_cast<float>(box.roof), box.roofCount, box.roofDepth, box.roofPhase});
  Graphics::Copy(picture, picture, material);
  return picture;
}

}  // namespace lumaro
