#include <gtest/gtest.h>

#include "engine/assets/SceneManager.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/FrameLoop.h"
#include "game/componentlibrary/toolkit/BaseDialog.h"
#include "game/componentlibrary/toolkit/QVUIDialogs.h"
#include "game/componentlibrary/toolkit/QVUITransitions.h"
#include "game/componentlibrary/toolkit/QVUIWorldTracker.h"

namespace lumaro {

using enum QVBaseDialog::QueueBehaviours;

class Toolkit : public testing::Test {
 protected:
  Toolkit() {
    SceneObject* object = SceneObject::Create("Root");
    events = SceneObject::Create("Events", object->Transform())->AddComponent<EventSystem>();
    root = object->AddComponent<QVRootUI>();
    Frames(1);
  }
  static void Frames(int count) {
    for (; count > 0; --count) FrameLoop::Tick(0.1f);
  }
  Ref<QVBaseDialog> Open(const char* name, QVBaseDialog::QueueBehaviours behaviour) {
    Ref<QVBaseDialog> dialog = SceneObject::Create(name)->AddComponent<QVBaseDialog>();
    dialog->QueueBehaviour = behaviour;
    root->Dialogs().AddDialog(dialog->Owner());
    return dialog;
  }
  std::string Visible() {
    Frames(2);
    std::string names;
    for (Transform* dialog : root->DialogLayer()->Children())
      if (dialog->Owner()->ActiveSelf()) names += dialog->Name();
    return names;
  }
  void PressBack() {
    Keyboard::Tell(Key::Back, /*down=*/true);
    Frames(1);
    Keyboard::Tell(Key::Back, /*down=*/false);
  }

  EventSystem* events = nullptr;
  QVRootUI* root = nullptr;
};

TEST_F(Toolkit, DialogsReturnInTurnAndTheBackKeyClosesOnlyTheCurrentOne) {
  std::string told;
  root->Dialogs().FirstDialogOpened.Add({root, [&] { told += "first "; }});
  root->Dialogs().DialogClosed.Add({root, [&] { told += "closed "; }});
  root->Dialogs().LastDialogClosed.Add({root, [&] { told += "last"; }});
  Open("a", QueueHideCurrent);
  Ref<QVBaseDialog> b = Open("b", QueueHideCurrent);
  Open("c", QueueHideCurrent);
  Open("d", QueueShowCurrent);
  EXPECT_EQ(Visible(), "cd");
  b->Close();
  for (const char* left : {"c", "a", ""}) {
    PressBack();
    EXPECT_EQ(Visible(), left);
  }
  EXPECT_EQ(told, "first closed closed closed last");
  EXPECT_FALSE(root->Dialogs().HasDialog());
}

TEST_F(Toolkit, AForcingDialogClosesThoseThatAreShown) {
  Open("a", QueueHideCurrent);
  Open("b", QueueHideCurrent);
  Open("c", QueueShowCurrent);
  Open("d", ForceCloseCurrent);
  EXPECT_EQ(Visible(), "d");
  PressBack();
  EXPECT_EQ(Visible(), "a") << "it was hidden";
  Open("e", QueueShowCurrent);
  root->Dialogs().CloseAllDialogs();
  EXPECT_EQ(Visible(), "");
}

TEST_F(Toolkit, ATransitionLocksTheInputUntilItsLastLockHasGone) {
  std::string told;
  Ref<QVUITransitionLock> first = root->Transitions().Show();
  first->SetOnFadedIn({root, [&] { told += "in "; }})->SetOnFadedOut({root, [&] { told += "out"; }});
  const Callback<int> done = root->Transitions().ShowUntil<int>({root, [&](int value) { told += Concat(value, " "); }});
  EXPECT_EQ(root->TransitionLayer()->Children().size(), 1u);
  Frames(7);
  first->Release();
  Frames(20);
  EXPECT_TRUE(first->FadedIn() && !events->Enabled());
  done(7);
  Frames(2);
  EXPECT_TRUE(first->FadingOut());
  Frames(10);
  EXPECT_EQ(told, "in 7 out");
  EXPECT_TRUE(first->FadedOut() && events->Enabled());
}

TEST_F(Toolkit, ANamedTransitionIsAwaitedWhileItsAnimationFades) {
  root->Transitions().RegisterTransitionType(
      SceneObject::Create("Curtain")->AddComponent<QVUIAnimationTransition>(), "curtain");
  const Ref<QVUITransitionLock> lock = root->Transitions().Show("curtain");
  const TaskHandle in = root->StartCoroutine(lock->WaitForFadeIn()), out = root->StartCoroutine(lock->WaitForFadeOut());
  Frames(20);
  EXPECT_FALSE(in.Done());
  root->Transitions().Current()->OnFadedIn();
  lock->Release();
  Frames(20);
  EXPECT_TRUE(in.Done() && !out.Done());
  root->Transitions().Current()->OnFadedOut();
  Frames(2);
  EXPECT_TRUE(out.Done());
}

TEST_F(Toolkit, OnlyHudsAndDialogsKeepClearOfANotch) {
  std::vector<QVUIScreenConfig> configs(2);
  configs[0].Offset.top = 10;  // this configuration has no orientation, so it is not used
  configs[1].Offset.top = 80;
  configs[1].ScreenOrientations = {Screen::Orientation()};
  root->SetScreenConfig(configs);
  EXPECT_EQ(root->HudLayer()->OffsetMax().y, -80);
  EXPECT_EQ(root->BottomLayer()->OffsetMax().y, 0);
}

TEST_F(Toolkit, AnUnloadedSceneTakesAllButWhatIsMarked) {
  const Ref<SceneObject> prefab = SceneObject::Create("Panel");
  const Ref<SceneObject> gone = root->AddPrefabToHud(prefab), kept = root->AddPrefabToUnderlay(prefab);
  kept->AddComponent<QVUISceneLoadPersisted>();
  root->Transitions().Show();
  SceneManager::SceneUnloaded().Dispatch(SceneManager::ActiveScene());
  Frames(3);
  EXPECT_TRUE(kept && !gone);
  EXPECT_FALSE(root->InteractionLocked()) << "the transition has gone with its lock";

  events->Select(kept);
  EXPECT_TRUE(root->HasInputActivity(/*ignorePassthrough=*/true));
  root->BottomLayer()->Owner()->AddComponent<QVUITouchPassthrough>();
  EXPECT_FALSE(root->HasInputActivity(/*ignorePassthrough=*/true));
}

TEST_F(Toolkit, ATrackerFollowsItsObjectAndGoesWithIt) {
  auto* camera = SceneObject::Create("Camera")->AddComponent<Camera>();
  camera->Placement()->SetPosition({0, 0, -10});
  SceneObject* bird = SceneObject::Create("Bird");
  Ref<QVUIWorldTracker> tracker = SceneObject::Create("Name", root->HudLayer())->AddComponent<QVUIWorldTracker>();
  tracker->Cam = camera;
  tracker->Track(bird->Transform(), /*screenOffset=*/{0, 30}, /*worldOffset=*/{});
  bird->Transform()->SetPosition({1, 0, 0});
  Frames(1);
  const Vec2 place = tracker->GetComponent<RectTransform>()->AnchoredPosition();
  EXPECT_GT(place.x, 0);
  EXPECT_NEAR(place.y, 30, 0.01f);
  Destroy(bird);
  Frames(3);
  EXPECT_FALSE(tracker);
}

TEST_F(Toolkit, AFadingDialogClosesOnceAndOnlyWhenItIsTold) {
  SceneObject* object = SceneObject::Create("a");
  auto* group = object->AddComponent<CanvasGroup>();
  Ref<BaseDialog> dialog = object->AddComponent<BaseDialog>();
  std::string told;
  dialog->SetAfterTransitionIn({root, [&] { told += "in "; }});
  root->Dialogs().AddDialog(object);
  EXPECT_EQ(group->Alpha(), 0);
  PressBack();
  Frames(4);
  EXPECT_EQ(group->Alpha(), 1);
  dialog->Closed.Add({root, [&](QVBaseDialog*) { told += "closed "; }});
  dialog->Close({root, [&] { told += "done"; }});
  const TaskHandle closing = root->StartCoroutine(dialog->CloseAsync());
  EXPECT_TRUE(dialog->Closing() && !dialog->IsClosed());
  Frames(5);
  EXPECT_EQ(told, "in closed done");
  EXPECT_TRUE(!dialog && closing.Done());
}

}  // namespace lumaro
