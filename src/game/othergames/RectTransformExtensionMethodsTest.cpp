/*
 * Stretches a child over a parent away from the origin and measures it, then compares the anchored
 * centers of a free and a stretched rectangle.
 */
#include "game/othergames/RectTransformExtensionMethods.h"

#include <gtest/gtest.h>

namespace lumaro {

namespace {

TEST(RectTransformExtensionMethods, AStretchedChildCoversItsParentWhereverThatIs) {
  auto* parent = SceneObject::Create("parent")->AddComponent<RectTransform>();
  parent->SetSizeDelta({200, 100});
  parent->SetPosition({500, 300, 0});
  auto* child = SceneObject::Create("child")->AddComponent<RectTransform>();
  child->SetParent(parent);
  RectTransformExtensionMethods::StretchToParentSize(child, parent);
  const Rect seen = RectTransformExtensionMethods::CalculateScreenSpaceRect(*child);
  // The corner is half the size away from the parent's position: 500 - 100 = 400 and 300 - 50 =
  // 250.
  EXPECT_EQ(Concat(seen.x, " ", seen.y, " ", seen.width, " ", seen.height), "400 250 200 100");

  auto* free = SceneObject::Create("free")->AddComponent<RectTransform>();
  free->SetSizeDelta({200, 100});
  free->SetAnchoredPosition({10, 20});
  // Half the size is added to the anchored position: 10 + 100 and 20 + 50.
  EXPECT_EQ(RectTransformExtensionMethods::GetAnchoredCenter(free), (Vec2{110, 70}));
  EXPECT_EQ(RectTransformExtensionMethods::GetAnchoredCenter(child), Vec2());
}

}  // namespace

}  // namespace lumaro
