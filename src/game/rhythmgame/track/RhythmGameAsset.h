#pragma once
#include "engine/render/Camera.h"

namespace engine {
class Canvas;
}

namespace lumaro {

// A component of the song's scene. It has the camera for the notes, and the colours of the lanes after wrong touches.
class RhythmGameAsset final : public Component {
 public:
  const Ref<Camera>& InteractionCamera() const { return interactionCamera; }
  Color LaneFeedbackHitBeforeInteractionColor() const { return laneFeedbackHitBeforeInteractionColor; }
  Color LaneFeedbackHitIncorrectInteractionColor() const { return laneFeedbackHitIncorrectInteractionColor; }
  Color LaneFeedbackMissedInteractionColor() const { return laneFeedbackMissedInteractionColor; }
  Color InteractionMissedLaneFeedbackColor() const { return interactionMissedLaneFeedbackColor; }
  Color InteractionMissedColor() const { return interactionMissedColor; }  // the colour of a missed note itself

  // Returns the position on the canvas for a point of the track. It is used for feedback in front of a note.
  Vec3 WorldToUISpace(const Canvas& parentCanvas, Vec3 worldPos) const;

 private:
  Ref<Camera> interactionCamera;
  Color laneFeedbackHitBeforeInteractionColor{1, 0.89f, 0, 0.4f};
  Color laneFeedbackHitIncorrectInteractionColor{0.97f, 0.36f, 0.38f, 0.7f};
  Color laneFeedbackMissedInteractionColor{0.97f, 0.36f, 0.38f, 0.7f};
  Color interactionMissedLaneFeedbackColor{0.97f, 0.36f, 0.38f, 0.7f};
  Color interactionMissedColor{0.97f, 0.36f, 0.38f, 1};

 public:
  using Authored =
      Fields<Component, &RhythmGameAsset::interactionCamera, &RhythmGameAsset::laneFeedbackHitBeforeInteractionColor,
             &RhythmGameAsset::laneFeedbackHitIncorrectInteractionColor,
             &RhythmGameAsset::laneFeedbackMissedInteractionColor, &RhythmGameAsset::interactionMissedLaneFeedbackColor,
             &RhythmGameAsset::interactionMissedColor>;
};

}  // namespace lumaro
