#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

class FlowMotion;
namespace logic {
class UserRandoms;
}  // namespace logic

// Shows the current value of one of the seeds for the random numbers in src/logic.
class QAOverlayRandomSeedElement final : public QAOverlayElement {
 public:
  enum class Seed { songSelectorSeed, questScoreSeed, gachaSeed, shopSeed, combined };

  void OnUpdate() override;

 protected:
  void Build(PanelRows rows) override;

 private:
  std::int64_t CurrentValue() const;

  Inject<logic::UserRandoms> userRandoms{optional};

  Seed seed = Seed::songSelectorSeed;
  Ref<FlowMotion> changeAnim;  // plays when the value changes; optional

  Ref<Label> display;
  std::optional<std::int64_t> lastValue;

 public:
  using Authored = Fields<QAOverlayElement, &QAOverlayRandomSeedElement::seed, &QAOverlayRandomSeedElement::changeAnim>;
};

}  // namespace lumaro
