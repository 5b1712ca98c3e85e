#include "engine/assets/Animation.h"

#include <gtest/gtest.h>

#include "engine/assets/AssetReader.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

TEST(Animation, PlaysWhatAnArtistHasDrawn) {
  AnimationClip::RegisterReader();
  auto clip = [](std::string_view text, std::string name) {
    return As<AnimationClip>(ReadAsset({text.begin(), text.end()}, name, ".clip").get());
  };
  Ref<AnimationClip> open =
      clip(R"({"length": 1, "tracks": [
    {"path": "Lid", "value": "TurnZ", "curve": {"keys": [{"outTangent": 90}, {"time": 1, "value": 90, "inTangent": 90}]}},
    {"value": "MoveX", "curve": {"keys": [{"value": 5}]}},
    {"value": "Alpha", "curve": {"keys": [{"value": 0.25}]}}, {"path": "Lost", "value": "Shown"}]})",
           "open");
  Ref<AnimationClip> close =
      clip(R"({"length": 1, "loops": true, "tracks": [{"path": "Lid", "value": "TurnZ"}]})", "close");
  EXPECT_THROW(clip(R"({"length": "long"})", "bad"), Error);

  SceneObject* box = SceneObject::Create("Box");
  Transform& lid = *SceneObject::Create("Lid", box->Transform())->Transform();
  const auto* picture = box->AddComponent<SpriteRenderer>();
  const auto* group = box->AddComponent<CanvasGroup>();
  auto* player = box->AddComponent<Animation>();
  player->AddClip(open, "open");
  player->AddClip(close, "close");
  auto turned = [&](float seconds) {
    FrameLoop::Tick(seconds);
    return std::round(lid.LocalRotation().EulerAngles().z);
  };
  player->Play("open");
  EXPECT_EQ(turned(0.2f), 18);
  EXPECT_EQ(box->Transform()->LocalPosition().x, 5);
  EXPECT_EQ(picture->tint.a, 0.25f);
  EXPECT_EQ(group->Alpha(), 0.25f);
  EXPECT_EQ(turned(0.3f), 45);
  EXPECT_EQ(turned(0.3f), 72);
  EXPECT_EQ(turned(0.3f), 90);
  EXPECT_FALSE(player->IsPlaying());
  player->CrossFade("close", 0.3f);
  EXPECT_EQ(turned(0.1f), 60);
  EXPECT_EQ(turned(0.3f), 0);
  EXPECT_TRUE(player->IsPlaying()) << "goes round";
}

}  // namespace engine
