#include "engine/ui/CanvasGroup.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/robot/GameForTests.h"
#include "game/ui/blur/FlowBgBlurrer.h"
#include "game/ui/blur/FlowBgController.h"

namespace lumaro {

namespace {

using BlurTest = GameTest;

TEST_F(BlurTest, FourPicturesAreLentAndEachLiesRightBehindItsDialog) {
  const Ref<Transform> layer = Shown<PlaySongScreen>()->Placement();
  auto open = [&] {
    SceneObject* dialog = SceneObject::Create("Dialog", layer);
    dialog->AddComponent<RectTransform>();
    return Ref<FlowBgBlurrer>(dialog->AddComponent<FlowBgBlurrer>());
  };
  std::vector<Ref<FlowBgBlurrer>> dialogs;
  for (int count = 0; count < 4; ++count) dialogs.push_back(open());
  for (const auto& dialog : dialogs) {
    ASSERT_TRUE(dialog->GetRawImage());
    const Transform* behind = layer->Child(dialog->Placement()->SiblingIndex() - 1);
    EXPECT_EQ(
        behind->Owner()->GetComponentsInChildren<RawImage>(/*includeInactive=*/true).at(0), dialog->GetRawImage());
  }
  EXPECT_FALSE(open()->GetRawImage());

  for (int closed : {0, 2}) dialogs[closed]->SetEnabled(false);
  Wait(0.1f);
  EXPECT_TRUE(open()->GetRawImage());
  EXPECT_TRUE(open()->GetRawImage());
  EXPECT_FALSE(open()->GetRawImage());
}

TEST(FlowBgController, BlursWhatTheCameraOfItsOwnCanvasSees) {
  SceneObject* root = SceneObject::Create("UI");
  auto* canvas = root->AddComponent<Canvas>();
  canvas->SetViewCamera(SceneObject::Create("Camera")->AddComponent<Camera>());
  root->AddComponent<FlowBgController>();
  SceneObject* dialog = SceneObject::Create("Dialog", root->Transform());
  dialog->AddComponent<RectTransform>();
  const RawImage* picture = dialog->AddComponent<FlowBgBlurrer>()->GetRawImage();
  ASSERT_TRUE(picture);
  EXPECT_TRUE(picture->Owner()->ActiveInHierarchy());
  EXPECT_EQ(CanvasOf(*picture), canvas);
}

TEST_F(BlurTest, FadesInWithItsDialogAndIsNeverSeenBeforeIt) {
  Tap("Right/Options", 0);
  const auto opacityOf = [](const SceneObject& object) {
    return object.ActiveInHierarchy() ? object.GetComponent<CanvasGroup>()->Alpha() : 0;
  };
  float strongest = 0;
  ASSERT_TRUE(Until([&] {
    for (OptionsDialog* dialog : FindComponents<OptionsDialog>(/*includeInactive=*/true))
      for (SceneObject* blur : FindAll("BgBlur/BlurredImage")) {
        EXPECT_LE(opacityOf(*blur), opacityOf(*dialog->Owner()));
        strongest = std::max(strongest, opacityOf(*blur));
      }
    return Shown<OptionsDialog>() != nullptr;
  }));
  EXPECT_EQ(strongest, 1);
}

}  // namespace

}  // namespace lumaro
