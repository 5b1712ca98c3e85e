#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/render/Mesh.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElement.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

class MeshElementTest : public testing::Test {
 protected:
  // A mesh of length 10 and width 2, with vertices at each unit. The first tenth and the middle fifth are not
  // stretched.
  void SetUp() override {
    Ref<Mesh> cut = Mesh::Create("note");
    std::vector<Vec3> vertices;
    for (int row = 0; row <= 10; ++row)
      vertices.insert(vertices.end(), {Vec3{static_cast<float>(row), 0, -1}, Vec3{static_cast<float>(row), 1, 1}});
    cut->SetVertices(vertices);
    cut->RecalculateBounds();
    services.Bind<RhythmGameMeshElementCache>();
    services.Initialize();
    Resources::Provide("note", cut);
    RegisterComponents<RhythmGameMeshElement, MeshHolder, MeshRenderer>();
    RegisterAssets<Mesh>();
  }
  Ref<RhythmGameMeshElement> Make(
      std::string_view fixedAreas =
          R"({"StartFraction": 0, "EndFraction": 0.1}, {"StartFraction": 0.4, "EndFraction": 0.6})") {
    std::vector<TemplateProblem> problems;
    SceneObject* original = ObjectTemplate::Read(
        Concat(
            R"({"components": [{"type": "MeshHolder", "fields": {"mesh": "note"}}, {"type": "RhythmGameMeshElement", "fields": {"cacheName": "note", "colourPropertyName": "_TintColor",
        "dontStretchAreas": [)",
            fixedAreas, "]}}]}"),
        "test", problems);
    EXPECT_TRUE(problems.empty()) << problems[0].message;
    Ref<RhythmGameMeshElement> element = Instantiate(*original)->GetComponent<RhythmGameMeshElement>();
    services.Inject(*element);
    element->Initialise();
    return element;
  }
  static std::string Rows(const RhythmGameMeshElement& element, std::initializer_list<int> rows) {
    std::string text;
    for (int row : rows)
      text += Concat(text.empty() ? "" : " ", std::round(element.AuthoredMesh()->Vertices()[row * 2].z * 100) / 100);
    return text;
  }
  DiContainer services;
};

TEST_F(MeshElementTest, OnlyWhatMayStretchTakesUpTheLength) {
  Ref<RhythmGameMeshElement> note = Make();
  note->CreateMesh(2, 13, 0.5f);  // the fixed areas have a length of 3, so each of the other two gets 5
  EXPECT_EQ(Rows(*note, {0, 1, 4, 6, 10}), "-6.5 -5.5 -0.5 1.5 6.5");
  EXPECT_EQ(note->AuthoredMesh()->Vertices()[0], Vec3(1, 0.5f, -6.5f))
      << "z of the mesh is cut across, from right to left";
  note->CreateMesh(2, 1.5f, 0);  // too short, so all areas shrink by the same factor
  EXPECT_EQ(Rows(*note, {0, 1, 4, 6, 10}), "-0.75 -0.25 -0.25 0.75 0.75");
  note->CreateMesh(4, 0);
  EXPECT_EQ(Rows(*note, {0, 10}), "-10 10") << "twice as wide, twice as long";
}

TEST_F(MeshElementTest, ANotesStartStaysWhereTheNoteIs) {
  Ref<RhythmGameMeshElement> note = Make(), other = Make();
  for (auto& each : {note, other}) each->CreateMeshWithFractionOfMeshCentered(0.5f, 2, 3, 8, 0);
  EXPECT_EQ(Rows(*note, {0, 1, 4, 5, 6, 10}), "-3 -2 -1 0 1 8");
  EXPECT_EQ(note->AuthoredMesh(), other->AuthoredMesh()) << "equal notes share a mesh";
  note->AdjustMeshWithFractionOfMeshCentered(3, 1);
  EXPECT_EQ(Rows(*note, {0, 5, 6, 10}), "-3 0 1 1");
  EXPECT_EQ(Rows(*other, {10}), "8") << "until one of them is held";
}

TEST_F(MeshElementTest, ItsColourHasTheNameThatItsShaderExpects) {
  const Ref<RhythmGameMeshElement> note = Make();
  note->SetColor({1, 0, 0, 1});
  note->SetOverrideColorFloat(0.5f);
  PropertyBlock values;
  note->GetComponent<MeshRenderer>()->GetPropertyBlock(values);
  EXPECT_EQ(values.Get<Color>(Property("_TintColor")), (Color{1, 0, 0, 1}));
  EXPECT_EQ(values.Get<float>(Property("_SolidColorOverride")), 0.5f);
}

TEST_F(MeshElementTest, ManyAreasCanKeepTheirShape) {
  std::string areas;
  for (int row = 0; row < 10; ++row)
    areas += Concat(row ? ", " : "", R"({"StartFraction": 0.)", row, R"(, "EndFraction": 0.)", row, "5}");
  Ref<RhythmGameMeshElement> note = Make(areas);
  note->CreateMesh(2, 15, 0);
  EXPECT_EQ(Rows(*note, {0, 1, 9, 10}), "-7.5 -6 6 7.5");
}

TEST(SpriteElement, ATransparentOneIsNotDrawn) {
  auto* element = SceneObject::Create("cross")->AddComponent<RhythmGameSpriteElement>();
  const auto* renderer = element->GetComponent<MeshRenderer>();
  for (const float alpha : {0.25f, 0.0f}) {
    element->SetAlpha(alpha);
    PropertyBlock values;
    renderer->GetPropertyBlock(values);
    EXPECT_EQ(values.Get<Color>(Property("_Color")).a, alpha);
    EXPECT_EQ(renderer->Enabled(), alpha > 0);
  }
}

TEST(SpriteElement, AnotherPictureIsShownAtOnce) {
  auto* element = SceneObject::Create("bar")->AddComponent<RhythmGameSpriteElement>();
  for (int i = 0; i < 2; ++i) {
    const Ref<Texture2D> picture = Texture2D::Create(1, 1);
    element->SetSprite(Sprite::Create(picture, {0, 0, 1, 1}));
    PropertyBlock values;
    element->GetComponent<MeshRenderer>()->GetPropertyBlock(values);
    EXPECT_EQ(values.Get<Ref<Texture>>(Property("_MainTex")), picture);
  }
}

TEST(SpriteElement, ItsBordersDoNotStretch) {
  Ref<Texture2D> picture = Texture2D::Create(100, 100);
  auto* element = SceneObject::Create("bar")->AddComponent<RhythmGameSpriteElement>();
  element->SetSprite(Sprite::Create(picture, {0, 0, 100, 100}, {0.5f, 0.5f}, 100, {10, 20, 10, 20}));
  element->Initialise(/*pixelsPerUnit=*/10);  // the borders are 1 unit wide at the sides and 2 units at the ends
  element->Create(6, 10);
  const Mesh& mesh = *element->GetComponent<MeshHolder>()->SharedMesh();
  const struct {
    Vec2 at, uv;
    const char* why;
  } corners[] = {
      {{-3, -5}, {0, 0}, "a corner"},
      {{-2, -3}, {0.1f, 0.2f}, "where the borders meet"},
      {{2, 3}, {0.9f, 0.8f}, "the other ones"},
      {{3, 5}, {1, 1}, "the far corner"}};
  for (auto& corner : corners) {
    bool found = false;
    for (std::size_t i = 0; i < mesh.Vertices().size(); ++i)
      if ((Vec2{mesh.Vertices()[i].x, mesh.Vertices()[i].z} - corner.at).Length() < 1e-4f)
        found = found || (Vec2{mesh.Uv(0)[i].x, mesh.Uv(0)[i].y} - corner.uv).Length() < 1e-4f;
    EXPECT_TRUE(found) << corner.why;
  }
}

}  // namespace lumaro
