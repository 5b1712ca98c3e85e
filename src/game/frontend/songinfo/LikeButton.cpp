/*
 * Shows a song's like as a lit or faint heart and flips it on a tap. Toggle() sends the change to
 * the client as a command but does not set the heart's ink. The ink follows from the update
 * signal, which runs Draw(), and from SetBeatmap().
 */
#include "game/frontend/songinfo/LikeButton.h"

#include "engine/tween/Tweens.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void LikeButton::OnInjected() {
  button->AddListener({this, &LikeButton::Toggle});
  // The listener outlives pool sleep, because only OnInjected() adds it.
  AutoSignalDetach::Get(*this)
      .Add(*likesUpdated, {this, [this](logic::LikedBeatmapsUpdatedEvent) { Draw(); }})
      .RemoveOnPoolSleep = false;
}

void LikeButton::SetBeatmap(const Ptr<config::BeatmapTemplate>& beatmap) {
  beatmapTemplate = beatmap;
  Draw();
}

void LikeButton::Draw() {
  heart->SetInk(beatmapTemplate && likedBeatmaps->IsLikedBeatmap(beatmapTemplate.get()) ? Ink::Lamp : Ink::Faint);
}

void LikeButton::Toggle() {
  if (!beatmapTemplate) return;
  client->Execute(likedBeatmaps->GetAuditToggleBeatmap(*beatmapTemplate));
  // Read after Execute(), so it is expected to be the new state. It picks the sound and decides
  // whether the heart pops.
  const bool isLiked = likedBeatmaps->IsLikedBeatmap(beatmapTemplate.get());
  if (auto* sound = isLiked ? gameConfig->Audio->UISongLike() : gameConfig->Audio->UISongUnlike())
    eventBus->Fire(PostAudioTrigger{sound});
  if (isLiked) {
    // A new like jumps to 1.5 times the size and shrinks back to 1. An unlike skips this and
    // `Liked`.
    heart->Placement()->SetLocalScale({1.5f, 1.5f, 1});
    ScaleTo(*heart->Placement(), {1, 1, 1}, Motion::kLampOn.seconds).Ease(Motion::kLampOn.ease);
    Liked.Dispatch();
  }
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnWishlistCountChanged));
}

}  // namespace lumaro
