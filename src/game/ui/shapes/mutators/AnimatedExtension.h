#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Shows sprites one after another, as a flip-book. A slow frame passes over some.
class AnimatedExtension final : public FlowImageMutator {
 public:
  void Play();
  void Stop() { isPlaying = false; }
  bool IsPlaying() const { return isPlaying; }
  void SetFrame(int index);    // and stays there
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
  float position = 0;  // in frames

 public:
  using Authored = Fields<FlowImageMutator, &AnimatedExtension::sprites, &AnimatedExtension::framesPerSecond,
                          &AnimatedExtension::loop, &AnimatedExtension::autoPlay, &AnimatedExtension::randomStartFrame>;
};

}  // namespace lumaro
