#include <gtest/gtest.h>

#include "engine/render/Texture2D.h"
#include "engine/ui/text/GlyphAtlas.h"

namespace engine {
namespace {

TEST(GlyphAtlas, GrowsOnceWhenFullAndKeepsItsWhiteSpot) {
  GlyphAtlas atlas;
  const Vec2 spot = atlas.WhiteSpot();
  std::uint32_t shape = 0;
  EXPECT_EQ(atlas.Picture()->Width(), 1024);
  for (int fill = 0; fill < 2; ++fill) {
    const int generation = atlas.Generation();
    Rect last;
    while (atlas.Generation() == generation)
      last = atlas.FindShape(-1, ++shape, 500, [](int) { return std::vector(500, 0.5f); }).uv;
    const Texture2D& picture = *atlas.Picture();
    EXPECT_EQ(picture.Width(), 2048);
    EXPECT_EQ(picture.Sample(spot.x, spot.y).a, 1);
    EXPECT_NEAR(picture.Sample(last.x + last.width / 2, last.y + last.height / 2).a, 0.5f, 0.01f);
  }
}

}  // namespace
}  // namespace engine
