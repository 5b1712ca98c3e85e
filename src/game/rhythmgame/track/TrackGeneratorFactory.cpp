/*
 * Turns a beatmap into a track creator in three steps: the content's text for the beatmap's type
 * is parsed to an enum value, this value selects a set of layout numbers, and a new creator
 * receives these numbers and its injected objects. Empty or unknown text ends in the default
 * shape.
 */
#include "game/rhythmgame/track/TrackGeneratorFactory.h"

#include "game/config/values/VantorGameConfigExtensions.h"
#include "game/rhythmgame/track/BendyTrackCreator.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

static constexpr const char* kChannel = "Game";

// A wide track with a high perfect line.
static TrackLayout Lumaro() {
  // Progress grows towards the player, so the fade and the bend have start values that are larger
  // than their end values.
  return {
      .ScreenWidthPercentageAtStart = 0.7f,
      .ScreenHeightPercentageAtStart = 0.83f,
      .ScreenHeightPercentageOfPerfect = 0.28f,
      .ScreenWidthPercentageOfEndPoint = 0.95f,
      .ScreenHeightPercentageOfEndPoint = 0.106f,
      .FadeStartProgress = 0.196f,
      .FadeEndProgress = 0.027f,
      .BendStartProgress = 0.25f,
      .BendEndProgress = 0,
      .BendStrengthMultiplier = 1,
      .PerfectZoneMaxPercentageOfIndent = 0,
      .PerfectZoneMinPercentageOfIndent = 0.4f,
      .ForcePerfectBarColorToStreakIndex = -1,
      .TimeForInteractionToTravelFromVisibleToPerfect = 2};
}

// A track that is narrow at the top and strongly bent. Its perfect line is low.
static TrackLayout Rondel() {
  // A perfect line at 0.15 from the bottom is at progress 0.85. Notes get there in the same 2
  // seconds that they need for 0.72 in Lumaro, so they cross a larger share of the track per
  // second.
  return {
      .ScreenWidthPercentageAtStart = 0.4f,
      .ScreenHeightPercentageAtStart = 0.83f,
      .ScreenHeightPercentageOfPerfect = 0.15f,
      .ScreenWidthPercentageOfEndPoint = 1,
      .ScreenHeightPercentageOfEndPoint = 0.106f,
      .FadeStartProgress = 0.242f,
      .FadeEndProgress = 0.027f,
      .BendStartProgress = 0.535f,
      .BendEndProgress = 0,
      .BendStrengthMultiplier = 1.47f,
      .PerfectZoneMaxPercentageOfIndent = 0.4f,
      .PerfectZoneMinPercentageOfIndent = 1,
      .ForcePerfectBarColorToStreakIndex = 0,
      .TimeForInteractionToTravelFromVisibleToPerfect = 2};
}

static TrackLayout LayoutOf(eTrackCreatorType type) {
  // This range relies on the order of the enum. A new variant of Rondel must stand between Rondel
  // and RondelDeluxe, or it starts from the values of Lumaro.
  TrackLayout layout =
      type >= eTrackCreatorType::Rondel && type <= eTrackCreatorType::RondelDeluxe ? Rondel() : Lumaro();
  switch (type) {
    case eTrackCreatorType::RondelSlow: layout.TimeForInteractionToTravelFromVisibleToPerfect = 3; break;
    case eTrackCreatorType::RondelMedium: layout.TimeForInteractionToTravelFromVisibleToPerfect = 2.5f; break;
    case eTrackCreatorType::RondelWider:
      layout.ScreenWidthPercentageAtStart = 0.45f;
      // More than 1 puts the edges of the track outside the screen at the end point, here by 0.05
      // of the width on each side.
      layout.ScreenWidthPercentageOfEndPoint = 1.1f;
      layout.PerfectZoneMinPercentageOfIndent = 0.95f;
      layout.TimeForInteractionToTravelFromVisibleToPerfect = 2.24f;
      break;
    case eTrackCreatorType::RondelDeluxe:
      layout.ScreenWidthPercentageAtStart = 0.42f;
      layout.ScreenHeightPercentageAtStart = 0.88f;
      layout.ScreenHeightPercentageOfPerfect = 0.13f;
      layout.ScreenWidthPercentageOfEndPoint = 1.1f;
      layout.PerfectZoneMinPercentageOfIndent = 0.95f;
      layout.TimeForInteractionToTravelFromVisibleToPerfect = 2.46f;
      break;
    case eTrackCreatorType::Flat:
      layout.ScreenWidthPercentageAtStart = 0.4f;
      layout.ScreenHeightPercentageOfPerfect = 0.15f;
      // Start and end are now both 0, so the bent part has no length. The width at the end point
      // and the travel time remain those of Lumaro.
      layout.BendStartProgress = 0;
      break;
    default: break;
  }
  return layout;
}

Ref<ITrackCreator> TrackGeneratorFactory::CreateForType(eTrackCreatorType type) {
  Ref<BendyTrackCreator> creator = New<BendyTrackCreator>(LayoutOf(type));
  // The constructor only takes the layout. The injected fields are filled here, before anyone can
  // use the creator to populate a track.
  injector->Inject(*creator);
  return creator;
}

Ref<ITrackCreator> TrackGeneratorFactory::GetTrackCreatorForBeatmap(const config::BeatmapTemplate* beatmapTemplate) {
  return CreateForType(GetTrackCreatorTypeForBeatmap(beatmapTemplate, gameConfig));
}

eTrackCreatorType TrackGeneratorFactory::GetTrackCreatorTypeForBeatmap(
    const config::BeatmapTemplate* beatmapTemplate, const config::GameConfig* content) {
  // Without content, the beatmap is not looked at.
  if (!content) return DEFAULT_TRACK_CREATOR;
  std::string_view text;
  switch (logic::GetBeatmapType(beatmapTemplate)) {
    case config::BeatmapVariantType::Regular:
      text = VantorGameConfigExtensions::GetExtension_TrackCreator_Regular(content);
      break;
    case config::BeatmapVariantType::Promode:
      text = VantorGameConfigExtensions::GetExtension_TrackCreator_Promode(content);
      break;
  }
  // The case of the letters matters: "RondelWider" is parsed, but "rondel" is not and gives the
  // default.
  std::optional<eTrackCreatorType> type = EnumFromContent<eTrackCreatorType>(text);
  if (type) Logger::LogCh(kChannel, "TrackCreator: Parsed", text, "into eTrackCreatorType", EnumName(*type));
  else Logger::LogCh(kChannel, "TrackCreator: Could not parse", text.empty() ? "NULL" : text, "into eTrackCreatorType");
  return type.value_or(DEFAULT_TRACK_CREATOR);
}

}  // namespace lumaro
