/*
 * Adds a stage named covers that paints the cover of each listed song into a texture and shows
 * them all as sprites in a grid.
 */
#include "art/Covers.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture2D.h"
#include "engine/stage/Stage.h"

namespace lumaro {

// Paints one cover pixel by pixel. The texture and the painting share kSize, because the copy
// needs a target with room for every painted pixel.
static void Put(const LightBox& box, Vec3 place) {
  constexpr int kSize = 256;
  Ref<Texture2D> picture = Texture2D::Create(kSize, kSize);
  std::ranges::copy(box.Paint(kSize, kSize), picture->Pixels().begin());
  auto* cover = SceneObject::Create("Cover")->AddComponent<SpriteRenderer>();
  cover->SetPicture(Sprite::Create(picture, {0, 0, kSize, kSize}, {0.5f, 0.5f}, 210));
  cover->Placement()->SetPosition(place);
}

// The covers of the game's songs in the order of their catalogue, and then random covers, as other songs get them.
static const AddStage covers("covers", [](Stage&) {
  static constexpr std::pair<const char*, const char*> kSongs[] = {
      {"kites", "lagoon"},      {"moths", "dusk"},        {"volcano", "ember"},  {"postcard", "rain"},
      {"windows", "aurora"},    {"rooftop", "midnight"},  {"carousel", "lilac"}, {"heron", "lotus"},
      {"ferry", "glacier"},     {"moon", "pewter"},       {"orchard", "moss"},   {"bicycle", "clover"},
      {"tram", "saffron"},      {"umbrellas", "parasol"}, {"crab", "mango"},     {"comet", "orchid"},
      {"overdue", "clay"},      {"lightning", "volt"},    {"minnows", "reef"},   {"comb", "cherry"},
      {"lighthouse", "beacon"}, {"unknown", "moss"},      {"another", "reef"},   {"a third", "saffron"}};
  // The place in the list gives the place in the grid, four to a row from the top left. Place 5 is
  // column 1, row 1, so it lies at x -0.65 and y 1.95. The 24 entries fill six rows, from y 3.25
  // down to -3.25, and a longer list would continue below.
  int place = 0;
  for (const auto& [song, papers] : kSongs) {
    const auto column = static_cast<float>(place % 4), row = static_cast<float>(place / 4);
    Put(CoverOfSong(IdOfSong(song), PapersNamed(papers)), {1.3f * column - 1.95f, 3.25f - 1.3f * row, 0});
    ++place;
  }
});

}  // namespace lumaro
