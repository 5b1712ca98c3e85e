/*
 * Turns a difficulty into its look, which is a template with a name, colours and an icon, and
 * applies that to whichever widgets are present. The second Setup() decides whether to show
 * anything, and ShowLook() then fills in the parts.
 */
#include "game/frontend/songinfo/SongDifficultyElement.h"

#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "game/text/SwayText.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/LevelBars.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

void SongDifficultyElement::Setup(const config::BeatmapVariant* variant) {
  Setup(variant ? variant->Difficulty() : nullptr, /*forceShow=*/false);
}

void SongDifficultyElement::Setup(const config::SongDifficulty* difficultyTag, bool forceShow) {
  const config::SongDifficultyGameTemplate* look = logic::GetGameDifficultyTemplate(difficultyTag);
  // `forceShow` overrides only `displayTag`. Without a look nothing is shown.
  const bool show = look && (forceShow || look->displayTag);
  // If `state` is set, it alone controls visibility and `visuals` is not touched.
  if (state) {
    state->SetStateActive("hasVisuals", show);
    state->SetStateActive("hasIcon", show && look->iconSprite());
  } else if (visuals) {
    visuals->SetActive(show);
  }
  if (!show) return;
  if (bars) bars->SetLevel(difficultyTag->difficulty);
  ShowLook(*look);
}

// If `look` has no text colour, the label keeps the colour of the theme.
void SongDifficultyElement::ShowLook(const config::SongDifficultyGameTemplate& look) {
  const Color iconColour = look.iconColour.empty() ? Color() : GetColorFromHexString(look.iconColour);
  // With `labelTakesColourFromIcon`, an empty icon colour leaves the label's tint alone, even if
  // the look has a text colour.
  const std::string& textColour = labelTakesColourFromIcon ? look.iconColour : look.textColour;
  if (label) label->SetLoc(look.nameLoc());
  if (label && !textColour.empty()) label->SetTint(GetColorFromHexString(textColour));
  if (look.backgroundGradient)
    for (const Ref<GradientCore>& core : gradientCores) core->SetGradient(ToGradient(*look.backgroundGradient));
  // Unlike the label, these are tinted even if the icon colour is empty, with a default Color().
  for (const Ref<Graphic>& graphic : tintableGraphics) graphic->SetTint(iconColour);
  if (!iconImage) return;
  // Done before the return, so that the icon of an earlier difficulty does not stay visible.
  iconImage->Owner()->SetActive(look.iconSprite() != nullptr);
  if (!look.iconSprite()) return;
  iconImage->SetImage({.imageAsset = look.iconSprite()});
  iconImage->SetColour(iconColour);
}

}  // namespace lumaro
