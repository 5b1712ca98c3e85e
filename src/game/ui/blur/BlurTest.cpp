#include "game/robot/GameForTests.h"
#include "game/ui/blur/FlowBgBlurrer.h"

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

}  // namespace

}  // namespace lumaro
