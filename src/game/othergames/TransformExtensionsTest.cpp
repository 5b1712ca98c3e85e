/*
 * Runs the helpers on small scenes or on a material and checks the resulting placement, scale,
 * layers or keywords. Each test creates the objects it uses, and the pulse test advances time by
 * hand with FrameLoop::Tick.
 */
#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/render/Material.h"
#include "engine/ui/ScrollView.h"
#include "game/othergames/TransformExtensions.h"
#include "model/config/common.h"

namespace lumaro {
namespace {

TEST(TransformExtensions, AStoredPlacementPutsAnotherObjectInTheSameSpot) {
  SceneObject* parent = SceneObject::Create("parent");
  parent->Transform()->SetPosition({10, 0, 0});
  SceneObject* original = SceneObject::Create("original");
  original->Transform()->SetParent(parent->Transform());
  original->Transform()->SetLocalPosition({1, 2, 3});
  // A half turn about the y axis: the forward vector changes from z = 1 to z = -1.
  original->Transform()->SetRotation({0, 1, 0, 0});

  SceneObject* other = SceneObject::Create("other");
  TransformTemplateExtensions::Apply(*TransformTemplateExtensions::Create(*original->Transform()), *other->Transform());
  // World x is 10 from the parent plus 1 from the local position. `other` has no parent, so a
  // copied local position would give 1.
  EXPECT_EQ(other->Transform()->Position(), (Vec3{11, 2, 3}));
  EXPECT_NEAR(other->Transform()->Forward().z, -1, 1e-5);
}

TEST(TransformExtensions, PulsesInQuickSuccessionEndAtTheFirstScale) {
  Ref<Transform> button = SceneObject::Create("button")->Transform();
  for (int pulse = 0; pulse < 3; ++pulse) {
    // Only 0.03 of the 0.3 seconds pass before the next pulse, so the later pulses meet a running
    // tween.
    TransformExtensions::Pulse(*button, 0.5f, 0.3f);
    FrameLoop::Tick(0.03f);
    EXPECT_GT(button->LocalScale().x, 1);
  }
  for (int frame = 0; frame < 20; ++frame) FrameLoop::Tick(0.03f);
  EXPECT_NEAR(button->LocalScale().x, 1, 1e-4);
}

TEST(TransformExtensions, AMovedRectangleFillsItsNewParent) {
  auto* frame = SceneObject::Create("frame")->AddComponent<RectTransform>();
  frame->SetSizeDelta({300, 200});
  frame->SetPosition({50, 70, 0});
  auto* card = SceneObject::Create("card")->AddComponent<RectTransform>();
  card->SetLocalScale({2, 2, 2});
  // A target without a RectTransform must leave the card without a parent.
  TransformExtensions::MoveToParentAndMatchSize(card, SceneObject::Create("no rectangle")->Transform());
  EXPECT_FALSE(card->Parent());
  TransformExtensions::MoveToParentAndMatchSize(card, frame);
  EXPECT_EQ(card->Position(), frame->Position());
  EXPECT_EQ(card->LocalScale(), (Vec3{1, 1, 1}));
  EXPECT_EQ(card->Rect().Size(), frame->Rect().Size());
}

TEST(ScrollRectExtensions, ATargetIsCentredAsFarAsTheContentReaches) {
  auto* view = SceneObject::Create("view")->AddComponent<RectTransform>();
  view->SetSizeDelta({100, 200});
  auto* scroll = view->Owner()->AddComponent<ScrollView>();
  auto* content = SceneObject::Create("content", view)->AddComponent<RectTransform>();
  content->SetPivot({0.5f, 1});
  content->SetSizeDelta({100, 1000});
  scroll->content = content;
  // The content is 800 higher than the view. For -500, the view's top is at -400, so the result is
  // 1 - 400 / 800 = 0.5. For -1000 the top would be at -900, past the last possible -800, so the
  // result stays 0.
  for (auto [target, position] : {std::pair(0, 1.0f), {-100, 1}, {-500, 0.5f}, {-900, 0}, {-1000, 0}})
    EXPECT_FLOAT_EQ(
        ScrollRectExtensions::GetVerticalLerpValForCentredChildPosition(scroll, static_cast<float>(target)), position);
}

TEST(GameObjectExtensions, LayersReachHiddenChildrenAndRootsAreNotHidden) {
  SceneObject* root = SceneObject::Create("root");
  SceneObject* child = SceneObject::Create("child");
  child->Transform()->SetParent(root->Transform());
  GameObjectExtensions::HideIfParented(root);
  GameObjectExtensions::HideIfParented(child);
  // The 1 is the root's own Transform; the deactivated child is not found.
  EXPECT_EQ(root->GetComponentsInChildren<Transform>().size(), 1u);
  GameObjectExtensions::SetLayerAndChildLayers(root, 5);
  EXPECT_EQ(child->layer, 5);
}

TEST(MaterialExtensions, KeywordsAreRemovedByAnyPartOfTheirName) {
  auto material = New<Material>();
  material->keywords = {"A_ON", "B_LOW", "C_ON"};
  // "ON" is at the end of both removed names. D_ON contains it too, but stays because it is added
  // after the removal.
  MaterialExtensions::SetKeywords(material, {"ON"}, {"D_ON"});
  EXPECT_EQ(material->keywords, (std::vector<std::string>{"B_LOW", "D_ON"}));
}

}  // namespace
}  // namespace lumaro
