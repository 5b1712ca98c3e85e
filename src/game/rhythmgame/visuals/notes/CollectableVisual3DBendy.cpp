#include "game/rhythmgame/visuals/notes/CollectableVisual3DBendy.h"

#include "engine/render/Sprite.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/assets/images/TileIconFactory.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionSoundPlayer.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/visuals/notes/InteractionVisual3DBendy.h"
#include "model/config/gameplay.h"

namespace lumaro {

void CollectableVisual3DBendy::PrepareIcon(const Ref<RhythmGameSpriteElement>& icon) {
  if (!icon) return;
  icon->Initialise(trackSplineData->PixelsPerUnit());
  icon->SetShown(false);
}

// The icon is as wide as the note without its borders. It is smaller if the note is not high enough.
void CollectableVisual3DBendy::SetupForInteraction(const InteractionVisual3DBendy& visual) {
  interaction = visual.ShownInteraction();
  const float noteWidth = visual.MainVisualLaneWidthScale() * interaction->VisualWidth(),
              border = noteWidth * fractionOfWidthBorder;
  activeIcon = IconFor(*interaction, noteWidth, interaction->VisualHeight());
  if (!activeIcon) return;
  const float room = interaction->VisualHeight() - border * heightBorderAmount;
  float width = noteWidth - border * widthBorderAmount, height = activeIcon->GetHeightForWidth(width);
  if (height > room) {
    width = activeIcon->GetWidthForHeight(room);
    height = room;
  }
  activeIcon->Create(width, height);
  activeIcon->SetAlpha(1);
  activeIcon->SetShown(true);
}

void CollectableVisual3DBendy::UpdateVisual(double songTime) {
  const InteractionInfo& info = interaction->Info();
  const float side = trackSplineBeatmapData->GetTrackWidthMultiplierForLaneCenter(info.FirstLaneIndex()) *
                     trackSplineData->FullTrackWidth();
  trackSplineData->PositionAndOrientTransformOnSpline(
      interaction->GetSplineProgressForTime(songTime, info.StartExecuteTime), side, laneOffsetHeight, *Placement());
}

void CollectableVisual3DBendy::InteractionInputStart() {
  if (activeIcon) activeIcon->SetShown(false);
}

void CollectableVisual3DBendy::ShowCollection() {
  if (interactionSoundPlayer) interactionSoundPlayer->PlayStarSound();
  ShowMissed();
}

void CollectableVisual3DBendy::ShowMissed() {
  InteractionInputStart();
  StartCoroutine(ReturnToPool());
}

Task<> CollectableVisual3DBendy::ReturnToPool() {
  co_await NextFrame();
  GameObjectPool::Release(Owner().get());
}

void CollectableVisual3DBendy::SetAlpha(float alpha) {
  if (activeIcon) activeIcon->SetAlpha(alpha);
}

void InteractionCollectableVisual3DBendy::Setup() {
  for (const Ref<RhythmGameSpriteElement>& icon :
       {largeIconSpriteElement, mediumIconSpriteElement, smallIconSpriteElement})
    PrepareIcon(icon);
}

void InteractionTotaliserEventTile3DBendy::Setup() {
  if (Ref<Sprite> icon = tileIconFactory ? tileIconFactory->GetTileIconSprite() : nullptr)
    iconSpriteElement->SetSprite(icon);
  PrepareIcon(iconSpriteElement);
}

// Uses smaller icons for flat notes.
Ref<RhythmGameSpriteElement> InteractionCollectableVisual3DBendy::IconFor(
    const Interaction& note, float width, float height) {
  for (const Ref<RhythmGameSpriteElement>& icon :
       {largeIconSpriteElement, mediumIconSpriteElement, smallIconSpriteElement})
    if (icon) icon->SetShown(false);
  Ref<RhythmGameSpriteElement> chosen;
  if (!gameConfig->GameModeTemplates) return chosen;
  for (const config::CheckpointSizeTemplate& row : gameConfig->GameModeTemplates->CheckpointSizes) {
    if (width / height > row.MaxAspectRatio) break;
    chosen = row.CheckpointSize == config::CheckpointSize::Large ? largeIconSpriteElement
             : row.CheckpointSize == config::CheckpointSize::Medium
                 ? mediumIconSpriteElement
                 : smallIconSpriteElement;
  }
  return chosen;
}

}  // namespace lumaro
