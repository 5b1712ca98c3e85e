#pragma once
#include "core/callbacks/Listeners.h"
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

// Returns the colour for the effects at highlights.
class IVisualizerProvider {
 public:
  virtual Color CurrentImpactColor() const = 0;

 protected:
  ~IVisualizerProvider() = default;
};

// A part of an effect that uses the song's colours.
class VisualizerActionColorable : public Component {
 public:
  virtual void SetColors(Color baseColor, Color darkColor) {}
  using Authored = Fields<Component>;
};

// Sprites with a vertical gradient between two colours. All objects that share the material change together.
class VisualizerAction2ColorGradientColorable final : public VisualizerActionColorable {
 public:
  void SetColors(Color baseColor, Color darkColor) override;

 private:
  std::vector<Ref<SpriteRenderer>> colorables;

 public:
  using Authored = Fields<VisualizerActionColorable, &VisualizerAction2ColorGradientColorable::colorables>;
};

// An effect that is played once. It informs its listeners when it has ended.
class VisualizerAction : public Component {
 public:
  virtual void Fire() {}
  void AddListener(iVisualizerListener* listener) { visualizerListeners.Add(listener); }
  void SetColors(Color baseColor, Color darkColor);
  void OnComplete();  // tells the listeners that the effect has ended; other code can end it early

 private:
  std::vector<Ref<VisualizerActionColorable>> colorables;
  Listeners<iVisualizerListener> visualizerListeners;

 public:
  using Authored = Fields<Component, &VisualizerAction::colorables>;
};

// An effect with an animation clip.
class VisualizerActionAnimation final : public VisualizerAction {
 public:
  void Setup(IVisualizerProvider* provider) { visualizer = provider; }
  void Fire() override;
  void OnUpdate() override;

 private:
  Ref<engine::Animation> animation;
  std::vector<Ref<SpriteRenderer>> spriteRenderers;  // all sprites below this object; found in the first call of Fire
  Weak<IVisualizerProvider> visualizer;
  bool active = false;

 public:
  using Authored = Fields<VisualizerAction, &VisualizerActionAnimation::animation>;
};

}  // namespace lumaro
