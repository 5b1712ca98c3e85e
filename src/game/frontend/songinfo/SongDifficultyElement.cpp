#include "game/frontend/songinfo/SongDifficultyElement.h"

#include "game/text/SwayText.h"
#include "game/ui/theme/LevelBars.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

void SongDifficultyElement::Setup(const config::BeatmapVariant* variant) {
  Setup(variant ? variant->Difficulty() : nullptr, /*forceShow=*/false);
}

void SongDifficultyElement::Setup(const config::SongDifficulty* difficultyTag, bool forceShow) {
  const config::SongDifficultyGameTemplate* look = logic::GetGameDifficultyTemplate(difficultyTag);
  const bool show = look && (forceShow || look->displayTag);
  if (visuals) visuals->SetActive(show);
  if (!show) return;
  if (bars) bars->SetLevel(difficultyTag->difficulty);
  if (label) label->SetLoc(look->nameLoc());
}

}  // namespace lumaro
