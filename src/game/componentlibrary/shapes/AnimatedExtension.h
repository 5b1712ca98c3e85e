#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Shows several sprites one after the other. It skips sprites if a frame takes too long.
class AnimatedExtension final : public FlowImageMutator {
 public:
  void Play();
  void Stop() { isPlaying = false; }
  bool IsPlaying() const { return isPlaying; }
  void SetFrame(int index);    // stops at this sprite
  void SetFrame(float ratio);  // 0 to 1
  void SetSprites(std::vector<Ref<Sprite>> frames) { sprites = std::move(frames); }

  void OnPopulateMesh(MeshBuilder&) override {}
  void OnCreated() override {
    if (autoPlay) Play();
  }
  void OnUpdate() override;

 private:
  int Count() const { return static_cast<int>(sprites.size()); }
  std::vector<Ref<Sprite>> sprites;
  float framesPerSecond = 30;
  bool loop = true, autoPlay = true, randomStartFrame = false;
  bool isPlaying = false;
  float position = 0;  // in sprites

 public:
  using Authored = Fields<FlowImageMutator, &AnimatedExtension::sprites, &AnimatedExtension::framesPerSecond,
                          &AnimatedExtension::loop, &AnimatedExtension::autoPlay, &AnimatedExtension::randomStartFrame>;
};

}  // namespace lumaro
