#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

class SwayText;

// How values are spread, as bars side by side: where the taps of a calibration fell.
class HistogramElement final : public Component {
 public:
  void Setup() { Setup(numberOfBars); }
  void Setup(int numberOfBarsIn);
  void SetupLabels(const std::string& left, const std::string& right);
  int GetNumBars() const { return numberOfBars; }
  void UpdateValues(const std::vector<float>& values, float maximumValue);  // the maximum is as high as the whole

 private:
  Ref<RectTransform> barContainer, barPrefab;
  int numberOfBars = 0;
  Ref<SwayText> labelLeft, labelRight;
  std::vector<Ref<RectTransform>> bars;

 public:
  using Authored = Fields<Component, &HistogramElement::barContainer, &HistogramElement::barPrefab,
                          &HistogramElement::numberOfBars, &HistogramElement::labelLeft, &HistogramElement::labelRight>;
};

}  // namespace lumaro
