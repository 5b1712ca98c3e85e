#pragma once
#include "engine/assets/Animation.h"
#include "engine/render/SpriteRenderer.h"

namespace lumaro {

class VisualizerAction;

class iVisualizerListener {
 public:
  virtual void OnComplete(VisualizerAction& action) = 0;

 protected:
  ~iVisualizerListener() = default;
};

// Knows the colour of what flashes up on a song's big moments.
class IVisualizerProvider {
 public:
  virtual Color CurrentImpactColor() const = 0;

 protected:
  ~IVisualizerProvider() = default;
};

// A part of an effect that takes the song's colours.
class VisualizerActionColorable : public Component {
 public:
  virtual void SetColors(Color baseColor, Color darkColor) {}
  using Authored = Fields<Component>;
};

// Sprites whose material blends from one colour at the top to another. All that share it change.
class VisualizerAction2ColorGradientColorable final : public VisualizerActionColorable {
 public:
  void SetColors(Color baseColor, Color darkColor) override;

 private:
  std::vector<Ref<SpriteRenderer>> colorables;

 public:
  using Authored = Fields<VisualizerActionColorable, &VisualizerAction2ColorGradientColorable::colorables>;
};

// An effect that is played once and says when it is done.
class VisualizerAction : public Component {
 public:
  virtual void Fire() {}
  void AddListener(iVisualizerListener* listener);
  void SetColors(Color baseColor, Color darkColor);

 protected:
  void Complete();

 private:
  std::vector<Ref<VisualizerActionColorable>> colorables;
  std::vector<Weak<iVisualizerListener>> visualizerListeners;

 public:
  using Authored = Fields<Component, &VisualizerAction::colorables>;
};

// One that an artist has animated.
class VisualizerActionAnimation final : public VisualizerAction {
 public:
  void Setup(IVisualizerProvider* provider) { visualizer = provider; }
  void Fire() override;
  void OnUpdate() override;

 private:
  Ref<engine::Animation> animation;
  std::vector<Ref<SpriteRenderer>> spriteRenderers;  // below it, since the first time
  Weak<IVisualizerProvider> visualizer;
  bool active = false;

 public:
  using Authored = Fields<VisualizerAction, &VisualizerActionAnimation::animation>;
};

}  // namespace lumaro
