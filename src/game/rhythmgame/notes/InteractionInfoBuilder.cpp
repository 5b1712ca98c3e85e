/*
 * Turns the notes of a beatmap into timed and sized entries in several passes over one list. Each
 * note first gets its beats, seconds, hit window and default tile size. Later passes compare
 * neighbours to find lane borders, crossing switch holds and the limits of each tile, then copy
 * sizes where the beatmap asks for it and calculate the final sizes from these limits. The passes
 * share infos and defaultSizes, which have the same index for a note, and they rely on notes being
 * ordered by start beat.
 */
#include "game/rhythmgame/notes/InteractionInfoBuilder.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/InteractionUtils.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "model/config/gameplay.h"

namespace lumaro {

namespace {

// Returns whether two switch holds meet on a beat, so that one of them comes from the other's lane or moves to it.
bool Meet(const std::vector<config::InteractionPoint*>& x, const std::vector<config::InteractionPoint*>& y) {
  // The inner loop stops at the first later point of y, so the points of y must be in ascending
  // order. If x is on lane 1 and y on lane 2 at the same beat, and y has lane 1 as its next point,
  // they meet. Sharing a beat is not enough if neither goes to the other's lane.
  for (std::size_t i = 0; i < x.size(); ++i)
    for (std::size_t j = 0; j < y.size() && y[j]->BeatOffset <= x[i]->BeatOffset; ++j) {
      if (!InteractionUtils::TimesAreApproximatelyTheSame(x[i]->BeatOffset, y[j]->BeatOffset)) continue;
      if (j + 1 < y.size() && y[j + 1]->Lane == x[i]->Lane) return true;
      if (i + 1 < x.size() && x[i + 1]->Lane == y[j]->Lane) return true;
    }
  return false;
}

// Copies distances, not times. If a tap at 10 s has its limits at 9.8 and 10.2, a tap at 12 s gets
// 11.8 and 12.2. A border that the source lacks is also removed from the target.
void CopySize(InteractionInfo& to, const InteractionInfo& from) {
  double time = to.StartExecuteTime;
  auto before = [&](double border) { return time - (from.StartExecuteTime - border); };
  auto after = [&](double border) { return time + (border - from.EndExecuteTime); };
  to.BorderWithPreviousBeatOnLane =
      from.BorderWithPreviousBeatOnLane ? std::optional(before(*from.BorderWithPreviousBeatOnLane)) : std::nullopt;
  to.BorderWithUpcomingBeatOnLane =
      from.BorderWithUpcomingBeatOnLane ? std::optional(after(*from.BorderWithUpcomingBeatOnLane)) : std::nullopt;
  to.SquaredBorderWithPreviousBeatOnLane = before(from.SquaredBorderWithPreviousBeatOnLane);
  to.SquaredBorderWithUpcomingBeatOnLane = after(from.SquaredBorderWithUpcomingBeatOnLane);
}

}  // namespace

InteractionInfoBuilder::InteractionInfoBuilder(
    const BeatmapInstance& beatmap, const TrackSplineData& track, const TrackSplineBeatmapData& lanes,
    const config::GameConfig& gameConfig, const logic::FeatureFlags* featureFlags)
    : beatmap(beatmap), track(track), lanes(lanes), gameConfig(gameConfig), featureFlags(featureFlags) {}

// Call this once per builder, because the result is moved out of infos while defaultSizes keeps
// its entries. CopySizes must follow SetTileExtents, which would overwrite the copied limits, and
// FinishSizes must follow both because it reads them.
std::vector<InteractionInfo> InteractionInfoBuilder::Build(bool generousTapAreas) {
  for (const Ptr<config::InteractionData>& data : beatmap.InteractionData()) {
    infos.push_back(Create(data, static_cast<int>(infos.size())));
    defaultSizes.push_back(InteractionUtils::GetInteractionVisualDefaultSizeInformation(infos.back(), track, lanes));
  }
  if (generousTapAreas) WidenTapAreas();
  SetLaneBorders();
  MarkOverlappingSwitchHolds();
  SetTileExtents();
  CopySizes();
  FinishSizes();
  SetStages();
  return std::move(infos);
}

InteractionInfo InteractionInfoBuilder::Create(const Ptr<config::InteractionData>& data, int id) const {
  const config::TopOfFunnelConfigTemplate& rules = *gameConfig.TopOfFunnelConfig;
  InteractionInfo info;
  info.Id = id;
  info.Data = data;
  info.InteractionType = NoteKind::GetInteractionType(*data, featureFlags);
  info.TimePerBeat = beatmap.BeatIndexToSeconds();
  info.StartBeatIndex = static_cast<float>(logic::GetStartBeatIndex(*data));
  info.EndBeatIndex = static_cast<float>(logic::GetEndBeatIndex(*data));
  info.StartExecuteTime = info.StartBeatIndex * info.TimePerBeat;
  info.EndExecuteTime = info.EndBeatIndex * info.TimePerBeat;
  info.BeatsInHeightModifier = beatmap.GetTimeToTravelBetweenVisibleAndPerfectModifierForBeatIndex(info.StartBeatIndex);

  // The window is halved because it extends to both sides of the perfect time. A default of 0.4 s
  // gives 0.2; a type modifier of 1.5 makes it 0.3, and a multiplier of 0.5 makes it 0.15. Several
  // rows for the same type would all be multiplied.
  float half = rules.HitAreaDefaultTime * 0.5f;
  for (const config::FloatForGameInteractionType& row : rules.HitAreaModifierForInteractions)
    if (row.GameInteractionType == info.InteractionType) half *= row.Value;
  const auto& multipliers = beatmap.MaxHitTimeOffsetMultipliers();
  // Searches from the back for the last row that has already begun, so the rows must be in
  // ascending order. With rows at beats 0, 32 and 64, a note on beat 40 uses the one at 32. Before
  // the first row, nothing is applied.
  auto inForce = std::find_if(
      multipliers.rbegin(), multipliers.rend(), [&](const auto& row) { return info.StartBeatIndex >= row->BeatIndex; });
  if (inForce != multipliers.rend()) half *= (*inForce)->Multiplier;
  info.HalfTimeForHit = info.HalfTimeForScoring = half;
  return info;
}

// Makes the tap area of small tiles as large as that of a normal tile. This does not improve the judgement.
void InteractionInfoBuilder::WidenTapAreas() {
  // A setting of 0 counts as 2. A normal tile that lasts 0.2 s then gives 0.2 * 0.5 * 2 = 0.2 s on
  // each side. The maximum ensures that no window gets smaller.
  float size = gameConfig.Gameplay->GenerousTapAreaDefaultSizeMultiplier;
  for (std::size_t i = 0; i < infos.size(); ++i)
    infos[i].HalfTimeForHit =
        std::max(infos[i].HalfTimeForHit, defaultSizes[i].TimeForDefaultHeight * 0.5 * (size == 0 ? 2 : size));
}

// If the tiles of two notes on a lane would overlap, the border is in the middle.
void InteractionInfoBuilder::SetLaneBorders() {
  for (std::size_t i = 0; i < infos.size(); ++i) {
    // Switch holds are left out on both sides, since they do not stay on the lane where they
    // start.
    if (infos[i].Kind().changesLanes) continue;
    std::size_t next = i + 1;
    while (next < infos.size() &&
           (infos[next].Kind().changesLanes || infos[next].FirstLaneIndex() != infos[i].FirstLaneIndex()))
      ++next;
    if (next == infos.size()) continue;
    double end = defaultSizes[i].VisualEndTimeInSeconds, start = defaultSizes[next].VisualStartTimeInSeconds;
    // If one tile ends at 10.3 s and the next starts at 10.1 s, both get the border 10.2 s. Tiles
    // that do not overlap keep an empty border.
    if (end > start)
      infos[i].BorderWithUpcomingBeatOnLane = infos[next].BorderWithPreviousBeatOnLane = start + (end - start) * 0.5;
  }
}

void InteractionInfoBuilder::MarkOverlappingSwitchHolds() {
  for (std::size_t i = 0; i < infos.size(); ++i) {
    if (!infos[i].Kind().changesLanes) continue;
    const std::vector<config::InteractionPoint*> points = logic::GetPoints(*infos[i].Data);
    // No later note can meet this one once a start beat is past its end, so the search can stop
    // there.
    for (std::size_t k = i + 1; k < infos.size() && infos[k].StartBeatIndex <= infos[i].EndBeatIndex; ++k)
      if (infos[k].Kind().changesLanes && Meet(points, logic::GetPoints(*infos[k].Data)))
        for (InteractionInfo* info : {&infos[i], &infos[k]}) {
          info->SwitchHoldOverlapsWithAnother = true;
          // The last note has the highest start beat, so with a last beat of 120, a hold that
          // starts on beat 30 gets 0.25.
          info->BeatIndexAsProgressOfSong = info->StartBeatIndex / infos.back().StartBeatIndex;
        }
  }
}

void InteractionInfoBuilder::SetTileExtents() {
  for (std::size_t first = 0, end = 0; first < infos.size(); first = end) {
    while (end < infos.size() && infos[end].StartBeatIndex == infos[first].StartBeatIndex) ++end;
    SetTileExtentsOfBeat(first, end);
  }
}

void InteractionInfoBuilder::SetTileExtentsOfBeat(std::size_t first, std::size_t end) {
  // With ids 5, 6 and 7 on one beat, 5 ends up pointing to 7, while 6 and 7 point to 5. A note
  // that is alone keeps -1.
  for (std::size_t i = first + 1; i < end; ++i) {
    infos[first].AdjacentInteractionId = infos[i].Id;
    infos[i].AdjacentInteractionId = infos[first].Id;
  }
  double low = std::numeric_limits<double>::lowest(), high = std::numeric_limits<double>::max();
  for (std::size_t i = first; i < end; ++i) {
    // Takes the tightest limits of all notes on the beat, so that one crowded lane shrinks its
    // neighbours too. A missing border falls back to the current limit and changes nothing.
    low =
        std::max({low, defaultSizes[i].VisualStartTimeInSeconds, infos[i].BorderWithPreviousBeatOnLane.value_or(low)});
    high =
        std::min({high, defaultSizes[i].VisualEndTimeInSeconds, infos[i].BorderWithUpcomingBeatOnLane.value_or(high)});
  }
  for (std::size_t i = first; i < end; ++i) {
    InteractionInfo& info = infos[i];
    float gap = lanes.LaneWidth * gameConfig.TopOfFunnelConfig->InteractionSpacingLaneWidthFraction * 0.5f /
                defaultSizes[i].TrackSplineDistancePerSecondWorldUnits;
    // Uses the shorter side for both, which keeps a tap centred on its time. With a start at 10 s,
    // limits of 9.8 and 10.3 and a gap of 0.02, the reach is 0.18 and the tile lasts from 9.82 to
    // 10.18. The end of a held note is instead limited by its own tile and border.
    double reach = std::min(info.StartExecuteTime - low, high - info.StartExecuteTime) - gap;
    double tileEnd = defaultSizes[i].VisualEndTimeInSeconds;
    info.SquaredBorderWithPreviousBeatOnLane = info.StartExecuteTime - reach;
    info.SquaredBorderWithUpcomingBeatOnLane =
        info.StartBeatIndex == info.EndBeatIndex
            ? info.StartExecuteTime + reach
            : std::min(tileEnd, info.BorderWithUpcomingBeatOnLane.value_or(tileEnd));
  }
}

// A beatmap can specify that a tile has the same size as the previous or the next one.
void InteractionInfoBuilder::CopySizes() {
  using config::InteractionDataSizeCopyType;
  // Going forwards lets a size pass through a chain: if notes 1 and 2 both copy the previous one,
  // both get the size of note 0. The second loop goes backwards for the same reason.
  for (std::size_t i = 1; i < infos.size(); ++i)
    if (infos[i].Data->CopySize == InteractionDataSizeCopyType::Previous) CopySize(infos[i], infos[i - 1]);
  for (std::size_t i = infos.size(); i-- > 1;)
    if (infos[i - 1].Data->CopySize == InteractionDataSizeCopyType::Next) CopySize(infos[i - 1], infos[i]);
}

void InteractionInfoBuilder::FinishSizes() {
  double latestStart = 0;
  for (const InteractionInfo& info : infos) latestStart = std::max(latestStart, info.StartExecuteTime);
  for (InteractionInfo& info : infos) {
    info.VisualSizeInformation = InteractionUtils::GetInteractionVisualSizeInformation(info, track, lanes);
    info.FractionOfSong = latestStart > 0 ? static_cast<float>(info.StartExecuteTime / latestStart) : 0;
    info.SetupIntermediateBeatTimes(beatmap.SongTemplate().get(), gameConfig);
  }
}

// A new stage starts after each star. A note can start only one stage.
void InteractionInfoBuilder::SetStages() {
  const auto& stars = logic::GetStars(beatmap.BeatmapTemplate().get());
  std::size_t stage = 0;
  for (InteractionInfo& info : infos) {
    // With stars on beats 16, 32 and 48, a note on beat 16 is already in stage 1. The last star
    // opens no further stage, so the index stays at 2 at most. Without stars it remains 0.
    if (stage + 1 < stars.size() && stars[stage].BeatIndex <= info.StartBeatIndex) ++stage;
    info.StarIndex = static_cast<int>(stage);
  }
}

}  // namespace lumaro
