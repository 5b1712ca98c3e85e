/*
 * Builds a small skeleton with two bones and checks where SkeletonGraphic puts its pieces, at
 * rest, during an animation and after it. A second test damages the texts in one place at a time
 * and expects Create() to return null. The first test also proves that the undamaged texts are
 * accepted, without which the refusals would mean little.
 */
#include <gtest/gtest.h>

#include "engine/assets/SkeletonGraphic.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Texture2D.h"

namespace engine {

// "open" and "closed" differ only in their left edge, 40 or 50, so that edge tells which picture
// is shown.
static constexpr auto kAtlas = "body 0 0 40 20\nopen 40 0 10 10\nclosed 50 0 10 10\n";
static constexpr auto kCat = R"({
  "bones": [{"name": "body"}, {"name": "head", "on": "body", "at": [0, 20]}],
  "slots": [{"name": "body", "bone": "body", "shows": "body"}, {"name": "eye", "bone": "head", "shows": "open"}],
  "skins": {"cat": {"body": {"body": {"piece": "body"}}, "eye": {"open": {"piece": "open"}, "closed": {"piece": "closed"}}}},
  "animations": {"nod": {"bones": {"body": {"turn": [[0, 0], [1, 90]]}, "head": {"move": [[0, 0, 0], [1, 0, 10]]}},
                         "slots": {"eye": {"show": [[0, "open"], [0.5, "closed"]]}}}}})";

// Changes only the first occurrence. The expectation names a pattern that is missing before
// replace() throws for it.
static std::string Replaced(std::string text, std::string_view what, std::string_view by) {
  const std::size_t at = text.find(what);
  EXPECT_NE(at, text.npos) << what;
  return text.replace(at, what.size(), by);
}

TEST(Skeleton, MovesItsPiecesWithTheirBones) {
  Ref<Texture2D> texture = Texture2D::Create(100, 50);
  auto* cat = SceneObject::Create("cat")->AddComponent<SkeletonGraphic>();
  cat->data = SkeletonData::Create(kCat, kAtlas, texture, nullptr, 1);
  ASSERT_TRUE(cat->data);
  cat->Initialize(/*overwrite=*/true);
  cat->SetSkin("cat");
  cat->MatchRectToBounds();  // 40 wide; from the lower edge of the body at -10 to the upper edge of the eye at 25
  EXPECT_EQ(As<RectTransform>(cat->Placement())->SizeDelta(), (Vec2{40, 35}));

  auto eye = [&] {  // the eye's centre, relative to the body's, and the left edge of its picture
    MeshBuilder mesh;
    cat->PopulateMesh(mesh);
    // The first and third vertex of a quad are opposite corners, so their mean is its centre. The
    // body has vertices 0 to 3 and the eye 4 to 7, in the order of the slots.
    auto centre = [&](std::size_t first) {
      return (mesh.vertices[first].position + mesh.vertices[first + 2].position) * 0.5f;
    };
    const Vec3 from = centre(4) - centre(0);
    return std::array{from.x, from.y, mesh.vertices[4].uv[0].x * 100};
  };
  EXPECT_EQ(eye(), (std::array{0.f, 20.f, 40.f}));
  cat->PlayAnimation("nod", /*loop=*/false);
  for (int quarter = 0; quarter < 2; ++quarter) FrameLoop::Tick(0.25f);
  // Halfway, the body has turned by 45 degrees and the head has moved from 20 to 25, so x is -25 *
  // sin 45° and y is 25 * cos 45°. The key at 0.5 already counts, so the eye is closed.
  const float turned = 25 * std::sqrt(0.5f);
  EXPECT_NEAR(eye()[0], -turned, 0.01f);
  EXPECT_NEAR(eye()[1], turned, 0.01f);
  EXPECT_EQ(eye()[2], 50);
  // At the end the turn is 90 degrees and the distance 30, which puts the eye straight to the
  // left.
  for (int quarter = 0; quarter < 9; ++quarter) FrameLoop::Tick(0.25f);
  EXPECT_NEAR(eye()[0], -30, 0.01f) << "stays at its end";
  cat->PlayAnimation("dance", /*loop=*/true);
  EXPECT_EQ(eye(), (std::array{0.f, 20.f, 40.f})) << "at rest when there is no such animation";
}

TEST(Skeleton, RefusesWhatCannotBeRight) {
  // A real texture is needed, as Create() returns null without one and every case would pass for
  // the wrong reason.
  Ref<Texture2D> texture = Texture2D::Create(100, 50);
  const struct {
    std::string json, atlas, why;
  } cases[] = {
      {Replaced(kCat, R"("body"})", R"("body", "on": "head"})"), kAtlas, "a circle of bones"},
      {Replaced(kCat, R"("bone": "head")", R"("bone": "tail")"), kAtlas, "a bone that is not there"},
      {Replaced(kCat, R"("at": [0, 20])", R"("at": [0, 1e99])"), kAtlas, "no finite number"},
      {Replaced(kCat, "[1, 90]", "[1]"), kAtlas, "half a key"},
      {Replaced(kCat, "[[0, 0], [1, 90]]", "[]"), kAtlas, "no keys"},
      {kCat, "body 0 0 40 20", "a piece that the atlas does not have"},
      {kCat, "body 0 0 40", "a damaged atlas"},
      {std::string(kCat).substr(0, 100), kAtlas, "cut off"},
      {"[]", kAtlas, "something else"}};
  for (const auto& each : cases)
    EXPECT_FALSE(SkeletonData::Create(each.json, each.atlas, texture, nullptr)) << each.why;
}

}  // namespace engine
