#include "game/rhythmgame/hud/TotaliserEvent_RhythmGameHUD.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/events/AutoDetach.h"
#include "game/assets/templates/VantorPooling.h"
#include "game/audio/NoxAudio.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/hud/PooledTileTappedVfxFeedback.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionVisual.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/text/SwayText.h"
#include "game/ui/images/EventHeaderElement.h"
#include "logic/song/GameSetup.h"
#include "model/config/events.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr int kTileEffectsAtOnce = 4;

void TotaliserEvent_RhythmGameHUD::OnStarted() {
  if (!totaliserSystem->IsActive()) {
    Owner()->SetActive(false);
    return;
  }
  if (infoElement) infoElement->Setup(*gameSetup->AssociatedLiveOpsEvent);
  SetActiveIfExists(boosted, totaliserSystem->HasActiveBooster());
  ShowTotal(0);
  if (pooling && feedbackVfxPrefab) pooling->PrePool(feedbackVfxPrefab.get(), kTileEffectsAtOnce);
  AutoSignalDetach::Add(
      totaliserSystem->OnPointsCollected,
      {this, [this](CollectableCollectionData from, int gained, int total) { Collected(from, gained, total); }}, *this);
  AutoSignalDetach::Add(
      totaliserSystem->OnReset,
      {this,
       [this] {
         drawnPoints = 0;
         ShowTotal(0);
       }},
      *this);
  const auto& settings = gameConfig->LiveOpsTotaliserEventSettings;
  const noxaudio::AudioEvent* start =
      !settings ? nullptr
      : totaliserSystem->HasActiveBooster()
          ? settings->rhythmGameStartBoostedAudioEvt()
          : settings->rhythmGameStartNotBoostedAudioEvt();
  if (noxAudio && start) noxAudio->PostAudioEvent(start);
}

void TotaliserEvent_RhythmGameHUD::TryTrackAccuracyFeedbackUI(IRhythmGameAccuracyFeedback& feedback) {
  if (!ticker || !feedback.SpawnPosition()) return;
  ticker->Placement()->SetParent(feedback.SpawnPosition(), /*worldPositionStays=*/false);
}

// The ticker has another parent now, so it must be destroyed separately.
void TotaliserEvent_RhythmGameHUD::OnDestroyed() {
  if (ticker) Destroy(ticker->Owner());
}

int TotaliserEvent_RhythmGameHUD::Boosted(int points) const {
  return totaliserSystem->HasActiveBooster()
             ? static_cast<int>(std::floor(static_cast<float>(points) * totaliserSystem->ActiveBoosterMultiplier))
             : points;
}

void TotaliserEvent_RhythmGameHUD::ShowTotal(int points) {
  if (totalPointsLbl) totalPointsLbl->SetLoc(Boosted(points));
}

void TotaliserEvent_RhythmGameHUD::Collected(
    const CollectableCollectionData& collectionData, int pointsGained, int newTotalPoints) {
  ShowTotal(newTotalPoints);
  if (!popup.Moves()) drawnPoints = 0;
  drawnPoints += Boosted(pointsGained);
  if (tickerPointsLbl) tickerPointsLbl->SetLoc(Lang::CleanCharArray().Write('+').Write(drawnPoints));
  popup.Show(delayBeforeFade);
  if (!collectionData.Interaction || !collectionData.IsLastBeat()) return;
  DoTappedVfx(*collectionData.Interaction);
  PlayTileSound();
}

void TotaliserEvent_RhythmGameHUD::DoTappedVfx(const Interaction& note) {
  if (!pooling || !feedbackVfxPrefab || !note.HasVisual()) return;
  const Transform& tile = *note.Visual()->Placement();
  SceneObject* effect = pooling->TryGet(feedbackVfxPrefab, tile.Position(), tile.Rotation());
  if (effect) effect->GetComponent<PooledTileTappedVfxFeedback>()->Show(note);
}

// Plays no sound with Bluetooth, because it would be too late.
void TotaliserEvent_RhythmGameHUD::PlayTileSound() {
  const bool late = audioInfoDataProvider && audioInfoDataProvider->AudioInfoData().IsBluetooth();
  if (noxAudio && !tileSound.empty() && !late && deviceSettings->EventTileAudio.Value()) noxAudio->PostEvent(tileSound);
}

// Keeps the ticker visible while more tiles of the event are on the track.
void TotaliserEvent_RhythmGameHUD::OnUpdate() {
  if (!popup.Moves()) return;
  bool moreToCome =
      visibleInteractions && std::ranges::any_of(visibleInteractions->All(), [](const Ref<Interaction>& note) {
        return note->IsTotaliserEventTile();
      });
  popup.Tick(FrameClock::Current().DeltaTime(), moreToCome);
  if (!ticker) return;
  ticker->SetAlpha(popup.Alpha());
  ticker->Placement()->SetLocalScale({popup.Scale(), popup.Scale(), 1});
}

}  // namespace lumaro
