#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// What shows the image's fill amount along one of its sides.
class FillAmountCore : public FlowImageCore {
 public:
  enum class Directions { Horizontal, Vertical };

 protected:
  float Length() const;
  Rect Part(float from, float to) const;  // of the image, in units from its start
  void Place(const Ref<RectTransform>& locator, float share) const;
  Directions direction = Directions::Horizontal;

 public:
  using Authored = Fields<FlowImageCore, &FillAmountCore::direction>;
};

// A bar that grows: the picture cut off at its edge, or a sliced one with both its ends. A marker can ride on the edge.
class ProgressBarCore final : public FillAmountCore {
 public:
  bool PreloadVertexData() const override { return cutOff; }
  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnUpdate() override;

 private:
  float Edge() const;  // share of the length
  bool flip = false;   // from the far end
  bool cutOff = true;
  float minPixelSize = 0;
  float minPercent = 0, maxPercent = 1;  // where empty and full lie
  Ref<RectTransform> progressLocator;
  Ref<Image> parentFiller;  // whose fill amount it follows

 public:
  using Authored =
      Fields<FillAmountCore, &ProgressBarCore::flip, &ProgressBarCore::cutOff, &ProgressBarCore::minPixelSize,
             &ProgressBarCore::minPercent, &ProgressBarCore::maxPercent, &ProgressBarCore::progressLocator,
             &ProgressBarCore::parentFiller>;
};

// A band around the fill amount: where a player stands among all.
class PercentileCore final : public FillAmountCore {
 public:
  void SetPositionAndSize(float size, float position);
  float MinPercent() const { return std::max(image->FillAmount() - sizePercent / 2, 0.0f); }
  float MaxPercent() const { return std::min(image->FillAmount() + sizePercent / 2, 1.0f); }
  bool IsInPercentile(float amount) const { return MinPercent() <= amount && amount <= MaxPercent(); }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  float sizePercent = 1;
  Ref<RectTransform> percentileLocator;

 public:
  using Authored = Fields<FillAmountCore, &PercentileCore::sizePercent, &PercentileCore::percentileLocator>;
};

}  // namespace lumaro
