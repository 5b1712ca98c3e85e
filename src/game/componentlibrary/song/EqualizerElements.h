#pragma once
#include "game/rhythmgame/music/BaseSongEqualizerElement.h"

// Elements of menus that move to the music.
namespace lumaro {

class FrequencyRangeListener;

// Scales an object with the volume of the music.
class ScalingEqualizerElement final : public BaseSongEqualizerElement {
 public:
  ScalingEqualizerElement() : BaseSongEqualizerElement(/*bars=*/1) {}
  void MusicEQChanged(std::span<const float> values) override;
  void Clear() override { SetScale(0); }

 private:
  void SetScale(float scale);
  Ref<Transform> transformToScale;
  Vec3 minScale{1, 1, 1}, maxScale{1, 1, 1};

 public:
  using Authored = Fields<BaseSongEqualizerElement, &ScalingEqualizerElement::transformToScale,
                          &ScalingEqualizerElement::minScale, &ScalingEqualizerElement::maxScale>;
};

// Passes the lowest frequencies to a FrequencyRangeListener, which rotates or scales an object.
class FrequencyRotatorUIElement final : public EqualizerListenerElement {
 public:
  void MusicEQChanged(std::span<const float> values) override;

 private:
  Ref<FrequencyRangeListener> fascinatorListener;

 public:
  using Authored = Fields<EqualizerListenerElement, &FrequencyRotatorUIElement::fascinatorListener>;
};

}  // namespace lumaro
