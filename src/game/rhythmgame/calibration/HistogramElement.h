#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

class SwayText;

// Shows the distribution of values as bars, for example the times of the taps in a calibration.
class HistogramElement final : public Component {
 public:
  void Setup() { Setup(numberOfBars); }
  void Setup(int numberOfBarsIn);
  void SetupLabels(const std::string& left, const std::string& right);
  int GetNumBars() const { return numberOfBars; }
  // A bar with maximumValue has the full height.
  void UpdateValues(const std::vector<float>& values, float maximumValue);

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
