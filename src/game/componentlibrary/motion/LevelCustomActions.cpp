#include "game/componentlibrary/motion/LevelCustomActions.h"

#include "logic/utilities/MathUtils.h"

namespace lumaro {

void RankInterpolateNumberCustomAction::PerformAction(float easedValue) {
  if (from == -1) SetValue(easedValue > 0.5f ? to : -1);
  else NumberCustomAction::PerformAction(easedValue);
}

void RankInterpolateNumberCustomAction::ShowNumber(int number) {
  if (number == -1) text->SetLoc("rank-not-set-dash");
  else text->SetLocOrdinal(number);
}

void SetStyleValueCustomAction::Setup(int value, int minVal, int maxVal) {
  min = minVal;
  max = maxVal;
  valueFrom = valueTo = value;
  PrepareState();
}

void SetStyleValueCustomAction::SetValue(float value) {
  if (text) text->SetLocalisedText(Concat(TruncToInt(std::nearbyint(value - static_cast<float>(min))), "/", max - min));
  if (fillAction)
    fillAction->SetFill(
        logic::MathUtils::Interpclamp(0.0f, 1.0f, value, static_cast<float>(min), static_cast<float>(max)));
}

void SetStyleValueCustomAction::PerformAction(float easedValue) {
  SetValue(Along(static_cast<float>(valueFrom), static_cast<float>(valueTo), std::clamp(easedValue, 0.0f, 1.0f)));
}

void StyleLevelFillCustomAction::PerformAction(float easedValue) {
  SetLevel(Along(static_cast<float>(levelFrom), static_cast<float>(levelTo), std::clamp(easedValue, 0.0f, 1.0f)));
}

float StyleLevelFillCustomAction::ConvertLevelToFillAmount(float level) const {
  if (fillFractionPerLevel.size() < 2) return fillFractionPerLevel.empty() ? 0 : fillFractionPerLevel[0];
  const int below = std::clamp(TruncToInt(std::floor(level)), 0, static_cast<int>(fillFractionPerLevel.size()) - 2);
  return Along(fillFractionPerLevel[below], fillFractionPerLevel[below + 1],
               std::clamp(level - static_cast<float>(below), 0.0f, 1.0f));
}

}  // namespace lumaro
