#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
struct LikedBeatmapsUpdatedEvent;
}

namespace lumaro {

class Icon;
class UIButton;
struct FtueTriggerEvent;

// The heart next to a song. It is lit if the player likes the song. Liking a song that the player does not own puts it
// on the wishlist. A tap switches it on or off.
class LikeButton final : public UIElement {
 public:
  void SetBeatmap(const Ptr<config::BeatmapTemplate>& beatmap);
  Signal<> Liked;  // dispatched when this button is tapped

  void OnInjected() override;

 private:
  void Toggle();
  void Draw();

  Inject<EventBus> eventBus;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<logic::LikedBeatmapsUpdatedEvent>> likesUpdated;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Ref<UIButton> button;
  Ref<Icon> heart;
  Ptr<config::BeatmapTemplate> beatmapTemplate;

 public:
  using Authored = Fields<Component, &LikeButton::button, &LikeButton::heart>;
};

}  // namespace lumaro
