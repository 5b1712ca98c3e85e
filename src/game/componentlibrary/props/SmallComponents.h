#pragma once
#include <mutex>

#include "engine/assets/Animation.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/RawImage.h"

namespace lumaro {

// Small components that artists add to parts of a scene or a screen.

class TintParticle final : public Component {
 public:
  struct ParticleSystemData {
    Ref<ParticleSystem> system;
    float colourBlendValue = 1;  // share of the new colour
    using Authored = Fields<void, &ParticleSystemData::system, &ParticleSystemData::colourBlendValue>;
  };
  std::vector<ParticleSystemData> ParticleEffects;
  void SetColour(Color c);
  using Authored = Fields<Component, &TintParticle::ParticleEffects>;
};

// Plays the animation called `trigger` on all objects below that have one.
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

// Keeps its object at an edge of a sprite while the sprite changes its size.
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

// Scrolls a picture endlessly inside its rectangle.
class UvAnimator final : public Component {
 public:
  float uSpeed = 0, vSpeed = 0;  // widths and heights of the picture in a second
  Ref<RawImage> image;           // null: the image on its own object
  void OnCreated() override;
  void OnUpdate() override;
  using Authored = Fields<Component, &UvAnimator::uSpeed, &UvAnimator::vSpeed, &UvAnimator::image>;
};

// Calls its listeners when its object is destroyed. Listeners can be added and removed on any thread.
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

// Attaches a character's skin to another skeleton whose bones have the same names.
struct SkinnedMeshCombiner {
  static void Combine(SkinnedMeshRenderer& skr, const Ref<Transform>& rootBoneTransform);
};

struct ScreenshotTakerUtils {
  // Saves the camera's current picture. The size of the file is the given size times `scale`.
  static void TakeScreenshot(Camera& myCamera, const std::string& path, int resWidth, int resHeight, int scale,
                             bool isTransparent);
};

}  // namespace lumaro
