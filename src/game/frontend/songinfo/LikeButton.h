#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
struct LikedBeatmapsUpdatedEvent;
}

namespace lumaro {

class Icon;
class UIButton;
struct FtueTriggerEvent;

// The heart beside a song, lit while the player likes it: a favourite if he owns it, a wish if not. A tap turns it on
// or off.
class LikeButton final : public UIElement {
 public:
  void SetBeatmap(const Ptr<config::BeatmapTemplate>& beatmap);
  Signal<> Liked;  // by a tap on this one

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
