/*
 * Draws a row of bars by copying a prefab into a container and setting the height of each copy.
 * Setup() must run before UpdateValues(), which only resizes existing bars.
 */
#include "game/rhythmgame/calibration/HistogramElement.h"

#include "engine/scene/SceneObject.h"
#include "game/text/SwayText.h"

namespace lumaro {

void HistogramElement::Setup(int numberOfBarsIn) {
  // The old bars go before the checks, so a failed setup leaves none and UpdateValues() stops
  // early.
  for (auto& bar : bars) Destroy(bar->Owner());
  bars.clear();
  if (!barPrefab) return Logger::Warn("There was no bar prefab. Aborting.");
  if (!barContainer) return Logger::Warn("There was no bar container. Aborting.");
  // The prefab is active only while it is copied, so the copies are visible and the prefab is not.
  barPrefab->Owner()->SetActive(true);
  for (int i = 0; i < numberOfBarsIn; ++i) {
    bars.push_back(Instantiate(*barPrefab, barContainer));
    bars.back()->Owner()->SetName(Concat("Histogram bar: ", i, "/", numberOfBarsIn));
    bars.back()->SetSizeDelta({bars.back()->SizeDelta().x, 0});
  }
  barPrefab->Owner()->SetActive(false);
}

void HistogramElement::SetupLabels(const std::string& left, const std::string& right) {
  if (labelLeft) labelLeft->SetLocalisedText(left);
  if (labelRight) labelRight->SetLocalisedText(right);
}

void HistogramElement::UpdateValues(const std::vector<float>& values, float maximumValue) {
  if (bars.empty()) return Logger::Warn("Haven't setup number of bars - call Setup().");
  if (values.size() != bars.size())
    Logger::Warn(Concat("Giving different amount of values (", values.size(), ") to the number of bars created (",
                        bars.size(), "). Using the first values."));
  // Written this way, the check also rejects NaN.
  if (!(maximumValue > 0)) return Logger::Warn("Maximum value must be greater than 0. Aborting.");
  const float height = barContainer->Rect().height;
  // With a height of 200 and a maximum of 1, 0.3 gives 60 and 1.5 gives 200. Bars without a value
  // keep their height.
  for (std::size_t i = 0; i < std::min(values.size(), bars.size()); ++i)
    bars[i]->SetSizeDelta({bars[i]->SizeDelta().x, height * std::clamp(values[i] / maximumValue, 0.0f, 1.0f)});
}

}  // namespace lumaro
