#include <gtest/gtest.h>
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/widgets/ImageFillBar.h"
#include "game/ui/UiFeature.h"
#include "game/ui/input/PhysicalDragThreshold.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/CmsModifiableElement.h"
#include "game/ui/widgets/Dial.h"
#include "game/ui/widgets/OwnPapers.h"
#include "game/ui/widgets/Surface.h"
#include "model/config/interface.h"

namespace lumaro {

TEST(PhysicalDragThreshold, IsTheSameWayOnEveryScreen) {
  EXPECT_EQ(PhysicalDragThreshold::Pixels(480, 0.5f), 94);
  EXPECT_EQ(PhysicalDragThreshold::Pixels(0, 0), 32);
}

TEST(ImageFillBar, FillsOneSegmentAfterAnother) {
  UiFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  auto stage = New<Stage>();
  const Ref<Sprite> half = Sprite::Create(Texture2D::Create(1, 1), {0, 0, 1, 1}),
                    full = Sprite::Create(Texture2D::Create(1, 1), {0, 0, 1, 1});
  Resources::Provide("half", half);
  Resources::Provide("full", full);
  SceneObject& page = ShowWidgets(
      *stage,
      R"({"name": "A", "rect": {}, "components": [{"type": "Image"}]}, {"name": "B", "rect": {}, "components": [{"type": "Image"}]},
      {"name": "Bar", "components": [{"type": "ImageFillBar", "fields": {"fillImages": ["@A", "@B"], "fillSource": ["half", "full"]}}]})");
  auto shows = [&](const char* name) {
    const Image* segment = PartOf<Image>(page, name);
    return std::string(segment->Tint().a == 0 ? "." : segment->Picture() == full ? "#" : "/");
  };
  for (auto [amount, look] : {std::pair(0.3f, "/."), {0.5f, "#."}, {0.99f, "#/"}, {7.0f, "##"}, {0.0f, ".."}}) {
    PartOf<ImageFillBar>(page, "Bar")->SetFillAmount(amount);
    EXPECT_EQ(shows("A") + shows("B"), look) << amount;
  }
}

TEST(Dial, AMarkStandsWhereTheRingReachesIt) {
  UiFeature::RegisterTypes();
  auto stage = New<Stage>();
  SceneObject& page =
      ShowWidgets(*stage, R"({"name": "Dial", "rect": {"sizeDelta": [200, 200]}, "components": [{"type": "Dial"}]})");
  Dial& dial = *PartOf<Dial>(page, "Dial");
  MeshBuilder empty;
  dial.PopulateMesh(empty);
  for (const auto& [share, place] : {std::pair(0.25f, Vec2{87, 0}), {0.5f, Vec2{0, -87}}, {0.75f, Vec2{-87, 0}}}) {
    dial.SetMarks({share});
    MeshBuilder marked;
    dial.PopulateMesh(marked);
    const auto mark = std::span(marked.vertices).subspan(empty.vertices.size());
    ASSERT_FALSE(mark.empty());
    Vec2 middle;
    for (const MeshBuilder::Vertex& corner : mark) middle = middle + corner.position.xy() * (1 / float(mark.size()));
    EXPECT_LT((middle - place).Length(), 2) << share;
  }
}

// Lists take their rows from a common pool, so a row may lie in a venue's dialog first and in the shop next.
TEST(OwnPapers, ColourASurfaceOnlyWhileItLiesBelowThem) {
  UiFeature::RegisterTypes();
  auto stage = New<Stage>();
  SceneObject& page = ShowWidgets(
      *stage,
      R"({"name": "Row", "rect": {"sizeDelta": [200, 200]}, "components": [{"type": "Surface", "fields": {"kind": "Ground"}}]},
      {"name": "Venue", "rect": {}, "components": [{"type": "OwnPapers"}]}, {"name": "Shop", "rect": {}})");
  Surface& row = *PartOf<Surface>(page, "Row");
  auto colour = [&row] {
    MeshBuilder mesh;
    row.PopulateMesh(mesh);
    return mesh.vertices.back().color;
  };
  const Color ofTheSong = colour();
  row.Placement()->SetParent(PartOf<OwnPapers>(page, "Venue")->Placement());
  EXPECT_EQ(colour(), ofTheSong) << "the venue has no colours";
  PartOf<OwnPapers>(page, "Venue")->SetPapers("lagoon");
  EXPECT_NE(colour(), ofTheSong);
  row.Placement()->SetParent(PartOf<RectTransform>(page, "Shop"));
  EXPECT_EQ(colour(), ofTheSong);
}

TEST(CmsModifiableElement, TakesOnlyTheColourThatIsMeantForIt) {
  UiFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  auto stage = New<Stage>();
  SceneObject& page = ShowWidgets(*stage, R"({"name": "Rim", "rect": {}, "components": [{"type": "Image"},
      {"type": "CmsModifiableGraphicElement", "fields": {"elementTag": "rim", "graphic": "@Rim"}}]})");
  DrovikRoot root;
  for (auto [tag, colour] : {std::pair("rim", "00FF00"), {"ground", "FF0000"}}) {
    auto modifier = New<config::CmsGraphicModifier>(root);
    modifier->tag = tag;
    modifier->colour = colour;
    PartOf<CmsModifiableElement>(page, "Rim")->TryApplyModification(*modifier);
  }
  EXPECT_EQ(PartOf<Image>(page, "Rim")->Tint(), (Color{0, 1, 0, 1}));
}

}  // namespace lumaro
