#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"

#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "game/ui/layout/SafeRegions.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/beatmapsconfig.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {
using Names = std::vector<std::string>;  // the ids of texts

// `untilEnd` is an index into `endings`; it is negative for earlier stages.
const sharedlang::Translation* Choose(
    const config::GameConfig& gameConfig, const Names& regular, const Names& endings, int index, int untilEnd) {
  const Names& names = untilEnd >= 0 && !endings.empty() ? endings : regular;
  int place = &names == &endings ? untilEnd : index;
  if (names.empty()) return nullptr;
  const std::string& name = names[std::clamp(place, 0, static_cast<int>(names.size()) - 1)];
  return gameConfig.Root().GetDb<sharedlang::LangConfig>()->translations.ById(name);
}

int StarsOf(const config::BeatmapTemplate* beatmap) { return static_cast<int>(logic::GetStars(beatmap).size()); }
}  // namespace

float RhythmGameHUDUtils::AdjustScreenYPositionBasedOnSafeRegions(float screenFraction) {
  return screenFraction - SafeRegions::ViewportSafeRegionInsets().top;
}

float RhythmGameHUDUtils::GetCircleCenterYScreenHeightFraction(const config::GameConfig& gameConfig) {
  return AdjustScreenYPositionBasedOnSafeRegions(gameConfig.TopOfFunnelConfig->HUDCircleCenterYScreenHeightFraction);
}

void RhythmGameHUDUtils::SetupCentralHUDArea(SceneObject* objectToMove, const config::GameConfig& gameConfig) {
  auto* area = objectToMove ? As<RectTransform>(objectToMove->Transform()) : nullptr;
  auto* parent = area ? As<RectTransform>(area->Parent()) : nullptr;
  if (!parent) return;
  const Canvas* canvas = CanvasOf(*parent);
  const RectTransform& screen = canvas ? *As<RectTransform>(canvas->RootCanvas()->Placement()) : *parent;
  const core::Rect all = screen.Rect();
  const float size = all.height * gameConfig.TopOfFunnelConfig->HUDCircleHeightToScreenHeight;
  const float y = all.y + all.height * GetCircleCenterYScreenHeightFraction(gameConfig);
  // The parent can lack the space beside a notch.
  const float yInParent = parent->InverseTransformPoint(screen.TransformPoint({0, y, 0})).y;
  core::Rect now = area->Rect();
  area->SetAnchorMin({0.5f, 0.5f});
  area->SetAnchorMax({0.5f, 0.5f});
  area->SetSizeDelta({size, now.width > 0 ? size * now.height / now.width : size});
  area->SetAnchoredPosition({0, yInParent - parent->Rect().Center().y});
}

void RhythmGameHUDUtils::PositionFromFractionOfScreen(
    const Camera& camera, Transform& toMove, float fractionX, float fractionY, float distanceFromCamera) {
  toMove.SetPosition(
      camera.ViewportToWorldPoint({fractionX, AdjustScreenYPositionBasedOnSafeRegions(fractionY), distanceFromCamera}));
}

void RhythmGameHUDUtils::PositionToCircleCenter(
    const Camera& camera, Transform& toMove, const config::GameConfig& gameConfig) {
  PositionFromFractionOfScreen(
      camera, toMove, 0.5f, gameConfig.TopOfFunnelConfig->HUDCircleCenterYScreenHeightFraction, 10);
}

const sharedlang::Translation* RhythmGameHUDUtils::GetCheckpointNameLoc(
    int checkpointIndex, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig) {
  const auto& names = *gameConfig.TopOfFunnelConfig;
  return Choose(gameConfig, names.CheckpointTitlesLoc_id, names.CheckpointTitlesEndingLoc_id, checkpointIndex,
                checkpointIndex - StarsOf(beatmap) + 1);
}

const sharedlang::Translation* RhythmGameHUDUtils::GetCheckpointTitleLoc(
    int stage, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig) {
  const auto& names = *gameConfig.TopOfFunnelConfig;
  return Choose(gameConfig, names.CheckpointCompleteNamesLoc_id, names.CheckpointCompleteNamesEndingLoc_id, stage,
                stage - StarsOf(beatmap) + 2);
}

const sharedlang::Translation* RhythmGameHUDUtils::GetCheckpointSongResultNameLoc(
    int checkpointIndex, const config::BeatmapTemplate* beatmap, const config::GameConfig& gameConfig) {
  const auto& names = *gameConfig.TopOfFunnelConfig;
  return Choose(
      gameConfig, names.SongResultsCheckpointDescriptionTitleLoc_id,
      names.SongResultsCheckpointDescriptionTitleEndingLoc_id, checkpointIndex, checkpointIndex - StarsOf(beatmap) + 1);
}

}  // namespace lumaro
