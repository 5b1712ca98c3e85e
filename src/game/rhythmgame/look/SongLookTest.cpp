#include <gtest/gtest.h>

#include "art/LightBox.h"
#include "art/NoteMeshes.h"
#include "engine/render/Mesh.h"

namespace lumaro {

// What those who stretch notes over the track rely on.
TEST(NoteMeshes, HoldTheirStartWhereItIsLookedFor) {
  for (const NoteMesh& note : MakeNoteMeshes()) {
    const std::string& name = note.mesh->Name();
    EXPECT_NEAR(note.mesh->Box().extents.z * 2, note.width, 1e-4f) << name << ": one unit is one lane";
    EXPECT_NEAR(note.mesh->Box().center.x, 0, 1e-4f) << name;
    float last = 0;
    for (KeptArea area : note.kept) {
      EXPECT_LE(last, area.start) << name;
      EXPECT_LT(area.start, area.end) << name;
      last = area.end;
    }
    EXPECT_LE(last, 1.0001f) << name;
    auto holds = [](KeptArea area) { return area.start <= 0.5f && area.end >= 0.5f; };
    if (name.starts_with("NoteHold") && name != "NoteHoldHaze") EXPECT_TRUE(std::ranges::any_of(note.kept, holds)) << name;
    if (name == "NoteHoldFlick") EXPECT_NEAR((note.kept[1].start + note.kept[1].end) / 2, 0.5f, 1e-4f);
  }
}

TEST(LightBox, TheSameSeedGivesTheSameCover) {
  auto cover = [](int seed) { return LightBox::FromSeed(seed, PapersNamed("ember")).Paint(24, 24); };
  EXPECT_EQ(cover(31), cover(31));
  EXPECT_NE(cover(31), cover(32));
  // Chance is asked as it always was: a song keeps its cover.
  LightBox box = LightBox::FromSeed(3, PapersNamed("lagoon"));
  EXPECT_EQ(box.roof, LightBox::Roof::Canyon);
  EXPECT_EQ(box.ground, LightBox::Ground::Waves);
  EXPECT_EQ(box.figure, LightBox::Figure::Birds);
}

TEST(LightBox, ALockedSongIsUnlit) {
  auto brightest = [](LightBox box, int sheets) {
    box.litSheets = sheets;
    std::uint32_t most = 0;
    for (std::uint32_t pixel : box.Paint(32, 32)) most = std::max(most, pixel & 255);
    return most;
  };
  LightBox box = LightBox::FromSeed(7, PapersNamed("reef"));
  EXPECT_GT(brightest(box, 5), 240u);
  EXPECT_LT(brightest(box, 0), 100u);
}

}  // namespace lumaro
