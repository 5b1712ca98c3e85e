#include "game/rhythmgame/scoring/StreakColorData.h"

#include "game/config/values/Colours.h"
#include "model/config/gameplay.h"

namespace lumaro {

StreakColorData::StreakColorData(int streakMilestoneIndex, const Sources& sources)
    : visualStreak(sources.defaultVisualStreak),
      trackSkin(sources.trackSkin),
      defaults(sources.settings->DefaultSongStreakColors) {
  InitColors();
  if (sources.milestones && streakMilestoneIndex >= 0 &&
      streakMilestoneIndex < static_cast<int>(sources.milestones->size()))
    milestone = &(*sources.milestones)[streakMilestoneIndex];
  const auto& streakColors = milestone ? milestone->MilestoneColors : sources.settings->DefaultStreakColors;
  colors.baseColor = streakColors ? GetColorFromHexString(streakColors->BaseColor) : Color();
  ApplySkinBaseColor(streakMilestoneIndex);
  if (sources.visualStreaks && streakMilestoneIndex >= 0 &&
      streakMilestoneIndex < static_cast<int>(sources.visualStreaks->size()))
    visualStreak = &(*sources.visualStreaks)[streakMilestoneIndex];
  if (sources.song && streakMilestoneIndex >= -1) ApplySongColors(streakMilestoneIndex, sources);
}

void StreakColorData::Clear() {
  milestone = nullptr;
  songSetup = nullptr;
  InitColors();
}

void StreakColorData::InitColors() {
  colors = kDefaultColors;
  if (!defaults) return;
  colors.baseColor = GetColorFromHexString(defaults->DefaultBaseColor);
  colors.glowColor = GetColorFromHexString(defaults->DefaultGlowColor);
  if (CanTintPerfectBarColor()) colors.perfectBarColor = GetColorFromHexString(defaults->DefaultPerfectBarColor);
  colors.perfectBarTextColor = GetColorFromHexString(defaults->DefaultPerfectTextColor);
  colors.vfxColor = GetColorFromHexString(defaults->DefaultVFXColor);
  colors.whizzbangColor = GetColorFromHexString(defaults->DefaultWhizzbangColor);
  colors.speakerConeColor = GetColorFromHexString(defaults->DefaultSpeakerConeColor);
  colors.scoreColor = GetColorFromHexString(defaults->DefaultScoreColor);
  colors.uiStageColor = GetColorFromHexString(defaults->DefaultUIStageColor);
}

// A track skin can have its own base colours: one for each milestone, or one for all.
void StreakColorData::ApplySkinBaseColor(int streakMilestoneIndex) {
  if (!trackSkin) return;
  for (const auto& extension : trackSkin->extensions) {
    if (extension.Key != "StreakDataOverrides") continue;
    int count = static_cast<int>(extension.colorValues.size());
    bool forAll = extension.boolValues.empty() || extension.boolValues[0];
    int index = forAll ? std::clamp(streakMilestoneIndex + 1, 0, std::max(count - 1, 0)) : streakMilestoneIndex + 1;
    if (index >= 0 && index < count && extension.colorValues[index] != 0)
      colors.baseColor = GetColorFromInt(extension.colorValues[index]);
    return;
  }
}

void StreakColorData::ApplySongColors(int streakMilestoneIndex, const Sources& sources) {
  bool fromSkin = trackSkin && !trackSkin->StreakConfig.empty();
  const auto& setups = fromSkin ? trackSkin->StreakConfig : sources.song->StreakConfig;
  int count = static_cast<int>(setups.size());
  int index = visualStreak ? visualStreak->songColorIndexToUse : std::min(streakMilestoneIndex + 1, count - 1);
  if (index < 0 || index >= count) return;
  songSetup = &setups[index];
  int forced = sources.forcePerfectBarColorToStreakIndex;
  const std::string& perfectBarColor = (forced >= 0 && forced < count ? setups[forced] : *songSetup).PerfectBarColor;

  if (!songSetup->GlowColor.empty()) colors.glowColor = GetColorFromHexString(songSetup->GlowColor);
  if (!perfectBarColor.empty() && CanTintPerfectBarColor())
    colors.perfectBarColor = GetColorFromHexString(perfectBarColor);
  if (!songSetup->VFXColor.empty()) colors.vfxColor = GetColorFromHexString(songSetup->VFXColor);
  colors.inverted = songSetup->InvertPerfectBar;
  if (defaults)
    colors.perfectBarTextColor = GetColorFromHexString(
        colors.inverted ? defaults->DefaultPerfectTextInvertColor : defaults->DefaultPerfectTextColor);
  else
    colors.perfectBarTextColor = colors.inverted ? DefaultPerfectInvertTextColor : kDefaultColors.perfectBarTextColor;

  auto replace = [](Color& color, std::int32_t packed) {
    if (Color given = GetColorFromInt(packed); given.a > 0) color = given;
  };
  replace(colors.whizzbangColor, songSetup->WhizzbangColor);
  replace(colors.speakerConeColor, songSetup->SpeakerConeColor);
  replace(colors.scoreColor, songSetup->ScoreColor);
  replace(colors.uiStageColor, songSetup->UIStageColor);
}

std::string StreakColorData::ToString() const {
  return Concat("[ StreakColorData  milestone =",
                milestone ? Concat(milestone->StreakCount, " x", milestone->ScoreMultiplier) : "none",
                ", songSetup =", songSetup ? songSetup->PerfectBarColor : "none", " ]");
}

}  // namespace lumaro
