#pragma once
#include <mutex>

#include "engine/assets/Animation.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/RawImage.h"

namespace lumaro {

// Small helpers that artists put on parts of a scene or a screen.

class TintParticle final : public Component {
 public:
  struct ParticleSystemData {
    Ref<ParticleSystem> system;
    float colourBlendValue = 1;  // how much of the new colour it takes
    using Authored = Fields<void, &ParticleSystemData::system, &ParticleSystemData::colourBlendValue>;
  };
  std::vector<ParticleSystemData> ParticleEffects;
  void SetColour(Color c);
  using Authored = Fields<Component, &TintParticle::ParticleEffects>;
};

// Starts the animation of one name on everything below its object that has one.
class TriggerChildAnimators final : public Component {
 public:
  std::string trigger;
  void Trigger();

 private:
  bool doTrigger = false;
  std::vector<Ref<Animation>> anim;

 public:
  using Authored = Fields<Component, &TriggerChildAnimators::trigger, &TriggerChildAnimators::doTrigger>;
};

// Keeps its object on an edge of a sprite that changes its size.
class UISlicedSpriteAnchor final : public Component {
 public:
  enum class VerticalAnchor { None, Top, Middle, Bottom };
  Ref<SpriteRenderer> spriteToAnchorTo;
  VerticalAnchor verticalAnchor{};
  void OnEnabled() override { Follow(); }
  void OnUpdate() override { Follow(); }

 private:
  void Follow();

 public:
  using Authored = Fields<Component, &UISlicedSpriteAnchor::spriteToAnchorTo, &UISlicedSpriteAnchor::verticalAnchor>;
};

// Lets a picture run through its frame without end.
class UvAnimator final : public Component {
 public:
  float uSpeed = 0, vSpeed = 0;  // widths and heights of the picture a second
  Ref<RawImage> image;           // none: that of its own object
  void OnCreated() override;
  void OnUpdate() override;
  using Authored = Fields<Component, &UvAnimator::uSpeed, &UvAnimator::vSpeed, &UvAnimator::image>;
};

// Calls its listeners when its object is destroyed. They can be added and removed on any thread.
class OnDestroyNotify final : public Component {
 public:
  void AddOnDestroyCallback(const Callback<>& callback);
  void RemoveOnDestroyCallback(const Callback<>& callback);
  void OnDestroyed() override { OnDestroyCallback.Dispatch(); }
  using Authored = Fields<Component>;

 private:
  std::mutex guard;
  Signal<> OnDestroyCallback;
};

// Puts a character's skin onto another skeleton, whose bones have the same names.
struct SkinnedMeshCombiner {
  static void Combine(SkinnedMeshRenderer& skr, const Ref<Transform>& rootBoneTransform);
};

struct ScreenshotTakerUtils {
  // What the camera sees now, so many times larger than the size. With its transparency, or without.
  static void TakeScreenshot(Camera& myCamera, const std::string& path, int resWidth, int resHeight, int scale,
                             bool isTransparent);
};

}  // namespace lumaro
