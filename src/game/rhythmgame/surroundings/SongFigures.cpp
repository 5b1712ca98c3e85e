#include "game/rhythmgame/surroundings/SongFigures.h"

#include "art/Figures.h"
#include "art/SongArt.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture2D.h"
#include "game/rhythmgame/surroundings/StageLight.h"

namespace lumaro {

static constexpr float kSecondsToRise = 0.5f, kTurnOfFigures = 6.2831853f;
static constexpr float kRoomAbove = 0.05f;  // for what flies, as a share of the view's shorter side
static constexpr int kPictureHeight = 384;

static const PropertyId kFeet = Property("_Feet"), kPose = Property("_Pose");

// Rises from 0 to 1, and a little higher before it stands.
static float PopUp(float progress) {
  const float left = progress - 1;
  return 1 + 2.7f * left * left * left + 1.7f * left * left;
}

void SongFigures::ShowSong(const LightBox& cover, float newLampHeight, Role newRole) {
  box = cover;
  lampHeight = newLampHeight;
  role = newRole;
  if (role == Role::Far && !GestureOf(box.figure).flies) box.figure = LightBox::Figure::Birds;
  auto* renderer = GetComponent<MeshRenderer>();
  renderer->SetEnabled(box.figure != LightBox::Figure::None);
  if (box.figure == LightBox::Figure::None) return;

  MeshBuilder squares;
  for (std::size_t figure = 0; figure < kCount; ++figure) {
    auto corner = [&](float x, float y) {
      MeshBuilder::Vertex vertex;
      vertex.position = {x - 0.5f, y, 0};
      vertex.uv[0] = {x, y, static_cast<float>(figure), 0};
      return vertex;
    };
    squares.AddQuad(corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0));
  }
  Ref<Mesh> mesh = Mesh::Create("SongFigures");
  squares.Fill(*mesh);
  GetComponent<MeshHolder>()->SetSharedMesh(mesh);

  Ref<Material> material = Material::Create(Shader::Find("Lumaro/Pop-up"));
  material->SetMainTexture(DrawFigure(box.figure, kPictureHeight));
  material->SetColor(Mixed((*box.papers)[1], (*box.papers)[0], 0.5f));
  if (GestureOf(box.figure).flies) material->values.Set(Property("_Mist"), 0.0f);
  material->values.List(kPose).resize(kCount);
  renderer->SetSharedMaterial(material);
  risen = {};
  view = {};
}

void SongFigures::Place() {
  const Vec2 seen{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  if (view == seen) return;
  view = seen;
  const LightBox behind = BoxOfSong(box, lampHeight, view.x / view.y);
  const Vec2 size = view * (1 / std::min(view.x, view.y));
  const bool isWide = size.x > size.y, flies = GestureOf(box.figure).flies;
  const Outline outline = OutlineOf(box.figure);
  const Vec2 whole = outline.High() - outline.Low();
  std::vector<Vec4>& feet = GetComponent<MeshRenderer>()->SharedMaterial()->values.List(kFeet);
  feet.resize(kCount);
  // Lengths are shares of the view's shorter side.
  struct Spot {
    float room, fromMiddle;  // the size of a figure, and its distance from the middle of the track
    int sheet;               // whose ground it stands on
  };
  const Spot spot =
      role == Role::Finale ? Spot{isWide ? 0.37f : 0.62f, 0, isWide ? 1 : 0}
      : role == Role::Far
          ? Spot{isWide ? 0.17f : 0.115f, isWide ? 0.4f : 0.27f, 4}
          : Spot{isWide ? 0.4f : 0.29f, isWide ? 0.66f : 0.37f, 3};
  const float scale = spot.room / std::max(whole.x, whole.y * 0.85f);
  for (std::size_t figure = 0; figure < kCount; ++figure) {
    const float side = figure % 2 ? 1.0f : -1.0f, x = size.x / 2 + side * spot.fromMiddle;
    float y = behind.RidgeAt(x, spot.sheet, size) + 0.01f;
    if (flies) y = std::max(role == Role::Far ? behind.y * size.y - 0.1f : y - 0.04f, whole.y * scale + kRoomAbove);
    feet[figure] = {
        x / size.x * 2 - 1, 1 - y / size.y * 2, side * whole.x * scale * 2 / size.x, whole.y * scale * 2 / size.y};
  }
}

bool SongFigures::IsUp(std::size_t figure, const StageLight& light) const {
  switch (role) {
    case Role::Near: break;
    case Role::Far: return light.Steps() >= 1 + static_cast<float>(figure);
    case Role::Finale: return figure == 0 && light.IsFinished();
  }
  return true;
}

void SongFigures::Move(const StageLight& light, float passed, double beat) {
  auto* renderer = GetComponent<MeshRenderer>();
  if (!renderer->Enabled()) return;
  Place();
  const Gesture gesture = GestureOf(box.figure);
  const float strength = light.Excitement();
  std::vector<Vec4>& pose = renderer->SharedMaterial()->values.List(kPose);
  for (std::size_t figure = 0; figure < kCount; ++figure) {
    const bool isUp = IsUp(figure, light);
    risen[figure] = std::clamp(risen[figure] + (isUp ? passed : -passed) / kSecondsToRise, 0.0f, 1.0f);
    const float turn =
        kTurnOfFigures * static_cast<float>(std::fmod(
                             beat / 4 + 0.23 * static_cast<double>(figure) + (role == Role::Far ? 0.4 : 0), 1.0));
    const float swing = std::sin(turn) * strength, beats = light.Pulse() * strength;
    const float height = PopUp(risen[figure]) * (1 + gesture.stretch * beats);
    pose[figure] = {
        gesture.lean * swing, height, 1 - gesture.squeeze * beats, gesture.drift * std::cos(turn) * strength};
  }
}

}  // namespace lumaro
