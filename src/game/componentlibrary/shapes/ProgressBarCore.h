#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// The base class of shapes that show the image's fill amount in one direction.
class FillAmountCore : public FlowImageCore {
 public:
  enum class Directions { Horizontal, Vertical };

 protected:
  float Length() const;
  Rect Part(float from, float to) const;  // returns a part of the image; from and to are in units
  void Place(const Ref<RectTransform>& locator, float share) const;
  Directions direction = Directions::Horizontal;

 public:
  using Authored = Fields<FlowImageCore, &FillAmountCore::direction>;
};

// A progress bar. It cuts off the picture, or with cutOff false, it resizes a sliced sprite. progressLocator is placed
// at the end of the bar.
class ProgressBarCore final : public FillAmountCore {
 public:
  bool PreloadVertexData() const override { return cutOff; }
  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnUpdate() override;

 private:
  float Edge() const;  // as a share of the length
  bool flip = false;   // true: the bar starts at the opposite end
  bool cutOff = true;
  float minPixelSize = 0;
  float minPercent = 0, maxPercent = 1;  // the positions of an empty and of a full bar
  Ref<RectTransform> progressLocator;
  Ref<Image> parentFiller;  // if set, the bar copies its fill amount

 public:
  using Authored =
      Fields<FillAmountCore, &ProgressBarCore::flip, &ProgressBarCore::cutOff, &ProgressBarCore::minPixelSize,
             &ProgressBarCore::minPercent, &ProgressBarCore::maxPercent, &ProgressBarCore::progressLocator,
             &ProgressBarCore::parentFiller>;
};

// Draws a range around the fill amount. It shows a player's position among all players.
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
