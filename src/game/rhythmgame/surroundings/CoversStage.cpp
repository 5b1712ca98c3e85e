#include "art/LightBox.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture2D.h"
#include "engine/stage/Stage.h"

namespace lumaro {

using Figure = LightBox::Figure;
using Ground = LightBox::Ground;
using Roof = LightBox::Roof;

static void Put(const LightBox& box, Vec3 place) {
  constexpr int kSize = 256;
  Ref<Texture2D> picture = Texture2D::Create(kSize, kSize);
  std::ranges::copy(box.Paint(kSize, kSize), picture->Pixels().begin());
  auto* cover = SceneObject::Create("Cover")->AddComponent<SpriteRenderer>();
  cover->SetPicture(Sprite::Create(picture, {0, 0, kSize, kSize}, {0.5f, 0.5f}, 110));
  cover->Placement()->SetPosition(place);
}

// The covers of the game's songs, and below them covers with random values.
static const AddStage covers("covers", [](Stage& stage) {
  const struct {
    int seed;
    const char* papers;
    LightBox::Wishes wishes;
  } songs[] = {
      {3, "lagoon", {.roof = Roof::Petal, .ground = Ground::Dunes, .figure = Figure::Kites}},
      {31, "ember", {.roof = Roof::Burst, .ground = Ground::Peaks, .figure = Figure::House}},
      {18, "dusk", {.roof = Roof::Ring, .ground = Ground::Firs, .figure = Figure::Birds}},
      {46, "glacier", {.roof = Roof::Scallop, .ground = Ground::Waves, .figure = Figure::Boat}},
      {22, "saffron", {.roof = Roof::Canyon, .ground = Ground::Towers, .figure = Figure::Balloon}},
      {9, "orchid", {.roof = Roof::Arch, .ground = Ground::Waves, .figure = Figure::Beacon}},
      {14, "moss", {}},
      {30, "reef", {}}};
  for (int i = 0; i < 8; ++i)
    Put(LightBox::FromSeed(songs[i].seed, PapersNamed(songs[i].papers), songs[i].wishes),
        {i % 2 ? 1.25f : -1.25f, 3.75f - 2.5f * static_cast<float>(i / 2), 0});
});

}  // namespace lumaro
