#include "game/devtools/qa/session/QAOverlayRandomSeedElement.h"

#include "game/ui/motion/FlowMotion.h"
#include "logic/profile/UserRandoms.h"

namespace lumaro {

void QAOverlayRandomSeedElement::Build(PanelRows rows) {
  display = rows.Heading("");
  if (!changeAnim) return;
  changeAnim->PlayFromStart();  // shows the state after a change from the start
  changeAnim->Skip();
}

std::int64_t QAOverlayRandomSeedElement::CurrentValue() const {
  switch (seed) {
    case Seed::songSelectorSeed: return userRandoms->GetCurrentRandomSongSelectorSeed();
    case Seed::questScoreSeed: return userRandoms->GetCurrentRandomQuestScoreSeed();
    case Seed::gachaSeed: return userRandoms->GetCurrentRandomGachaSeed();
    case Seed::shopSeed: return userRandoms->GetCurrentRandomShopSeed();
    case Seed::combined: break;
  }
  return userRandoms->GetCombinedSeedForValidation();
}

void QAOverlayRandomSeedElement::OnUpdate() {
  static constexpr const char* kNames[] = {"SongSelector", "QuestScore", "Gacha", "Shop", "Combined"};
  if (!userRandoms) return;
  const std::int64_t value = CurrentValue();
  display->SetText(Concat(kNames[static_cast<int>(seed)], ":\n", value));
  if (lastValue && *lastValue != value && changeAnim) changeAnim->PlayFromStart();
  lastValue = value;
}

}  // namespace lumaro
