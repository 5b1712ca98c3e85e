#pragma once
#include "engine/render/Camera.h"

namespace engine {
class Canvas;
}

namespace lumaro {

// The song's own scene object: the camera that sees the notes, and the colours that lanes take when a touch goes wrong.
class RhythmGameAsset final : public Component {
 public:
  const Ref<Camera>& InteractionCamera() const { return interactionCamera; }
  Color LaneFeedbackHitBeforeInteractionColor() const { return laneFeedbackHitBeforeInteractionColor; }
  Color LaneFeedbackHitIncorrectInteractionColor() const { return laneFeedbackHitIncorrectInteractionColor; }
  Color LaneFeedbackMissedInteractionColor() const { return laneFeedbackMissedInteractionColor; }
  Color InteractionMissedLaneFeedbackColor() const { return interactionMissedLaneFeedbackColor; }
  Color InteractionMissedColor() const { return interactionMissedColor; }  // of the notes themselves

  // Where a point of the track lies on the canvas, for feedback that is shown over a note.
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
