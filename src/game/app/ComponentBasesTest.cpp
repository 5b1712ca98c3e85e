/*
 * Checks two helpers for components and scene objects: the order of injection and start in
 * LateInjectableEngineBehaviour, and a walk over children that grows while it runs.
 */
#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/LateInjectableEngineBehaviour.h"

namespace lumaro {

namespace {

class LateStarter final : public LateInjectableEngineBehaviour {
 public:
  void LateInjectStart() override { ++starts; }
  int starts = 0;
};

}  // namespace

TEST(LateInjectable, StartsOnceItHasBothStartedAndBeenInjected) {
  auto* component = SceneObject::Create("late")->AddComponent<LateStarter>();
  component->OnInjected();
  EXPECT_EQ(component->starts, 0);
  // The first frame starts the component. It was injected before, so this is the moment when both
  // conditions hold.
  FrameLoop::Tick(0);
  EXPECT_EQ(component->starts, 1);
  component->OnInjected();
  EXPECT_EQ(component->starts, 2);
}

TEST(GameObjectUtils, AWalkSeesTheChildrenThatItAdds) {
  SceneObject* root = SceneObject::Create("root");
  SceneObject::Create("1", root->Transform());
  std::string seen;
  GetChildren(*root, [&](SceneObject& child) {
    seen += child.Name();
    // Child "1" adds "2", "2" adds "3" and "3" adds "4". Then seen has four characters and the
    // growth stops, which also keeps the walk from running forever.
    if (seen.size() < 4) SceneObject::Create(Concat(seen.size() + 1), root->Transform());
    // False lets the walk go on to the next child.
    return false;
  });
  EXPECT_EQ(seen, "1234");
}

}  // namespace lumaro
