/*
 * Fills the bonus display in one pass: the multiplier text, the difficulty state, the tint and a
 * row of pooled icons. Setup() can be called again for another song, as the icons of the last call
 * are hidden first.
 */
#include "game/frontend/songinfo/PaintedSongXpBonusElement.h"

#include "engine/ui/Graphic.h"
#include "game/config/values/Colours.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/common.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

void PaintedSongXpBonusElement::Setup(
    float multiplier, const config::SongDifficulty* songDifficulty, bool multiplierDifferentToNormalDifficulty) {
  // At most one decimal, and none if it is not needed: 1.5 gives "1.5", 2 gives "2".
  const std::string number = Lang::Number(multiplier, /*maxDecimalPlaces=*/1, /*minDecimalPlaces=*/0).ToString();
  if (xpLabel) xpLabel->SetLoc(SwayLang::GetTranslator(xpLoc).Bind("multiplier", number));

  // Null if the multiplier is the same as on normal difficulty. "Normal" is then on and the other
  // two are off, whatever `songDifficulty` is.
  const config::SongDifficulty* special = multiplierDifferentToNormalDifficulty ? songDifficulty : nullptr;
  const auto& defines = gameConfig->CommonDefines;
  difficultyStates->SetStateActive(
      "Normal", !multiplierDifferentToNormalDifficulty || (defines && special == defines->NormalDifficulty()));
  difficultyStates->SetStateActive("Hard", special && defines && special == defines->HardDifficulty());
  difficultyStates->SetStateActive("Extreme", special && defines && special == defines->ExtremeDifficulty());
  if (const auto* look = logic::GetGameDifficultyTemplate(special); look && !look->iconColour.empty())
    for (const Ref<Graphic>& graphic : difficultyBonusTintables)
      graphic->SetTint(GetColorFromHexString(look->iconColour));

  // Comes before the return below, so that old icons also go when there are no season settings.
  bonusXpIconElements.HideAll();
  if (!gameConfig->SeasonSettings) return;
  // The cast drops the fraction: 2.5 shows two icons, 0.5 none.
  for (int icon = 0; icon < int(multiplier); ++icon)
    bonusXpIconElements.GetNext()->Setup(gameConfig->SeasonSettings->pointsCurrency());
}

}  // namespace lumaro
